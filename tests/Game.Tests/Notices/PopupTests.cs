using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Game.Tests.Economy;
using MAVRO.Notices.Popups;

namespace MAVRO.Game.Tests.Notices;

public sealed class PopupTests : IDisposable
{
    private readonly Household _household = new();

    public void Dispose() => _household.Dispose();

    /// <summary>
    /// The popup was seen 5 times in all and 2 times that day. A cap of 0 sets no limit, and a cap
    /// is reached when the count equals it, so 5 refuses and 6 allows. The interval must be
    /// exceeded: 30 minutes are too few, 31 are enough.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, true)]
    [InlineData(-1, 0, 0, 0, false)] // never, though it was never seen
    [InlineData(5, 0, 0, 0, false)]
    [InlineData(6, 0, 0, 0, true)]
    [InlineData(0, 2, 0, 10, false)]
    [InlineData(0, 2, 0, 15 * 60, true)] // the next day
    [InlineData(0, 0, 30, 30, false)]
    [InlineData(0, 0, 30, 31, true)]
    [InlineData(0, 0, 30, -5, true)] // the clock was set back
    public void Caps_and_intervals_hold_a_popup_back(int totalCap, int dailyCap, float interval, int minutesLater, bool canSee)
    {
        // Seen at noon, so 15 * 60 minutes later it is 03:00 on the next day and the daily count
        // no longer holds.
        var seen = new PopupSeenInfo { TotalTimesSeen = 5, DailyTimesSeen = 2, LastSeenTime = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Local) };
        var entry = new PopupEntry { TotalCap = totalCap, DailyCap = dailyCap, PopupIntervalMinutes = interval };
        Assert.Equal(canSee, PopupManager.CanSee(seen, entry, seen.LastSeenTime.AddMinutes(minutesLater)));
    }

    [Fact]
    public void One_opens_at_a_time_and_then_there_is_quiet()
    {
        var (popups, opened) = (new PopupManager(), new List<PopupType>());
        foreach (var type in (PopupType[])[PopupType.Calendar, PopupType.RateUs, PopupType.AppUpdate])
            popups.Add(type, new Answer(type != PopupType.RateUs), new Note(opened));
        var data = GameDataManager.Instance.Popups!;
        (data.MaxPopupsPerTime, data.PopupIntervalSeconds) = (2, 60);
        // RateUs comes first in the list, but its requirement says no, so Calendar moves up.
        data.PreInterstitialPopups = [new() { Type = PopupType.RateUs }, new() { Type = PopupType.Calendar }];
        data.PostInterstitialPopups = [new() { Type = PopupType.AppUpdate }];

        // Placements can be combined as flags, and the entries of Pre come before those of Post.
        var eligible = popups.GetEligiblePopups(PopupPlacement.Pre | PopupPlacement.Post);
        Assert.Equal([PopupType.Calendar, PopupType.AppUpdate], eligible.GetPopupTypes());
        popups.Open(data.PreInterstitialPopups[1]);
        Assert.Equal([PopupType.Calendar], opened);
        var seen = Household.Profile.UISeen;
        // Moving the last opening instead of the clock tests both sides of the 60 seconds.
        seen.LastSeenPopupTime = AppCore.Time.ClientTime.AddSeconds(-59);
        Assert.Empty(popups.GetEligiblePopups(PopupPlacement.Post).GetPopupTypes());
        seen.LastSeenPopupTime = AppCore.Time.ClientTime.AddSeconds(-61);
        Assert.Single(popups.GetEligiblePopups(PopupPlacement.Post).GetPopupTypes());
    }

    /// <summary>Closed with the window, they come again at the next start. Answered, the popup stays away for days.</summary>
    [Fact]
    public void Coins_of_the_time_away_wait_for_an_answer()
    {
        using var clock = new WallClock("2027-01-08 18:00");
        var (popups, profile) = (new PopupManager(), Household.Profile);
        popups.Add(PopupType.Rewarded_OfflineEarnings, new Answer(isThere: true), new Note([]));
        for (var start = 0; start < 3; start++)
        {
            // The popup was shown but not answered, so it has to be there again at each of the
            // three starts.
            profile.BringBackOfflineEarnings();
            Assert.Contains(PopupType.Rewarded_OfflineEarnings, popups.GetEligiblePopups(PopupPlacement.Post).GetPopupTypes());
            Assert.True(popups.TryShowSpecific(PopupType.Rewarded_OfflineEarnings, PopupPlacement.Post));
            clock.Now = clock.Now.AddMinutes(1);
        }
        // Resetting the date is the answer. Two days later the earnings are brought back, yet the
        // popup stays away.
        profile.RewardedPopups.ResetOfflineEarningsDate(clock.Now);
        clock.Now = clock.Now.AddDays(2);
        profile.BringBackOfflineEarnings();
        Assert.DoesNotContain(PopupType.Rewarded_OfflineEarnings, popups.GetEligiblePopups(PopupPlacement.Post).GetPopupTypes());
    }

    private sealed class Answer(bool isThere) : ICustomPopupRequirement
    {
        public bool Validate(PopupPlacement placement) => isThere;
    }

    /// <summary>
    /// Writes down the type instead of opening a window.
    /// </summary>
    private sealed class Note(List<PopupType> opened) : PopupOpening
    {
        public override void Open(PopupEntry entry) => opened.Add(entry.Type);
    }
}
