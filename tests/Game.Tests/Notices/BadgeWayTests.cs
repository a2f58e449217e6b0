/*
 * Follows badges from home through the screens. The constructor copies the root to the stage and
 * gathers what the fixed date brings. A test puts up a notification, clicks the button that its
 * indicator hangs on, and checks the page that opens and that home is clear afterwards. Screens
 * change over several steps, so GoHome and the test run them until navigation is ready before they
 * look.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Engine.UI;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Notices.Badges;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;

namespace MAVRO.Game.Tests.Notices;

/// <summary>From home, as a player follows them.</summary>
public sealed class BadgeWayTests : IDisposable
{
    private readonly WallClock _clock = new("2020-01-01 09:00", "America/New_York"); // between all seasons
    private readonly ShippedScreens _screens = new();

    public BadgeWayTests()
    {
        // Comes before any use of Navigation, which takes UIManager.Instance as present.
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        AppManagers.SeasonHunt.ForceRefresh();
        Badges.GatherNotifications();
    }

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    private static InGameNotificationsManager Badges => AppManagers.InGameNotifications;

    public void Dispose()
    {
        _screens.Settle();
        _screens.Stage.Root.Clear();
        _screens.Run(1);
        // The screens go before the clock, so that they still see its fixed time while they close.
        _screens.Dispose();
        _clock.Dispose();
    }

    /// <summary>
    /// Each row gives a path, the button at home that has to light up and the page behind it. Paths
    /// can share a button and still part later: characters and boards both light Couriers but open
    /// different tabs.
    /// </summary>
    [Theory]
    [InlineData("quests.missions.missionCompleted.0", "Missions", "missions")]
    [InlineData("quests.achievements.pickupKeys", "Missions", "medals")]
    [InlineData("me.characters.petra.glacier", "Couriers", "characters")]
    [InlineData("me.boards.teatray.doily", "Couriers", "boards")]
    [InlineData("shop.offers.petra", "Shop", "offers")]
    [InlineData("shop.store.freeLootbox", "Shop", "store")]
    [InlineData("topRun.reward", "Ranks", "top_run")]
    [InlineData("hunts.season.nodeFTUE", "WordHunt", "season_hunt")]
    [InlineData("hunts.newDailyEvent", "WordHunt", "daily_event")]
    public void A_badge_leads_to_what_it_calls_for_and_goes_when_that_was_seen(string path, string button, string page)
    {
        // Removes what the constructor gathered, so that the one badge added below is the only one
        // lit.
        AppManagers.Profiles.Current.InGameNotifications.RemoveAll(static _ => true);
        GoHome();
        Assert.Equal("", Lit());
        Badges.AddOrUpdateNotification(path, UINotificationType.Generic, AppCore.Time.ClientTime.AddDays(1), canBeSeen: true);
        Assert.Equal(button, Lit());

        // The indicator is no button itself, so the click goes to the one found below its parent.
        Shown().Find(badge => OwnerOf(badge).Name == button)!.SceneObject.Parent!.GetBelow<MAVROButton>()!.FakeClick();
        // Before navigation has come to rest, the check below could still find the old screen.
        _screens.Until(() => Navigation is { IsReadyForNavigation: true, HasNavigationQueued: false });
        _screens.Run(60);
        Assert.Equal(page, _screens.Stage.Root.GetAllBelow<TabbedPanel>().Single().AnalyticsName);
        // Nothing is cleared by hand: visiting the page has to be enough to put the badge out.
        GoHome();
        Assert.Equal("", Lit());
        Assert.Empty(_screens.Failures);
    }

    /// <summary>The parcel and the tin are given at many places.</summary>
    [Fact]
    public void The_badge_of_a_gift_goes_when_it_was_taken_anywhere()
    {
        // The first path belongs to the parcel, the other two to the tin, which calls from the
        // shop and from home.
        string[] calls = ["shop.store.freeLootbox", "shop.store.freeTokenboxGift", "main.freeTokenboxGift"];
        // Seen badges count here, so a 0 means that the badge is gone and not just looked at.
        string Calling() => string.Concat(calls.Select(static path => Badges.IsNotificationActive(path, includeSeen: true) ? 1 : 0));

        Badges.Initialize();
        AppManagers.Profiles.OnProfileLoaded.Raise(AppManagers.Profiles.Current);
        Assert.Equal("111", Calling());
        AppManagers.Shop.HandleCollectFreeLootBox();
        Assert.Equal("011", Calling());
        // One claim has to put out both badges of the tin, so "011" becomes "000" at once.
        AppManagers.Shop.SetFreeTokenBoxClaimed(true);
        Assert.Equal("000", Calling());
    }

    private void GoHome()
    {
        Navigation.QueueNavigation(ViewConfigIds.UiMainMenuView, null);
        // The view's id alone isn't enough, as home may be current while another navigation is
        // still queued.
        _screens.Until(() => Navigation is { CurrentViewId: ViewConfigIds.UiMainMenuView, IsReadyForNavigation: true, HasNavigationQueued: false });
        _screens.Run(60);
    }

    /// <summary>
    /// An indicator can be present without showing anything, so only those with an image below them
    /// count as lit.
    /// </summary>
    private List<NotificationIndicatorWidget> Shown() => _screens.Stage.Root.GetAllBelow<NotificationIndicatorWidget>().FindAll(badge => badge.SceneObject.GetAllBelow<Image>().Count > 0);

    /// <summary>What it hangs on: a window of the dock, or a sign with its swinging part.</summary>
    private static SceneObject OwnerOf(NotificationIndicatorWidget badge) => badge.SceneObject.Parent is { Name: "Swing" } swing ? swing.Parent! : badge.SceneObject.Parent!;

    /// <summary>
    /// Gives the names of the owners, parted by spaces. Comparing it with one name also proves that
    /// no second badge is lit, and an empty string means none.
    /// </summary>
    private string Lit() => string.Join(' ', Shown().Select(badge => OwnerOf(badge).Name));
}
