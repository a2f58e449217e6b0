/*
 * Draws a sprite with borders as a grid of three by three parts, cut off where the fill ends. Fill
 * sets four grid lines for each axis, in the rectangle and on the sprite; Cut then moves one line
 * to the edge of the fill and says which parts are left to draw. Both work on the same scratch
 * arrays, so the lines must be set before Cut. Sprites without borders go to the base class.
 */
using MAVRO.Engine.UI;

namespace MAVRO.UI.Effects;

/// <summary>A bar whose round ends keep their shape while it fills.</summary>
public sealed class FilledSlicedImage : Image
{
    /// <summary>
    /// Shared by all instances. Each sliced fill writes all four entries anew, so nothing carries
    /// over, but two fills must not run at once.
    /// </summary>
    private static readonly Vector2[] _verticesScratch = new Vector2[4], _UVScratch = new Vector2[4];

    public FilledSlicedImage() => Type = ImageType.Filled; // for sprites without borders

    protected override void Fill(FlatShape shape)
    {
        if (Sprite is not { } sprite || sprite.Border == default)
        {
            base.Fill(shape);
            return;
        }
        shape.Use(sprite);
        if (FillAmount <= 0.001f) return;

        var (area, size) = (Rect.Area, new Vector2(sprite.Width, sprite.Height));
        var near = new Vector2(sprite.Border.X, sprite.Border.Y);
        var far = new Vector2(sprite.Border.Z, sprite.Border.W);
        _UVScratch[0] = Vector2.Zero;
        _UVScratch[1] = near / size;
        _UVScratch[2] = Vector2.One - far / size;
        _UVScratch[3] = Vector2.One;
        // Scales down borders that do not fit. With borders of 10 and 10, one pixel per unit and a
        // width of 10, the factor is 0.5 and each becomes 5. The 0.001 keeps an axis without
        // borders from dividing by zero.
        var shrink = Vector2.Min(area.Size / Vector2.Max((near + far) / PixelsPerUnit, new(0.001f)), Vector2.One) / PixelsPerUnit;
        (near, far) = (near * shrink, far * shrink);
        _verticesScratch[0] = Vector2.Zero;
        _verticesScratch[1] = near;
        _verticesScratch[2] = area.Size - far;
        _verticesScratch[3] = area.Size;

        var axis = FillMethod == FillMethod.Horizontal ? 0 : 1;
        var (start, end) = Cut(axis, area.Size[axis], near[axis], far[axis]);
        for (var x = axis == 0 ? start : 0; x < (axis == 0 ? end : 3); x++)
            for (var y = axis == 1 ? start : 0; y < (axis == 1 ? end : 3); y++)
                shape.AddQuad(
                    new(area.Min + new Vector2(_verticesScratch[x].X, _verticesScratch[y].Y), area.Min + new Vector2(_verticesScratch[x + 1].X, _verticesScratch[y + 1].Y)),
                    new(new(_UVScratch[x].X, 1 - _UVScratch[y].Y), new(_UVScratch[x + 1].X, 1 - _UVScratch[y + 1].Y)), Color);
    }

    /// <summary>Moves the grid line at the edge of the fill, and its place on the sprite. Returns the parts to draw.</summary>
    private (int Start, int End) Cut(int axis, float total, float near, float far)
    {
        var fill = total * FillAmount;
        var (inner1, inner2) = (_UVScratch[1][axis], _UVScratch[2][axis]);
        if (FillOrigin == 0)
        {
            if (fill < near) return Move(1, fill, fill / near * inner1, 0, 1);
            if (fill < total - far) return Move(2, fill, inner1 + fill / (total - far) * (inner2 - inner1), 0, 2);
            return Move(3, fill, far > 0 ? 1 - (total - fill) / far * (1 - inner2) : 1, 0, 3);
        }
        if (fill < far) return Move(2, total - fill, 1 - fill / far * (1 - inner2), 2, 3);
        if (fill < total - near) return Move(1, total - fill, inner2 - (fill - near) / (total - near - far) * (inner2 - inner1), 1, 3);
        return Move(0, total - fill, near > 0 ? (total - fill) / near * inner1 : 0, 0, 3);

        (int, int) Move(int line, float place, float uv, int start, int end)
        {
            (_verticesScratch[line][axis], _UVScratch[line][axis]) = (place, uv);
            return (start, end);
        }
    }
}
