using MAVRO.Base.Components;

namespace MAVRO.Presentation.Animation;

/// <summary>A moment in the animation of a character: a foot touches down, a prop is taken in hand. Equal by name.</summary>
public sealed class CharacterAnimationEventType : KeyDataAsset;

public interface ICharacterAnimationEventListener
{
    void OnEventTriggered(CharacterAnimationEventType eventType);
}

public interface ICharacterAnimationEventTrigger
{
    void SetListener(ICharacterAnimationEventListener? listener);
}
