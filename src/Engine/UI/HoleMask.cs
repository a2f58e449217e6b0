using System.Numerics;

namespace MAVRO.Engine.UI;

/// <summary>Leaves a hole in all that its object and its children draw, to show what lies behind.</summary>
public sealed class HoleMask : Component
{
    [Authored] public Rect? Hole { get; set; }

    /// <summary>Makes the hole larger on all sides.</summary>
    [Authored] public float Margin { get; set; }
    [Authored] public float Radius { get; set; }

    /// <summary>Whether what lies behind can be touched through the hole.</summary>
    [Authored] public bool LetsPointersThrough { get; set; } = true;

    internal Area GetArea(Transform canvas)
    {
        if (!Hole.IsAlive() || !Hole.SceneObject.ActiveInHierarchy) return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        Hole.GetWorldCorners(corners);
        var (a, b) = (canvas.ToLocal(corners[0]), canvas.ToLocal(corners[2]));
        return new Area(new(a.X, a.Y), new(b.X, b.Y)).Inset(new(-Margin));
    }
}
