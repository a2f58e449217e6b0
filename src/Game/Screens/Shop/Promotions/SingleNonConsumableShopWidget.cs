/*
 * Shows the name, price and added score multipliers of a product when SingleItemWidget refreshes.
 * Subclasses can replace ProductName and GetAddedMultipliers; here they give the product's own
 * name and an empty list.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Run.Scoring;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>A tile that names the thing.</summary>
public class SingleNonConsumableShopWidget : SingleItemWidget
{
    [Authored] private RichTextLocalized? _nonConsumableName;
    [Authored] private AddedMultiplierWidget? _multiplierWidget;

    protected virtual string? ProductName => ProductData?.Name;

    protected virtual IReadOnlyList<AddedScoreMultiplier> GetAddedMultipliers() => [];

    protected override void ShowProduct(ProductData product)
    {
        if (_nonConsumableName.IsAlive())
        {
            // ProductName reads ProductData rather than the parameter, which works because
            // RefreshWidget sets that first.
            _nonConsumableName.SceneObject.Active = !string.IsNullOrEmpty(ProductName);
            _nonConsumableName.SetText(() => AppManagers.Localization.GetString(ProductName ?? ""));
        }
        _priceDisplay.SetPrice(product);
        _multiplierWidget.OrNull()?.SetMultipliers(GetAddedMultipliers());
    }
}
