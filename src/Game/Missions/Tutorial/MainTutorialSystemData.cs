using MAVRO.Presentation.Cameras;

namespace MAVRO.Missions.Tutorial;

/// <summary>How a lesson that went wrong is begun again. Times are seconds.</summary>
public sealed class MainTutorialSystemData : Component
{
    /// <summary>How long the way back takes.</summary>
    [Authored] public float RewindTime { get; private set; } = 2;

    /// <summary>How long the character lies on the ground before.</summary>
    [Authored] public float FakeReviveDelay { get; private set; } = 1;
    [Authored] public float FakeFallTime { get; private set; } = 0.2f;

    /// <summary>How high above the ground of the track the character lies.</summary>
    [Authored] public float FallHeightTarget { get; private set; } = 0.2f;
    [Authored] public TutorialArrow ArrowTemplate { get; private set; }
    [Authored] public CameraConfig RewindCameraConfig { get; private set; }
}
