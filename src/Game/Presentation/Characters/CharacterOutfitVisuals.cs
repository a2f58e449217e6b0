using MAVRO.Base.Toggles;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Characters;

[Authored] public sealed class ToggleMesh : ToggleValue<Mesh>;

/// <summary>How an outfit looks.</summary>
[Authored]
public sealed class CharacterOutfitVisuals
{
    public Material? Material;
    public Mesh? HeadMesh, MainMesh;
    public ToggleMesh ExtraMesh = new();

    /// <summary>The build of who wears it. None: that of the model.</summary>
    public Skeleton? Skeleton;

    /// <summary>The base, with all that the overrides bring.</summary>
    public static CharacterOutfitVisuals GetOverriddenVisuals(CharacterOutfitVisuals original, CharacterOutfitVisuals overrides) => new()
    {
        Material = overrides.Material ?? original.Material,
        HeadMesh = overrides.HeadMesh.OrNull() ?? original.HeadMesh,
        MainMesh = overrides.MainMesh.OrNull() ?? original.MainMesh,
        ExtraMesh = overrides.ExtraMesh.On ? overrides.ExtraMesh : original.ExtraMesh,
        Skeleton = overrides.Skeleton.OrNull() ?? original.Skeleton,
    };
}
