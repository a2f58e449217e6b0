namespace MAVRO.Engine.UI.Layout;

/// <summary>What a row and a column have in common.</summary>
public abstract class Line : LayoutGroup
{
    /// <summary>What the children want along the axis that is being laid out.</summary>
    private readonly List<LayoutSize> _sizes = [];

    /// <summary>The space between neighbours.</summary>
    [Authored] public float Gap { get; set; }

    /// <summary>All children get the same size along the line, whatever they want.</summary>
    [Authored] public bool ShareEqually { get; set; }

    /// <summary>The children fill the line across. Those without a size of their own do so anyway.</summary>
    [Authored] public bool Stretch { get; set; }

    /// <summary>The axis along which the children follow each other.</summary>
    protected abstract int Along { get; }

    private float Gaps => Gap * Math.Max(Items.Count - 1, 0);

    internal override void Arrange(int axis)
    {
        if (axis == Along) ArrangeAlong(axis);
        else ArrangeAcross(axis);
    }

    protected override LayoutSize MeasureItems(int axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        _sizes.Clear();
        foreach (var item in Items)
        {
            var size = LayoutSize.Of(item, axis);
            _sizes.Add(size);
            if (axis == Along) (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);
            else (min, preferred, flexible) = (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred), Math.Max(flexible, size.Flexible));
        }
        return axis == Along ? new(min + Gaps, preferred + Gaps, flexible) : new(min, preferred, flexible);
    }

    private void ArrangeAlong(int axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var size in _sizes) (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);

        var room = GetInnerSize(axis) - Gaps;
        var spare = Math.Max(room - preferred, 0);
        var part = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        var used = ShareEqually || (flexible > 0 && spare > 0) ? room : Math.Min(preferred, Math.Max(room, min));
        var place = GetPaddingBefore(axis) + (room - used) * Align.Min[axis];
        for (var i = 0; i < Items.Count; i++)
        {
            var item = Items[axis == 0 ? i : Items.Count - 1 - i]; // rows start on the left, columns at the top
            var size = _sizes[axis == 0 ? i : Items.Count - 1 - i];
            var length = ShareEqually ? room / Items.Count : float.Lerp(size.Min, size.Preferred, part) + (flexible > 0 ? spare * size.Flexible / flexible : 0);
            item.Lay(this, axis, place, length);
            place += length + Gap;
        }
    }

    private void ArrangeAcross(int axis)
    {
        var room = GetInnerSize(axis);
        for (var i = 0; i < Items.Count; i++)
        {
            var (item, size) = (Items[i], _sizes[i]);
            var length = Stretch || size.Flexible > 0 || !size.IsGiven ? room : Math.Min(size.Preferred, Math.Max(room, size.Min));
            item.Lay(this, axis, GetPaddingBefore(axis) + (room - length) * Align.Min[axis], length);
        }
    }
}

/// <summary>From left to right.</summary>
public sealed class Row : Line
{
    protected override int Along => 0;
}

/// <summary>From top to bottom.</summary>
public sealed class Column : Line
{
    protected override int Along => 1;
}
