using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;

namespace MAVRO.Economy.Rewards;

/// <summary>Knows which view shows a reward, a product or a promotion.</summary>
public interface ViewConfigSystem
{
    /// <summary>After those that are still open or waiting: each gets its answer.</summary>
    void ShowDialog(UIDialogWindowStateInfo info);

    /// <summary>An id without a name if there is no such view.</summary>
    ViewConfigId GetViewConfigByRewardType(RewardType type);

    /// <inheritdoc cref="GetViewConfigByRewardType"/>
    ViewConfigId GetInspectViewForProductType(ProductType type);

    /// <inheritdoc cref="GetViewConfigByRewardType"/>
    ViewConfigId GetViewPromotionType(PromotionPopupType type);
}
