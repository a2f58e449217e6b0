/*
 * Holds the items, widgets and render elements for a row or grid of rewards, while derived classes
 * lay them out in ShowItems and call Show for each widget. SetRenderElements belongs before
 * SetData, because widgets get the camera and model root only as they are shown.
 */
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a bundle holds, as pictures.</summary>
public abstract class ThumbnailsWidget : Component
{
    protected readonly List<BaseRewardWidget> _rewardItemWidgets = [];
    protected IReadOnlyList<RewardItemData> _items = [];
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
        // An empty list only warns; ShowItems still runs, so that derived widgets can hide
        // themselves.
        if (_items.Count == 0) AppLegacyLoggers.Instance.UI.Warning($"No RewardItems to display in the thumbnails layout : {_items.Count} items");
        ShowItems();
    }

    public virtual void Cleanup()
    {
        foreach (var widget in _rewardItemWidgets) widget.OrNull()?.Cleanup();
    }

    protected abstract void ShowItems();

    protected void Show(BaseRewardWidget widget, RewardItemData item)
    {
        // Passed on only as a pair, and ahead of the item's data.
        if (_renderCamera.IsAlive() && _modelRoot.IsAlive()) widget.SetRenderElements(_renderCamera, _modelRoot);
        widget.SetData(item);
    }
}
