/*
 * Offers coins for a film after a run, with the amount held between two limits. Initialize works
 * out the reward and clears the remembered button state before the base class binds the placement.
 * Button states then choose between the active, loading and failure looks. A watched film is
 * merely reported through Tell, and nothing is credited here.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;

namespace MAVRO.Screens.Films;

/// <summary>The coins of the run once more. Who owns it gives them.</summary>
public sealed class DoubleCoinsAdWatchingControl : RewardedAdWatchingControl
{
    /// <summary>However few or many the run has brought.</summary>
    [Authored] private int _minDoubleCoinsValueOffered = 500, _maxDoubleCoinsValueOffered = 3000;
    [Authored] private SceneObject? _activeVisuals, _loadingVisuals, _failureVisuals;

    /// <summary>An amount between the limits is a gift, and no longer twice the same.</summary>
    [Authored] private SceneObject? _freeCoinsGroup, _doubleCoinsGroup;
    [Authored] private Label _numberOfCoinsButtonText;
    [Authored] private ClipPlayer? _animation;

    /// <summary>
    /// Null before the first state, so that one is never taken for a repeat.
    /// </summary>
    private AdVisualState? _lastVisualState;
    private bool _rewardCapped;

    public override AdPlacementOptionsId GetAdPlacementOptionsId => AdPlacementOptionsId.CoinKingID;

    public override void Initialize(AdPlacementData? data)
    {
        // The reward must exist before the base runs, as UpdateVisuals reads its value without a
        // null check.
        Reward = GetNextVideoReward();
        // Records Hidden as the last state without touching the looks, so the next visible state
        // is applied even if it equals the one before.
        OnAdButtonStateChanged(AdVisualState.Hidden);
        base.Initialize(data);
    }

    protected override RewardItemData GetNextVideoReward()
    {
        // With the default limits a run of 120 coins offers 500, 1800 offers 1800 and 4200 offers
        // 3000. The minimum must not exceed the maximum, or Clamp throws.
        var coins = Math.Clamp(AppManagers.CoreRunner.RunSessionData.Coins.Current.Value, _minDoubleCoinsValueOffered, _maxDoubleCoinsValueOffered);
        // The first call switches the groups whatever the amount is; the flag keeps later calls
        // from touching them.
        if (!_rewardCapped)
        {
            _rewardCapped = true;
            _freeCoinsGroup.OrNull()?.Active = true;
            _doubleCoinsGroup.OrNull()?.Active = false;
        }
        return new() { Type = RewardType.Currency, ID = nameof(CurrencyType.Coins), Value = coins, Multiplier = 1 };
    }

    protected override void UpdateVisuals()
    {
        base.UpdateVisuals();
        _numberOfCoinsButtonText.Text = $"+{Reward!.Value.ToFormattedNumber()}";
    }

    protected override void OnAdButtonStateChanged(AdVisualState state)
    {
        // Repeats are dropped so that the animation does not restart while the button stays
        // active.
        if (state == _lastVisualState) return;
        _lastVisualState = state;
        // The looks stay as they are when hidden, but the state has been remembered, so coming
        // back counts as a change.
        if (state == AdVisualState.Hidden) return;
        _activeVisuals.OrNull()?.Active = state == AdVisualState.Active;
        _loadingVisuals.OrNull()?.Active = state == AdVisualState.Inactive;
        _failureVisuals.OrNull()?.Active = state == AdVisualState.Failure;
        if (state == AdVisualState.Active) _animation.OrNull()?.Play();
    }

    protected override void WatchAdButton_OnWatchedAdSuccess()
    {
        if (Reward != null) Tell(Reward);
    }
}
