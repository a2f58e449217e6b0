/*
 * Adds to a board what menu screens need: effect pieces, screen offsets and the animations of the
 * rider. The animation getters choose between the board's own set and those of the upgrades in
 * _activeConfigs, either by priority or by the end of an upgrade's name. On each refresh it also
 * connects the hoverboard controller, its own or one that an upgrade's piece brought, to the
 * character above it.
 */
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;

namespace MAVRO.Presentation.Boards;

/// <summary>A board on a screen: knows how its rider shows off on it.</summary>
public sealed class MenuBoardController : BoardController
{
    [Authored] private List<MenuModelTransformOffset> _screenOffsets = [];

    /// <summary>Unless an upgrade brings others.</summary>
    [Authored] private AnimatorStateConstraints? _menuIntroAnimations, _menuIdleAnimations, _menuUnlockAnimations;
    [Authored] private MenuHoverboardController? _menuHoverboardController;

    /// <summary>An upgrade may bring it.</summary>
    [Authored] private bool _lookForMenuHoverboardControllerInChildren;

    public override IReadOnlyList<MenuModelTransformOffset> Offsets => _screenOffsets;

    public AnimatorStateConstraints? GetMenuIntroAnimation() => GetByPriority(_menuIntroAnimations, upgrade => upgrade.MenuIntroAnimations);
    public AnimatorStateConstraints? GetMenuIdleAnimation() => GetByPriority(_menuIdleAnimations, upgrade => upgrade.MenuIdleAnimations);
    public AnimatorStateConstraints? GetMenuUnlockAnimation() => GetByPriority(_menuUnlockAnimations, upgrade => upgrade.MenuUnlockAnimations);

    /// <summary>That of the upgrade, even if it has none.</summary>
    public AnimatorStateConstraints? GetMenuIntroAnimation(string upgradeId)
    {
        // The first match wins, in any case of letters. The board's own animations are used only
        // if no upgrade matches.
        var chosen = Array.Find(_activeConfigs, upgrade => upgrade?.Name.EndsWith(upgradeId, StringComparison.InvariantCultureIgnoreCase) == true);
        return chosen is null ? _menuIntroAnimations : chosen.MenuIntroAnimations;
    }

    /// <summary>That of the last upgrade whose name ends so to the letter.</summary>
    public AnimatorStateConstraints? GetSpecificMenuIntroAnimation(string? id)
    {
        // Without an id the choice goes by priority instead.
        if (string.IsNullOrEmpty(id)) return GetMenuIntroAnimation();
        var chosen = Array.FindLast(_activeConfigs, upgrade => upgrade?.Name.EndsWith(id, StringComparison.Ordinal) == true);
        return chosen is null ? _menuIntroAnimations : chosen.MenuIntroAnimations;
    }

    protected override void RefreshPurposeSpecificAdditions()
    {
        foreach (var upgrade in _activeConfigs) Add(upgrade?.MenuVfx);
    }

    protected override void RefreshLogic()
    {
        // The pieces of the upgrades are already in place here. A controller that went away with
        // its old piece is no longer alive, so it is searched for again.
        if (_lookForMenuHoverboardControllerInChildren && !_menuHoverboardController.IsAlive())
            _menuHoverboardController = SceneObject.GetBelow<MenuHoverboardController>();
        if (_menuHoverboardController.IsAlive()) _menuHoverboardController.Initialize(SceneObject.GetAbove<MenuCharacter>(), showEffects: true);
    }

    /// <summary>
    /// Chooses for one kind of animation at a time. An upgrade without that kind is passed over:
    /// with priority 5 but no intro, it loses the intro to one with priority 2 that has it.
    /// </summary>
    private AnimatorStateConstraints? GetByPriority(AnimatorStateConstraints? own, Func<BoardUpgradeConfig, AnimatorStateConstraints?> kind)
    {
        // Starts below zero so that an upgrade of priority 0 still beats the board's own. A long
        // holds -1 as well as every uint.
        var (best, priority) = (own, -1L);
        // Strictly greater, so of equal priorities the first in the array stays.
        foreach (var upgrade in _activeConfigs)
            if (upgrade != null && upgrade.AnimationPriority > priority && kind(upgrade) is { } animations)
                (best, priority) = (animations, upgrade.AnimationPriority);
        return best;
    }
}
