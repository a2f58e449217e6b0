using MAVRO.Ads.Buttons;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Economy.Rewards;

namespace MAVRO.Run.Results;

/// <summary>The coins of the run once more, for a film. Once in a run; who has doubled coins anyway sees that instead.</summary>
public sealed class EndRunCoinWidget : Component
{
    private const string DoubleCoins = "doubleCoins";

    [Authored] private EndRunSequence _endRunSequence;
    [Authored] private DoubleCoinsAdWatchingControl _doubleCoinsAdControl;
    [Authored] private SceneObject _coinDoublerOwnedGroup;

    /// <summary>Stands here while there is nothing to offer.</summary>
    [Authored] private SceneObject? _otherwise;

    /// <summary>There is one film after a run: now the gift, now the doubled coins.</summary>
    public static bool OffersGift => AppManagers.Profiles.Current.Stats.TotalRuns % 2 == 0;

    public static bool OwnsCoinDoubler => AppManagers.Profiles.Current.Upgrades.HasModifierFor(DoubleCoins);

    /// <summary>The film was seen.</summary>
    public static bool HasGivenBonusCoins => AppManagers.CoreRunner.RunSessionData.BonusCoins > 0;

    public void SequenceEnded()
    {
        if (OwnsCoinDoubler || HasGivenBonusCoins)
        {
            ShowCoinDoubler();
            return;
        }
        if (_doubleCoinsAdControl.VisualsActive || OffersGift || !AppCore.Network.IsAvailable) return;
        _doubleCoinsAdControl.SetVisualsActive(true);
        _doubleCoinsAdControl.OnAdWatchedSuccess -= OnAdWatched;
        _doubleCoinsAdControl.OnAdWatchedSuccess += OnAdWatched;
        _doubleCoinsAdControl.Initialize(AppManagers.AdPlacements.GetAdPlacementData(_doubleCoinsAdControl.GetAdPlacementOptionsId));
        _otherwise.OrNull()?.Active = !_doubleCoinsAdControl.VisualsActive;
    }

    public void ShowCoinDoubler()
    {
        _doubleCoinsAdControl.SetVisualsActive(false);
        _coinDoublerOwnedGroup.Active = OwnsCoinDoubler;
        _otherwise.OrNull()?.Active = !OwnsCoinDoubler;
    }

    private void OnAdWatched(RewardItemData reward)
    {
        _doubleCoinsAdControl.OnAdWatchedSuccess -= OnAdWatched;
        AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);
        AppManagers.CoreRunner.RunSessionData.AddBonusCoins(reward.Value);
        _endRunSequence.ShowBonusCoins();
        ShowCoinDoubler();
    }
}
