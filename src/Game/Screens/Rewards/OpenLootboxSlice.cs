/*
 * Takes the player through waiting lootboxes as a small state machine, one box at a time.
 * ProcessLootBox puts a closed box on screen, a press and its release open it through
 * RewardsManager, and UpdateSlice then moves on by elapsed time until a tap may continue. Changes
 * of state go through Enter, which restarts the clock that both the timed steps and the taps are
 * measured by. A token reward may lead to another reward screen first; after that, EndFlow brings
 * the next box or leaves.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Content.Localization;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Animation;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Events;
using MAVRO.Presentation.Menus;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Rewards;

/// <summary>
/// Opens the boxes that wait: a finger presses one, and when it leaves, the lid flies. What was inside belongs to the player from that moment on; the rest is joy, and a tap hurries it.
/// </summary>
public sealed class OpenLootboxSlice : RewardSlice, IPointerDown, IPointerUp
{
    /// <summary>
    /// The usual way is ClosedBox, SqueezingBox, OpeningBox, OpenBox, Done. ShowingAdditionalReward
    /// follows Done only for token rewards, and a box without data starts at OpenBox.
    /// </summary>
    public enum ScreenState { ClosedBox, SqueezingBox, OpeningBox, OpenBox, Done, Exiting, ShowingAdditionalReward }

    private const string TapToOpenKey = "ui.openLootbox.tapToOpen", TapToContinueKey = "ui.openLootbox.tapToContinue";

    /// <summary>In seconds, which pass faster once somebody has tapped: from the opening to the number, from there to the words that lead on, and until a tap follows them.</summary>
    [Authored] private float _rewardDetailsDisplayTime = 1, _tapToContinueTextDelay = 0.3f, _tapToContinueDelay = 0.3f;

    /// <summary>After the opening, before a tap can hurry it.</summary>
    [Authored] private float _speedUpDelay = 0.6f;
    [Authored] private float _animatorBoostSpeed = 2;
    [Authored] private SceneObject _lootboxRoot;
    /// <summary>What the box is called, and what to do with it.</summary>
    [Authored] private SceneObject _words;

    /// <summary>Takes what was opened away while the next box comes.</summary>
    [Authored] private SceneObject _leavingRoot;
    [Authored] private RichTextLocalized _boxNameText, _tapToContinueText;
    [Authored] private SceneObject? _lootBoxStars, _multipliedRewardStars;
    [Authored] private WaitingBoxes _waitingBoxes;
    [Authored] private CharacterEventRewardInfoWidget _characterEventWidget;
    [Authored] private AudioClipInfo? _squeezeSound, _jackpotSound;

    private MenuLootboxController? _lootboxInstance;
    private ScreenState _currentState;
    private LootBoxData? _lootBoxData;
    private Animator? _currentAnimator;
    private bool _goThroughQueue, _hasTouch;
    private float _stateTime, _speed = 1;
    private RewardItemData? _lootboxReward;
    private CurrencyType _rewardCurrencyType;

    [Authored] public event Action? OnLootboxSqueeze, OnLootboxOpen, OnAllowTapToContinue, OnShowNextLootbox;

    public ScreenState CurrentState => _currentState;

    private static RewardsManager RewardsController => AppManagers.Rewards;

    public override void PrepareShow()
    {
        // False when the context holds no OpenLootboxStateInfo, although a fresh one has it true:
        // without that info only the one box is opened.
        _goThroughQueue = NavigationContext?.TryGet<OpenLootboxStateInfo>(out var info) == true && info!.GoThroughQueue;
        base.PrepareShow();
        ListenForBack(OnTapPointerUp);
        Listen(EventProvider.Game_StateRewardMultiplied, HandleRewardMultiplied);
    }

    public override void UpdateContext()
    {
        OnUpdateContext?.Invoke();
        // Coming back to this same screen after a character reward is noticed here; a screen made
        // anew learns of it from IsOpened in SetData instead.
        if (_currentState == ScreenState.ShowingAdditionalReward) ComeBack();
    }

    public override void SetData(RewardSliceStateInfo info)
    {
        if (info.IsOpened)
        {
            _words.Active = false; // for a moment, until it is known what comes next
            _waitingBoxes.Refresh(_goThroughQueue, besides: 0);
            ComeBack();
            return;
        }
        // OpenBox later opens whatever stands first in the queue, with no id given, so the box
        // that is shown has to be brought there first.
        AppManagers.Profiles.Current.Wallet.BringToFront(info.RewardData!.ID);
        ProcessLootBox(info.RewardData.ID, info.RewardData.RewardOrigin);
    }

    public void SetLootBoxData(PendingLootboxItem item) => ProcessLootBox(item.LootboxID, item.Origin);

    void IPointerDown.OnPointerDown(PointerData pointer) => OnTapPointerDown();
    void IPointerUp.OnPointerUp(PointerData pointer) => OnTapPointerUp();

    public void OnTapPointerDown()
    {
        _hasTouch = true;
        if (_currentState != ScreenState.ClosedBox) return;
        Enter(ScreenState.SqueezingBox);
        _lootboxInstance.OrNull()?.SqueezeBox();
        if (_squeezeSound != null) UISound.Play(_squeezeSound);
        OnLootboxSqueeze.Raise();
    }

    /// <summary>The back key alone does nothing.</summary>
    public void OnTapPointerUp()
    {
        if (!_hasTouch) return;
        _hasTouch = false;
        switch (_currentState)
        {
            case ScreenState.ClosedBox or ScreenState.SqueezingBox:
                Enter(ScreenState.OpeningBox);
                OpenBox();
                break;
            // An earlier release is used up without effect: the touch is already cleared, so
            // hurrying needs a new press.
            case ScreenState.OpeningBox when _stateTime >= _speedUpDelay:
                SpeedUp();
                break;
            case ScreenState.Done when _stateTime >= _tapToContinueDelay:
                Continue();
                break;
        }
    }

    /// <summary>Tells what the box may hold.</summary>
    [Authored] public void OnPrizesButtonClicked() => LootTableContentPopupStateInfo.Open(_lootBoxData);

    [Authored]
    public void ExitView()
    {
        Enter(ScreenState.Exiting);
        CloseRewardDetails();
        CloseView();
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        // A closed box waits for a press for as long as it takes, so its clock stands still.
        if (_currentState == ScreenState.ClosedBox) return;
        if (_currentState == ScreenState.OpeningBox && _stateTime >= _rewardDetailsDisplayTime)
        {
            if (_lootboxReward != null) DisplayRewardDetails(_lootboxReward);
            Enter(ScreenState.OpenBox);
        }
        // Enter has just set the clock to zero, so with a delay of 0.3 this waits for a later
        // frame even when the step above ran.
        if (_currentState == ScreenState.OpenBox && _stateTime >= _tapToContinueTextDelay)
        {
            _tapToContinueText.SetText(static () => AppManagers.Localization.GetString(TapToContinueKey));
            OnAllowTapToContinue.Raise();
            Enter(ScreenState.Done);
        }
        // Unscaled, so the opening goes on whatever the game's time scale is. Hurried at 0.6 s
        // with a boost of 2, the remaining 0.4 s until the details take 0.2 s.
        _stateTime += VantorTime.unscaledDeltaTime * _speed;
    }

    protected override void OnMainKey(bool isDown)
    {
        if (isDown) OnTapPointerDown();
        else OnTapPointerUp();
    }

    /// <summary>
    /// Going back to speed 1 here means that a tap hurries only the state it came in.
    /// </summary>
    private void Enter(ScreenState state) => (_currentState, _stateTime, _speed) = (state, 0, 1);

    private void ProcessLootBox(string? id, RewardOrigin origin)
    {
        _lootBoxData = GameDataManager.Instance.LootBoxes?.GetLootBoxData(id);
        // Has to come before PrepareForShowingReward, which destroys _rewardInstance: once sent
        // away, the old reward hangs on _leavingRoot and the field is null.
        SendAway();
        _waitingBoxes.Refresh(_goThroughQueue, besides: 1);
        if (_lootBoxData == null)
        {
            // An unknown box has nothing to press, so it starts where an opened one would be and
            // leads on after the usual delay and a tap.
            Enter(ScreenState.OpenBox);
            return;
        }
        // Forgets a finger that is still down from the last box, so that lifting it does not open
        // this one.
        _hasTouch = false;
        Enter(ScreenState.ClosedBox);
        PrepareForShowingReward();
        ProcessPossibleCharacterHuntData(origin);
        // Stays null when a visual is missing; the box can still be opened, as later calls on it
        // are guarded.
        _lootboxInstance = _itemVisualsSystem?.GetLootBoxMenuModel(_lootBoxData.VisualId)?.Copy(_lootboxRoot).Get<MenuLootboxController>();
        if (_lootBoxStars.IsAlive()) _lootBoxStars.Active = _lootboxInstance is { HasStars: true };
        if (_multipliedRewardStars.IsAlive()) _multipliedRewardStars.Active = false;
        // A local copy, so the text keeps naming this box even after _lootBoxData has changed.
        var name = _lootBoxData.Name;
        _boxNameText.SetText(() => AppManagers.Localization.GetString(name));
        _tapToContinueText.SetText(static () => AppManagers.Localization.GetString(TapToOpenKey));
    }

    /// <summary>Each word of the hunt brings a box, in the order of the words.</summary>
    private void ProcessPossibleCharacterHuntData(RewardOrigin origin)
    {
        _characterEventWidget.SceneObject.Active = false;
        var hunt = AppManagers.Profiles.Current.CharacterHunt;
        // A negative peek means that nothing waits. The peek comes before the dequeue, so only a
        // box of the word event uses one up.
        if (origin != RewardOrigin.WeekendWordEvent || hunt.PeekNextPendingCharacterReward() < 0) return;
        var index = hunt.DequeueNextPendingCharacterReward();
        _characterEventWidget.SceneObject.Active = true;
        var name = AppManagers.CharacterHunt.GetCharacterSet().ElementAtOrDefault(index) is { } id ? LocalizationHelper.GetCharacterName(id) : null;
        _characterEventWidget.Populate(name, index);
    }

    /// <summary>What was opened before goes, with what came out of it.</summary>
    private void SendAway()
    {
        // Emptied before the newer things are hung on it, or they would be cleared along with the
        // older ones.
        _leavingRoot.Clear();
        _leavingRoot.Transform.LocalPosition = default;
        _lootboxInstance.OrNull()?.SceneObject.SetParent(_leavingRoot);
        _rewardInstance.OrNull()?.SetParent(_leavingRoot);
        (_lootboxInstance, _rewardInstance) = (null, null);
    }

    private void OpenBox()
    {
        if (RewardsController.PeekNextLootBoxInQueue() != null) RewardsController.OpenQueuedLootbox(HandleBoxOpened);
    }

    private void HandleBoxOpened(PendingLootboxItem opened, RewardItemData? reward)
    {
        EventProvider.Game_StateBoxOpened.DispatchEvent(new(opened.LootboxID ?? "", opened.AnalyticsOrigin));
        (_lootboxReward, _rewardCurrencyType) = (reward, reward?.GetCurrencyType() ?? CurrencyType.None);
        // The animator is kept for SpeedUp. With no reward, no model or no animator in it, this is
        // null and a tap does not hurry the opening.
        _currentAnimator = reward == null ? null : CreateRewardModel(reward)?.GetBelow<Animator>();
        OnRewardDisplayed();
        _lootboxInstance.OrNull()?.OpenBox();
        EventProvider.Audio_MysteryBoxOpen.DispatchEvent();
        if (_jackpotSound != null && _rewardCurrencyType == CurrencyType.Coins && reward!.Value >= RewardsManager.JackpotThreshold) UISound.Play(_jackpotSound);
        OnLootboxOpen.Raise();
        _characterEventWidget.SceneObject.Active = false;
    }

    private void SpeedUp()
    {
        if (!_currentAnimator.IsAlive()) return;
        // Model and state clock get the same factor, so the details keep pace with the animation.
        _currentAnimator.Speed = _speed = _animatorBoostSpeed;
        _lootboxInstance.OrNull()?.OverrideOnSpeedup();
    }

    private void HandleRewardMultiplied()
    {
        if (_multipliedRewardStars.IsAlive()) _multipliedRewardStars.Active = true;
    }

    /// <summary>Keepsakes may have completed a courier.</summary>
    private void Continue()
    {
        if (!Currency.IsTokenType(_rewardCurrencyType))
        {
            EndFlow();
            return;
        }
        Enter(ScreenState.ShowingAdditionalReward);
        AppManagers.Characters.TryUnlockTokenCharacter(_rewardCurrencyType, HandleCharacterUnlocked);
    }

    private void HandleCharacterUnlocked(CharacterOutfitIdentifier character)
    {
        // Only the last box of a queue gets default: with boxes still waiting, or outside the
        // queue, the next view stays that of this screen.
        var next = !_goThroughQueue || RewardsController.PeekNextLootBoxInQueue() != null ? _stateInfo!.NextView : default;
        var reward = new RewardItemData { Type = RewardType.Character, ID = character.ToString() };
        var isNobody = character.Equals(CharacterOutfitIdentifier.None);
        var shown = isNobody ? null : SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowRewardView(reward, RewardPlacement.OpenLootbox, next);
        // Nobody unlocked and no screen to show them both end the flow at once; otherwise it goes
        // on only when the player comes back.
        if (shown == null)
        {
            EndFlow();
            return;
        }
        shown.Get<RewardSliceStateInfo>()!.CloseCallback = null; // this screen tells when it was the last
        _stateInfo!.IsOpened = true;
    }

    /// <summary>From a courier who was saved up for. The screen may be a new one.</summary>
    private void ComeBack()
    {
        _stateInfo!.IsOpened = false;
        Run(EndFlowWhenReady());
    }

    /// <summary>
    /// EndFlow may change screens, which has to wait until the navigation is ready again.
    /// </summary>
    private IEnumerator<Wait> EndFlowWhenReady()
    {
        while (!UIManager.Instance!.NavigationManager.IsReadyForNavigation) yield return Wait.NextFrame;
        EndFlow();
    }

    private void EndFlow()
    {
        if (_goThroughQueue) ShowNextLootboxOrExit();
        else ExitView();
    }

    private void ShowNextLootboxOrExit()
    {
        AppManagers.Profiles.Current.Wallet.CleanInvalidLootboxes(); // nobody could open them
        if (RewardsController.PeekNextLootBoxInQueue() is not { } next)
        {
            ExitView();
            return;
        }
        _words.Active = true;
        // Detaches the film handlers of the last reward before the next one attaches its own.
        CloseRewardDetails();
        SetLootBoxData(next);
        OnShowNextLootbox.Raise();
    }
}
