/*
 * Ties an advert button to the reward it pays. Initialize takes the placement and sets up the
 * button, and UpdateVisuals looks up the next reward and keeps it in Reward. After a watched
 * advert the success handler passes that reward to Grant, raises OnAdWatchedSuccess and, if
 * wanted, queues the reward view. Subclasses name their placement and say how the reward is given:
 * into the wallet for free coins, through the placements manager for the daily video.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Screens.Rewards;

namespace MAVRO.Ads.Buttons;

/// <summary>One film, one reward: shows what it brings, and hands it over.</summary>
public abstract class RewardedAdWatchingControl : Component
{
    [Authored] protected AdsButtonWidget _watchAdButton;
    [Authored] private SceneObject _visualsRoot;
    [Authored] private Label? _amountText;

    /// <summary>Brings the reward. By then the player has it.</summary>
    public event Action<RewardItemData>? OnAdWatchedSuccess;
    /// <summary>
    /// Raised both when no advert could be fetched in time and when one ended without a reward.
    /// </summary>
    public event Action? OnAdWatchedFailed;

    public abstract string GetAdPlacementOptionsId { get; }
    /// <summary>
    /// When false, the reward is still granted and announced, but no reward view is queued.
    /// </summary>
    public bool ShowrewardViewAfterWatch { get; set; } = true;
    public RewardItemData? Reward { get; protected set; }

    protected AdPlacementData? AdPlacementData { get; private set; }

    /// <summary>Hides where there is no such place for adverts, or no more today.</summary>
    public virtual void Initialize(AdPlacementData? data)
    {
        // Must be set before UpdateVisuals runs, because GetNextVideoReward reads it and gives
        // null without it.
        AdPlacementData = data;
        if (data == null)
        {
            _visualsRoot.Active = false;
            AppLegacyLoggers.Instance.Ads.Error("AdPlacementData null. This shouldn't happen, please, check game data!");
            return;
        }
        _watchAdButton.Initialize(data.ID);
        UpdateVisuals();
        // The button has already hidden itself when the cap is reached; this hides what surrounds
        // it too.
        if (AppManagers.AdPlacements.IsAdPlacementCapped(data.ID)) _visualsRoot.Active = false;
    }

    protected virtual RewardItemData? GetNextVideoReward() => AdPlacementData == null ? null : AppManagers.AdPlacements.GetNextVideoReward(AdPlacementData);

    protected virtual void UpdateVisuals()
    {
        // What is looked up here is also what gets granted, since the success handler reads Reward
        // and does not ask again. Runs anew whenever game data are processed, as they may change
        // what the placement pays.
        Reward = GetNextVideoReward();
        // The label is optional, and without a reward it keeps its former text.
        if (_amountText.IsAlive() && Reward != null) _amountText.Text = Reward.Value.ToFormattedNumber();
    }

    protected abstract void Grant(RewardItemData reward);

    protected override void OnEnabled()
    {
        _watchAdButton.OnWatchedAdSuccess += WatchAdButton_OnWatchedAdSuccess;
        _watchAdButton.OnWatchedAdFailure += WatchAdButton_OnFailure;
        _watchAdButton.OnAdRequestFailure += WatchAdButton_OnFailure;
        Listen(GameDataManager.Instance.OnGameDataProcessed, UpdateVisuals);
    }

    /// <summary>
    /// Must mirror the button handlers attached in OnEnabled: one left behind would be attached a
    /// second time on the next enabling, and a single film would then be paid twice.
    /// </summary>
    protected override void OnDisabled()
    {
        _watchAdButton.OnWatchedAdSuccess -= WatchAdButton_OnWatchedAdSuccess;
        _watchAdButton.OnWatchedAdFailure -= WatchAdButton_OnFailure;
        _watchAdButton.OnAdRequestFailure -= WatchAdButton_OnFailure;
    }

    private void WatchAdButton_OnFailure() => OnAdWatchedFailed.Raise();

    private void WatchAdButton_OnWatchedAdSuccess()
    {
        if (Reward is not { } reward)
        {
            AppLegacyLoggers.Instance.Ads.Error("Something wrong happened while retrieving Ad reward");
            return;
        }
        Grant(reward);
        reward.RewardOrigin = RewardOrigin.RewardedVideo;
        OnAdWatchedSuccess.Raise(reward);
        // Where there is no reward view system the view is left out; the reward has been granted
        // by then.
        if (ShowrewardViewAfterWatch) SystemProvider.Instance.GetSystem<RewardViewSystem>()?.QueueRewardView(reward, RewardPlacement.Default);
    }
}

/// <summary>Some coins, a few times a day.</summary>
public sealed class FreeCoinsAdWatchingControl : RewardedAdWatchingControl
{
    public override string GetAdPlacementOptionsId => AdPlacementOptionsId.FreeCoinsID;

    protected override void Grant(RewardItemData reward) => AppManagers.Rewards.AddRewardToWallet(reward, RewardOrigin.RewardedVideo, forceQueue: false);
}

/// <summary>The film of the day, while it brings keys.</summary>
public sealed class DailyKeysAdWatchingControl : RewardedAdWatchingControl
{
    public override string GetAdPlacementOptionsId => AdPlacementOptionsId.DailyVideoID;

    protected override void Grant(RewardItemData reward) => AppManagers.AdPlacements.HandleDailyVideoWatchedSuccessfully(reward);
}
