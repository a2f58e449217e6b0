namespace MAVRO.Presentation.Animation;

/// <summary>What happens at one kind of moment.</summary>
[Authored]
public sealed class CharacterAnimationEventHandler
{
    private CharacterAnimationEventType? _eventType;
    private Action? _onTriggered;

    public void OnEventTriggered(CharacterAnimationEventType type)
    {
        if (type == _eventType) _onTriggered.Raise();
    }
}
