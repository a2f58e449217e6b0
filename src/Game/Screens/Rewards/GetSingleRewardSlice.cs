/*
 * Shows one reward in steps that timers and taps move on. SetRewardData creates the model and
 * starts two timers: one lets taps count, the other calls DisplayReward unless a tap came first.
 * DisplayReward shows the details and starts a third timer, after which a tap may leave. A token
 * reward then tries to unlock its character, and HandleCharacterUnlocked closes the screen and
 * queues the character's own.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Animation;
using MAVRO.Events;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Rewards;

/// <summary>
/// Taps are ignored in Default and SpeedUp. In Showing a tap brings the details early; in Shown it
/// closes the screen or spends the tokens.
/// </summary>
public enum RewardState { Default, Showing, SpeedUp, Shown }

/// <summary>One prize: the thing jumps out, then its name and number land. A tap hurries it.</summary>
public sealed class GetSingleRewardSlice : RewardSlice
{
    /// <summary>In real seconds: the thing alone, before a tap counts, before a tap closes.</summary>
    [Authored] private float _rewardDetailsDisplayTime = 1, _clickDelay = 0.5f, _dismissDelay = 0.3f;
    [Authored] private float _animatorBoostSpeed = 2;
    [Authored] private MAVROButton _okButton;

    private RewardItemData? _reward;
    private RewardState _rewardState;
    private Animator? _currentAnimator;
    /// <summary>
    /// Kept so that the next reward can stop it; left running, it would let taps count too early.
    /// </summary>
    private Routine? _activateClickRoutine;

    public override void PrepareShow()
    {
        base.PrepareShow();
        ListenForBack(OnTapToContinue);
        _okButton.OnClick.Add(OnTapToContinue);
    }

    public override void SetData(RewardSliceStateInfo info) => SetRewardData(info.RewardData!);

    public void SetRewardData(RewardItemData reward)
    {
        (_reward, _rewardState) = (reward, RewardState.Default);
        _activateClickRoutine?.Stop();
        _activateClickRoutine = Run(After(_clickDelay, () => _rewardState = RewardState.Showing));
        PrepareForShowingReward();
        _currentAnimator = CreateRewardModel(reward)?.GetBelow<Animator>();
        OnRewardDisplayed();
        // With the initial values, taps count after 0.5 seconds and the details come by themselves
        // after 1. Only Showing passes, so _clickDelay must run out before this does.
        Run(After(_rewardDetailsDisplayTime, () => { if (_rewardState == RewardState.Showing) DisplayReward(); }));
    }

    public void OnTapToContinue()
    {
        switch (_rewardState)
        {
            case RewardState.Showing:
                SpeedUp();
                DisplayReward();
                break;
            // The pattern matches any currency, so the condition alone decides. This case must
            // stand before the plain Shown, which would take token rewards too.
            case RewardState.Shown when _reward!.GetCurrencyType() is var token && Currency.IsTokenType(token):
                _rewardState = RewardState.Default; // one tap buys once
                AppManagers.Characters.TryUnlockTokenCharacter(token, HandleCharacterUnlocked);
                break;
            case RewardState.Shown:
                ExitView();
                break;
        }
    }

    public void SpeedUp()
    {
        // A reward's model may have no animator.
        if (_currentAnimator.IsAlive()) _currentAnimator.Speed = _animatorBoostSpeed;
        _rewardState = RewardState.SpeedUp;
    }

    public void DisplayReward()
    {
        // Details already on show are not played again.
        if (_rewardState == RewardState.Shown) return;
        _rewardState = RewardState.SpeedUp; // no tap counts before it could be read
        EventProvider.Audio_MysteryBoxOpen.DispatchEvent();
        DisplayRewardDetails(_reward!);
        // Remembered for the timer: if another reward has come by then, its state is left alone.
        var reward = _reward;
        Run(After(_dismissDelay, () => { if (_reward == reward) _rewardState = RewardState.Shown; }));
    }

    [Authored]
    public void ExitView()
    {
        // Further taps do nothing while the screen closes.
        _rewardState = RewardState.Default;
        CloseRewardDetails();
        CloseView();
    }

    /// <summary>A courier who was saved up for comes at once.</summary>
    public void HandleCharacterUnlocked(CharacterOutfitIdentifier character)
    {
        // Read before the screen closes, then handed to the character's reward view.
        var next = _stateInfo!.NextView;
        ExitView();
        // None means that no character was unlocked; the screen closes all the same.
        if (character.Equals(CharacterOutfitIdentifier.None)) return;
        var reward = new RewardItemData { Type = RewardType.Character, ID = character.ToString() };
        SystemProvider.Instance.GetSystem<RewardViewSystem>()?.QueueRewardView(reward, RewardPlacement.CharacterTokenPurchase, next);
    }

    protected override void OnMainKey(bool isDown)
    {
        if (isDown) OnTapToContinue();
    }

    private static IEnumerator<Wait> After(float seconds, Action then)
    {
        // Real time, so a slowed or paused game doesn't stretch the delays.
        yield return Wait.RealSeconds(seconds);
        then();
    }
}
