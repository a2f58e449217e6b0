/*
 * Builds and moves the rows of scenery that make up one backdrop layer. The factory picks a
 * subclass by style; Prepare then creates the objects, and Update shifts them by the layer's speed
 * times the distance run. ForceSkylineToBack may follow Prepare: it adds a depth copy for each
 * object, at the same index in a second list, and from then on the subclasses keep the two in
 * step. A selector chosen by style decides which object comes next, both for filling a row and for
 * replacing a single piece.
 */
using MAVRO.Base.Chance;
using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.World;

/// <summary>Chooses what comes next, and tells its place in the list.</summary>
public delegate BackgroundLayerObject? LayerObjectPickerDelegate(IReadOnlyList<BackgroundLayerObject> pool, out int index);

/// <summary>Moves one layer of the backdrop along its row.</summary>
public abstract class BackgroundLayerController : IDisposable
{
    /// <summary>That of the first layer drawn behind everything else.</summary>
    public const int SkylineFirstDrawQueue = 1900;

    /// <summary>
    /// For a filled layer the order is that of the row from its start to its end, which the
    /// wrapping in Update relies on.
    /// </summary>
    protected readonly List<BackgroundLayerObject> _objects = [];

    /// <summary>They hide what is behind the objects, which no longer do so themselves.</summary>
    protected readonly List<BackgroundLayerObject> _depthObjects = [];
    protected readonly Transform _parent;
    protected readonly BackgroundLayer _config;
    protected readonly Material _sharedMaterial;
    /// <summary>
    /// X is the start and Y the end of the row, along the local X axis of the parent.
    /// </summary>
    protected Vector2 _limits;
    protected LayerObjectPickerDelegate _objectSelector;
    /// <summary>
    /// Set once the depth copies exist; it tells a filled layer to move them along with its
    /// objects.
    /// </summary>
    protected bool _forceInFront;
    private int _objectSelectorIndex = -1;

    protected BackgroundLayerController(Transform parent, BackgroundLayer layerConfig, Material baseMaterial)
    {
        (_parent, _config, _sharedMaterial) = (parent, layerConfig, baseMaterial.Clone());
        _objectSelector = layerConfig.Style is BgLayerStyle.FillRandom or BgLayerStyle.SingleRandom ? RandomObjectSelector : SequentialObjectSelector;
        // One keyword at most is on, because the three conditions exclude each other. All three
        // are set, so that a keyword left on in the source material is switched off.
        _sharedMaterial.SetKeyword(ShaderKeywords.COLOR_MODE_FULL.keyword, layerConfig.ColorMode == BgLayerColorMode.Full);
        _sharedMaterial.SetKeyword(ShaderKeywords.COLOR_MODE_GRADIENT.keyword, layerConfig.ColorMode == BgLayerColorMode.Gradient);
        _sharedMaterial.SetKeyword(ShaderKeywords.COLOR_MODE_VERTEX_COLOR.keyword, layerConfig.ColorMode == BgLayerColorMode.VertexColor);
        if (layerConfig.ColorMode == BgLayerColorMode.Full) _sharedMaterial.Set(ShaderConstants._Color, layerConfig.Tint);
        if (layerConfig.ColorMode != BgLayerColorMode.Gradient) return;
        _sharedMaterial.Set(ShaderConstants._GradientA, layerConfig.GradientA);
        _sharedMaterial.Set(ShaderConstants._GradientB, layerConfig.GradientB);
    }

    /// <summary>None for a style that isn't known.</summary>
    public static BackgroundLayerController? CreateLayerController(Transform parent, BackgroundLayer layerConfig, Material baseMaterial) => layerConfig.Style switch
    {
        BgLayerStyle.FillRandom or BgLayerStyle.FillSequential => new FilledBackgroundLayer(parent, layerConfig, baseMaterial),
        BgLayerStyle.SingleRandom or BgLayerStyle.SingleSequential => new SingleBackgroundLayer(parent, layerConfig, baseMaterial),
        _ => null,
    };

    /// <summary>Places the objects between start and end.</summary>
    public void Prepare(Vector2 limits)
    {
        // Stored even for a layer without templates; such a layer stays empty, and its updates do
        // nothing. Prepare is meant for one call, as a second would append to the same objects.
        _limits = limits;
        if (_config.Templates.Count > 0) Prepare_Internal();
    }

    /// <summary>Draws the layer before all else, so that nothing of the city can vanish behind it.</summary>
    public void ForceSkylineToBack(Material depthMaterial, int queueOffset)
    {
        foreach (var layerObject in _objects)
        {
            var copy = layerObject.Copy(_parent.SceneObject);
            // The copy draws with the depth material in place of the layer's own, and loses its
            // children, so that it stands in for the object's own renderer alone.
            copy.SetMaterial(depthMaterial);
            while (copy.SceneObject.Children is { Count: > 0 } children) children[0].Destroy();
            _depthObjects.Add(copy);
        }
        // The visible objects stop writing depth, a task their copies take over. As the material
        // is shared, this reaches objects that already exist.
        _sharedMaterial.Set(ShaderConstants._ZWrite, 0);
        _sharedMaterial.Queue = SkylineFirstDrawQueue + queueOffset;
        _forceInFront = true;
        OnSkylineToBack();
    }

    /// <summary>The character ran so far.</summary>
    public abstract void Update(float delta);

    public virtual void Dispose()
    {
        // OrNull skips objects that are already gone, for instance when the scene took them down
        // first.
        foreach (var layerObject in _objects) layerObject.OrNull()?.SceneObject.Destroy();
        foreach (var layerObject in _depthObjects) layerObject.OrNull()?.SceneObject.Destroy();
    }

    protected virtual void OnSkylineToBack() { }

    protected abstract void Prepare_Internal();

    protected BackgroundLayerObject Add(BackgroundLayerObject template)
    {
        var layerObject = template.Copy(_parent.SceneObject);
        layerObject.SceneObject.Name = template.SceneObject.Name;
        layerObject.SetMaterial(_sharedMaterial);
        _objects.Add(layerObject);
        return layerObject;
    }

    /// <summary>The last of several is a spare: it never comes.</summary>
    private static BackgroundLayerObject? RandomObjectSelector(IReadOnlyList<BackgroundLayerObject> pool, out int index)
    {
        index = EngineRandomGen.Range(0, pool.Count - 1);
        return pool.Count > 0 ? pool[index] : null;
    }

    private BackgroundLayerObject? SequentialObjectSelector(IReadOnlyList<BackgroundLayerObject> pool, out int index)
    {
        // The index starts at -1, so three objects come as 0, 1, 2, 0. An empty pool gives null
        // and index 0, and avoids a division by zero.
        index = _objectSelectorIndex = pool.Count > 0 ? (_objectSelectorIndex + 1) % pool.Count : 0;
        return pool.Count > 0 ? pool[index] : null;
    }
}

/// <summary>A row without gaps: what leaves it at the end comes back at the start.</summary>
public sealed class FilledBackgroundLayer(Transform parent, BackgroundLayer layerConfig, Material baseMaterial) : BackgroundLayerController(parent, layerConfig, baseMaterial)
{
    public override void Update(float delta)
    {
        if (_config.Speed == 0) return;
        for (var i = 0; i < _objects.Count; i++)
        {
            var place = _objects[i].Transform.LocalPosition;
            place.X += _config.Speed * delta;
            if (place.X > _limits.Y)
            {
                var next = _objects[(i + 1) % _objects.Count];
                // The successor in the list stands at the start of the row by now; for the last
                // object that is the first. With the successor at -40 and half widths of 10 and 5,
                // this one goes to -55, so that the edges meet.
                place.X = next.Transform.LocalPosition.X - HalfWidth(next.CachedBounds) - HalfWidth(_objects[i].CachedBounds);
            }
            _objects[i].Transform.LocalPosition = place;
            if (_forceInFront) _depthObjects[i].Transform.LocalPosition = place;
        }
    }

    protected override void Prepare_Internal()
    {
        // Runs until the pieces cover the range, and the last may reach beyond it. With limits of
        // -50 and 50, no offset and pieces 30 wide, four are made, centred at -35, -5, 25 and 55.
        for (var cursor = _limits.X; cursor < _limits.Y;)
        {
            var layerObject = Add(_objectSelector(_config.Templates, out _)!);
            var half = HalfWidth(layerObject.GetBounds());
            // Without a width the cursor would not advance, and the loop would never end.
            if (half <= 0) throw new InvalidOperationException($"{layerObject.SceneObject.Name} has no width: no row can be filled with it");
            layerObject.Transform.LocalPosition = new(cursor + _config.Offset.X + half, _config.Offset.Y, _config.Offset.Z);
            cursor += 2 * half;
        }
    }

    private static float HalfWidth((Vector3 Min, Vector3 Max) bounds) => (bounds.Max.X - bounds.Min.X) / 2;
}

/// <summary>A layer in which one thing at a time passes by.</summary>
public sealed class SingleBackgroundLayer(Transform parent, BackgroundLayer layerConfig, Material baseMaterial) : BackgroundLayerController(parent, layerConfig, baseMaterial)
{
    /// <summary>
    /// The copy stays null unless ForceSkylineToBack was called, and the object stays null if the
    /// layer has no templates.
    /// </summary>
    private BackgroundLayerObject? _visible, _visibleDepth;

    public override void Update(float delta)
    {
        if (_config.Speed == 0 || _visible == null) return;
        var place = _visible.Transform.LocalPosition;
        place.X += _config.Speed * delta;
        if (place.X > _limits.Y)
        {
            // Show acts on the current fields, so the old pair must be hidden before they are
            // replaced.
            Show(false);
            // Picks from the created objects rather than the templates, so that the index also
            // fits _depthObjects.
            _visible = _objectSelector(_objects, out var index)!;
            if (_visibleDepth != null) _visibleDepth = _depthObjects[index];
            Show(true);
            place.X = _limits.X;
        }
        _visible.Transform.LocalPosition = place;
        if (_visibleDepth != null) _visibleDepth.Transform.LocalPosition = place;
    }

    protected override void Prepare_Internal()
    {
        foreach (var template in _config.Templates)
        {
            var layerObject = Add(template);
            layerObject.Transform.LocalPosition = _config.Offset;
            layerObject.SceneObject.Active = false;
        }
        // The first piece starts at the configured offset; its successors enter at the start of
        // the range.
        _visible = _objectSelector(_objects, out _)!;
        Show(true);
    }

    protected override void OnSkylineToBack()
    {
        for (var i = 0; i < _objects.Count; i++)
        {
            // All objects were copied, hidden ones too, so each copy takes over the state of its
            // object, and the copy of the visible one is remembered.
            _depthObjects[i].SceneObject.Active = _objects[i].SceneObject.Active;
            if (_objects[i] == _visible) _visibleDepth = _depthObjects[i];
        }
    }

    private void Show(bool on)
    {
        _visible!.SceneObject.Active = on;
        if (_visibleDepth != null) _visibleDepth.SceneObject.Active = on;
    }
}
