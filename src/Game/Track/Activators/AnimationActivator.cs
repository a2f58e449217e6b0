/*
 * Sets a named trigger on an animator when a character enters the assigned CharacterTrigger;
 * without one, nothing is hooked up.
 */
using MAVRO.Engine.Animation;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Triggers;

namespace MAVRO.Track.Activators;

/// <summary>Starts an animation when the character comes.</summary>
public sealed class AnimationActivator : Component
{
    [Authored] private CharacterTrigger? _triggerOrNull;
    [Authored] private Animator _animator;
    [Authored] private string _triggerName = "";

    protected override void OnCreated()
    {
        if (_triggerOrNull != null) _triggerOrNull.OnCharacterEnter += Play;
    }

    protected override void OnEnabled()
    {
        // Checked at each enabling: one child is enough to stay on.
        if (SceneObject.Children.Count == 0) Enabled = false;
    }

    private void Play(CharacterMotor _) => _animator.SetTrigger(_triggerName);
}
