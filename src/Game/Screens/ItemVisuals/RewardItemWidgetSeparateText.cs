/*
 * Sends the amount through the number format on its way to the number text, while the currency's
 * name goes to the name text as a function; either text may be missing and is then skipped.
 */
using System.Globalization;
using MAVRO.Content.Localization;
using MAVRO.Content.Visuals;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>The name in one text, the amount in another.</summary>
public sealed class RewardItemWidgetSeparateText : RewardItemWidget
{
    [Authored] private string _numberFormat = "x{0}";

    /// <summary>
    /// With "x{0}", an amount that is written as 5 becomes x5.
    /// </summary>
    public override string GetNumberFormat(int number) => string.Format(CultureInfo.InvariantCulture, _numberFormat, number.ToFormattedNumber());

    public override void SetMultiplierText(int value)
    {
        if (NumberText.IsAlive()) NumberText.Text = GetNumberFormat(value);
    }

    public override void SetCurrencyText(BaseCurrencyVisuals visuals, int amount)
    {
        _nameText.OrNull()?.SetText(() => LocalizationHelper.GetCurrencyName(visuals.Type));
        SetMultiplierText(amount);
    }
}
