using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Challenges;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Events;
using MAVRO.Screens.Films;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Challenges;

/// <summary>A prize of a challenge. A tap claims it, or says what is still missing.</summary>
public abstract class BaseChallengeRewardWidget : Component
{
    protected const string RewardDescription = "rewardDescription", RewardDescriptionAd = "rewardDescriptionAd";
    private const string RewardsOffline = "rewardsOffline", YouGotKey = "ui.characters.youGot";

    [Authored] private Transform _tooltipAnchorPoint;
    [Authored] private MAVROButton _button;

    protected RewardTierData _rewardTier = null!;
    protected ChallengeInstanceData _challengeInstance = null!;
    private Transform _tooltipContainer = null!;
    private Action<int>? _callback;
    private int _tierIndex;

    /// <param name="callback">Hears the index of a tier that is claimed.</param>
    public virtual void Initialize(ChallengeInstanceData challenge, RewardTierData tier, Action<int>? callback, int tierIndex, Transform tooltipContainer)
    {
        _challengeInstance = challenge;
        _rewardTier = tier;
        _callback = callback;
        _tierIndex = tierIndex;
        _tooltipContainer = tooltipContainer;
    }

    [Authored]
    public void ButtonClicked()
    {
        if (_rewardTier.State == RewardState.Locked) HandleLockedClicked();
        else if (_rewardTier.IsUnclaimed()) HandleUnclaimedClicked();
        else HandleClaimedClicked();
    }

    protected override void OnCreated() => _button.OnClick.Add(ButtonClicked);
    protected virtual string GetTooltipTextKey() => _rewardTier.MustWatchAdToClaim ? RewardDescriptionAd : RewardDescription;

    protected virtual void HandleUnclaimedClicked()
    {
        EventProvider.Audio_UnlockTier.DispatchEvent();
        _callback?.Invoke(_tierIndex);
    }

    protected virtual void HandleLockedClicked() => ShowTooltip(GetTooltipText);

    /// <summary>What it takes, also where that is reached already.</summary>
    protected void ShowLockedTooltip() => ShowTooltip(GetLockedText);

    protected virtual void HandleClaimedClicked() { }
    protected void ShowTooltip(TooltipIdentifier identifier, TooltipData data) => AppManagers.Tooltips.ForceShowTooltip(identifier, _tooltipAnchorPoint, _tooltipContainer, data);

    protected string GetTooltipText() => _rewardTier.State switch
    {
        RewardState.Locked => GetLockedText(),
        RewardState.Claimed => AppManagers.Localization.GetString(YouGotKey),
        _ => AppCore.Network.IsAvailable ? "" : LocalizationHelper.GetGenericChallengeText(RewardsOffline)
    };

    private void ShowTooltip(Func<string> text) =>
        ShowTooltip(TooltipIdentifier.GenericDismissable, GenericTooltip.CreateData(new TooltipLocalesFunc(text), TooltipArrowAnchor.BottomCenter));

    private string GetLockedText()
    {
        var key = LocalizationHelper.GetChallengeKey(_challengeInstance.ChallengeID ?? "", GetTooltipTextKey());
        return AppManagers.Localization.FormatString(key, _rewardTier.RequiredScore.ToFormattedNumber());
    }

    /// <summary>What was given, or would be now.</summary>
    protected RewardItemData? GetShownReward(RewardWithFallback reward, out bool wasAvailable)
    {
        if (_rewardTier.IsClaimed() && AppManagers.Rewards.GetClaimedReward(reward, out wasAvailable) is { } claimed) return claimed;
        return AppManagers.Rewards.GetAvailableReward(reward, out wasAvailable);
    }
}

/// <summary>Shows what a tier brings, and plays the advert that it may ask for.</summary>
public abstract class AdEnabledChallengeTierWidget : BaseChallengeRewardWidget
{
    [Authored] private SceneObject? _adsRoot;
    [Authored] private AdsButtonWidget? _adsButton;

    public override void Initialize(ChallengeInstanceData challenge, RewardTierData tier, Action<int>? callback, int tierIndex, Transform tooltipContainer)
    {
        base.Initialize(challenge, tier, callback, tierIndex, tooltipContainer);
        var needsFilm = tier.MustWatchAdToClaim && !tier.IsClaimed();
        _adsRoot.OrNull()?.Active = needsFilm;
        if (!needsFilm || !tier.IsUnclaimed() || !_adsButton.IsAlive()) return;
        _adsButton.Note = GetFilm;
        _adsButton.Initialize(AdPlacementOptionsId.ChallengeRewardID);
        _adsButton.OnWatchedAdSuccess.Add(OnAdDonePlaying);
    }

    protected override void HandleUnclaimedClicked()
    {
        if (_rewardTier.MustWatchAdToClaim)
        {
            if (!AppCore.Network.IsAvailable) HandleLockedClicked();
            _adsButton.OrNull()?.FakeClick();
        }
        else if (_rewardTier.AdRequired && !AppManagers.AdPlacements.IsAdPlacementCapped(AdPlacementOptionsId.ChallengeRewardDoublerID))
            ShowAdPopup(); // no popup without a film
        else OnAdDonePlaying();
    }

    protected virtual void OnAdDonePlaying()
    {
        _adsRoot.OrNull()?.Active = false;
        base.HandleUnclaimedClicked();
    }

    private void ShowAdPopup() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiChallengeAdRewardPopupView,
        new ChallengeAdrewardStateInfo { Rewards = _rewardTier.Rewards, Multiplier = _rewardTier.OptionalMultiplier, Film = GetFilm(), Callback = OnAdPopupDone });

    private string GetFilm() => ChallengeManager.DescribeFilm(_challengeInstance, _rewardTier);

    private void OnAdPopupDone(bool watchedAd)
    {
        _rewardTier.ClaimedWithOptionalMultiplier = watchedAd;
        OnAdDonePlaying();
    }
}
