using MAVRO.Economy.Promotions;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Offers;

/// <summary>What every popup of a promotion is given.</summary>
public sealed class ProductPromotionStateInfo : StateInfo
{
    public required ScheduledPromotionData ScheduledPromotionData { get; init; }
    public required PopupPromotionDisplayData PromotionDisplayData { get; init; }
}

/// <summary>For the popup that sells one character or board.</summary>
public sealed class SkinnableItemPurchasePopupStateInfo : StateInfo
{
    public SkinnableItem? Item { get; init; }

    /// <summary>Empty for the first one.</summary>
    public string? SelectedSkinId { get; init; }

    /// <summary>It has been bought here, so the popup has done its work.</summary>
    public bool IsDone { get; set; }
}

/// <summary>For the popup that sells something to use up.</summary>
public sealed class ConsumableItemPurchasePopupStateInfo : StateInfo
{
    public required ProductData Product { get; init; }
}

/// <summary>For the popup that sells what multiplies the loot of a run.</summary>
public sealed class MultiplierUpgradeStateInfo : StateInfo
{
    public ProductData? Product { get; init; }

    // Keys of texts.
    public string? Text { get; init; }
    public string? Description { get; init; }
}
