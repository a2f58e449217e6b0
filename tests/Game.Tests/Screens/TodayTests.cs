/*
 * Plays the page of daily events against a clock that the tests set, and checks what is shown and
 * what a skipped courier costs. Both tests go through OpenPage, which waits until Find meets a
 * panel with an event, and then let frames pass through the shared screens. After the date is
 * moved, DataProcessor.ProcessData has to run so that the managers take up the new day. The
 * managers and the household profile are static, so what a test leaves there outlives it.
 */
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Notices.Badges;
using MAVRO.Screens.Today;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Screens;

public sealed class TodayTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-04 09:00", "Europe/Berlin"); // a Monday
    private readonly ShippedScreens _screens = new();

    public void Dispose()
    {
        // The check for failures comes last: a failed assertion throws, and the clock and the hunt
        // would otherwise stay as they were for the next test.
        _screens.Dispose();
        _clock.Dispose();
        AppManagers.CharacterHunt.ClearEventData();
        Assert.Empty(_screens.Failures);
    }

    /// <summary>Also for who leaves the page open over midnight.</summary>
    [Fact]
    public void Each_day_has_its_own_event()
    {
        OpenPage();
        // One panel for each day from Monday the 4th to Monday the 11th, so the eighth shows that
        // the week begins anew.
        Type[] panels =
        [
            typeof(DailyEventPanel), typeof(JackpotDayPanel), typeof(ProductDayPanel), typeof(CharacterDayPanel), typeof(DailyEventPanel),
            typeof(WeekendWordEventPanel), typeof(WeekendWordEventPanel), typeof(DailyEventPanel),
        ];
        foreach (var panel in panels)
        {
            _screens.Run(2);
            // The time stands on both sides only so that a failure tells the day it happened on.
            Assert.Equal((_clock.Now, panel), (_clock.Now, Find()!.GetType()));
            Assert.Equal(AppManagers.LiveEvents.GetActiveDailyEvent()!.EventId, Household.Profile.UISeen.LastSeenDailyEvent);
            Assert.False(AppManagers.InGameNotifications.IsNotificationActive(InGameNotificationsHelper.NewDailyEventNotification, includeSeen: true));
            // The page is not opened again: the next round expects it to change its panel by
            // itself.
            _clock.Now = _clock.Now.AddDays(1);
            DataProcessor.ProcessData();
            AppManagers.InGameNotifications.GatherNotifications();
        }
    }

    [Fact]
    public void Keys_leave_out_one_missing_courier_after_the_other()
    {
        _clock.Now = _clock.Now.AddDays(5);
        DataProcessor.ProcessData();
        var (price, set) = (AppManagers.CharacterHunt.GetCharacterHuntSkipCost()!.Value, AppManagers.CharacterHunt.GetCharacterSet());
        // Enough for one skip more than the loop makes. With three couriers at 10 keys, 30 are
        // given and 10 are left after two skips, so the missing button at the end is not for want
        // of keys.
        var keys = price * set.Count;
        Household.Profile.Wallet.SetCurrency(CurrencyType.Keys, keys);
        OpenPage();
        var page = (WeekendWordEventPanel)Find()!;
        for (var hunted = 1; hunted < set.Count; hunted++)
        {
            Assert.True(CanSkip());
            page.SkipCharacterHuntKeys();
            Assert.Equal((set[hunted], keys - price * hunted), (AppManagers.CharacterHunt.CharacterHuntInstance.CurrentWord, Household.Profile.Wallet.GetCurrency(CurrencyType.Keys)));
            _screens.Run(40);
        }
        Assert.False(CanSkip()); // nobody comes after the last

        bool CanSkip() => page.SceneObject.GetAllBelow<MAVROButton>().Exists(button => button.SceneObject.Name is "AdSkip" or "KeysSkip");
    }

    /// <summary>
    /// Null until a panel has got its event, which is what OpenPage waits for.
    /// </summary>
    private DailyEventPanel? Find() => _screens.Stage.Root.GetAllBelow<DailyEventPanel>().Find(panel => panel.EventId.Length > 0);

    private void OpenPage()
    {
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        GameShortcut.Open(ShortcutLocation.DailyEvents, null);
        _screens.Until(() => Find() != null);
    }
}
