using MAVRO.Events;

namespace MAVRO.Presentation.Cameras;

/// <summary>Wanted while a run stands still and something is offered: after a crash, and when the time is up.</summary>
public sealed class CaughtCameraWrapper(CameraConfig config) : CameraConfigWrapper(config)
{
    private static readonly EventId[] _on = [EventId.State_CharacterDied, EventId.State_TLR_TimeRanOut];
    private static readonly EventId[] _off = [EventId.State_GameReviveAdWatchSuccess, EventId.State_PlayerStartedRevive, EventId.State_GameEndedRun];

    public override void Initialize()
    {
        base.Initialize();
        foreach (var id in _on) EventProvider.Instance.TryAddListener(id, TurnOn);
        foreach (var id in _off) EventProvider.Instance.TryAddListener(id, TurnOff);
    }

    public override void Uninitialize()
    {
        foreach (var id in _on) EventProvider.Instance.TryRemoveListener(id, TurnOn);
        foreach (var id in _off) EventProvider.Instance.TryRemoveListener(id, TurnOff);
    }

    private void TurnOn() => IsActive = true;
    private void TurnOff() => IsActive = false;
}

/// <summary>Looks so far past the character that it stands in the upper part of the picture: the lower one belongs to a popup.</summary>
public sealed class CameraCaughtModifier : CameraModifier
{
    [Authored] private float _degreesAboveMiddle = 11;

    public override bool Apply(CameraContext context)
    {
        var way = Motor.WorldBodyCenterPosition - context.Camera.Transform.Position;
        if (way.Z <= 1) return false;
        var pitch = MathF.Atan2(way.Y, way.Z) - float.DegreesToRadians(_degreesAboveMiddle);
        context.FocusOffset = new(0, MathF.Tan(pitch) * context.Focus.Z - context.Focus.Y, 0);
        return true;
    }
}
