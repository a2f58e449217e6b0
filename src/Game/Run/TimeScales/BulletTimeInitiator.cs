namespace MAVRO.Run.TimeScales;

/// <summary>Slow motion for a moment, started by a clip.</summary>
public sealed class BulletTimeInitiator : Component
{
    [Authored] private float _timeScaleTarget = 1;
    [Authored] private float _duration;

    [Authored] public void StartBulletTime() => TimeScaleController.ChangeTimeScale(TimeScaleKey.HoverboardTutorial, _timeScaleTarget, _duration);
}
