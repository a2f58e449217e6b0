using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Shop;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Purchase;

/// <summary>A pack of coins or keys that would help.</summary>
public sealed class CurrencyPackWidget : Component
{
    [Authored] private ImageLoader _icon;
    [Authored] private Label _amount;
    [Authored] private PriceDisplay _price;
    [Authored] private MAVROButton _purchaseButton, _missingButton;

    /// <summary>Marks the smallest one that suffices.</summary>
    [Authored] private SceneObject _enough;
    [Authored] private Image _field;
    [Authored] private Color _enoughColor;

    /// <param name="leadsOn">Whether what is missing for this one can be had in turn.</param>
    public void SetData(ProductData product, int amount, bool isEnough, bool leadsOn, Action<ProductData> onTryPurchase)
    {
        _icon.Request(product.Icon);
        _amount.Text = amount.ToFormattedNumber();
        _price.SetPrice(product);
        _enough.Active = isEnough;
        if (isEnough) _field.Color = _enoughColor;
        _missingButton.IsDisabled = !leadsOn;
        _purchaseButton.RemoveAllListeners();
        _purchaseButton.OnClick.Add(() => onTryPurchase(product));
    }
}
