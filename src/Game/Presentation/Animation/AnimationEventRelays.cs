using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Animation;

/// <summary>Lets a clip call anything that content can name.</summary>
public sealed class AnimationEventChannel : Component
{
    [Authored] public event Action? Event;

    [Authored] public void Raise() => Event.Raise();
}

/// <summary>A second channel for the same object, where two clip events lead to different things.</summary>
public sealed class AnimationEventBridge : Component
{
    [Authored] public event Action? Event;

    [Authored] public void Raise() => Event.Raise();
}

public delegate void SendPlayKeyframeAnimationDelegate(int soundIndex);

/// <summary>Tells code of the keyframe sounds of a clip.</summary>
public sealed class AnimationEventBroadcaster : Component
{
    public event SendPlayKeyframeAnimationDelegate? SendPlayKeyframeAnimation;

    [Authored] private void PlayKeyframeAnimation(int soundIndex) => SendPlayKeyframeAnimation?.Invoke(soundIndex);
}

/// <summary>Lets one clip start another.</summary>
public sealed class AnimationClipPlayer : Component
{
    [Authored] private ClipPlayer _animation;

    [Authored] public void PlayClip(string name) => _animation.Play(name);
}
