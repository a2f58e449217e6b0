namespace MAVRO.Engine.UI;

/// <summary>Changes the shape of the graphic on the same object each time that it was filled, never every frame.</summary>
public abstract class MeshEffect : Component
{
    public Rect Rect => (Rect)Transform;

    /// <summary>Has the graphic filled and changed anew.</summary>
    public void MarkDirty() => SceneObject.Get<Graphic>()?.MarkDirty();

    protected internal abstract void Change(FlatShape shape);

    protected internal override void OnEnabled() => MarkDirty();
    protected internal override void OnDisabled() => MarkDirty();
    protected internal override void OnFieldsChanged() => MarkDirty();
}
