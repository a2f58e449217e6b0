/*
 * Connects the shop's game data with the upgrades of the current profile. One path reads the
 * levels reached to choose which products to offer; the other looks up the modifier product of a
 * reward and enters its modifiers in UpgradesModel.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;

namespace MAVRO.Economy.Upgrades;

/// <summary>Turns what was bought or won into lasting improvements.</summary>
public sealed class UpgradesMetaHelper
{
    public const string DoubleCoinsUpgradeId = "doubleCoins";
    public const string LowTokenMultiplierUpgradeId = "token_multiplier_low", HighTokenMultiplierUpgradeId = "token_multiplier_high";
    public const string ScoreMultiplierUpgradeId = "permanent_score_multiplier";

    public static UpgradesList[] UpgradeProductsList => GameDataManager.Instance.Shop?.Boosts.UpgradesList ?? [];

    public static bool IsDoubleCoins(string? id) => id == DoubleCoinsUpgradeId;
    public static bool IsTokenMultiplier(string? id) => id is HighTokenMultiplierUpgradeId or LowTokenMultiplierUpgradeId;

    /// <summary>The next level of each power-up, or the last one again.</summary>
    public List<ProductData> GetProductsForPowerupUpgrade()
    {
        var upgrades = AppManagers.Profiles.Current.Upgrades;
        var lists = UpgradeProductsList.Where(list => list.Levels.Count > 0);
        // The level reached is also the index of the next product: with 6 products, level 2 picks
        // index 2, which buys level 3, and level 6 picks Min(6, 5), the last again. Lists without
        // levels had to go first, as their last index would be -1.
        return [.. lists.Select(list => list.Levels[Math.Min(upgrades.GetPowerupLevel(list.UpgradeType), list.Levels.Count - 1)]).OfType<ProductData>()];
    }

    public void HandleModifierPurchased(RewardItemData reward)
    {
        // A reward without a known modifier product is ignored, and the profile is left alone.
        if (reward.ID == null || GameDataManager.Instance.Products?.Modifiers.GetValueOrDefault(reward.ID) is not { } product) return;
        var upgrades = AppManagers.Profiles.Current.Upgrades;
        foreach (var data in product.Modifiers)
        {
            if (product.ExpirationStrategy == ModifierExpirationStrategy.None) upgrades.SetPermanentModifier(data);
            else upgrades.SetTimedModifier(data, AppManagers.Rewards.GetProductExpiration(product));
        }
    }
}
