/*
 * Swaps the meshes and materials of one piece of ground to suit a track type. SetType looks the
 * type up in the authored configurations and writes the result to the renderers, while OnCreated
 * names the meshes of all configurations to the stage's scenery.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.Track.Rails;

namespace MAVRO.Track.Themes;

/// <summary>The ground of one lane: it changes with what stands beside and above it.</summary>
public sealed class ThemedTrack : ThemedAsset
{
    [Authored] private readonly List<ThemedTrackConfiguration> _configurations = [];
    [Authored] private MeshRenderer _meshRendererLOD0;
    [Authored] private MeshRenderer? _meshRendererLOD1;

    public void SetType(TrackType type)
    {
        // Runs before the lookup, so that a piece once made invisible comes back with the next
        // visible type.
        SceneObject.Active = type != TrackType.Invisible;
        if (type == TrackType.Invisible) return;
        if (GetConfig(type) is not { } config)
        {
            EngineLog.Error($"No track config found for {type}");
            return;
        }
        (_meshRendererLOD0.Mesh, _meshRendererLOD0.SharedMaterials) = (config.MeshLOD0, config.Materials);
        // The second renderer is optional, and so is its mesh: without one it shows the mesh of
        // LOD0.
        if (_meshRendererLOD1 != null) (_meshRendererLOD1.Mesh, _meshRendererLOD1.SharedMaterials) = (config.MeshLOD1 ?? config.MeshLOD0, config.Materials);
    }

    public ThemedTrackConfiguration? GetConfig(TrackType type)
    {
        // If two configurations have the same type, the first in the list wins.
        foreach (var config in _configurations)
            if (config.TrackType == type) return config;
        return null;
    }

    protected override void OnCreated()
    {
        // The base gathers the randomizers.
        base.OnCreated();
        var scenery = Stage.Current.Part<Scenery>();
        foreach (var config in _configurations)
        {
            scenery.Expect(config.MeshLOD0);
            scenery.Expect(config.MeshLOD1);
        }
    }
}

[Authored]
public sealed class ThemedTrackConfiguration
{
    [Authored] public TrackType TrackType { get; set; }
    [Authored] public Mesh MeshLOD0 { get; set; }
    [Authored] public Mesh? MeshLOD1 { get; set; }
    [Authored] public Material[] Materials { get; set; } = [];
}
