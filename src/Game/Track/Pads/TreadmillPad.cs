using MAVRO.Base.Logging;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Pads;

/// <summary>A belt to run on the spot. It notices the character and leaves the rest to whoever places one.</summary>
public sealed class TreadmillPad : Component
{
    [Authored] private CharacterTrigger _trigger;
    [Authored] private float _exitSpeed = 40;
    [Authored] private Vector3 _treadmillCenter = new(0, 0, 5.625f);

    protected override void OnCreated() => _trigger.OnCharacterEnter += Notice;

    private void Notice(CharacterMotor _) => EngineLog.Info($"Character entered treadmill. Center {_treadmillCenter}, exit speed {_exitSpeed}");
}
