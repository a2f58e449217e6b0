/*
 * Ties a button that plays a rewarded film to the reward it brings, with two concrete controls for
 * coins and daily keys. Initialize stores the placement and fills in Reward through UpdateVisuals;
 * while enabled, the control listens to the button, the network, game data and the profile, and
 * refreshes from them. After a film, a subclass credits the reward first and then calls the base
 * handler, which tells the listeners, moves on to the next reward and queues the reward view.
 * Reward therefore changes inside that base call.
 */
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Profile;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Films;

/// <summary>One film, one reward: shows what it brings, and hands it over.</summary>
public abstract class RewardedAdWatchingControl : Component
{
    [Authored] private RequestType _adRequestType;
    [Authored] protected AdsButtonWidget _watchAdButton;
    [Authored] private SceneObject _visualsRoot;
    [Authored] private RewardItemWidget? _rewardVisuals;

    /// <summary>How much of it, where that is said apart.</summary>
    [Authored] private Label? _amountText;

    /// <summary>Brings the reward. By then the player has it.</summary>
    public ListenerList<Action<RewardItemData>> OnAdWatchedSuccess { get; } = new(1);
    public ListenerList<Action> OnAdWatchedFailed { get; } = new(1);
    public ListenerList<Action> OnAdRequestFailed { get; } = new(1);

    public abstract AdPlacementOptionsId GetAdPlacementOptionsId { get; }
    /// <summary>
    /// When false, listeners still hear of the reward, but no reward view is queued for it.
    /// </summary>
    public bool ShowrewardViewAfterWatch { get; set; } = true;
    /// <summary>
    /// What the next film brings, not what the last one brought. Null when the placement has
    /// nothing to offer.
    /// </summary>
    public RewardItemData? Reward { get; protected set; }
    public bool VisualsActive => _visualsRoot.Active;

    protected AdPlacementData? AdPlacementData { get; private set; }

    /// <summary>What a film adds to what the player has.</summary>
    protected virtual RewardItemData? Gift => Reward;

    /// <summary>Hides where there is no such place for films, or no more today.</summary>
    public virtual void Initialize(AdPlacementData? data)
    {
        // Has to be stored before UpdateVisuals runs, because GetNextVideoReward reads it.
        AdPlacementData = data;
        if (data == null)
        {
            SetVisualsActive(false);
            AppLegacyLoggers.Instance.Ads.Error("AdPlacementData null. This shouldn't happen, please, check game data!");
            return;
        }
        _watchAdButton.Initialize(data, _adRequestType);
        UpdateVisuals();
        // The cap is looked at only while online, and comes last so that it has the final word.
        // Nothing in this method shows the visuals again, so an owner that wants them back calls
        // SetVisualsActive(true) itself.
        if (AppCore.Network.IsAvailable && AppManagers.AdPlacements.IsAdPlacementCapped(data)) SetVisualsActive(false);
    }

    public void SetVisualsActive(bool isActive) => _visualsRoot.Active = isActive;

    /// <summary>For owners that leave it.</summary>
    public virtual void Dismiss() { }

    protected virtual RewardItemData? GetNextVideoReward() => AdPlacementData == null ? null : AppManagers.AdPlacements.GetNextVideoReward(AdPlacementData);

    protected virtual void UpdateVisuals()
    {
        Reward = GetNextVideoReward();
        // With no reward the widgets keep what they showed before. Overrides test Reward again
        // after the base call for the same reason.
        if (Reward == null) return;
        _rewardVisuals.OrNull()?.SetData(Reward);
        if (_amountText.IsAlive()) _amountText.Text = Reward.Value.ToFormattedNumber();
    }

    protected virtual void OnInnerEnabled() { }
    protected virtual void OnInnerDisable() { }
    protected virtual void OnAdButtonStateChanged(AdVisualState state) { }
    protected virtual void WatchAdButton_OnAdStarted() { }

    protected virtual void WatchAdButton_OnWatchedAdSuccess()
    {
        // Held in a local because RefreshVisuals below replaces Reward with that of the next film,
        // while the view must show the one just won.
        if (Reward is not { } reward)
        {
            AppLegacyLoggers.Instance.Ads.Error("Something wrong happened while retrieving Ad reward");
            return;
        }
        reward.RewardOrigin = RewardOrigin.RewardedVideo;
        Tell(reward);
        // A listener told just above may have closed the screen and destroyed this control.
        if (this.IsAlive()) RefreshVisuals(); // the next film may bring something else
        if (ShowrewardViewAfterWatch) SystemProvider.Instance.GetSystem<RewardViewSystem>()?.QueueRewardView(reward, RewardPlacement.Default);
    }

    protected void Tell(RewardItemData reward) => OnAdWatchedSuccess.Raise(reward);

    protected override void OnEnabled()
    {
        // A function, so the button gets the Gift of the moment it asks, not the one at enabling.
        // The list has one entry even when Gift is null.
        _watchAdButton.Gifts = () => [Gift];
        Listen(AppCore.Network.OnChanged, OnNetworkChanged);
        Listen(_watchAdButton.OnStateChanged, OnAdButtonStateChanged);
        Listen(_watchAdButton.OnAdStarted, WatchAdButton_OnAdStarted);
        Listen(_watchAdButton.OnWatchedAdFailure, WatchAdButton_OnWatchedAdFailure);
        Listen(_watchAdButton.OnAdRequestFailure, WatchAdButton_OnAdRequestFailure);
        Listen(_watchAdButton.OnWatchedAdSuccess, WatchAdButton_OnWatchedAdSuccess);
        Listen(_watchAdButton.OnAdAvailable, WatchAdButton_OnAdAvailable);
        Listen(GameDataManager.Instance.OnGameDataProcessed, RefreshVisuals);
        Listen(AppManagers.Profiles.OnProfileLoaded, OnProfileChanged);
        Listen(AppManagers.Profiles.OnProfileMerged, OnProfileChanged);
        OnInnerEnabled();
    }

    protected override void OnDisabled() => OnInnerDisable();

    private void OnNetworkChanged(bool isAvailable)
    {
        // Coming online is when the cap can be checked, so the whole set-up runs again. Not during
        // a film: it would read Reward anew, and the success handler hands over whatever Reward
        // holds then.
        if (AdPlacementData != null && !AdManager.Instance.IsAdPlaying) Initialize(AdPlacementData);
    }

    private void OnProfileChanged(ProfileModel profile) => RefreshVisuals();

    private void RefreshVisuals()
    {
        // Profile and game data events can arrive before Initialize has brought a placement; there
        // is nothing to refresh until then.
        if (AdPlacementData != null) UpdateVisuals();
    }

    private void WatchAdButton_OnWatchedAdFailure() => OnAdWatchedFailed.Raise();
    private void WatchAdButton_OnAdRequestFailure() => OnAdRequestFailed.Raise();
    private void WatchAdButton_OnAdAvailable() => _watchAdButton.SceneObject.Active = true;
}

/// <summary>Some coins, a few times a day.</summary>
public sealed class FreeCoinsAdWatchingControl : RewardedAdWatchingControl
{
    public override AdPlacementOptionsId GetAdPlacementOptionsId => AdPlacementOptionsId.FreeCoinsID;

    protected override void WatchAdButton_OnWatchedAdSuccess()
    {
        // Credit before the base call: listeners count on the player having the reward, and
        // afterwards Reward is already the next one.
        if (Reward != null) AppManagers.AdPlacements.AddRewardFromAd(Reward);
        base.WatchAdButton_OnWatchedAdSuccess();
    }
}

/// <summary>The film of the day, while it brings keys.</summary>
public sealed class DailyKeysAdWatchingControl : RewardedAdWatchingControl
{
    [Authored] private RichTextLocalized? _subHeadlineText;

    public override AdPlacementOptionsId GetAdPlacementOptionsId => AdPlacementOptionsId.DailyVideoID;

    protected override void UpdateVisuals()
    {
        base.UpdateVisuals();
        // The function reads Reward when it is called, so a later call gives the keys of the
        // current reward.
        if (Reward != null) _subHeadlineText.OrNull()?.SetText(() => LocalizationHelper.GetKeysValue(Reward.Value));
    }

    protected override void WatchAdButton_OnWatchedAdSuccess()
    {
        // Same order as for the coins: the base call moves Reward on, so this film's reward is
        // booked first.
        if (Reward != null) AppManagers.AdPlacements.HandleDailyVideoWatchedSuccessfully(Reward);
        base.WatchAdButton_OnWatchedAdSuccess();
    }
}
