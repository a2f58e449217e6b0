/*
 * Presses the "ui/price" advert button and plays the ad service by hand, to see which states and
 * outcomes the button reports. The constructor puts a switchable network in the static AppCore and
 * hangs listeners on the button that write to _heard. A test then calls Initialize, presses, lets
 * the stage run and raises the film's events, mostly through Watch. Heard returns what was noted
 * and empties the list, so an assertion covers only what came after the one before it. Money and
 * debts are read from the shared Household.Profile and AppManagers.AdPlacements.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Screens.Films;
using MAVRO.UI.Controls;

namespace MAVRO.Game.Tests.Ads;

/// <summary>The button as it stands in all screens, and a service that does what the test says.</summary>
public sealed class FilmButtonTests : IDisposable
{
    private readonly Household _house = new();
    private readonly AdStage _stage = new();
    private readonly SwitchedNetwork _network = new();
    private readonly AdsButtonWidget _button;
    private readonly List<string> _heard = [];

    public FilmButtonTests()
    {
        AppCore.Network.Initialize(_network);
        Household.Profile.Stats.TotalRuns = 20;
        var price = GameContent.Library.Get<SceneObject>("ui/price").Copy(Stage.Current.Root);
        _button = price.GetBelow<AdsButtonWidget>(inactive: true)!;
        // The listeners go on before a test calls Initialize, so the first state it reports is
        // heard as well.
        _button.OnStateChanged.Add(state =>
        {
            // A state that repeats the last entry is dropped, but an outcome in between keeps
            // both: Active, paid, Active stays three words.
            if (_heard.LastOrDefault() != $"{state}") _heard.Add($"{state}");
        });
        _button.OnWatchedAdSuccess.Add(() => _heard.Add("paid"));
        _button.OnWatchedAdFailure.Add(() => _heard.Add("not paid"));
        _button.OnAdRequestFailure.Add(() => _heard.Add("none came"));
    }

    public void Dispose()
    {
        // The network is static and would outlast the test, perhaps still switched off, so a fresh
        // one takes its place.
        AppCore.Network.Initialize(new SwitchedNetwork());
        _stage.Dispose();
        _house.Dispose();
    }

    [Fact]
    public void A_press_waits_for_the_film_and_pays_each_that_was_seen()
    {
        _button.Initialize("freeCoins");
        Press();
        Press(); // impatient
        Assert.Equal("Active Inactive", Heard());
        _stage.Run(2);
        // Two presses were made, yet the service was asked for one film only.
        Assert.Single(_stage.Service.Shown);
        Watch(toItsEnd: true);
        Assert.Equal("Active paid Active", Heard());

        _stage.Run(2); // the next one is there
        Press();
        Watch(toItsEnd: false);
        Assert.Equal("not paid Active", Heard());

        // One film was paid above and the one broken off doesn't count, so these two make three,
        // and the button hides instead of turning Active again.
        for (var i = 0; i < 2; i++)
        {
            _stage.Run(2);
            Press();
            Watch(toItsEnd: true);
        }
        Assert.EndsWith("paid Hidden", Heard()); // three a day
        Assert.False(_button.SceneObject.Active);
    }

    [Fact]
    public void An_owner_who_hides_it_on_the_news_keeps_it_hidden()
    {
        // After a paid film the button would turn Active again, as in the test above; a Hide
        // called from inside the success event has to win over that.
        _button.OnWatchedAdSuccess.Add(_button.Hide);
        _button.Initialize("freeCoins");
        _stage.Run(2);
        Press();
        Watch(toItsEnd: true);
        Assert.False(_button.SceneObject.Active);
    }

    [Fact]
    public void Without_a_connection_or_a_film_it_can_be_tried_again()
    {
        _network.Change(false);
        _button.Initialize("freeCoins");
        Press();
        Assert.Equal("Failure", Heard());
        Assert.Empty(_stage.Service.Shown);

        // The films run out before the network returns, so the renewed connection finds nothing to
        // show. The request then ends with "none came", which is a different event from the "not
        // paid" of a film that was asked for and failed.
        _stage.Service.IsRewardedVideoAvailable = false;
        _network.Change(true);
        _stage.Run(30);
        Assert.Equal("Active Failure none came", Heard());

        _stage.Service.IsRewardedVideoAvailable = true;
        Press();
        _stage.Run(2);
        _stage.Service.Fail();
        _stage.Run(1);
        Assert.Equal("Inactive Active Failure not paid", Heard());
        Press();
        _stage.Run(2);
        Watch(toItsEnd: true);
        Assert.Equal("Inactive Active paid Active", Heard());
    }

    [Fact]
    public void A_film_that_was_seen_pays_even_if_the_game_is_killed_before_it_closes()
    {
        _button.Initialize("freeCoins");
        var gift = AppManagers.AdPlacements.GetAdPlacementData("freeCoins")!.Reward!.Value;
        _stage.Run(2);
        Press();
        _stage.Service.Open();
        _stage.Run(1);
        // A film that has merely opened owes nothing; the debt is written to the profile once the
        // service grants the reward.
        Assert.Null(Household.Profile.AdPlacement.Earned);
        _stage.Service.Reward();
        _stage.Run(1);
        Assert.Empty(AppManagers.AdPlacements.PayEarned()); // its screen will

        var coins = Household.Profile.Wallet.GetCurrency(CurrencyType.Coins);
        // A second manager on the same profile stands for the next start of the game. It pays the
        // gift from what was saved and counts the view, and its second call finds nothing left to
        // pay.
        var next = new AdPlacementsManager();
        Assert.Single(next.PayEarned());
        Assert.Empty(next.PayEarned());
        Assert.Equal(coins + gift, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));
        Assert.Equal(1, next.GetSessionViews("freeCoins"));

        // The first button now catches up with its own film; by the end no debt may remain in the
        // profile, or it would be paid again.
        _button.OnRewardedAdEarned();
        _stage.Service.Close();
        _stage.Run(3);
        Assert.Null(Household.Profile.AdPlacement.Earned);
    }

    /// <summary>Its popup may end with the day, say.</summary>
    [Fact]
    public void Where_nobody_pays_for_a_film_any_more_home_does()
    {
        var seen = AppManagers.AdPlacements.GetSessionViews("freeCoins");
        // This button gets no listeners, unlike _button, so nobody takes the reward and it stays
        // for PayEarned.
        var button = GameContent.Library.Get<SceneObject>("ui/price").Copy(Stage.Current.Root).GetBelow<AdsButtonWidget>(inactive: true)!;
        button.Initialize("freeCoins");
        _stage.Run(2);
        button.SceneObject.Get<MAVROButton>()!.FakeClick();
        Watch(toItsEnd: true);
        Assert.Single(AppManagers.AdPlacements.PayEarned());
        Assert.Equal(seen + 1, AppManagers.AdPlacements.GetSessionViews("freeCoins"));
    }

    /// <summary>The player goes on before home has paid, with a film that gives something, or a life.</summary>
    [Theory]
    [InlineData("freeCoins")]
    [InlineData("reviveWithAds")]
    public void What_a_film_owes_outlives_the_next_one(string next)
    {
        var (films, coins) = (AppManagers.AdPlacements, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));
        var placement = films.GetAdPlacementData("freeCoins")!;
        // Sets up a debt without showing a film: the reward is noted as earned and then settled as
        // not paid.
        films.NoteEarned(placement, [placement.Reward!]);
        films.SettleEarned(isPaid: false);
        _button.Initialize(next);
        _stage.Run(2);
        Press();
        Watch(toItsEnd: true);
        films.PayEarned();
        // The listeners of _button only take notes, so the purse grows by one reward, the older
        // one, even when the second film is of the same placement.
        Assert.Equal(coins + placement.Reward!.Value, Household.Profile.Wallet.GetCurrency(CurrencyType.Coins));
    }

    private void Press() => _button.SceneObject.Get<MAVROButton>()!.FakeClick();

    private void Watch(bool toItsEnd)
    {
        // The order is that of a film that goes well: opened, rewarded, closed. Without the reward
        // it counts as broken off. The run afterwards gives the button time to report.
        _stage.Service.Open();
        if (toItsEnd) _stage.Service.Reward();
        _stage.Service.Close();
        _stage.Run(3);
    }

    private string Heard()
    {
        var heard = string.Join(' ', _heard);
        _heard.Clear();
        return heard;
    }
}
