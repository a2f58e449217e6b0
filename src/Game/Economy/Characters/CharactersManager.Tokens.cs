/*
 * Works out what token characters still cost and buys the next outfit with tokens.
 * GetRemainingRequiredTokens sums over the token characters of the game data, while the other two
 * searches walk the available items and share FindNextFor. The purchase goes through the shop, so
 * this code doesn't grant anything itself. It hands the result to a callback.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Characters;

/// <summary>Characters that are had for tokens of their own.</summary>
public partial class CharactersManager
{
    private static readonly CurrencyType[] _tokens = [CurrencyType.TokenBrush, CurrencyType.TokenRadio, CurrencyType.TokenCap, CurrencyType.TokenDrum, CurrencyType.TokenComet];

    /// <summary>What everything still missing costs, whatever the player has of the token.</summary>
    public static int GetRemainingRequiredTokens(CurrencyType token)
    {
        var (sum, products) = (0, GameDataManager.Instance.Products);
        foreach (var character in Catalogue?.DefaultCharacters.TokenCharacters ?? [])
        {
            // The list has null for ids that don't exist. Characters without menu art can't be
            // shown, so their cost isn't counted.
            if (character == null || !IsDrawn(character.ID)) continue;
            foreach (var outfit in character.Outfits)
            {
                // A lent outfit counts as had here, as its expiry isn't looked at.
                if (Inventory.GetCharacter(character.ID)?.HasOutfit(outfit.ID) == true) continue;
                // With two missing outfits at 30 and 50 of this token the sum is 80; a price in
                // another currency adds nothing.
                if (products?.GetProduct(outfit.UnlockProduct)?.Cost is { } cost && cost.CurrencyType == token) sum += cost.Value;
            }
        }
        return sum;
    }

    public static bool AreAllRequiredTokensOwned() => Array.TrueForAll(_tokens, token => GetRemainingRequiredTokens(token) <= 0);

    /// <summary>What the player saves up for. Without an outfit where it is the character itself.</summary>
    public CharacterOutfitIdentifier GetNextTokenUnlockableOutfit(CurrencyType token, out int targetTokens)
    {
        foreach (var item in _available.All)
        {
            // The first available item with a missing outfit for this token wins, whether or not
            // the player can pay for it yet.
            if (FindNextFor(token, item) is not { } outfit) continue;
            // FindNextFor has already matched the currency of this product's cost, so neither can
            // be null.
            targetTokens = item.GetProduct(outfit.ID)!.Cost!.Value;
            return new(item.ID, item.State == null ? "" : outfit.ID);
        }
        targetTokens = 0;
        return CharacterOutfitIdentifier.None;
    }

    /// <param name="callback">Hears what was unlocked, or nothing.</param>
    public virtual void TryUnlockTokenCharacter(CurrencyType token, Action<CharacterOutfitIdentifier> callback)
    {
        foreach (var item in _available.All)
        {
            if (FindNextFor(token, item) is not { } outfit || item.GetProduct(outfit.ID) is not { } product) continue;
            // Something too dear is passed over and the search goes on with the next character, so
            // what is bought can differ from what GetNextTokenUnlockableOutfit names.
            if (!AppManagers.Profiles.Current.Wallet.CanAfford(product.Cost!)) continue;
            // At most one purchase is started for each call. On success the first item of the
            // product names what was unlocked, and its id is read as "character.outfit".
            AppManagers.Shop.TryPurchaseProduct(product, result =>
                callback(result.Status == PurchaseStatus.Success ? CharacterOutfitIdentifier.FromID(product.Items[0].ID!) : CharacterOutfitIdentifier.None));
            return;
        }
        callback(CharacterOutfitIdentifier.None);
    }

    private static OutfitData? FindNextFor(CurrencyType token, AvailableCharacter item)
    {
        if (!item.IsUnlockableByTokens) return null;
        // Takes the first match in the order of the data; missing outfits with another price are
        // skipped.
        return Array.Find(item.Data.Outfits, outfit => !item.IsOutfitOwned(outfit.ID) && item.GetProduct(outfit.ID)?.Cost?.CurrencyType == token);
    }
}
