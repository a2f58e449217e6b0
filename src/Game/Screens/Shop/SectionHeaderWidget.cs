/*
 * Shows a section heading with an optional description and an info button that opens a tooltip.
 * BuildElement stores the three text keys before the base builds, RefreshWidget shows what they
 * stand for, and HandleInfoClick reads the tooltip key on a tap. Subclasses can replace
 * UpdateHeader to fill the heading in another way.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.UI.Controls;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Shop;

/// <summary>Begins a part of a page. Where there is something to explain, it has an i.</summary>
public class SectionHeaderWidget : ShopWidget
{
    [Authored] private RichTextLocalized _headerText;
    [Authored] private RichTextLocalized? _descriptionText;
    [Authored] private MAVROButton? _infoButton;
    [Authored] private Transform? _tooltipAnchor;

    /// <summary>What the explanation lies in. None: the one of the page, where nothing covers it.</summary>
    [Authored] private Transform? _tooltipContainer;

    /// <summary>
    /// Made once and kept: they read the key fields when they are called, so a widget built again
    /// with other data needs no new delegates.
    /// </summary>
    private readonly Func<string> _getHeadline, _getDescription;
    private string? _headlineTextKey, _descriptionTextKey, _tooltipTextKey;

    public SectionHeaderWidget() => (_getHeadline, _getDescription) = (() => GetText(_headlineTextKey), () => GetText(_descriptionTextKey));

    /// <summary>
    /// Lets ShopScrollablePanel take the heading off the page when no other kind of widget follows
    /// it before the next heading.
    /// </summary>
    public override bool IsNothingAlone => true;

    protected RichTextLocalized HeaderText => _headerText;

    public override void BuildElement(ShopWidgetData data, int index, Action<ShopWidget>? onUpdateLayout)
    {
        (_headlineTextKey, _descriptionTextKey, _tooltipTextKey) = (data.Text, data.Description, data.Tooltip);
        base.BuildElement(data, index, onUpdateLayout);
    }

    public override void RefreshWidget()
    {
        UpdateHeader();
        // Set both ways, so that a widget built again without a tooltip loses its button.
        if (_infoButton.IsAlive()) _infoButton.SceneObject.Active = !string.IsNullOrEmpty(_tooltipTextKey);
        if (string.IsNullOrEmpty(_descriptionTextKey) || !_descriptionText.IsAlive()) return;
        _descriptionText.SceneObject.Active = true;
        _descriptionText.SetText(_getDescription);
    }

    protected virtual void UpdateHeader() => _headerText.SetText(_getHeadline);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_infoButton.IsAlive()) _infoButton.OnClick.Add(HandleInfoClick);
    }

    private void HandleInfoClick()
    {
        if (!_tooltipAnchor.IsAlive() || _tooltipTextKey == null) return;
        // The widget's own container comes first, then that of the StorePanel above it, and the
        // anchor itself when there is neither.
        var container = _tooltipContainer.OrNull() ?? SceneObject.GetAbove<StorePanel>()?.TooltipContainer ?? _tooltipAnchor;
        GenericTooltip.Tell(_tooltipAnchor, container, _tooltipTextKey, TooltipArrowAnchor.TopRight);
    }

    private static string GetText(string? key) => string.IsNullOrEmpty(key) ? "" : AppManagers.Localization.GetString(key);
}
