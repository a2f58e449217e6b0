using MAVRO.UI.Schemas;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a bundle holds, as pictures in rows and columns. How many there are decides how they lie.</summary>
public sealed class ThumbnailsLayoutWidget : ThumbnailsWidget
{
    [Authored] private SceneObject _layoutRoot;
    [Authored] private BaseRewardWidget _rewardItemTemplate;
    [Authored] private SceneObject _defaultColumnTemplate, _defaultRowTemplate;

    /// <summary>The first is for one thing, the second for two. Beyond the last they begin anew.</summary>
    [Authored] private MixedLayoutConfig[] _layoutsPerItemCount = [];
    [Authored] private ThumbnailsColorReceiver? _thumbnailsColorReceiver;

    protected override void ShowItems()
    {
        _layoutRoot.Active = _items.Count > 0;
        if (_items.Count == 0) return;
        Cleanup();
        _layoutRoot.Clear();
        _rewardItemWidgets.Clear();
        var places = AddPlaces(_layoutsPerItemCount[(_items.Count - 1) % _layoutsPerItemCount.Length]);
        for (var i = 0; i < _items.Count; i++)
        {
            var widget = _rewardItemTemplate.Copy(places[i % places.Length]);
            Show(widget, _items[i]);
            _rewardItemWidgets.Add(widget);
        }
        if (!_thumbnailsColorReceiver.IsAlive()) return;
        var receivers = _rewardItemWidgets.Select(widget => widget.SceneObject.Get<UIElementColorReceiver>()).OfType<UIElementColorReceiver>();
        _thumbnailsColorReceiver.SetColorReceivers([.. receivers]);
        _thumbnailsColorReceiver.ApplyLatestColorData();
    }

    /// <summary>Columns side by side, or rows below each other.</summary>
    private SceneObject[] AddPlaces(MixedLayoutConfig layout)
    {
        var (row, column) = (layout.RowTemplate.OrNull() ?? _defaultRowTemplate, layout.ColumnTemplate.OrNull() ?? _defaultColumnTemplate);
        var outer = (layout.StartWithRow ? row : column).Copy(_layoutRoot);
        outer.Active = true;
        var places = new SceneObject[Math.Max(layout.ChildLayoutCount, 1)];
        for (var i = 0; i < places.Length; i++)
        {
            places[i] = (layout.StartWithRow ? column : row).Copy(outer);
            places[i].Active = true;
        }
        return places;
    }

    [Authored]
    public sealed class MixedLayoutConfig
    {
        public bool StartWithRow;
        public int ChildLayoutCount = 1;

        /// <summary>In place of the usual ones.</summary>
        public SceneObject? RowTemplate, ColumnTemplate;
    }
}
