/*
 * Turns the physics engine's enter and exit calls into the events of TriggerBase, for colliders
 * whose object has a CharacterMotor. OnCreated prepares the collider, and OnEnabled makes the
 * trigger ready again. From there the state goes to Entered and, on exit, to Exited or back to
 * Ready, so an exit is reported only after a reported entry.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Track.World;

namespace MAVRO.Runner.Triggers;

/// <summary>A volume of the track that notices the living character, once for each time it is enabled or at every visit.</summary>
public sealed class CharacterTrigger : TriggerBase, ITriggerListener
{
    /// <summary>Custom takes the collider that the object has; the others make their own.</summary>
    public enum ColliderType { Default = 0, LowCell = 1, Custom = 9999 }

    private enum TriggerState { Ready, Entered, Exited }

    [Authored] private ColliderType _colliderType = ColliderType.Custom;
    [Authored] private bool _triggerOnce = true;

    /// <summary>Switched off while the character is inside, it still reports the exit.</summary>
    [Authored] private bool _forceComplete;
    private Collider? _lastCollider;
    private TriggerState _state;

    /// <summary>Off, nothing is noticed and nothing forgotten.</summary>
    [Authored] public bool DetectCollisions { get; set; } = true;

    public void OnTriggerEnter(Collider other)
    {
        // Remembered because OnDisabled is given no collider and needs one to report the exit.
        if (_forceComplete) _lastCollider = other;
        // The state matters only with _triggerOnce: such a trigger lets in Ready alone, while
        // others accept an entry in whatever state they are.
        if (!DetectCollisions || _triggerOnce && _state != TriggerState.Ready) return;
        if (other.SceneObject.Get<CharacterMotor>() is not { CurrentState: not DeathState } motor) return;
        _state = TriggerState.Entered;
        RaiseEnter(motor);
    }

    public void OnTriggerExit(Collider other)
    {
        if (!DetectCollisions || _state != TriggerState.Entered || other.SceneObject.Get<CharacterMotor>() is not { } motor) return;
        // Exited blocks further entries until OnEnabled sets Ready again.
        _state = _triggerOnce ? TriggerState.Exited : TriggerState.Ready;
        RaiseExit(motor);
    }

    protected override void OnCreated()
    {
        switch (_colliderType)
        {
            case ColliderType.Custom: CheckCollider(); break;
            case ColliderType.LowCell: AddCell(WorldConstants.CellHeight / 3); break;
            case ColliderType.Default:
                EngineLog.Warning($"CharacterTrigger {SceneObject.Name} is puttin a weird collider on itself because it has collider type default. Are you SURE you want to do that??");
                AddCell(WorldConstants.CellHeight);
                break;
        }
    }

    protected override void OnEnabled() => _state = TriggerState.Ready;

    protected override void OnDisabled()
    {
        // Goes through OnTriggerExit, so its conditions still hold: with DetectCollisions off, no
        // exit is reported here either.
        if (_forceComplete && _state == TriggerState.Entered && _lastCollider.IsAlive()) OnTriggerExit(_lastCollider);
    }

    private void CheckCollider()
    {
        if (SceneObject.Layer != Layers.CharacterTrigger)
        {
            EngineLog.Warning($"Changing layer on Character Trigger from {SceneObject.Layer.Index} to CharacterTrigger. GO Name: {SceneObject.Name}");
            SceneObject.Layer = Layers.CharacterTrigger;
        }
        if (SceneObject.Get<Collider>() == null) EngineLog.Error($"Missing collider on CharacterTrigger {SceneObject.Name}");
    }

    /// <summary>
    /// The centre lies at half the height, so the box stands on the object's origin: a height of 9
    /// puts it at 4.5 and the box reaches from 0 to 9.
    /// </summary>
    private void AddCell(float height) => AddBox(new(0, height / 2, WorldConstants.HalfCellDepth), new(WorldConstants.CellWidth, height, WorldConstants.CellDepth));
}
