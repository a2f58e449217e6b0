using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Triggers;

/// <summary>Fires when the character comes near, in whatever lane and at whatever height: it puts a thin wall across the track.</summary>
public sealed class ProximityTrigger : TriggerBase, ITriggerListener
{
    private const float TriggerWidth = 400, TriggerHeight = 420, TriggerDepth = 1;

    /// <summary>How far before the object the wall stands.</summary>
    [Authored] private float _distance = 40;

    public void OnTriggerEnter(Collider other)
    {
        if (other.SceneObject.Get<CharacterMotor>() is { } motor) RaiseEnter(motor);
    }

    protected override void OnCreated() => AddBox(new(0, 0, -_distance), new(TriggerWidth, TriggerHeight, TriggerDepth));
}
