/*
 * Checks where badges light up and when they go out. Places are dotted paths, and a badge on a
 * deep one also lights the places above it. Gain puts one up, and Lit reads four places from the
 * top down as digits. The later tests call GatherNotifications, which puts badges up for
 * achievements and the season hunt. The manager is static, so the first test clears "me" before it
 * starts.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Game.Tests.Economy;
using MAVRO.Missions.Achievements;
using MAVRO.Notices.Badges;

namespace MAVRO.Game.Tests.Notices;

public sealed class BadgeTests : IDisposable
{
    /// <summary>
    /// Each path begins with the one before it, which makes them places on one way down.
    /// </summary>
    private const string Page = "me.characters", Courier = "me.characters.petra", Outfit = "me.characters.petra.glacier";

    private readonly Household _household = new();

    private static InGameNotificationsManager Badges => AppManagers.InGameNotifications;

    public void Dispose() => _household.Dispose();

    [Fact]
    public void Each_place_keeps_its_badge_until_the_player_has_been_there()
    {
        Badges.ClearNotifications("me");
        Gain(Outfit);
        Assert.Equal("1111", Lit());

        // Looking at the page puts out its own badge and that of "me" above it, while the courier
        // and the outfit below still call.
        Badges.SeeFrom(Page);
        Assert.Equal("0011", Lit());

        Badges.SeeFrom(Courier);
        Assert.Equal("0001", Lit());

        Badges.ClearNotifications(Outfit);
        Assert.Equal("0000", Lit());
    }

    [Fact]
    public void However_things_come_and_are_looked_at_no_badge_is_left_behind()
    {
        string[] places = ["me", Page, Courier, Outfit, "me.characters.nessa", "me.characters.nessa.default"];
        // The seed is fixed, so a failure comes back in the same order.
        var random = new Random(4);
        for (var i = 0; i < 1000; i++)
        {
            var place = random.GetItems(places, 1)[0];
            // Things arrive at couriers and outfits only. About half the turns add one, and the
            // rest are shared between clearing and seeing.
            if (random.Next(2) == 0) Gain(random.GetItems(places[2..], 1)[0]);
            else if (random.Next(2) == 0) Badges.ClearNotifications(place);
            else Badges.SeeFrom(place);
        }
        // What came in the last turns may still be lit, and that is right until the page is
        // cleared.
        Badges.ClearNotifications(Page); // the player leaves the page

        Assert.DoesNotContain(places[1..], place => Badges.IsNotificationActive(place, includeSeen: false));
    }

    [Fact]
    public void A_new_one_is_saved()
    {
        var badges = AppManagers.Profiles.Current.InGameNotifications;
        Badges.GatherNotifications();
        // Gathering may change the profile itself, so the mark is reset after it; what is set then
        // comes from Gain alone.
        badges.Dirty = false;
        Gain(Outfit);
        Assert.True(badges.Dirty);
    }

    [Fact]
    public void A_medal_calls_until_it_is_collected()
    {
        // 11 of 10 with a single goal: ready to be collected.
        var medal = new Achievement { Definition = new() { Type = "PickupKeys" }, TierGoals = [10], Goal = 10, Progress = 11 };
        AppManagers.Achievements.AllAchievements.Add(medal);
        Badges.GatherNotifications();
        Assert.True(Badges.AreAchievementsNotifications());
        Badges.ClearNotifications("quests");
        Badges.GatherNotifications();
        Assert.False(Badges.AreAchievementsNotifications()); // seen is seen
        // Past the only goal, so nothing is left to collect. The badge must now be gone
        // altogether, even when seen ones are asked for.
        medal.CurrentTier = 1;
        Badges.GatherNotifications();
        Assert.False(Badges.IsNotificationActive("quests.achievements", includeSeen: true));
        AppManagers.Achievements.AllAchievements.Remove(medal);
    }

    /// <summary>Also the day after.</summary>
    [Fact]
    public void A_prize_of_the_season_calls_until_it_is_taken()
    {
        using var clock = new WallClock("2026-12-28 09:00", "America/New_York");
        var seasons = AppManagers.SeasonHunt;
        seasons.ForceRefresh();
        // The prize has to call on a later day too, not only on the one when the season was
        // refreshed.
        clock.Now = clock.Now.AddDays(3);
        Badges.GatherNotifications();
        Assert.True(Badges.IsNotificationActive("hunts.season", includeSeen: false));
        seasons.ClaimTierRewards(seasons.CurrentSeasonHunt!.NextClaimableTier!, skipConsumables: false);
        Badges.GatherNotifications();
        Assert.False(Badges.IsNotificationActive("hunts.season", includeSeen: true));
    }

    private static void Gain(string path) => Badges.AddOrUpdateNotification(path, UINotificationType.Gift, AppCore.Time.ClientTime.AddDays(1), canBeSeen: true);
    /// <summary>
    /// The digits stand for "me", page, courier and outfit in this order. Seen badges count as 0,
    /// so "0011" means that the upper two are out.
    /// </summary>
    private static string Lit() => string.Concat(((string[])["me", Page, Courier, Outfit]).Select(place => Badges.IsNotificationActive(place, includeSeen: false) ? 1 : 0));
}
