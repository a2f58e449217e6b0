/*
 * Holds the enter and exit events that triggers share, and the means for derived classes to raise
 * them and to build a box.
 */
using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Triggers;

/// <summary>Tells others that the character passes. Listeners come from code or from content.</summary>
public abstract class TriggerBase : Component
{
    [Authored] public event Action<CharacterMotor>? OnCharacterEnter;
    [Authored] public event Action<CharacterMotor>? OnCharacterExit;

    protected void RaiseEnter(CharacterMotor motor) => OnCharacterEnter.Raise(motor);
    protected void RaiseExit(CharacterMotor motor) => OnCharacterExit.Raise(motor);

    protected void AddBox(Vector3 center, Vector3 size)
    {
        // Sets the layer of the whole object, not of the box alone, so other colliders on it are
        // affected too.
        SceneObject.Layer = Track.World.Layers.CharacterTrigger;
        var box = SceneObject.Add<BoxCollider>();
        (box.Center, box.Size, box.IsTrigger) = (center, size, true);
    }
}
