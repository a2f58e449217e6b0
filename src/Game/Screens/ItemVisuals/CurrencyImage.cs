/*
 * Draws either the plain icon of a currency or the pack icon for an amount, and draws it again
 * when that currency's visuals are refreshed. Both setters store their choice through Set, which
 * hands GetSprite to the base class; as GetSprite reads the fields on each update, they decide
 * what a refresh shows.
 */
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows a currency, or an amount of it.</summary>
public sealed class CurrencyImage : DynamicImage
{
    [Authored] private CurrencyType _currencyType;
    private bool _usePackIcon;
    private int _packValue;

    public void SetCurrency(CurrencyType type) => Set(type, usePackIcon: false, 0);

    /// <summary>A few coins are a pile, many a chest.</summary>
    public void SetCurrencyAsPack(CurrencyType type, int value) => Set(type, usePackIcon: true, value);

    public void Cleanup()
    {
        if (_setAtRuntime) _currencyType = CurrencyType.None;
        SetSprite(null);
    }

    protected override void OnEnabled()
    {
        // The base finds the visuals system, which the subscription and the sprite below both
        // need.
        base.OnEnabled();
        if (_itemVisualsSystem != null) Listen(_itemVisualsSystem.OnCurrencyVisualsRefreshed, OnCurrencyVisualsRefreshed);
        Refresh();
    }

    private void Set(CurrencyType type, bool usePackIcon, int packValue)
    {
        _currencyType = type;
        _setAtRuntime = true;
        _usePackIcon = usePackIcon;
        _packValue = packValue;
        SetSprite(GetSprite);
    }

    private void Refresh()
    {
        // A currency chosen in content has no getter yet, so it goes through SetCurrency, which
        // also sets _setAtRuntime.
        if (!_setAtRuntime) SetCurrency(_currencyType);
        else UpdateImage();
    }

    private void OnCurrencyVisualsRefreshed(CurrencyType type)
    {
        if (type == _currencyType) Refresh();
    }

    private Sprite? GetSprite() => _usePackIcon ? _itemVisualsSystem?.GetCurrencyPackIcon(_currencyType, _packValue) : _itemVisualsSystem?.GetCurrencyIcon(_currencyType);
}
