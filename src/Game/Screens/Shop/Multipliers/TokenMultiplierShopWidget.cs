/*
 * Sells a multiplier for season tokens while a season hunt is under way. It supplies the base
 * class with the active state and the time left, both read from the upgrades of the player, and
 * adds the factor, the name and the duration text. While the product works, a click opens a
 * tooltip in place of a purchase.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.Engine.Drawing;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Tooltips;

namespace MAVRO.Screens.Shop.Multipliers;

/// <summary>Makes the tokens of the season count more.</summary>
public sealed class TokenMultiplierShopWidget : TimeLimitedShopWidget
{
    [Authored] private RichTextLocalized _durationTimeField;

    /// <summary>Names what the player has while it works.</summary>
    [Authored] private RichTextLocalized? _activeName;
    [Authored] private SeasonHuntTokenImageLoader? _tokenLoader;
    [Authored] private Transform _tooltipAnchor;
    [Authored] private MultiplierUpgradeWidget _multiplierWidget;

    /// <summary>
    /// With no current hunt the pattern fails on null, and the widget stays hidden.
    /// </summary>
    public override bool ShouldShowWidget(ShopWidgetData? data) => AppManagers.SeasonHunt.CurrentSeasonHunt is { IsComplete: false, IsExpired: false } && base.ShouldShowWidget(data);

    public override void RefreshWidget()
    {
        // Has to come first: it sets ProductData, which the lines below read.
        base.RefreshWidget();
        _multiplierWidget.ForceShowProduct(ProductData?.Id, ModifierSubType.SeasonToken);
        _activeName.OrNull()?.SetText(() => ProductData == null ? "" : ProductLook.GetName(ProductData));
    }

    /// <summary>
    /// The arguments aren't used; the call just serves as the moment to load the token image.
    /// </summary>
    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot, Camera? orthoCamera, Action<bool>? onViewportChange) =>
        _tokenLoader.OrNull()?.LoadToken();

    public override void HandleOnClickPurchaseButton()
    {
        if (!ShowsActiveState) base.HandleOnClickPurchaseButton();
        else GenericTooltip.Tell(_tooltipAnchor, _tooltipAnchor, "ui.tokenDoubler.popover", TooltipArrowAnchor.BottomCenter);
    }

    /// <summary>
    /// One working entry is enough here, while ShouldShowWidget hides the product when all its
    /// entries are owned for good.
    /// </summary>
    protected override bool ShouldShowActiveState() =>
        GetModifier(ProductData) is { } modifier && Array.Exists(modifier.Modifiers, entry => AppManagers.Profiles.Current.Upgrades.HasModifierFor(entry.ID));

    protected override long GetRemainingActiveTime()
    {
        // The first entry with time left wins, not the longest: 0, 5000 and 9000 give 5000.
        foreach (var entry in GetModifier(ProductData)?.Modifiers ?? [])
            if (AppManagers.Profiles.Current.Upgrades.GetRemainingTimeFor(AppCore.Time.ClientUnixTime, entry.ID) is > 0 and var left) return left;
        // Keeps the base class from starting the timer, as it asks for more than 0.
        return -1;
    }

    /// <summary>
    /// Runs at each refresh, even if the state is the same as before.
    /// </summary>
    protected override void OnActiveStateChanged() => _durationTimeField.SetText(() => MultiplierDuration.GetRemainingTime(GetModifier(ProductData)));
}
