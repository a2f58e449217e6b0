using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a bundle holds, as pictures in rows and columns. How many there are decides how they lie.</summary>
public sealed class ThumbnailsLayoutWidget : Component
{
    [Authored] private SceneObject _layoutRoot;
    [Authored] private BaseRewardWidget _rewardItemTemplate;
    [Authored] private SceneObject _defaultColumnTemplate, _defaultRowTemplate;

    /// <summary>The first is for one thing, the second for two. Beyond the last they begin anew.</summary>
    [Authored] private MixedLayoutConfig[] _layoutsPerItemCount = [];
    [Authored] private ThumbnailsColorReceiver? _thumbnailsColorReceiver;

    private readonly List<BaseRewardWidget> _rewardItemWidgets = [];
    private IReadOnlyList<RewardItemData> _items = [];
    private Camera? _renderCamera;
    private SceneObject? _modelRoot;

    public void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => (_renderCamera, _modelRoot) = (renderCamera, modelRoot);

    public void SetData(IReadOnlyList<RewardItemData>? items)
    {
        _items = items ?? [];
        Refresh();
    }

    public void Refresh()
    {
        _layoutRoot.Active = _items.Count > 0;
        if (_items.Count == 0)
        {
            AppLegacyLoggers.Instance.UI.Warning($"No RewardItems to display in the thumbnails layout : {_items.Count} items");
            return;
        }
        Cleanup();
        _layoutRoot.Clear();
        _rewardItemWidgets.Clear();
        var places = AddPlaces(_layoutsPerItemCount[(_items.Count - 1) % _layoutsPerItemCount.Length]);
        for (var i = 0; i < _items.Count; i++)
        {
            var widget = _rewardItemTemplate.Copy(places[i % places.Length]);
            if (_renderCamera.IsAlive() && _modelRoot.IsAlive()) widget.SetRenderElements(_renderCamera, _modelRoot);
            widget.SetData(_items[i]);
            _rewardItemWidgets.Add(widget);
        }
        if (!_thumbnailsColorReceiver.IsAlive()) return;
        _thumbnailsColorReceiver.SetColorReceivers([.. _rewardItemWidgets.Select(widget => widget.SceneObject.Get<UIElementColorReceiver>()).OfType<UIElementColorReceiver>()]);
        _thumbnailsColorReceiver.ApplyLatestColorData();
    }

    public void Cleanup()
    {
        foreach (var widget in _rewardItemWidgets) widget.OrNull()?.Cleanup();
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
