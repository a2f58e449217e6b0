/*
 * Takes the weekly ticket from its shop widget and checks that it can be had only once. The test
 * sets up language and profile, finds the widget's data in the shop layout, builds the entry from
 * it and clicks its button. Profile, shop and products are reached through static managers, so the
 * household and the stage have to exist before and are disposed of in reverse order.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Authoring;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Screens.Accounts;
using MAVRO.UI.Controls;

namespace MAVRO.Game.Tests.Screens;

public sealed class WeeklyTicketTests : IDisposable
{
    private readonly ContentLibrary _content = GameContent.Library;
    private readonly UIStage _ui = new();
    private readonly Household _household = new();

    public void Dispose()
    {
        _household.Dispose();
        _ui.Dispose();
    }

    [Fact]
    public void The_ticket_of_the_week_is_given_once()
    {
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), new LanguageTables(_content).Read("en")!);
        var (profile, left) = (Household.Profile, 0);
        profile.DataConsent.Age = 30;
        profile.DataConsent.Region = "de"; // where nobody may be lured by gifts: what is shown is the gift alone
        profile.Shop.LastWeekFacebookGiftWasCollected = -1;
        // Single also fails when the layout has no such widget, or two of them.
        var data = GameDataManager.Instance.Shop!.OffersLayout!.SelectMany(row => row.Widgets).Single(widget => widget.Widget == "widget_weeklyTicket");
        var entry = _content.Get<SceneObject>("menus/shop/widget_weeklyTicket").Copy().Get<FreeStuffSocialProviderEntry>()!;
        Assert.True(entry.ShouldShowWidget(data));

        // The callback only counts: it has to come once, however often the button is clicked.
        entry.BuildElement(data, 0, _ => left++);
        // Buying a pack that holds a ticket must not use up the gift of the week.
        AppManagers.Shop.PurchaseComplete.Raise(GameDataManager.Instance.Products!.GetProduct("quorbi_value_pack_04")!); // has a ticket in it, too
        Assert.True(AppManagers.Shop.IsFacebookWeeklyGiftAvailable);

        // The second click comes after the gift was taken and must change nothing, so one ticket
        // and one callback are expected below.
        for (var i = 0; i < 2; i++)
        {
            entry.SceneObject.GetAllBelow<MAVROButton>(true).Find(button => button.SceneObject.Name == "RewardButton")!.FakeClick();
            _ui.Run(10);
        }
        Assert.Equal((1, 1, false), (profile.Wallet.GetCurrency(CurrencyType.Tickets), left, entry.ShouldShowWidget(data)));
    }
}
