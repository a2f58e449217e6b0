/*
 * Lets props follow their character, by its clip events or by the transform that controls its
 * face. Initialize and Refresh do the same in both types, so a prop can be handed a new model at
 * any time. Only the event listener subscribes to the model and has to undo that.
 */
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Outfits;

/// <summary>Lets a prop act on what the clips of its character announce.</summary>
public sealed class PropAnimationEventListener : Component, ICharacterAnimationProp, ICharacterAnimationEventListener
{
    [Authored] private CharacterAnimationEventHandler[] _eventHandlers = [];
    private CharacterGraphics? _characterGraphics;

    public void Initialize(CharacterGraphics model) => Refresh(model);

    public void Refresh(CharacterGraphics model)
    {
        // Leaves the former model first. Without this, a refresh with the same model would
        // subscribe twice, and one with another would leave the old subscription behind. On the
        // first call there is no model yet and nothing happens.
        Cleanup();
        _characterGraphics = model;
        model.OnAnimationEventTriggered.Add(OnEventTriggered);
    }

    public void Cleanup()
    {
        if (_characterGraphics is { } model) model.OnAnimationEventTriggered.Remove(OnEventTriggered);
    }

    public void OnEventTriggered(CharacterAnimationEventType eventType)
    {
        foreach (var handler in _eventHandlers) handler.OnEventTriggered(eventType);
    }

    protected override void OnDestroyed() => Cleanup();
}

/// <summary>A prop with a face, or whatever else moves with that of its character.</summary>
public sealed class PropBlendShapeListener : BlendShapeListener, ICharacterAnimationProp
{
    public void Initialize(CharacterGraphics model) => AssignController(model.BlendShapeControlTransform);
    public void Refresh(CharacterGraphics model) => AssignController(model.BlendShapeControlTransform);
    public void Cleanup() { }
}
