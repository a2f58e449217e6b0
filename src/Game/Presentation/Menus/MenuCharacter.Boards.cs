/*
 * The hoverboard side of the menu character: it loads and shows boards through _propsController
 * and plays their preview and unlock animations on the animator's hoverboard layer.
 * PrepareForHoverboardPreview has to run before the play methods, because it collects the
 * selectors that Constrain looks up. A play method first narrows which clips the idle and the
 * intro or unlock state may use, then sets the trigger. Animation events are passed on to the
 * controllers found on the board shown.
 */
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Boards;

namespace MAVRO.Presentation.Menus;

public sealed partial class MenuCharacter
{
    private readonly List<PlayingClip> _animationClipInfoData = [];
    /// <summary>
    /// Filled once a board has been spawned, and read by OnAnimationEvent.
    /// </summary>
    private List<MenuHoverboardController> _menuHoverboardControllers = [];
    private List<ConstrainedAnimationSelector> _hoverboardAnimationSelectors = [];

    /// <summary>None without a board.</summary>
    public MenuBoardController? BoardController => _propsController?.BoardController.OrNull() as MenuBoardController;

    /// <summary>Nothing is shown before <see cref="ShowHoverboardWithUpgrades"/>.</summary>
    public void LoadHoverboard(string boardId, string[] upgradeIds, Action? success = null, Action? failed = null) =>
        _propsController?.LoadHoverboard(boardId, BoardPurpose.Menu, upgradeIds, success, failed);

    public void LoadAndShowHoverboard(string boardId, string[] upgradeIds, Action? callback = null) =>
        _propsController?.LoadAndSpawnHoverboard(boardId, BoardPurpose.Menu, upgradeIds, () =>
        {
            // Comes before the callback, so that events raised by an animation it starts already
            // reach the new board.
            FindBoardControllers();
            callback.Raise();
        });

    public void ShowHoverboardWithUpgrades(string[] upgradeIds)
    {
        _propsController?.SpawnBoardWithUpgrades(upgradeIds);
        FindBoardControllers();
    }

    public void PrepareForHoverboardPreview()
    {
        var animator = _characterGraphics.Animator;
        // Until this has run the list is empty, and Constrain changes nothing.
        _hoverboardAnimationSelectors = animator.GetBehaviours<ConstrainedAnimationSelector>();
        _characterGraphics.InitializeAnimator();
        animator.SetLayerWeight(animator.LayerIndex(CharacterAnimatorConstants.Layer_Hoverboard), 1);
    }

    /// <summary>Back on its own feet, also if a board is still on its way.</summary>
    public void LeaveHoverboard()
    {
        _propsController?.CleanLoadRequest();
        _propsController?.HideHoverboard();
        var animator = _characterGraphics.Animator;
        // A negative index is passed over, so no weight is set for it.
        if (animator.LayerIndex(CharacterAnimatorConstants.Layer_Hoverboard) is >= 0 and var layer) animator.SetLayerWeight(layer, 0);
    }

    /// <summary>
    /// Without a board both constraints are null: no selector changes, but the trigger is still
    /// set.
    /// </summary>
    public void PlayHoverboardPreviewAnimation() => PlayHoverboardPreviewAnimation(BoardController?.GetMenuIntroAnimation(), BoardController?.GetMenuIdleAnimation());
    public void PlayHoverboardPreviewAnimation(string upgradeId) => PlayHoverboardPreviewAnimation(BoardController?.GetMenuIntroAnimation(upgradeId), BoardController?.GetMenuIdleAnimation());

    /// <summary>Unless forced, an intro that is the only one and already plays isn't begun again.</summary>
    public void PlayHoverboardPreviewAnimation(AnimatorStateConstraints? intro, AnimatorStateConstraints? idle, bool force = false)
    {
        Constrain(idle);
        Constrain(intro);
        // The constraints are already applied at this point, so a new idle takes effect even if
        // the intro isn't restarted. With two or more intro clips the trigger is always set,
        // whichever of them plays.
        if (!force && intro is { Animations: [var only] } && IsPlayingIntroAnimation(only)) return;
        SetAnimatorTrigger(CharacterAnimatorConstants.ParamTrigger_PlayHoverboardPreview);
    }

    public void PlayHoverboardUnlockAnimation() => PlayHoverboardUnlockAnimation(BoardController?.GetMenuUnlockAnimation(), BoardController?.GetMenuIdleAnimation());

    public void PlayHoverboardUnlockAnimation(AnimatorStateConstraints? unlock, AnimatorStateConstraints? idle)
    {
        Constrain(idle);
        Constrain(unlock);
        Run(PlayUnlock());

        IEnumerator<Wait> PlayUnlock()
        {
            // The trigger waits for the end of the frame, while the constraints above are set at
            // once and so come first.
            yield return Wait.EndOfFrame;
            SetAnimatorTrigger(CharacterAnimatorConstants.ParamTrigger_PlayHoverboardUnlock);
        }
    }

    public bool IsPlayingIntroAnimation(string clipName)
    {
        var animator = _characterGraphics.Animator;
        // The list is shared by all calls, and a clip left from an earlier one would count as
        // playing.
        _animationClipInfoData.Clear();
        animator.GetClips(animator.LayerIndex(CharacterAnimatorConstants.Layer_Hoverboard), _animationClipInfoData, currentOnly: true);
        // A clip with a weight of 0 doesn't count, even if its name matches.
        return _animationClipInfoData.Exists(playing => playing.Weight > 0 && playing.Clip.Name == clipName);
    }

    private void FindBoardControllers()
    {
        // With no current board the old list stays, which is why OnAnimationEvent checks that each
        // controller is alive.
        if (_propsController?.CurrentHoverboard is { } board) _menuHoverboardControllers = board.GetAllBelow<MenuHoverboardController>();
    }

    private void Constrain(AnimatorStateConstraints? constraints)
    {
        // Null or empty constraints leave the selector with those it had.
        if (constraints is not { Animations.Count: > 0 }) return;
        // Only the first selector for the state is updated. If none matches, nothing happens.
        _hoverboardAnimationSelectors.Find(selector => selector.State == constraints.State)?.UpdateAnimationConstraints(constraints);
    }

    private void OnAnimationEvent(CharacterAnimationEventType eventType)
    {
        foreach (var controller in _menuHoverboardControllers)
            if (controller.IsAlive()) controller.OnEventTriggered(eventType);
    }
}
