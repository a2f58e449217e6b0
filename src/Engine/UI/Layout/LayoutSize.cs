namespace MAVRO.Engine.UI.Layout;

/// <summary>How large an object wants to be along one axis.</summary>
/// <param name="IsGiven">Someone said so, rather than that it follows from what the object holds.</param>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible, bool IsGiven = false)
{
    /// <summary>Asks the components of an object. A size that the author gave its rectangle outweighs what it holds, and a <see cref="LayoutElement"/> both.</summary>
    public static LayoutSize Of(Rect rect, int axis) => Ask(rect, axis, rect.GetOwnSize(axis));

    /// <summary>Only what the object holds, whatever size its rectangle has.</summary>
    public static LayoutSize OfContents(Rect rect, int axis) => Ask(rect, axis, 0);

    private static LayoutSize Ask(Rect rect, int axis, float own)
    {
        var (min, preferred, flexible) = (new Answer(own), new Answer(own), new Answer(0));
        foreach (var component in rect.SceneObject.Components)
        {
            if (component is not ILayoutItem item || !component.Enabled) continue;
            min.Hear(item.GetMinSize(axis), item.LayoutPriority);
            preferred.Hear(item.GetPreferredSize(axis), item.LayoutPriority);
            flexible.Hear(item.GetFlexibleSize(axis), item.LayoutPriority);
        }
        return new(min.Size, Math.Max(min.Size, preferred.Size), flexible.Size, preferred.IsGiven || min.IsGiven || rect.IsFitted(axis));
    }

    private struct Answer
    {
        private bool _isOwn;
        private int _priority;

        public Answer(float own) => (Size, _isOwn, _priority) = (own, own > 0, own > 0 ? 1 : int.MinValue);

        public float Size { get; private set; }
        public readonly bool IsGiven => _priority > 0 && Size > 0;

        public void Hear(float size, int priority)
        {
            if (size < 0 || priority < _priority) return;
            Size = priority > _priority || _isOwn ? size : Math.Max(Size, size);
            (_priority, _isOwn) = (priority, false);
        }
    }
}
