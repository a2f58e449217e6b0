/*
 * Shows a bundle as a row of thumbnails, with an optional info button that opens a list of its
 * contents. SetProductItemVisuals fills the row and decides whether the button shows; ShowContents
 * copies the list from a template on first use and keeps it in _shownInfo for later clicks. The
 * list may hang outside the card, so Cleanup closes it and OnDestroyed destroys it explicitly.
 */
using MAVRO.Economy.Shop;
using MAVRO.Engine.Drawing;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop.Bundles;

/// <summary>When a bundle explains itself.</summary>
public enum InfoButtonDisplayMode { AlwaysShow, ShowIfContainsNonConsumable }

/// <summary>The card of several things at once: each on a small stamp, and all of them on a list beside the i.</summary>
public sealed class BundleWidget : ProductWidget
{
    [Authored] private bool _onlyShowConsumables = true;
    [Authored] private ThumbnailsElasticRowWidget? _thumbnailsElasticRowWidget;
    [Authored] private InfoButtonDisplayMode _infoButtonDisplayMode = InfoButtonDisplayMode.ShowIfContainsNonConsumable;

    /// <summary>A template: the list lies in front of the page, where no card covers it.</summary>
    [Authored] private PromotionInfoWidget? _infoWidget;
    [Authored] private MAVROButton? _infoButton;

    private PromotionInfoWidget? _shownInfo;

    public override void SetRenderElements(Camera? renderCamera, Transform? modelRoot)
    {
        if (renderCamera != null && modelRoot != null) _thumbnailsElasticRowWidget.OrNull()?.SetRenderElements(renderCamera, modelRoot.SceneObject);
    }

    public override void Cleanup()
    {
        _thumbnailsElasticRowWidget.OrNull()?.Cleanup();
        _shownInfo.OrNull()?.Close();
    }

    protected override void SetProductItemVisuals(ProductData product)
    {
        base.SetProductItemVisuals(product);
        // The full item list is used when consumables alone aren't wanted or
        // GetConsumablesInBundle gives null; an empty result is kept.
        _thumbnailsElasticRowWidget.OrNull()?.SetData((_onlyShowConsumables ? product.GetConsumablesInBundle() : null) ?? product.Items);
        if (!_infoWidget.IsAlive() || !_infoButton.IsAlive()) return;
        _infoButton.SceneObject.Active = !IsOwned && (_infoButtonDisplayMode == InfoButtonDisplayMode.AlwaysShow || product.ContainsNonConsumable);
        // An open list still shows the previous contents, so setting a product closes it.
        _shownInfo.OrNull()?.Close();
    }

    protected override void OnCreated()
    {
        if (_infoButton.IsAlive()) _infoButton.OnClick.Add(ShowContents);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _shownInfo.OrNull()?.SceneObject.Destroy();
    }

    private void ShowContents()
    {
        if (ProductData == null) return;
        // The copy goes under the store panel's tooltip container if there is one, otherwise under
        // the card itself.
        if (!_shownInfo.IsAlive()) _shownInfo = _infoWidget!.Copy(SceneObject.GetAbove<StorePanel>()?.TooltipContainer.OrNull()?.SceneObject ?? SceneObject);
        _shownInfo.SetData(ProductData.Items, _infoButton!.Transform);
    }
}
