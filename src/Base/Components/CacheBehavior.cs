using MAVRO.Engine.Drawing;
using MAVRO.Engine.Physics;
using MAVRO.Engine.UI;

namespace MAVRO.Base.Components;

/// <summary>A component that looks up its neighbours once. What isn't there is looked for again the next time.</summary>
public abstract class CacheBehavior : Component
{
    private Collider? _collider;
    private Renderer? _renderer;

    public SceneObject sceneObject => SceneObject;
    public Transform transform => Transform;

    /// <summary>None outside the UI.</summary>
    public Rect? rectTransform => Transform as Rect;
    public Collider? collider => _collider ??= SceneObject.Get<Collider>();
    public Renderer? renderer => _renderer ??= SceneObject.Get<Renderer>();

    public Type GetCachedType => GetType();
}
