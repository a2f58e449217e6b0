/*
 * Brings characters and outfits into the player's inventory, for good or as a loan; both ways go
 * through AddInnerCharacter. It finds or inserts the menu item, records the sources, stores the
 * character and then the outfit, raises the events, clears badges and may select the newcomer. The
 * inventory is written before each event, so listeners find the new state. Granting something
 * already owned records its sources and stops there.
 */
using MAVRO.App;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Sources;
using MAVRO.Notices.Badges;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Characters;

/// <summary>How characters and outfits come to the player.</summary>
public partial class CharactersManager
{
    /// <summary>The character or outfit is the player's for good.</summary>
    public void AddCharacter(CharacterOutfitIdentifier identifier, RewardOrigin origin) =>
        AddInnerCharacter(identifier, origin, ItemSource.Owned, ExpirationType.None, 0);

    /// <summary>Lent for a while or for some runs.</summary>
    public void TryCharacter(CharacterOutfitIdentifier identifier, RewardOrigin origin, ExpirationType expirationType, long expirationValue) =>
        AddInnerCharacter(identifier, origin, ItemSource.Tryable, expirationType, expirationValue);

    /// <summary>Gives all characters that come in this way and are still missing.</summary>
    public virtual void TryGetSpecialCharacter(ItemSource source, RewardOrigin origin)
    {
        // The list is copied before the loop because adding a character also adds sources, which
        // is what GetFromSource reads.
        foreach (var entry in GetFromSource(source).Where(entry => !IsOwned(entry.Identifier)).ToList()) AddCharacter(entry.Identifier, origin);
    }

    /// <summary>
    /// All four conditions must hold. The runner isn't changed during a run or while the season
    /// hunt delivers, nor for the first-purchase character or a restored purchase.
    /// </summary>
    public bool ShouldAutoSelectWhenAdded(string? id, RewardOrigin origin) =>
        !AppManagers.CoreRunner.IsInActiveRun && !AppManagers.SeasonHunt.IsDelivering
        && id != Catalogue?.DefaultCharacters.FirstIAPCharacterID && origin != RewardOrigin.PurchaseRestored;

    private void AddInnerCharacter(CharacterOutfitIdentifier identifier, RewardOrigin origin, ItemSource source, ExpirationType expirationType, long expirationValue)
    {
        var item = GetCharacter(identifier.Character) ?? InsertCharacter(identifier, origin);
        // The identifier is a copy, so filling in the outfit doesn't reach the caller.
        if (string.IsNullOrEmpty(identifier.Outfit)) identifier.Outfit = item.Data.GetDefaultOutfitId();
        // Checked before the inventory is touched, so an unknown outfit leaves nothing stored.
        if (!item.IsOutfitAvailable(identifier.Outfit)) throw new VantorException($"No outfit found for {identifier}");

        var inventory = Inventory;
        // The ownership check below reads State, which may hold an object that SelectCharacter
        // made and the inventory doesn't know.
        item.State = inventory.GetCharacter(item.ID);
        // The item gets this mark for loans too; ConsumeExpirable clears it when the loan ends.
        item.AddSource(ItemSource.Owned, identifier.Outfit);
        AddSource(identifier, source); // before anybody hears of it and asks
        // Something lent already counts as owned, so without this a permanent grant would stop at
        // the next line and the loan would still run out.
        var turnsPermanent = expirationType == ExpirationType.None && inventory.IsTemporaryOwnership(identifier);
        if (item.IsOutfitOwned(identifier.Outfit) && !turnsPermanent) return;

        // Also true if the character is missing altogether. Granting "pellor.red" to someone
        // without "pellor" first adds "pellor.default" and raises OnCharacterAdded, then adds the
        // outfit and raises OnOutfitAdded. If "pellor" is already permanent, only the second step
        // runs.
        if (inventory.IsTemporaryOwnership(item.AsIdentifier))
        {
            AddSource(item.AsIdentifier, source);
            item.State = inventory.AddCharacter(item.AsIdentifier, expirationType, expirationValue);
            OnCharacterAdded.Raise(item.AsIdentifier, origin);
        }
        if (!identifier.IsDefault)
        {
            item.State = inventory.AddCharacter(identifier, expirationType, expirationValue);
            OnOutfitAdded.Raise(identifier, origin);
        }
        ClearBadges(identifier, item.GetProduct(identifier.Outfit));
        // Comes last, so that the inventory and the item already know what is selected.
        if (ShouldAutoSelectWhenAdded(item.ID, origin)) SelectCharacter(identifier);
    }

    private AvailableCharacter InsertCharacter(CharacterOutfitIdentifier identifier, RewardOrigin origin)
    {
        // An origin inside the game should find its character among the available ones. This is
        // reported but doesn't stop the grant; the throw below comes only if the character can't
        // be prepared.
        if (!origin.IsExternalRewardOrigin())
            CrashReportWrapper.LogException(new VantorException($"Trying to add non-available character: {identifier} via {origin}"));
        return _available.Insert(Prepare(identifier.Character) ?? throw new VantorException($"No outfit found for {identifier}"));
    }

    private static void ClearBadges(CharacterOutfitIdentifier identifier, ProductData? product)
    {
        if (product == null) return;
        var badges = AppManagers.InGameNotifications;
        // The gift and free-offer badges point at something to be collected, which has now
        // happened.
        if (product.IsFree)
        {
            badges.RemoveNotification(InGameNotificationsHelper.OutfitNotification(identifier.Character!, identifier.Outfit!), UINotificationType.Gift);
            badges.RemoveNotification(InGameNotificationsHelper.OffersFreeNonConsumable(product.Id), UINotificationType.Generic);
        }
        if (product.Origin == ProductOrigin.Event)
            badges.RemoveNotification(InGameNotificationsHelper.CharacterNotification(identifier.Character!), UINotificationType.Event);
    }
}
