using System.Numerics;

namespace MAVRO.Engine.UI.Layout;

/// <summary>Rows without holes: the last ones of a list share their row, and whoever can grow across gets one to itself. What lies alone in a row is as low as it may be.</summary>
public sealed class Shelves : LayoutGroup
{
    private readonly List<(int First, int Count, float Height)> _rows = [];
    private readonly List<float> _growth = [];

    /// <summary>How many share a row.</summary>
    [Authored] public int Columns { get; set; } = 3;
    [Authored] public Vector2 Gap { get; set; }

    internal override void Arrange(int axis)
    {
        var top = Rect.Size.Y - GetPaddingAfter(1);
        foreach (var (first, count, height) in _rows)
        {
            top -= height;
            for (var i = 0; i < count; i++)
            {
                if (axis == 1)
                {
                    Items[first + i].Lay(this, axis, top, height);
                    continue;
                }
                var width = (GetInnerSize(0) - Gap.X * (count - 1)) / count;
                Items[first + i].Lay(this, axis, GetPaddingBefore(0) + i * (width + Gap.X), width);
            }
            top -= Gap.Y;
        }
    }

    protected override LayoutSize MeasureItems(int axis)
    {
        if (axis == 0)
        {
            FindRows();
            return default;
        }
        var sum = 0f;
        for (var i = 0; i < _rows.Count; i++)
        {
            var row = _rows[i];
            row.Height = GetHeight(row.First, row.Count);
            _rows[i] = row;
            sum += row.Height + (i > 0 ? Gap.Y : 0);
        }
        return new(sum, sum, 0);
    }

    private void FindRows()
    {
        _rows.Clear();
        _growth.Clear();
        foreach (var item in Items) _growth.Add(LayoutSize.Of(item, 0).Flexible);
        for (var i = 0; i < Items.Count;)
        {
            var count = 1;
            while (_growth[i] <= 0 && count < Columns && i + count < Items.Count && _growth[i + count] <= 0) count++;
            _rows.Add((i, count, 0));
            i += count;
        }
    }

    private float GetHeight(int first, int count)
    {
        if (count == 1 && LayoutSize.Of(Items[first], 1) is { Min: > 0 } alone) return alone.Min;
        var height = 0f;
        for (var i = first; i < first + count; i++) height = Math.Max(height, LayoutSize.Of(Items[i], 1).Preferred);
        return height;
    }
}
