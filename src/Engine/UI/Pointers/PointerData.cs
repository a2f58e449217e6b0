using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI.Pointers;

/// <summary>A finger or the mouse while it is at work. The same object comes with all its events.</summary>
public sealed class PointerData(int id)
{
    /// <summary>0 is the mouse, fingers count from 1.</summary>
    public int Id => id;

    /// <summary>The left mouse button, or the first of several fingers.</summary>
    public bool IsPrimary { get; internal set; }

    /// <summary>In pixels from the bottom left of the window.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it moved since the last event.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The camera of the canvas where it went down.</summary>
    public Camera? PressCamera { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>What it is over now, whoever handles it.</summary>
    public Graphic? Over { get; internal set; }

    /// <summary>The canvas of <see cref="Over"/>.</summary>
    public Canvas? Canvas { get; internal set; }

    internal IPointerHover? Hovered { get; set; }
    internal IPointerUp? Up { get; set; }
    internal IPointerClick? Click { get; set; }
    internal IDragHandler? Drag { get; set; }
}
