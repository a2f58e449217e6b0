using MAVRO.Engine.Animation;
using MAVRO.Presentation.Animation;

namespace MAVRO.Presentation.Cameras;

/// <summary>Swings the camera from the home screen into the run, and back.</summary>
public sealed class CameraRigController : Component
{
    [Authored] private Animator _animator;

    public void OnStart() => _animator.SetTrigger(AnimationConstants.Start);
    public void OnReset() => _animator.SetTrigger(AnimationConstants.Reset);
}
