/*
 * Turns the duration of a modifier into a localized text, with another wording when the season or
 * the product's expiration would cut that duration short.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Economy.Upgrades;

namespace MAVRO.Screens.Shop.Multipliers;

/// <summary>Says how long a multiplier would last if one bought it now.</summary>
public static class MultiplierDuration
{
    public static string GetRemainingTime(ProductModifier? modifier)
    {
        if (modifier == null) return "";
        // Duration is in seconds and the clock in milliseconds: 7200 adds 7,200,000.
        var fullEnd = AppCore.Time.ClientUnixTime + modifier.Duration * 1000L;
        var endsWithSeason = modifier.ExpirationStrategy == ModifierExpirationStrategy.CurrentSeason || AppManagers.Rewards.GetProductExpiration(modifier) < fullEnd;
        var text = AppManagers.Localization.GetString(endsWithSeason ? "ui.tokenDoubler.durationEndOfSeason" : "ui.tokenDoubler.duration");
        // Seconds become hours: 7200 puts 2 in place of {0}.
        return text.Replace("{0}", (modifier.Duration / 3600).ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
    }
}
