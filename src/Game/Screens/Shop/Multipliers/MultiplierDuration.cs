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
        var endsWithSeason = modifier.ExpirationStrategy == ModifierExpirationStrategy.CurrentSeason || AppManagers.Rewards.GetProductExpiration(modifier) < AppCore.Time.ClientUnixTime + modifier.Duration * 1000L;
        return AppManagers.Localization.GetString(endsWithSeason ? "ui.tokenDoubler.durationEndOfSeason" : "ui.tokenDoubler.duration").Replace("{0}", (modifier.Duration / 3600).ToString(System.Globalization.CultureInfo.InvariantCulture), StringComparison.Ordinal);
    }
}
