namespace MAVRO.Presentation.Animation;

/// <summary>Lets a plain capsule stand in for a character: it halves itself to roll. Clips call it.</summary>
public sealed class CharacterCapsuleAnimations : Component
{
    [Authored] public void Event_StartRoll() => (Transform.LocalPosition, Transform.LocalScale) = (new(0, -0.5f, 0), new(1, 0.5f, 1));
    [Authored] public void Event_FinishRoll() => (Transform.LocalPosition, Transform.LocalScale) = (Vector3.Zero, Vector3.One);
}
