/*
 * Ties a board to its rider on a menu screen. Initialize remembers the rider, claims the spring
 * shoes and switches the effects; OnDisabled gives the shoes back and cleans up the teleport
 * effect. Clip events that reach OnEventTriggered go on to the handlers in their authored order.
 */
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Teleports;

namespace MAVRO.Presentation.Menus;

/// <summary>What a board does on a screen besides lying there.</summary>
public class MenuHoverboardController : Component, ICharacterAnimationEventListener
{
    [Authored] private CharacterAnimationEventHandler[] _eventHandlers = [];

    /// <summary>Its rider wears them.</summary>
    [Authored] private bool _showSpringShoes;
    [Authored] private SceneObject[] _effects = [];
    [Authored] private MenuTeleportEffectController? _teleportVFX;
    private MenuCharacter? _character;

    /// <summary>Without a character it stands alone.</summary>
    public void Initialize(MenuCharacter? character, bool showEffects)
    {
        // Set before the other overload runs, which hands it to the teleport effect. Calling that
        // overload alone keeps the former rider.
        _character = character;
        if (_showSpringShoes) character?.PropsController?.AddSpringShoeOwner(this);
        Initialize(showEffects);
    }

    public void Initialize(bool showEffects)
    {
        foreach (var effect in _effects) effect.Active = showEffects;
        if (showEffects) _teleportVFX.OrNull()?.Initialize(_character);
    }

    public virtual void OnEventTriggered(CharacterAnimationEventType eventType)
    {
        foreach (var handler in _eventHandlers) handler.OnEventTriggered(eventType);
    }

    protected override void OnDisabled()
    {
        // The shoes are released under the same owner, this, that claimed them. OrNull covers a
        // rider destroyed before its board.
        if (_showSpringShoes) _character.OrNull()?.PropsController?.RemoveSpringShoeOwner(this);
        _teleportVFX.OrNull()?.Cleanup();
    }
}
