using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

/// <summary>Shows any texture, or a part of it: also one that a camera draws into.</summary>
public class RawImage : Graphic
{
    [Authored] public Texture? Texture { get; set { if (field == value) return; field = value; MarkDirty(); } }

    /// <summary>The part shown, in fractions of the texture: left, bottom, width and height.</summary>
    [Authored] public Vector4 Part { get; set { if (field == value) return; field = value; MarkDirty(); } } = new(0, 0, 1, 1);

    protected override void Fill(FlatShape shape)
    {
        shape.Use(Texture);
        shape.AddQuad(Rect.Area, new(new(Part.X, 1 - Part.Y), new(Part.X + Part.Z, 1 - Part.Y - Part.W)), Color);
    }
}
