using MAVRO.Economy.Shop;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Shop.Bundles;

/// <summary>When a bundle explains itself.</summary>
public enum InfoButtonDisplayMode { AlwaysShow, ShowIfContainsNonConsumable }

/// <summary>The card of several things at once: each on a small stamp, and all of them on a list beside the i.</summary>
public sealed class BundleWidget : ProductWidget
{
    [Authored] private bool _onlyShowConsumables = true;
    [Authored] private ModularRewardWidget[] _thumbnails = [];
    [Authored] private InfoButtonDisplayMode _infoButtonDisplayMode = InfoButtonDisplayMode.ShowIfContainsNonConsumable;
    [Authored] private PromotionInfoWidget? _infoWidget;
    [Authored] private MAVROButton? _infoButton;

    protected override void SetProductItemVisuals(ProductData product)
    {
        base.SetProductItemVisuals(product);
        var items = (_onlyShowConsumables ? product.GetConsumablesInBundle() : null) ?? product.Items;
        for (var i = 0; i < _thumbnails.Length; i++)
        {
            _thumbnails[i].SceneObject.Active = i < items.Count;
            if (i < items.Count) _thumbnails[i].SetData(items[i]);
        }
        if (!_infoWidget.IsAlive() || !_infoButton.IsAlive()) return;
        _infoButton.SceneObject.Active = !IsOwned && (_infoButtonDisplayMode == InfoButtonDisplayMode.AlwaysShow || product.ContainsNonConsumable);
        _infoWidget.Close();
    }

    protected override void OnCreated()
    {
        if (_infoButton.IsAlive()) _infoButton.OnClick += ShowContents;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (_infoButton != null) _infoButton.OnClick -= ShowContents;
    }

    private void ShowContents()
    {
        if (ProductData != null) _infoWidget!.SetData(ProductData.Items, _infoButton!.Transform);
    }
}
