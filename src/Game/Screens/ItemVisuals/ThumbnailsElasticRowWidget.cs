/*
 * Matches widgets to items by index and keeps the widgets between calls: missing ones are copied
 * from the template, surplus ones are only switched off. The number texts in use are gathered anew
 * each time and handed to the colour receiver.
 */
using System.Globalization;
using MAVRO.Engine.Text;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>What a bundle holds, as small pictures in one row. The row is as long as they need.</summary>
public sealed class ThumbnailsElasticRowWidget : ThumbnailsWidget
{
    private const string RewardHolderPrefix = "reward_";

    [Authored] private SceneObject _rewardsRoot;
    [Authored] private BaseRewardWidget _rewardTemplate;
    [Authored] private ThumbnailsContainerColorReceiver? _colorReceiver;

    private readonly List<Label> _rewardTexts = [];

    public override void Cleanup()
    {
        _rewardTexts.Clear();
        base.Cleanup();
    }

    /// <summary>Pictures that are there already are used again.</summary>
    protected override void ShowItems()
    {
        SceneObject.Active = _items.Count > 0;
        _rewardTexts.Clear();
        for (var i = 0; i < _items.Count; i++)
        {
            // The index meets the end of the list only when a widget is lacking: with two widgets
            // and four items, i = 2 and i = 3 each add one.
            if (i == _rewardItemWidgets.Count) _rewardItemWidgets.Add(Add(i));
            var widget = _rewardItemWidgets[i];
            Show(widget, _items[i]);
            widget.SceneObject.Active = true;
            if (widget.NumberText.IsAlive()) _rewardTexts.Add(widget.NumberText);
        }
        // After five items and then three, widgets 3 and 4 would still show old rewards without
        // this.
        for (var i = _items.Count; i < _rewardItemWidgets.Count; i++) _rewardItemWidgets[i].SceneObject.Active = false;
        _colorReceiver.OrNull()?.SetTextReceivers(_rewardTexts);
    }

    private BaseRewardWidget Add(int index)
    {
        var widget = _rewardTemplate.Copy(_rewardsRoot);
        widget.SceneObject.Name = string.Create(CultureInfo.InvariantCulture, $"{RewardHolderPrefix}{index}");
        return widget;
    }
}
