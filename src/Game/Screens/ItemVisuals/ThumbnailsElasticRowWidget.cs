using System.Globalization;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a bundle holds, as small pictures in one row. The row is as long as they need.</summary>
public sealed class ThumbnailsElasticRowWidget : Component
{
    private const string RewardHolderPrefix = "reward_";

    [Authored] private SceneObject _rewardsRoot;

    [Authored] private BaseRewardWidget _rewardTemplate;
    [Authored] private ThumbnailsContainerColorReceiver? _colorReceiver;

    private readonly List<BaseRewardWidget> _rewardItemWidgets = [];
    private readonly List<Label> _rewardTexts = [];
    private IReadOnlyList<RewardItemData> _items = [];
    private Camera? _renderCamera;
    private SceneObject? _modelRoot;

    public void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => (_renderCamera, _modelRoot) = (renderCamera, modelRoot);

    public void SetData(IReadOnlyList<RewardItemData>? items)
    {
        _items = items ?? [];
        Refresh();
    }

    /// <summary>Pictures that are there already are used again.</summary>
    public void Refresh()
    {
        SceneObject.Active = _items.Count > 0;
        if (_items.Count == 0) AppLegacyLoggers.Instance.UI.Warning($"No RewardItems to display in the thumbnails layout : {_items.Count} items");
        _rewardTexts.Clear();
        for (var i = 0; i < _items.Count; i++)
        {
            if (i == _rewardItemWidgets.Count) _rewardItemWidgets.Add(Add(i));
            var widget = _rewardItemWidgets[i];
            if (_renderCamera.IsAlive() && _modelRoot.IsAlive()) widget.SetRenderElements(_renderCamera, _modelRoot);
            widget.SetData(_items[i]);
            widget.SceneObject.Active = true;
            if (widget.NumberText.IsAlive()) _rewardTexts.Add(widget.NumberText);
        }
        for (var i = _items.Count; i < _rewardItemWidgets.Count; i++) _rewardItemWidgets[i].SceneObject.Active = false;
        _colorReceiver.OrNull()?.SetTextReceivers(_rewardTexts);
    }

    public void Cleanup()
    {
        _rewardTexts.Clear();
        foreach (var widget in _rewardItemWidgets) widget.OrNull()?.Cleanup();
    }

    private BaseRewardWidget Add(int index)
    {
        var widget = _rewardTemplate.Copy(_rewardsRoot);
        widget.SceneObject.Name = string.Create(CultureInfo.InvariantCulture, $"{RewardHolderPrefix}{index}");
        return widget;
    }
}
