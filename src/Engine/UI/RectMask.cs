using System.Numerics;

namespace MAVRO.Engine.UI;

/// <summary>Cuts off what its children draw outside its rectangle, and takes no pointers there.</summary>
[Flat]
public sealed class RectMask : Component
{
    /// <summary>Moves the edges inwards: left, bottom, right, top.</summary>
    [Authored] public Vector4 Padding { get; set; }

    /// <summary>How far its corners are rounded.</summary>
    [Authored] public float Radius { get; set; }

    public Rect Rect => (Rect)Transform;
}
