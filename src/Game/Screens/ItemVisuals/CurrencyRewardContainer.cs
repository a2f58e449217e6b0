/*
 * Shows an amount of a currency as a pack picture or a 3D model, with a text that depends on
 * NameDisplayMode. SetData finds the currency's visuals first, since they give the number format
 * and decide whether the small inline icon appears; without them it stops there.
 */
using System.Globalization;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;

namespace MAVRO.Screens.ItemVisuals;

public sealed class CurrencyRewardContainer : ModularRewardContainer3D
{
    private const string NamedCurrencyFormat = "{0} {1}";

    [Authored] private string _defaultAmountFormat = "{0}";
    [Authored] private CurrencyImage _currencyImage;
    [Authored] private RichTextLocalized? _currencyNameText;
    [Authored] private CurrencyImage? _inLineCurrencyImage;
    [Authored] private bool _ignoreCustomCurrencyFormat;

    public override void SetData(RewardItemData? item)
    {
        base.SetData(item);
        var (type, amount) = (item!.GetCurrencyType(), item.Value);
        if (_itemVisualsSystem?.GetCurrencyVisuals(type) is not { } visuals) return;
        // The currency's own format wins if it isn't empty and isn't ignored here; otherwise "{0}"
        // shows the number alone, unless content sets another default.
        var format = !_ignoreCustomCurrencyFormat && visuals.CustomFormat.Length > 0 ? visuals.CustomFormat : _defaultAmountFormat;
        // HideName never gets its text from here, as ShowName skips the getter then, so the last
        // arm serves None and ShowOnlyAmount.
        ShowName(() => NameDisplayMode switch
        {
            NameDisplayMode.ShowNameWithAmount => string.Format(CultureInfo.InvariantCulture, NamedCurrencyFormat, amount.ToFormattedNumber(), LocalizationHelper.GetCurrencyRewardName(type, amount)),
            NameDisplayMode.ShowRewardText => LocalizationHelper.GetCurrencyRewardText(type, amount),
            _ => string.Format(CultureInfo.InvariantCulture, format, amount.ToFormattedNumber())
        });
        _currencyNameText.OrNull()?.SetText(() => LocalizationHelper.GetCurrencyRewardName(type, amount));
        if (_show3DModel) Show3DModel(_itemVisualsSystem.GetCurrencyPackMenuModel(type, amount));
        else _currencyImage.SetCurrencyAsPack(type, amount);
        if (!_inLineCurrencyImage.IsAlive()) return;
        _inLineCurrencyImage.SetCurrency(type);
        _inLineCurrencyImage.SceneObject.Active = visuals.ShowIconWithAmount;
    }
}
