/*
 * Fills a shop tile from the main item of its product: the reward widget draws it, and name, price
 * and crew multiplier follow. SingleItemWidget drives it, calling ShowProduct, then ShowOwned
 * where owned things are shown, then ApplyColors, which reads the reward widget's current
 * container and so has to come after its data is set. On a tap it asks ExplainOwned, which may
 * answer with a tooltip in place of the promotion's action.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Engine.Drawing;
using MAVRO.Screens.ItemVisuals;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Schemas;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Shop.Promotions;

/// <summary>Which things explain themselves once they are owned.</summary>
public enum OwnedTooltipMode { None, ShowForConsumables, ShowForNonConsumables, AlwaysShow }

/// <summary>A tile that shows the thing itself.</summary>
public sealed class SingleItemProductShopWidget : SingleItemWidget
{
    private const string OwnedTooltipKey = "ui.store.alreadyPurchased";

    [Authored] private ModularRewardWidget _rewardWidget;

    [Authored] private RichTextLocalized? _nameText;

    /// <summary>In place of the price of what is earned rather than bought.</summary>
    [Authored] private SceneObject _viewTextRoot;
    [Authored] private RichTextLocalized? _ownedText;
    [Authored] private string _ownedTextConsumables = "", _ownedTextNonConsumables = "";
    [Authored] private CrewMultiplierWidget? _crewMultiplierWidget;
    [Authored] private OwnedTooltipMode _ownedTooltipMode;
    [Authored] private Transform? _ownedTooltipAnchor;

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange)
    {
        // Only the orthographic camera and the model root are passed on; with either missing, the
        // reward widget gets neither.
        if (orthoCamera != null && modelRoot != null) _rewardWidget.SetRenderElements(orthoCamera, modelRoot.SceneObject);
    }

    public override void CleanupElement()
    {
        base.CleanupElement();
        _rewardWidget.OrNull()?.Cleanup();
    }

    protected override void ShowProduct(ProductData product)
    {
        var item = product.GetMainItem();
        _rewardWidget.SetData(item);
        _nameText.OrNull()?.SetText(() => ProductLook.GetName(product));
        var isEarned = item != null && IsEarned(item);
        _viewTextRoot.Active = isEarned;
        // An earned item shows the view text instead of a price; a product that is not earned but
        // has no cost shows neither.
        if (isEarned || product.Cost == null) _priceDisplay.HidePrice();
        else _priceDisplay.SetPrice(product);
        _crewMultiplierWidget.OrNull()?.ShowBonus(item == null ? 0 : AppManagers.ScoreMultiplier.GetCrewMultiplier(item));
    }

    protected override void ShowOwned(bool isOwned)
    {
        base.ShowOwned(isOwned);
        // The key is picked now, while the text is looked up whenever the delegate runs.
        var key = ProductData!.ContainsNonConsumable ? _ownedTextNonConsumables : _ownedTextConsumables;
        _ownedText.OrNull()?.SetText(() => AppManagers.Localization.GetString(key));
    }

    protected override void ApplyColors()
    {
        // The container's colour receiver is handed over first, so that the schema applied by the
        // base can reach it.
        _colorReceiver.OrNull()?.SetRewardContainerColorReceiver(_rewardWidget.CurrentContainer.OrNull()?.SceneObject.GetBelow<RewardContainerColorReceiver>());
        base.ApplyColors();
    }

    protected override bool ExplainOwned(ProductData product)
    {
        if (_ownedTooltipMode == OwnedTooltipMode.None || !_ownedTooltipAnchor.IsAlive()) return false;
        // The two middle modes must fit the product: ShowForConsumables with a non-consumable
        // gives false != true, so nothing is told, while ShowForNonConsumables gives true != true
        // and goes on.
        if (_ownedTooltipMode != OwnedTooltipMode.AlwaysShow && _ownedTooltipMode == OwnedTooltipMode.ShowForNonConsumables != product.ContainsNonConsumable) return false;
        GenericTooltip.Tell(_ownedTooltipAnchor, _ownedTooltipAnchor, OwnedTooltipKey, TooltipArrowAnchor.BottomCenter);
        // True makes HandleOnClickButton stop before it runs the action or clears the
        // notification.
        return true;
    }

    /// <summary>
    /// One match is enough: a character outfit or a board upgrade with the season hunt or a
    /// challenge among its sources.
    /// </summary>
    private static bool IsEarned(RewardItemData item)
    {
        foreach (var source in (ReadOnlySpan<ItemSource>)[ItemSource.SeasonHunt, ItemSource.Challenge])
        {
            if (item.IsCharacter && AppManagers.Characters.HasSource(item.GetCharacterOutfitId(), source)) return true;
            if (item.IsBoard && AppManagers.Boards.HasSource(item.GetBoardUpgradeId(), source)) return true;
        }
        return false;
    }
}
