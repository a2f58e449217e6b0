namespace MAVRO.Presentation.Animation;

/// <summary>Who is told when a clip announces one kind of moment.</summary>
[Authored]
public sealed class AnimationClipEventEntry
{
    public AnimationClipEventType? AnimationClipEventType;
    public Action<AnimationClipEventType>? OnAnimationClipEvent;
}

/// <summary>Hears the typed events of the clips that move its object, and passes them on: all to one list, and each kind to lists of its own.</summary>
public sealed class AnimationEventsHandler : Component
{
    [Authored] public event Action<AnimationClipEventType>? OnAnimationClipEvent;

    [Authored] public List<AnimationClipEventEntry?> AnimationClipEventEntries { get; private set; } = [];

    /// <summary>Clips call it by this name. Anything but an event type is passed over.</summary>
    [Authored]
    public void Animator_OnAnimationClipEvent(object? obj)
    {
        if (obj is not AnimationClipEventType type) return;
        OnAnimationClipEvent.Raise(type);
        for (var i = 0; i < AnimationClipEventEntries.Count; i++) // listeners may change the list
            if (AnimationClipEventEntries[i] is { } entry && ReferenceEquals(entry.AnimationClipEventType, type)) entry.OnAnimationClipEvent.Raise(type);
    }
}
