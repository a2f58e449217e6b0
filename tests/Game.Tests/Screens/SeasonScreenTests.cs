using MAVRO.App;
using MAVRO.Content;
using MAVRO.Economy.Promotions;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Screens.Season;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Screens;

public sealed class SeasonScreenTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-05 12:00", "Europe/Berlin");
    private readonly ShippedScreens _screens = new();

    public void Dispose()
    {
        _screens.Dispose();
        _clock.Dispose();
        Assert.Empty(_screens.Failures);
    }

    /// <summary>A touch on a later prize says so, and takes nothing.</summary>
    [Fact]
    public void Prizes_of_the_season_are_taken_from_the_lowest_on()
    {
        DataProcessor.ProcessData();
        var manager = AppManagers.SeasonHunt;
        manager.ForceRefresh();
        manager.NewSeasonHuntPopupShown();
        manager.SeasonTokenPickedUp(45);
        manager.MarkUnlockedSeasonTierAsSeen(manager.CurrentSeasonHunt!.CurrentTierIndex);
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiSeasonHuntView, null);
        SeasonHuntTierWidget? Find(int tier) => _screens.Stage.Root.GetAllBelow<SeasonHuntTierWidget>().Find(widget => widget.Tier?.TierIndex == tier);
        for (var frame = 0; Find(2) == null; frame++)
        {
            Assert.InRange(frame, 0, 600);
            _screens.Run(1);
            Thread.Sleep(1); // content comes from other threads
        }
        var taken = new List<int>();
        foreach (var touched in (int[])[2, 0, 0, 1, 2, 3])
        {
            Find(touched)!.OnMainRewardClicked();
            _screens.Run(2);
            taken.Add(manager.CurrentSeasonHunt.Tiers.Count(tier => tier.IsMainRewardClaimed));
        }
        Assert.Equal([0, 1, 1, 2, 3, 3], taken);
    }
}
