/*
 * Shows one stage of a challenge as a bar with reward boxes on it, and lets the player page
 * between stages. RefreshUI rebuilds the boxes for _currentGroupId and lets the bar grow from the
 * last seen score to the current one. MoveTiers changes the stage, swaps the two bars and slides
 * one out while the other comes in; arrows call it, and so does claiming the last open prize of a
 * stage. CoinMeterRewardWidget is a single box, which shows its state and opens a tooltip when it
 * can't be claimed.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Controls;
using MAVRO.UI.Tooltips;
using RewardState = MAVRO.Challenges.Data.RewardState;

namespace MAVRO.Screens.Challenges;

/// <summary>The related challenge as a sack that fills: its prizes stand on the bar where their scores are. Each stage has a bar, and two take turns.</summary>
public sealed class CoinMeterWidget : BaseChallengeWidget
{
    /// <summary>The bar grows once the page, or the stage, has come in.</summary>
    private const float SlideSeconds = 0.3f, GrowDelay = 0.45f;
    private const string CoinTooltipKey = "ui.dailyChallenge.coinmetertooltip";

    [Authored] private ProgressBar _progressBar_A, _progressBar_B;
    [Authored] private Rect _boxes;
    [Authored] private NumberLocalized _coinsText;
    [Authored] private Label _currentGroupText;
    [Authored] private MAVROButton _upArrow, _downArrow;
    [Authored] private CoinMeterRewardWidget _rewardWidget;
    [Authored] private Transform _coinTooltipAnchor;

    /// <summary>
    /// In the order of the stage's tiers, so the index a box reports on a click finds it here.
    /// </summary>
    private readonly List<CoinMeterRewardWidget> _rewardWidgets = [];
    /// <summary>
    /// Swapped with every change of stage; the hidden one is inactive except while it slides out.
    /// </summary>
    private ProgressBar _shown = null!, _hidden = null!;
    /// <summary>
    /// The height at which a bar rests, read once before any slide has moved it.
    /// </summary>
    private float _place;
    private Tween? _slide;
    private Routine? _growing;

    public override void DisplayChallenge(ChallengeInstanceData challenge, bool accessEnabled)
    {
        base.DisplayChallenge(challenge, accessEnabled);
        RefreshUI();
    }

    /// <summary>Tells what fills the sack.</summary>
    [Authored]
    public void ShowCoinTooltip()
    {
        var data = GenericTooltip.CreateData(new TooltipLocalesRaw(CoinTooltipKey), TooltipArrowAnchor.BottomLeft);
        AppManagers.Tooltips.ForceShowTooltip(TooltipIdentifier.GenericDismissable, _coinTooltipAnchor, TooltipContainer, data);
    }

    protected override void OnCreated()
    {
        (_shown, _hidden) = (_progressBar_A, _progressBar_B);
        _place = ((Rect)_shown.Transform).AnchoredPosition.Y;
        _upArrow.OnClick.Add(() => MoveTiers(1));
        _downArrow.OnClick.Add(() => MoveTiers(-1));
    }

    protected override void OnDisabled()
    {
        // A slide may be cut off halfway, so the shown bar is set back to its place and the
        // leaving one switched off by hand.
        _slide?.Kill();
        MoveTo(_shown, _place);
        _hidden.SceneObject.Active = false;
    }

    private static void MoveTo(ProgressBar bar, float y) => ((Rect)bar.Transform).AnchoredPosition = ((Rect)bar.Transform).AnchoredPosition with { Y = y };

    private void MoveTiers(int change)
    {
        // At either end the clamp gives the current stage back, and the method leaves without
        // sliding.
        var target = Math.Clamp(_currentGroupId + change, 0, _highestGroupId);
        if (target == _currentGroupId) return;
        _currentGroupId = target;
        // Stops the running slide before the bars change roles, or it would go on moving both
        // towards their old places.
        _slide?.Kill();
        (_shown, _hidden) = (_hidden, _shown);
        _shown.SceneObject.Active = true;
        // Has to follow the swap and the new stage number, since it fills whichever bar is shown.
        RefreshUI();
        // Three bar heights, signed by direction. With a height of 40 and a step up, the leaving
        // bar goes from its place to 120 below it, while the coming one starts 120 above and ends
        // at the place.
        var (way, leaving, coming) = (((Rect)_shown.Transform).Size.Y * 3 * change, _hidden, _shown);
        _slide = Tween.To(this, static _ => 0f, (_, part) =>
        {
            MoveTo(leaving, _place - way * part);
            MoveTo(coming, _place + way * (1 - part));
        }, 1, SlideSeconds).Unscaled().OnComplete(() => leaving.SceneObject.Active = false);
    }

    private void RefreshUI()
    {
        _rewardWidgets.ForEach(box => box.SceneObject.Destroy());
        _rewardWidgets.Clear();
        var tiers = _challengeInstance.GetRewardTiersByGroup(_currentGroupId);
        // The bar runs from the highest requirement of the stage before to that of this stage's
        // last tier. A stage must therefore have at least one tier.
        var (score, from, to) = (_challengeInstance.CurrentScore.Value, _challengeInstance.GetPrevGroupHighestRequirement(_currentGroupId), tiers[^1].RequiredScore);
        _indexOffset = _challengeInstance.GetIndexOffsetByGroup(_currentGroupId);
        _upArrow.SceneObject.Active = _currentGroupId < _highestGroupId;
        _downArrow.SceneObject.Active = _currentGroupId > 0;
        _currentGroupText.SceneObject.Active = _highestGroupId > 0;
        _currentGroupText.Text = $"{_currentGroupId + 1}/{_highestGroupId + 1}";
        // Coins beyond the last prize of the whole challenge aren't counted up any further.
        _coinsText.SetValue(Math.Min(score, _challengeInstance.GetHighestRequirement()));

        for (var i = 0; i < tiers.Count; i++)
        {
            var box = _rewardWidget.Copy(_boxes.SceneObject);
            // Where the box stands as a share of the bar: between 100 and 300, a tier at 150 gets
            // 0.25. It is used as the anchor, so the box keeps its spot at any width.
            var place = (tiers[i].RequiredScore - from) / (float)(to - from);
            var rect = (Rect)box.Transform;
            (rect.Anchors, rect.AnchoredPosition) = (new(new(place, 0.5f), new(place, 0.5f)), Vector2.Zero);
            box.Initialize(_challengeInstance, tiers[i], HandleClaimRewardClicked, i, TooltipContainer);
            box.IsLastReward = i == tiers.Count - 1;
            _rewardWidgets.Add(box);
        }
        _shown.RestoreColor();
        // Begins at what was last seen, before that value is raised below. With 150 seen and 250
        // reached on a bar from 100 to 300 it stands at 0.25 and later grows to 0.75.
        _shown.SetValueNormalized(GetPart(_challengeInstance.LastSeenScore.Value), updateImmediately: true);
        _shown.UpdateVisualsImmediate(); // it may have been full before, too
        // Growth still waiting from an earlier call would otherwise set its old value after this
        // one.
        _growing?.Stop();
        _growing = Run(GrowLater(_shown, GetPart(score)));
        // Stores no more than this stage's end, so the rest is still new when the next stage comes
        // in. With 400 coins and an end of 300, 300 is stored, and the next bar starts empty and
        // grows. The value is never lowered, even on paging back.
        if (Math.Min(score, to) > _challengeInstance.LastSeenScore.Value) UpdateLastSeenScore(Math.Min(score, to));

        float GetPart(long reached) => Math.Clamp((reached - from) / (float)(to - from), 0, 1);
    }

    private static IEnumerator<Wait> GrowLater(ProgressBar bar, float value)
    {
        // Waits in real time, so a paused or slowed game doesn't hold the bar back.
        yield return Wait.RealSeconds(GrowDelay);
        bar.SetValueNormalized(value, updateImmediately: false);
    }

    /// <summary>
    /// Claims by the index in the whole challenge, then refreshes just the one box. When that was
    /// the stage's last open prize and a further stage exists, the meter moves on by itself.
    /// </summary>
    private void HandleClaimRewardClicked(int index)
    {
        ChallengeRewards.Claim(_challengeInstance, _challengeInstance.RewardTiers[index + _indexOffset], index + _indexOffset, _rewardWidgets[index].Transform);
        _rewardWidgets[index].ShowUnlockAndRefreshState();
        if (!_challengeInstance.IsAllRewardsClaimedInGroup(_currentGroupId) || _currentGroupId == _highestGroupId) return;
        MoveTiers(1);
        // Comes after MoveTiers, which has already raised _currentGroupId, so the new stage is the
        // one remembered.
        AppManagers.Profiles.Current.Challenge.UpdateLastSeenGroupId(_challengeInstance, _currentGroupId);
    }
}

/// <summary>A prize on the bar of the sack: closed, ready, or opened.</summary>
public sealed class CoinMeterRewardWidget : AdEnabledChallengeTierWidget
{
    private const float BounceAmount = 15, BounceSeconds = 0.2f;

    [Authored] private ModularRewardWidget _reward;
    [Authored] private NumberLocalized _scoreText;
    [Authored] private SceneObject _closedBox, _openBox, _readyToClaimIndicator, _checkmark, _notificationIconRoot;

    /// <summary>
    /// Set after Initialize; that is early enough, as it is read only when the tooltip opens.
    /// </summary>
    public bool IsLastReward { get; set; }

    public override void Initialize(ChallengeInstanceData challenge, RewardTierData tier, Action<int>? callback, int tierIndex, Transform tooltipContainer)
    {
        base.Initialize(challenge, tier, callback, tierIndex, tooltipContainer);
        // The box has room for one reward, so it shows the tier's first, and the tier needs at
        // least one. The tooltip gets the full list.
        _reward.SetData(GetShownReward(tier.Rewards[0], out _));
        _scoreText.SetValue(tier.RequiredScore);
        RefreshState();
    }

    public void ShowUnlockAndRefreshState()
    {
        RefreshState();
        // Runs on unscaled time and lasts 0.4 seconds, twice BounceSeconds.
        Transform.PunchPosition(new(0, BounceAmount, 0), BounceSeconds * 2, swings: 1).Unscaled();
    }

    /// <summary>
    /// Locked and claimed boxes have nothing to give, so a tap tells what is inside instead.
    /// </summary>
    protected override void HandleLockedClicked() => ShowPrizes();
    protected override void HandleClaimedClicked() => ShowPrizes();

    /// <summary>
    /// Locked shows the closed box, claimed the open one with its checkmark, and unclaimed the sign
    /// that it is ready. The notification icon has a test of its own, which looks at prizes not
    /// tied to ads.
    /// </summary>
    private void RefreshState()
    {
        (_checkmark.Active, _openBox.Active, _closedBox.Active) = (_rewardTier.IsClaimed(), _rewardTier.IsClaimed(), _rewardTier.State == RewardState.Locked);
        (_readyToClaimIndicator.Active, _notificationIconRoot.Active) = (_rewardTier.IsUnclaimed(), _rewardTier.IsNonAdsUnclaimed());
    }

    private void ShowPrizes()
    {
        // The box at the end of the bar uses the right-hand tooltip, the others the centred one.
        var identifier = IsLastReward ? TooltipIdentifier.CoinMeterAwardRight : TooltipIdentifier.CoinMeterAwardCenter;
        ShowTooltip(identifier, CoinMeterRewardTooltip.CreateData(new TooltipLocalesFunc(GetTooltipText), _rewardTier.Rewards));
    }
}
