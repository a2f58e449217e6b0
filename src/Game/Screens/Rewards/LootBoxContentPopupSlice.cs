/*
 * Fills a popup from the loot box in its navigation context: name, icon and a copied row for each
 * entry that LootTableVisualizationHelper returns, in its order.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content.Localization;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.Rewards;

/// <summary>Tells all that a box may hold, with the chances.</summary>
public sealed class LootBoxContentPopupSlice : Slice
{
    /// <summary>Holds the entries. Samples of the author are cleared away.</summary>
    [Authored] private SceneObject _content;
    [Authored] private VisualLootEntryWidget _entryTemplate;
    [Authored] private RichTextLocalized _lootBoxTypeText;
    [Authored] private Image _boxImage;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Comparing with true covers a missing context as well as one without this info. Without a
        // box, nothing below is filled.
        if (NavigationContext?.TryGet<LootTableContentPopupStateInfo>(out var info) != true || info!.LootBoxData is not { } box) return;
        _lootBoxTypeText.SetText(() => AppManagers.Localization.GetString(box.Name));
        _boxImage.Sprite = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>()?.GetLootBoxIcon(box.VisualId);
        // Must come before the copying, or rows of an earlier showing would remain.
        _content.Clear();
        foreach (var entry in LootTableVisualizationHelper.GetLootTableVisualization(box.LootTable!)) _entryTemplate.Copy(_content).Populate(entry);
    }
}
