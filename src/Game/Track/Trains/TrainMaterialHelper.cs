using MAVRO.Engine.Drawing;

namespace MAVRO.Track.Trains;

/// <summary>Gives a tram materials of its own, so that it can be moved by them: its objects, and what one runs into, stay where they are.</summary>
public sealed class TrainMaterialHelper : Component
{
    /// <summary>By the id of the material that all trams share.</summary>
    private readonly Dictionary<int, Material> _materialCache = [];
    private readonly List<Material> _materials = [];

    public Material? GetCachedMaterial(int instanceId) => _materialCache.GetValueOrDefault(instanceId);

    /// <summary>Moves the look along its own z.</summary>
    public void Displace(float position)
    {
        foreach (var material in _materials) material.Set("_Displacement", position);
    }

    public void CacheMaterials()
    {
        _materialCache.Clear();
        _materials.Clear();
        foreach (var renderer in SceneObject.GetAllBelow<Renderer>(inactive: true)) renderer.SharedMaterials = [.. renderer.SharedMaterials.Select(Own)];
    }

    /// <summary>At once, not at the first update: the tram may be asked to move in the frame in which it is made.</summary>
    protected override void OnCreated() => CacheMaterials();

    /// <summary>Their order of drawing stays that of the others: so all trams go out together.</summary>
    private Material Own(Material shared)
    {
        if (_materialCache.TryGetValue(shared.Id, out var own)) return own;
        own = shared.Clone();
        own.Name = "[CACHED]" + shared.Name;
        _materials.Add(own);
        return _materialCache[shared.Id] = own;
    }
}
