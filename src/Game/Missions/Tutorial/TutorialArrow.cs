using MAVRO.Engine.Animation;

namespace MAVRO.Missions.Tutorial;

/// <summary>Says which way to swipe.</summary>
public sealed class TutorialArrow : Component
{
    private const string Play = "Play";

    [Authored] private Animator _animator;

    /// <param name="angle">In degrees: 0 is up, 90 right.</param>
    public void ShowArrow(float angle)
    {
        Transform.LocalAngles = new(0, 0, -angle);
        _animator.SetTrigger(Play);
    }
}
