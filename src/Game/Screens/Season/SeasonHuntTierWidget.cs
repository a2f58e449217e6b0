using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Season;

/// <summary>What a rung shows in one state.</summary>
[Authored]
public sealed class SeasonHuntTierVisuals
{
    public SeasonHuntTierVisualState State;
    public SeasonHuntTierLabel? Label;
    public SceneObject[] Elements = [];
}

/// <summary>The number of a rung. A gift has none.</summary>
public sealed class SeasonHuntTierLabel : Component
{
    [Authored] private Label _tierIndexText;
    [Authored] private SceneObject _labelRoot, _giftRoot;

    public void SetTier(SeasonHuntTier tier)
    {
        (_giftRoot.Active, _labelRoot.Active) = (tier.IsGift, !tier.IsGift);
        _tierIndexText.Text = tier.TierIndex.ToFormattedNumber();
    }
}

/// <summary>A rung of the season's ladder.</summary>
public class SeasonHuntTierWidget : UIRecycleScrollingElement
{
    private const string ResetClip = "Reset", HideDividerClip = "HideDivider", ShowDividerClip = "ShowDivider",
        ShowDividerTimeGatedClip = "ShowDividerTimeGated", UnlockClip = "Unlock", UnlockClaimableClip = "UnlockClaimable";
    private const string AwayKey = "ui.seasonHunt.away", TomorrowKey = "ui.common.tomorrow";
    private const float ClaimedDelay = 0.2f;

    [Authored] private SeasonHuntTierVisuals[] _visuals = [];
    [Authored] private Rect? _tipAnchor;
    [Authored] private SeasonTierRewardItemsWidget _rewardItems;
    [Authored] private MAVROButton _rewardsButton;
    [Authored] private MAVROButton? _skipButton;
    [Authored] private ClipPlayer _animation;

    /// <summary>Only where the player stands.</summary>
    [Authored] private SceneObject[] _currentTierObjects = [];

    /// <summary>How many tokens the player lacks, and what is shown while some are missing.</summary>
    [Authored] private Label? _missingTokens;
    [Authored] private SceneObject? _missingRoot;
    [Authored] private RichTextLocalized? _awayText;

    /// <summary>The day on which it opens, while it waits for that.</summary>
    [Authored] private RichTextLocalized? _whenText;

    private readonly Func<string> _getAwayText, _getWhenText;
    private ISeasonHuntPanel? _panel;
    private int _missing;
    private Tween? _unlock, _refresh;

    protected SeasonHuntTierVisualState _lastVisualState;

    public SeasonHuntTierWidget() => (_getAwayText, _getWhenText) = (GetAwayText, GetWhenText);

    public SeasonHuntTier? Tier { get; private set; }

    /// <summary>Where hints point at.</summary>
    public Transform TipAnchor => _tipAnchor ?? (Rect)Transform;

    public void Populate(SeasonHuntTier tier, ISeasonHuntPanel panel, int missingTokens)
    {
        (Tier, _panel, _missing) = (tier, panel, missingTokens);
        var isCurrent = panel.IsTierDisplayedAsCurrent(tier.TierIndex);
        foreach (var part in _currentTierObjects) part.Active = isCurrent;
        _missingRoot.OrNull()?.Active = missingTokens > 0;
        _missingTokens.OrNull()?.Text = missingTokens.ToFormattedNumber();
        _awayText.OrNull()?.SetText(_getAwayText);
        _whenText.OrNull()?.SetText(_getWhenText);
        SetTierState(panel.GetTierVisualState(tier.TierIndex));
        _rewardItems.SetTier(tier);
    }

    [Authored]
    public virtual void OnMainRewardClicked()
    {
        if (Tier is { IsMainRewardClaimed: false }) _panel?.HandleTryClaimReward(this);
    }

    [Authored] public void OnSkipTierClicked() => _panel?.HandleTrySkipTier();

    public void PlayShowDividerAnimation(bool isTimeGated)
    {
        if (!isTimeGated || !_animation.Play(ShowDividerTimeGatedClip)) _animation.Play(ShowDividerClip);
    }

    public void PlayHideDividerAnimation() => _animation.Play(HideDividerClip);

    public void PrepareForUnlockAnimation()
    {
        foreach (var visuals in _visuals)
            if (visuals.State is SeasonHuntTierVisualState.Locked or SeasonHuntTierVisualState.Claimable or SeasonHuntTierVisualState.Unlocked)
                visuals.Label.OrNull()?.SetTier(Tier!);
    }

    public virtual void PlayUnlockAnimation(float delay, bool becomesClaimable)
    {
        _unlock?.Kill();
        _unlock = new Sequence(this).Interval(delay).Call(() => _animation.Queue(becomesClaimable ? UnlockClaimableClip : UnlockClip)).Unscaled();
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        _rewardItems.Cleanup();
        _lastVisualState = SeasonHuntTierVisualState.Default;
    }

    protected override void OnCreated()
    {
        _rewardsButton.OnClick.Add(OnMainRewardClicked);
        _skipButton.OrNull()?.OnClick.Add(OnSkipTierClicked);
    }

    protected override void OnDisabled()
    {
        _animation.Stop();
        _unlock?.Kill();
        _refresh?.Kill();
    }

    private string GetAwayText() => _missing > 0 ? AppManagers.Localization.FormatString(AwayKey, _missing.ToFormattedNumber()) : "";

    private string GetWhenText()
    {
        if (Tier is not { IsTimeGated: true }) return "";
        var day = AppManagers.SeasonHunt.CurrentSeasonHunt!.GetOpeningTime(Tier.MainRewardData).Date;
        return day == AppCore.Time.ClientTime.Date.AddDays(1) ? AppManagers.Localization.GetString(TomorrowKey) : AppManagers.Localization.FormatDateSimplified(day);
    }

    /// <summary>A prize that was just taken stays for a moment.</summary>
    private void SetTierState(SeasonHuntTierVisualState state)
    {
        var hasChanged = _lastVisualState != SeasonHuntTierVisualState.Default && state != _lastVisualState;
        var isDelayed = hasChanged && (state == SeasonHuntTierVisualState.Claimable || _lastVisualState == SeasonHuntTierVisualState.Claimable);
        _lastVisualState = state;
        _refresh?.Kill();
        if (isDelayed) _refresh = new Sequence(this).Interval(ClaimedDelay).Call(RefreshVisuals);
        else RefreshVisuals();
    }

    private void RefreshVisuals()
    {
        foreach (var visuals in _visuals)
            foreach (var element in visuals.Elements) element.Active = false;
        foreach (var visuals in _visuals)
        {
            if (visuals.State != _lastVisualState) continue;
            foreach (var element in visuals.Elements) element.Active = true;
            visuals.Label.OrNull()?.SetTier(Tier!);
            break;
        }
        _animation.Play(ResetClip);
    }
}

/// <summary>What comes after the last rung, again and again: it never unlocks with a show.</summary>
public sealed class SeasonHuntRepeatingTierWidget : SeasonHuntTierWidget
{
    public override void PlayUnlockAnimation(float delay, bool becomesClaimable) { }
}
