using MAVRO.App.Scenes;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens;

/// <summary>Knows which view shows a reward, a product or a promotion.</summary>
public interface ViewConfigSystem
{
    void ShowDialog(UIDialogWindowStateInfo info);

    /// <summary>An id without a name if there is no such view.</summary>
    ViewConfigId GetViewConfigByRewardType(RewardType type);

    /// <inheritdoc cref="GetViewConfigByRewardType"/>
    ViewConfigId GetInspectViewForProductType(ProductType type);

    /// <inheritdoc cref="GetViewConfigByRewardType"/>
    ViewConfigId GetViewPromotionType(PromotionPopupType type);
}

public sealed class SharedViewConfigSystem : DataThemeSystem<SharedViewConfigSystemData, ViewConfigSystem>, ViewConfigSystem
{
    public void ShowDialog(UIDialogWindowStateInfo info) => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, info);

    public ViewConfigId GetViewConfigByRewardType(RewardType type) => Array.Find(_data?.SliceViewMapping ?? [], mapping => mapping.RewardType == type)?.ViewConfigId ?? default;
    public ViewConfigId GetInspectViewForProductType(ProductType type) => Array.Find(_data?.InspectViewMapping ?? [], mapping => mapping.ProductType == type)?.ViewConfigId ?? default;
    public ViewConfigId GetViewPromotionType(PromotionPopupType type) => Array.Find(_data?.PromotionTypeMapping ?? [], mapping => mapping.PromotionPopupType == type)?.ViewConfigId ?? default;
}

public sealed class SharedViewConfigSystemData : Component
{
    [Authored] public SliceViewConfigMapping[] SliceViewMapping { get; private set; } = [];
    [Authored] public ProductViewConfigMapping[] InspectViewMapping { get; private set; } = [];
    [Authored] public PromotionPopupTypeMapping[] PromotionTypeMapping { get; private set; } = [];
}

[Authored]
public sealed class SliceViewConfigMapping
{
    public RewardType RewardType;
    public ViewConfigId ViewConfigId;
}

[Authored]
public sealed class ProductViewConfigMapping
{
    public ProductType ProductType;
    public ViewConfigId ViewConfigId;
}

[Authored]
public sealed class PromotionPopupTypeMapping
{
    public PromotionPopupType PromotionPopupType;
    public ViewConfigId ViewConfigId;
}
