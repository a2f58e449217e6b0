using System.Numerics;

namespace MAVRO.Engine.UI.Layout;

/// <summary>Rows of equal cells, filled from the top left.</summary>
public sealed class Grid : LayoutGroup
{
    /// <summary>Of a cell. A width of 0 shares the room among the columns.</summary>
    [Authored] public Vector2 Cell { get; set; } = new(100);
    [Authored] public Vector2 Gap { get; set; }

    /// <summary>How many cells a row has. 0: as many as fit.</summary>
    [Authored] public int Columns { get; set; }

    /// <summary>How many cells a row has now.</summary>
    public int ColumnCount => Columns > 0 ? Columns : Math.Max(1, (int)((GetInnerSize(0) + Gap.X + 0.01f) / (Cell.X + Gap.X)));

    private int RowCount => (Items.Count + ColumnCount - 1) / ColumnCount;

    internal override void Arrange(int axis)
    {
        var columns = ColumnCount;
        var room = GetInnerSize(axis);
        var count = axis == 0 ? Math.Min(columns, Items.Count) : RowCount;
        var cell = axis == 0 && Cell.X <= 0 ? (room - Gap.X * (columns - 1)) / columns : Cell[axis];
        var start = GetPaddingBefore(axis) + (room - Length(count, axis, cell)) * Align.Min[axis];
        for (var i = 0; i < Items.Count; i++)
        {
            var index = axis == 0 ? i % columns : count - 1 - i / columns;
            Items[i].Lay(this, axis, start + index * (cell + Gap[axis]), cell);
        }
    }

    protected override LayoutSize MeasureItems(int axis)
    {
        if (axis == 1) return Whole(Length(RowCount, 1, Cell.Y));
        return Columns > 0 ? Whole(Length(Columns, 0, Cell.X)) : new(Cell.X, Length(Items.Count, 0, Cell.X), 0);
    }

    private static LayoutSize Whole(float size) => new(size, size, 0);

    private float Length(int count, int axis, float cell) => count == 0 ? 0 : count * (cell + Gap[axis]) - Gap[axis];
}
