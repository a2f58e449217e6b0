using MAVRO.Engine.Animation;

namespace MAVRO.Presentation.Characters;

/// <summary>What an outfit needs of a character model to put itself on.</summary>
public interface ICharacterGraphics
{
    Animator Animator { get; }
    int OutfitIndex { get; set; }
    void ApplyVisuals(CharacterOutfitVisuals visuals);
    void ApplyAnimatorController(AnimatorController? controller);

    /// <summary>All objects of the props, or none.</summary>
    IReadOnlyList<SceneObject>? AddProps(SceneObject? template);

    /// <summary>Without a configuration the model takes its own.</summary>
    void ConfigureEyes(CharacterEyesConfig? config);
}

/// <summary>A thing that an outfit brings along, as a script on the root of its template.</summary>
public interface ICharacterAnimationProp
{
    void Initialize(CharacterGraphics model);
    void Refresh(CharacterGraphics model);
    void Cleanup();
}
