/*
 * Dresses the model: puts an outfit's meshes and material on the renderers, and keeps the props
 * copied for it. ApplyVisuals throws the present props away, so AddProps has to come after it.
 * Take lists the copied objects and their renderers, and through these lists later changes of
 * material and visibility reach the props as well as the body.
 */
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Characters;

public sealed partial class CharacterGraphics
{
    private readonly List<Renderer> _propRenderers = [];
    private readonly List<SceneObject> _propObjects = [];
    /// <summary>
    /// The shoe materials are read from their renderers in OnCreated, the outfit's comes with
    /// ApplyVisuals. ResetMaterials goes back to these three.
    /// </summary>
    private Material? _springShoesMaterial, _jumpersMaterial, _outfitMaterial;
    private ICharacterAnimationProp? _currentProps;
    private SceneObject? _propsRoot;

    public void ApplyVisuals(CharacterOutfitVisuals visuals)
    {
        // The animator is bound anew only for a live skeleton that differs from the present one;
        // otherwise bones and bindings stay.
        if (visuals.Skeleton.IsAlive() && visuals.Skeleton != _rig.Skeleton)
        {
            _rig.Skeleton = visuals.Skeleton;
            _animator.Rebind();
        }
        _mainRenderer.Mesh = visuals.MainMesh;
        _headRenderer.Mesh = visuals.HeadMesh;
        _headRenderer.SceneObject.Active = visuals.HeadMesh.IsAlive();
        _outfitRenderer.Mesh = visuals.ExtraMesh.Value;
        _outfitRenderer.SceneObject.Active = visuals.ExtraMesh.Value.IsAlive();
        _outfitMaterial = visuals.Material;
        // Props go before the materials are set, so no renderer of the old outfit is dressed
        // again. The meshes are already in place, as Wear counts their parts.
        CleanupProps();
        ResetMaterials();
    }

    /// <summary>Shows the whole character in one material, until <see cref="ResetMaterials"/>.</summary>
    public void SetMaterials(Material material)
    {
        Wear(_mainRenderer, material);
        Wear(_headRenderer, material);
        Wear(_outfitRenderer, material);
        Wear(_springShoesRenderer, material);
        Wear(_jumpersRenderer, material);
        foreach (var renderer in _propRenderers) Wear(renderer, material);
    }

    public void ResetMaterials()
    {
        Wear(_mainRenderer, _outfitMaterial);
        Wear(_headRenderer, _outfitMaterial);
        Wear(_outfitRenderer, _outfitMaterial);
        Wear(_springShoesRenderer, _springShoesMaterial);
        Wear(_jumpersRenderer, _jumpersMaterial);
        foreach (var renderer in _propRenderers) Wear(renderer, _outfitMaterial);
    }

    public void SetRenderersEnabled(bool on)
    {
        (_mainRenderer.Enabled, _headRenderer.Enabled, _outfitRenderer.Enabled) = (on, on, on);
        if (_springShoesRenderer.IsAlive()) _springShoesRenderer.Enabled = on;
        if (_jumpersRenderer.IsAlive()) _jumpersRenderer.Enabled = on;
        foreach (var renderer in _propRenderers) renderer.Enabled = on;
    }

    /// <summary>
    /// Gives back the live list, which the next CleanupProps empties; copy it to keep it. Null
    /// means no template, or one without a prop script on its root. The old props are gone in
    /// either case.
    /// </summary>
    public IReadOnlyList<SceneObject>? AddProps(SceneObject? template)
    {
        CleanupProps();
        if (!template.IsAlive()) return null;
        var props = template.Copy();
        if (props.Get<ICharacterAnimationProp>() is not { } script)
        {
            EngineLog.Error($"The props {template.Name} have no prop component on their root");
            props.Destroy();
            return null;
        }
        // Layers and lists are ready before the script's Initialize runs.
        Take(props);
        (_currentProps, _propsRoot) = (script, props);
        script.Initialize(this);
        return _propObjects;
    }

    public void RefreshProps() => _currentProps?.Refresh(this);

    public void CleanupProps()
    {
        _propRenderers.Clear();
        _propObjects.Clear();
        // The fields are emptied before the script is called, so a CleanupProps called from its
        // Cleanup finds nothing left to do. The script cleans up while its objects still exist.
        var (script, root) = (_currentProps, _propsRoot);
        (_currentProps, _propsRoot) = (null, null);
        if (root.IsAlive()) script?.Cleanup();
        root.OrNull()?.Destroy();
    }

    public void Cleanup() => CleanupProps();

    /// <summary>Every part of the renderer's mesh gets the material.</summary>
    private static void Wear(Renderer? renderer, Material? material)
    {
        // Without a material the renderer keeps what it wears.
        if (!renderer.IsAlive() || !renderer.Mesh.IsAlive() || material == null) return;
        // One entry for each element of Triangles: a mesh with three parts gets the same material
        // three times.
        renderer.SharedMaterials = [.. Enumerable.Repeat(material, renderer.Mesh.Triangles.Length)];
    }

    /// <summary>Puts an object and all below it, active or not, on the character's layer.</summary>
    private void Take(SceneObject prop)
    {
        prop.Layer = RendererLayer;
        _propObjects.Add(prop);
        // Inactive objects get the layer and a place in the object list, but their renderers are
        // not listed for changes of material or visibility.
        if (prop.ActiveInHierarchy && prop.Get<Renderer>() is { } renderer) _propRenderers.Add(renderer);
        foreach (var child in prop.Children) Take(child);
    }
}
