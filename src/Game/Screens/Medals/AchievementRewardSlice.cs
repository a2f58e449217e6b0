/*
 * Leads a medal from the closed bag to its prize through a chain of states. Pointer, main key and
 * back all end in OnTapPointerDown and OnTapPointerUp, which squeeze, open, hurry and finish,
 * while UpdateSlice makes the steps that depend on time. Enter sets _stateTime to zero with each
 * change, so each delay counts from the start of its own state. SetData brings the reward and
 * PrepareShow the achievement; OpenAnimationEnded needs both.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Animation;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Events;
using MAVRO.Missions.Achievements;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Rewards;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Medals;

/// <summary>A medal in its mail bag: press, let go, and it jumps out with its prize. Only the last tap pays, so who leaves earlier can come back.</summary>
public sealed class AchievementRewardSlice : BaseRewardSlice, IPointerDown, IPointerUp
{
    /// <summary>
    /// Passed through in this order. None lasts until PrepareShow, and Exiting has no way out.
    /// </summary>
    private enum ScreenState { None, ClosedBag, SqueezingBag, OpeningBag, OpenBag, Done, Exiting }

    private const string TapToContinueKey = "ui.openLootbox.tapToContinue", TapToOpenKey = "ui.achievements.pressBag", LetGoKey = "ui.achievements.letGo";
    private const string SqueezeTrigger = "Squeeze", OpenTrigger = "Open";
    private const float MedalDelay = 0.25f;

    private static readonly string[] _tierNames = ["bronze", "silver", "gold", "diamond"];

    [Authored] private Animator _bagAnimator;

    /// <summary>A medal for each tier.</summary>
    [Authored] private SceneObject[] _canObjects = [];
    [Authored] private SceneObject _rewardTextGrouping;
    [Authored] private RichTextLocalized _tapToContinueText, _achievementNameText, _rewardTierText, _rewardAmountText;
    [Authored] private ModularRewardWidget _reward;

    /// <summary>In real seconds: the medal alone, before a tap hurries it, before the words that lead on, before a tap follows them.</summary>
    [Authored] private float _rewardDetailsDisplayTime = 1, _speedUpDelay = 0.6f, _tapToContinueTextDelay = 0.3f, _tapToContinueDelay = 0.3f;
    [Authored] private float _animatorBoostSpeed = 2;
    [Authored] private AudioClipInfo? _squeezeSound, _openSound;

    private ScreenState _currentState;
    private float _stateTime;
    private bool _hasTouch;
    private RewardItemData _receivedReward = null!;
    private Achievement _achievement = null!;

    [Authored] public event Action? OnLootboxSqueeze, OnLootboxOpen, OnAllowTapToContinue;

    /// <summary>
    /// Tiers beyond the last medal share it: with four medals, tier 6 takes index 3.
    /// </summary>
    private SceneObject Medal => _canObjects[Math.Min(_achievement.CurrentTier, _canObjects.Length - 1)];

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Back counts as letting go. Without a press before it OnTapPointerUp returns at once, so
        // back alone neither opens the bag nor collects the prize.
        ListenForBack(OnTapPointerUp);
        _achievement = NavigationContext!.Get<AchievementRewardStateInfo>()!.Achievement;
        _rewardTextGrouping.Active = false;
        _achievementNameText.SetText(() => LocalizationHelper.GetAchievementTitle(_achievement.Definition.Type));
        _tapToContinueText.SetText(() => AppManagers.Localization.GetString(TapToOpenKey));
        _currentState = ScreenState.ClosedBag;
    }

    public override void SetData(RewardSliceStateInfo info) => _receivedReward = info.RewardData!;

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        // The closed bag waits for a press, however long, so its time isn't counted.
        if (_currentState == ScreenState.ClosedBag) return;
        _stateTime += Stage.Current.Clock.UnscaledDelta;
        if (_currentState == ScreenState.OpeningBag && _stateTime >= _rewardDetailsDisplayTime) OpenAnimationEnded();
        else if (_currentState == ScreenState.OpenBag && _stateTime >= _tapToContinueTextDelay)
        {
            _tapToContinueText.SceneObject.Active = true;
            _tapToContinueText.SetText(() => AppManagers.Localization.GetString(TapToContinueKey));
            OnAllowTapToContinue.Raise();
            // A state of its own makes the tap delay start when the words appear: with 0.3 seconds
            // for each, a tap can finish 0.6 seconds after the details came.
            Enter(ScreenState.Done);
        }
    }

    void IPointerDown.OnPointerDown(PointerData pointer) => OnTapPointerDown();
    void IPointerUp.OnPointerUp(PointerData pointer) => OnTapPointerUp();

    public void OnTapPointerDown()
    {
        // Noted in each state, even where the press itself does nothing, because the release that
        // hurries or finishes needs it too.
        _hasTouch = true;
        if (_currentState != ScreenState.ClosedBag) return;
        _bagAnimator.SetTrigger(SqueezeTrigger);
        _tapToContinueText.SetText(() => AppManagers.Localization.GetString(LetGoKey));
        if (_squeezeSound != null) UISound.Play(_squeezeSound);
        OnLootboxSqueeze.Raise();
        Enter(ScreenState.SqueezingBag);
    }

    public void OnTapPointerUp()
    {
        // A finger already down when the view came up has no press here, so lifting it does
        // nothing.
        if (!_hasTouch) return;
        _hasTouch = false;
        switch (_currentState)
        {
            case ScreenState.ClosedBag or ScreenState.SqueezingBag: OpenBag(); break;
            // A release before its delay matches no case and is used up; the next one needs a new
            // press.
            case ScreenState.OpeningBag when _stateTime >= _speedUpDelay: SpeedUp(); break;
            case ScreenState.Done when _stateTime >= _tapToContinueDelay:
                // Collected before the view closes. Exiting has no case in this switch, so further
                // taps can't collect it again.
                AppManagers.Achievements.CollectAchievement(_achievement);
                Enter(ScreenState.Exiting);
                CloseView();
                break;
        }
    }

    /// <summary>The medal is out: what it is, and what comes with it.</summary>
    [Authored]
    public void OpenAnimationEnded()
    {
        // Both the timer in UpdateSlice and an outside call can lead here. Whichever comes second
        // finds another state and returns, so the clock of OpenBag isn't set back.
        if (_currentState != ScreenState.OpeningBag) return;
        _rewardTierText.SetText(() => LocalizationHelper.GetAchievementTierName(_tierNames[Math.Min(_achievement.CurrentTier, _tierNames.Length - 1)]));
        // Currency reads as a plus sign, the amount and its name; any other reward is named as a
        // revive bonus.
        _rewardAmountText.SetText(() => _receivedReward.Type == RewardType.Currency
            ? $"+{_receivedReward.Value.ToFormattedNumber()} {LocalizationHelper.GetCurrencyRewardName(_receivedReward.GetCurrencyType(), _receivedReward.Value)}"
            : LocalizationHelper.GetReviveBonusName(_receivedReward));
        _reward.SetData(_receivedReward);
        _achievementNameText.SceneObject.Active = false;
        _rewardTextGrouping.Active = true;
        Enter(ScreenState.OpenBag);
    }

    protected override void OnMainKey(bool isDown)
    {
        if (isDown) OnTapPointerDown();
        else OnTapPointerUp();
    }

    private void Enter(ScreenState state) => (_currentState, _stateTime) = (state, 0);

    private void OpenBag()
    {
        _bagAnimator.SetTrigger(OpenTrigger);
        EventProvider.Audio_MysteryBoxOpen.DispatchEvent();
        if (_openSound != null) UISound.Play(_openSound);
        OnLootboxOpen.Raise();
        // Hidden during the opening; UpdateSlice brings it back with the words that lead on.
        _tapToContinueText.SceneObject.Active = false;
        Enter(ScreenState.OpeningBag);
        Run(ShowMedal());
    }

    private IEnumerator<Wait> ShowMedal()
    {
        // Real seconds, like the unscaled clock of the states, so a slowed game doesn't hold the
        // medal back.
        yield return Wait.RealSeconds(MedalDelay);
        Medal.Active = true;
    }

    private void SpeedUp()
    {
        // Bag and medal speed up together. The timer in UpdateSlice keeps its length, so only a
        // call to OpenAnimationEnded ends the state sooner.
        _bagAnimator.Speed = _animatorBoostSpeed;
        foreach (var animator in Medal.GetAllBelow<Animator>()) animator.Speed = _animatorBoostSpeed;
    }
}
