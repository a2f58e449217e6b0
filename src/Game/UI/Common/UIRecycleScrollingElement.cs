using MAVRO.Engine.UI.Layout;

namespace MAVRO.UI.Common;

/// <summary>What a row of a recycling list is made of. Its layout element says how large its item is.</summary>
public class UIRecycleScrollingElement : Component
{
    [Authored] private LayoutElement? _layoutElement;

    public LayoutElement? LayoutElement => _layoutElement;
    public bool IsInitialized { get; set; }

    /// <summary>Once, before its first use.</summary>
    public virtual void InitializeElement() { }

    /// <summary>Each time it leaves the view.</summary>
    public virtual void CleanupElement() { }
}

/// <summary>The place of an item in a recycling list. It is there for every item, and holds an element while the player can see it.</summary>
public sealed class UIRecycleScrollingSlot : Component
{
    [Authored] private LayoutElement _layoutElement;

    public LayoutElement LayoutElement => _layoutElement;
    public UIRecycleScrollingElement? ElementTemplate { get; set; }
    public UIRecycleScrollingElement? Element { get; set; }
    public bool IsFilled => Element.IsAlive();
}
