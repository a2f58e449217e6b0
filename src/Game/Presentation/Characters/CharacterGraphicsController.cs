namespace MAVRO.Presentation.Characters;

/// <summary>The look of the run character.</summary>
public class CharacterGraphicsController : Component
{
    [Authored] private float _startRunTransitionDuration;

    /// <summary>Loads what the player chose: character, outfit and board.</summary>
    public virtual void ReloadSelectedCharacter() { }

    /// <summary>From standing to running. Returns how long that takes.</summary>
    public virtual float OnStartRunTransition() => _startRunTransitionDuration;
}
