using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.Screens.Films;

namespace MAVRO.Run.Results;

/// <summary>The coins of the run once more, for a film. Once in a run: then coins that always count twice, as whoever has those sees from the start.</summary>
public sealed class EndRunCoinWidget : Component
{
    private const string DoubleCoins = "doubleCoins";

    /// <summary>New players run, and nothing else.</summary>
    private const int RunsWithoutOffers = 5;

    [Authored] private EndRunSequence _endRunSequence;
    [Authored] private DoubleCoinsAdWatchingControl _doubleCoinsAdControl;
    [Authored] private EndRunCoinDoubler _coinDoubler;

    /// <summary>Stands here while there is nothing to offer.</summary>
    [Authored] private SceneObject? _otherwise;

    public static bool HasOffers => AppManagers.Profiles.Current.Stats.TotalRuns > RunsWithoutOffers;
    /// <summary>The coins of this run can still be had once more.</summary>
    public static bool OffersFilm =>
        HasOffers && !OwnsCoinDoubler && !HasGivenBonusCoins
        && AppCore.Network.IsAvailable && !AppManagers.AdPlacements.IsAdPlacementCapped(AdPlacementOptionsId.CoinKingID);

    public static bool OwnsCoinDoubler => AppManagers.Profiles.Current.Upgrades.HasModifierFor(DoubleCoins);

    /// <summary>The film for the coins of this run was seen.</summary>
    public static bool HasGivenBonusCoins => AppManagers.CoreRunner.RunSessionData.BonusCoins > 0;

    /// <summary>How much of its place stays empty, also once the run is counted.</summary>
    public float FreeHeight
    {
        get
        {
            if (OffersFilm || OwnsCoinDoubler || HasGivenBonusCoins) return 0;
            var next = _otherwise.OrNull()?.Get<NextCourierWidget>();
            return ((Rect)Transform).Height - (next is { IsShown: true } ? ((Rect)next.Transform).Height : 0);
        }
    }

    public void SequenceEnded()
    {
        if (!HasOffers) return;
        if (OwnsCoinDoubler || HasGivenBonusCoins)
        {
            ShowCoinDoubler();
            return;
        }
        if (_doubleCoinsAdControl.VisualsActive || !AppCore.Network.IsAvailable) return;
        _doubleCoinsAdControl.SetVisualsActive(true);
        _doubleCoinsAdControl.OnAdWatchedSuccess.Remove(OnAdWatched);
        _doubleCoinsAdControl.OnAdWatchedSuccess.Add(OnAdWatched);
        _doubleCoinsAdControl.Initialize(AppManagers.AdPlacements.GetAdPlacementData(_doubleCoinsAdControl.GetAdPlacementOptionsId));
        _otherwise.OrNull()?.Active = !_doubleCoinsAdControl.VisualsActive;
    }

    public void ShowCoinDoubler()
    {
        _doubleCoinsAdControl.SetVisualsActive(false);
        _coinDoubler.Initialize(OwnsCoinDoubler);
        _otherwise.OrNull()?.Active = false;
    }

    private void OnAdWatched(RewardItemData reward)
    {
        _doubleCoinsAdControl.OnAdWatchedSuccess.Remove(OnAdWatched);
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);
        AppManagers.CoreRunner.RunSessionData.AddBonusCoins(reward.Value);
        _endRunSequence.ShowBonusCoins();
        ShowCoinDoubler();
    }
}
