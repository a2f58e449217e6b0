using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using MAVRO.UI.Tabs;
using MAVRO.UI.Tooltips;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Season;

/// <summary>The season's ladder: every prize from the first gift on, and one place for those that come again and again. They are taken in order.</summary>
public sealed class SeasonHuntPanel : TabbedPanel, IRecycleScrollingProvider, ISeasonHuntPanel
{
    private const string RewardHintKey = "ui.seasonHunt.rewardHint", GiftFirstKey = "ui.seasonHunt.giftFirst", PreviousRewardsKey = "ui.seasonHunt.getPreviousRewards", MoreRewardsInKey = "ui.hunts.moreRewardsIn",
        TimedTierKey = "ui.seasonHunt.timedTierTooltip", RepeatingTierHintKey = "ui.seasonHunt.repeatingTierHint", TierUnlockedKey = "ui.hunts.tierUnlocked", RepeatingTierUnlockedKey = "ui.hunts.repeatingTierUnlocked";

    [Authored] private SeasonHuntTopBanner _topBanner;
    [Authored] private SceneObject _expiredWithData, _expiredWithoutData;
    [Authored] private SeasonHuntUnlockTierSequence _unlockTierSequence;
    [Authored] private MAVROButton? _infoButton;
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private ScrollListSnapping _scrollSnapping;
    [Authored] private SceneObject _elementsRoot;

    /// <summary>The others fall back on this one.</summary>
    [Authored] private SeasonHuntTierWidget _tierWidgetTemplate;
    [Authored] private SeasonHuntTierWidget? _firstTierWidgetTemplate, _lastTierWidgetTemplate, _repeatingTierWidgetTemplate;

    /// <summary>For a prize with a look of its own.</summary>
    [Authored] private SeasonHuntTierWidget? _specialTierWidgetTemplate;
    [Authored] private RichTextLocalized _unlockText;

    private SeasonHunt? _season;
    private ITierVisualOverride? _visualOverride;
    private Slice? _slice;
    private bool _hasBeenShown, _isWaitingForNewSeasonPopup, _isDirty;

    private static SeasonHuntManager Manager => AppManagers.SeasonHunt;
    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    private static string WayOnKey => Manager.IsGiftWaiting ? GiftFirstKey : RewardHintKey;
    private int RegularTierCount => _season?.Data?.RewardsForRegularTiers.Length ?? 0;

    public int GetNumberOfChildren(UIRecycleScrolling list) => _season?.Data == null ? 0 : RegularTierCount + 1;
    public Transform? GetElementParent(UIRecycleScrolling list, int index) => _elementsRoot.Transform;

    public UIRecycleScrollingElement? GetElementTemplate(UIRecycleScrolling list, int index) =>
        (index >= RegularTierCount ? _repeatingTierWidgetTemplate
            : _season!.Tiers[index] is { HasSpecialVisuals: true, IsMainRewardClaimed: false } ? _specialTierWidgetTemplate
            : index == 0 ? _firstTierWidgetTemplate
            : index == RegularTierCount - 1 ? _lastTierWidgetTemplate : null) ?? _tierWidgetTemplate;

    public void BuildElement(UIRecycleScrollingElement element, int index)
    {
        var (widget, tier) = ((SeasonHuntTierWidget)element, index < RegularTierCount ? _season!.Tiers[index] : _season!.GetRepeatingTierToDisplay());
        widget.Populate(tier, this, _season.IsExpired || tier.IsTimeGated ? 0 : tier.TokensRequired - _season.CurrentTokens);
        _visualOverride?.HandleTierWidgetBuilt(widget);
    }

    public SeasonHuntTierVisualState GetTierVisualState(int tierIndex)
    {
        if (_visualOverride?.GetTierVisualStateOverride(tierIndex) is { } shown and not SeasonHuntTierVisualState.Default) return shown;
        var tier = _season!.Tiers[tierIndex];
        return tier.IsMainRewardClaimed ? SeasonHuntTierVisualState.Claimed
            : tier.IsClaimable ? SeasonHuntTierVisualState.Claimable
            : tier.IsRepeatingTier && _season.HasEnoughTokensFor(tier) ? SeasonHuntTierVisualState.ClaimableBlocked
            : tier.HasBeenUnlocked ? SeasonHuntTierVisualState.Unlocked
            : tier.IsTimeGated ? SeasonHuntTierVisualState.TimeGated : SeasonHuntTierVisualState.Locked;
    }

    public bool IsTierDisplayedAsCurrent(int tierIndex) => _visualOverride?.IsTierDisplayedAsCurrent(tierIndex) ?? (tierIndex == _season!.CurrentTierIndex && !_season.IsComplete);

    public void HandleTryClaimReward(SeasonHuntTierWidget widget)
    {
        var tier = widget.Tier!;
        if (tier.HasBeenUnlocked)
        {
            if (tier == _season!.NextClaimableTier) Claim(tier);
            else ShowHint(widget.TipAnchor, PreviousRewardsKey, showTimer: false);
        }
        else if (!_season!.ReachedTimeGate) ShowHint(widget.TipAnchor, tier.IsRepeatingTier ? RepeatingTierHintKey : WayOnKey, showTimer: false);
        else if (tier.TierIndex == _season.CurrentTierIndex) ShowHint(widget.TipAnchor, MoreRewardsInKey, showTimer: true);
        else ShowHint(widget.TipAnchor, tier.IsRepeatingTier ? RepeatingTierHintKey : TimedTierKey, showTimer: false);
    }

    public void HandleTrySkipTier()
    {
        var info = new SkipSeasonTierPopupStateInfo { SkipPrice = Manager.GetSkipTierPrice(), SeasonHuntManager = Manager };
        Navigation.QueueNavigation(ViewConfigIds.UiSkipSeasonTierView, info);
    }

    public void ScrollToTier(int tierIndex, bool immediate)
    {
        var isAtOnce = immediate || _season is not { IsExpired: false };
        if (GetTierWidgetSlotTransform(tierIndex) is Rect slot) _scrollSnapping.ScrollToElement(slot, isAtOnce ? 0 : -1);
    }

    /// <summary>The last one stands for all beyond it.</summary>
    public Transform? GetTierWidgetSlotTransform(int tierIndex) =>
        _recycleScrolling.RecycleScrollingSlots is { Count: > 0 } slots ? slots[Math.Min(tierIndex, slots.Count - 1)]?.Transform : null;

    /// <summary>None while it is out of sight.</summary>
    public SeasonHuntTierWidget? GetTierWidget(int tierIndex) => _recycleScrolling.RecycleScrollingSlots.ElementAtOrDefault(tierIndex)?.Element as SeasonHuntTierWidget;

    public void OverrideTierVisualStates(ITierVisualOverride? visualOverride) => _visualOverride = visualOverride;

    [Authored]
    public void HandleProgressWidgetClicked()
    {
        if (_season is not { IsExpired: false, IsComplete: false } || _season.CurrentTier.HasBeenUnlocked) return;
        var isGated = _season.ReachedTimeGate;
        ShowHint(_topBanner.ProgressWidget.NextTier, isGated ? MoreRewardsInKey : WayOnKey, isGated, TooltipArrowAnchor.TopCenter); // above lie the tabs
    }

    public override void ViewFullyShown()
    {
        var isBack = _hasBeenShown && !_isWaitingForNewSeasonPopup; // from the help, say: the player's place stays
        _isWaitingForNewSeasonPopup = false;
        PlayOpenSequence(isBack);
        _hasBeenShown = true;
    }

    /// <summary>A popup that lay over it has gone.</summary>
    public override void UpdateContent()
    {
        if (_isWaitingForNewSeasonPopup) ViewFullyShown();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _slice ??= SceneObject.GetAbove<Slice>();
        Manager.Refresh();
        Listen(Manager.OnSeasonHuntRefreshed, HandleSeasonHuntRefreshed);
        if (SystemProvider.Instance.GetSystem<UIItemVisualsSystem>() is { } visuals)
            Listen(visuals.OnCurrencyVisualsRefreshed, _ => HandleSeasonHuntRefreshed()); // its coin comes a little later
        Listen(Manager.OnCurrentTierSkipped, HandleCurrentTierSkipped);
        if (_infoButton.IsAlive()) Listen(_infoButton.OnClick, OpenInfo);
        Listen(_unlockTierSequence.SequenceEnded, ScrollToWaitingPrize);
        _season = Manager.CurrentSeasonHunt;
        PrepareUnlockAnimation();
        _recycleScrolling.SetProvider(this);
        Repopulate();
    }

    protected override void OnUpdate()
    {
        if (!_isDirty || _season is not { Data: not null, IsExpired: false }) return;
        _isDirty = false;
        _season.Refresh();
        _topBanner.Refresh();
        _recycleScrolling.NotifyDataReordered();
    }

    private static void OpenInfo() => Navigation.QueueNavigation(ViewConfigIds.UiSeasonHuntInfoPopupView, null);

    private void HandleSeasonHuntRefreshed()
    {
        if (_season == null) return;
        _season = Manager.CurrentSeasonHunt;
        Repopulate();
    }

    private void HandleCurrentTierSkipped((SeasonHuntTier Tier, Economy.Wallet.Currency Price) skip)
    {
        _isDirty = true;
        PrepareUnlockAnimation();
        PlayOpenSequence(isBack: false);
    }

    /// <summary>The gift alone is no news.</summary>
    private void PrepareUnlockAnimation()
    {
        if (_season?.Data == null) return;
        var (previous, target) = (Manager.GetLastUnlockedSeasonTierSeen(), _season.CurrentTierIndex);
        if (previous < target && target > 1) _unlockTierSequence.PrepareSequence(previous, target, _season.ReachedTimeGate);
    }

    private void Repopulate()
    {
        var hasData = _season?.Data != null;
        _infoButton.OrNull()?.SceneObject.Active = hasData;
        _expiredWithoutData.Active = !hasData;
        _expiredWithData.Active = hasData && _season!.IsExpired;
        if (!hasData)
        {
            _recycleScrolling.CleanupElements(cleanUpSlots: true);
            return;
        }
        _season!.Refresh();
        _recycleScrolling.NotifyNewData(markDirty: true);
        _topBanner.SetData(_season);
        if (_season.IsExpired) _topBanner.ShowExpired();
    }

    private void PlayOpenSequence(bool isBack)
    {
        if (_season?.Data == null) return;
        if (Manager.ShouldShowNewSeasonHuntPopup())
        {
            Manager.NewSeasonHuntPopupShown();
            Navigation.QueueNavigation(ViewConfigIds.UiNewSeasonHuntPopupView, null);
            _isWaitingForNewSeasonPopup = true;
            _unlockTierSequence.PrepareFirstTimeScroll();
        }
        else if (!_unlockTierSequence.HasAnimationToPlay)
        {
            if (!isBack) ScrollToWhatMatters();
        }
        else
        {
            var key = _season.LastUnlockedTier.IsRepeatingTier ? RepeatingTierUnlockedKey : TierUnlockedKey;
            _unlockText.SetText(() => AppManagers.Localization.GetString(key));
            Manager.MarkUnlockedSeasonTierAsSeen(_season.CurrentTierIndex);
            LayoutPass.RunNow(_recycleScrolling.SceneObject);
            _unlockTierSequence.PlayAnimations();
        }
    }

    private void ScrollToWhatMatters()
    {
        if (!_hasBeenShown) LayoutPass.RunNow(_recycleScrolling.SceneObject);
        var asked = _slice?.NavigationContext?.TryGet<SeasonHuntPanelStateInfo>(out var info) == true ? info : null; // it comes after the panel
        var wanted = -1;
        if (asked?.AutoScrollReward is { } reward)
            wanted = _season!.Tiers.FindIndex(tier => tier.MainRewardData.TierRewards is [{ Reward: { } first }, ..] && first == reward);
        asked?.AutoScrollReward = null;
        if (wanted >= 0) ScrollToTier(wanted, immediate: false);
        else ScrollToTier(_season!.NextClaimableTier?.TierIndex ?? _season.LastUnlockedTierIndex, immediate: true);
    }

    /// <summary>Prizes are taken in order, and the first that waits may lie far below what was unlocked last.</summary>
    private void ScrollToWaitingPrize()
    {
        if (_season?.NextClaimableTier is { } waiting) ScrollToTier(waiting.TierIndex, immediate: false);
    }

    private void Claim(SeasonHuntTier tier)
    {
        if (Manager.ClaimTierRewards(tier, skipConsumables: false) is not { } rewards) return;
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(
            rewards.OfType<Economy.Rewards.RewardItemData>(), RewardPlacement.SeasonHuntRewards, extraStateInfo: new SeasonHuntRewardStateInfo());
        _isDirty = true;
    }

    private void ShowHint(Transform at, string key, bool showTimer, TooltipArrowAnchor arrow = TooltipArrowAnchor.BottomCenter)
    {
        var data = GenericTimerTooltip.CreateData(new TooltipLocalesRaw(key), showTimer, _season!.CurrentPartEndTime - AppCore.Time.ClientTime, arrow);
        AppManagers.Tooltips.ForceShowTooltip(showTimer ? TooltipIdentifier.GenericTimer : TooltipIdentifier.GenericDismissable, at, Transform, data);
    }
}
