/*
 * Merges what the player owns from another profile into the source: wallet, boards, characters,
 * upgrades, shop and rolled loot. Most rules come from Choice, which joins lists and keeps the
 * higher, newer or longer value; the mergers add what needs more than that. Entries the source
 * lacks are often taken over as the same objects, so the other profile shouldn't be used on its
 * own afterwards. In the wallet the order of the steps matters.
 */
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;
using MAVRO.Profile.Expiring;
using static MAVRO.Profile.Merging.Choice;

namespace MAVRO.Profile.Merging;

public sealed class WalletModelMerger : ModelMerger<WalletModel>
{
    protected override void MergeInner(WalletModel source, WalletModel other, MergeGameSnapshot gameSnapshot)
    {
        // What runs brought in is added to the other side's amount: with 500 there, 40 brought and
        // 520 here, ours becomes 540. It must come before the general merge, which would just keep
        // the larger of 520 and 500.
        foreach (var (type, ours) in source.Currencies)
            if (source.GetNewFromRuns($"{type:D}") is > 0 and var brought) ours.Value = GetHighest(ours.Value, other.GetCurrency(type) + (int)brought);
        // The time decides whether two expiring amounts are of one season. DateTimeOffset reads a
        // DateTime of unspecified kind as local time.
        MergeOrKeepHighest(source.Currencies, other.Currencies, new DateTimeOffset(gameSnapshot.DateTime).ToUnixTimeMilliseconds());
        MergeOrKeepTrue(source.CurrencyAllowedInRun, other.CurrencyAllowedInRun);
        MergeOrKeepHighest(source.LootBoxesOpened, other.LootBoxesOpened);
        MergeLists(source.OwnedOnlyBuyOnceProducts, other.OwnedOnlyBuyOnceProducts);
        MergeLists(source.ReceivedGrants, other.ReceivedGrants);
        source.LootboxQueue.Merge(other.LootboxQueue);
        // Needs the joined ReceivedGrants from above, so that a reward received on either side is
        // dropped. Where both keep the same grant, UnionBy takes ours.
        source.KeptRewards = [.. source.KeptRewards.UnionBy(other.KeptRewards, kept => kept.Grant).Where(kept => !source.ReceivedGrants.Contains(kept.Grant!))];
    }
}

public sealed class BoardsInventoryModelMerger : ModelMerger<BoardsInventoryModel>
{
    protected override void MergeInner(BoardsInventoryModel source, BoardsInventoryModel other, MergeGameSnapshot gameSnapshot)
    {
        foreach (var entry in other.OwnedBoards?.Values.AsEnumerable() ?? [])
        {
            // Skips missing entries and boards without an id; the board's own id is used, not the
            // key of the map.
            if (entry?.Value is not { ID: { Length: > 0 } id } board) continue;
            if (source.GetOwnedBoard(id) is not { } known) source.OwnedBoards[id] = entry;
            else
            {
                known.Merge(board);
                // Owned for good on the other side means owned for good here. Otherwise our own
                // expiry stays, even if theirs ends later.
                if (entry.ExpirationType == ExpirationType.None) source.OwnedBoards[id] = ExpirableFactory.Permanent(known);
            }
        }
    }
}

public sealed class CharactersInventoryModelMerger : ModelMerger<CharactersInventoryModel>
{
    /// <summary>
    /// Follows the same rules as the boards: unknown ones are added with their expiry, known ones
    /// are merged in place.
    /// </summary>
    protected override void MergeInner(CharactersInventoryModel source, CharactersInventoryModel other, MergeGameSnapshot gameSnapshot)
    {
        foreach (var entry in other.OwnedCharacters?.Values.AsEnumerable() ?? [])
        {
            if (entry?.Value is not { ID: { Length: > 0 } id } character) continue;
            if (source.GetCharacter(id) is not { } known) source.OwnedCharacters[id] = entry;
            else
            {
                known.Merge(character);
                if (entry.ExpirationType == ExpirationType.None) source.OwnedCharacters[id] = ExpirableFactory.Permanent(known);
            }
        }
    }
}

public sealed class UpgradesModelMerger : ModelMerger<UpgradesModel>
{
    protected override void MergeInner(UpgradesModel source, UpgradesModel other, MergeGameSnapshot gameSnapshot)
    {
        // Strength and duration are chosen apart: ours at 3 until 100 and theirs at 2 until 200
        // give 3 until 200.
        MergeOrKeepLongest(source.ActiveModifiers, other.ActiveModifiers, (theirs, ours) => theirs.Value > ours.Value ? theirs : ours);
        MergeOrKeepHighest(source.PowerupLevels, other.PowerupLevels);
    }
}

public sealed class ShopModelMerger : ModelMerger<ShopModel>
{
    protected override void MergeInner(ShopModel source, ShopModel other, MergeGameSnapshot gameSnapshot)
    {
        MergeLists(source.SocialMediaRewardsClaimed, other.SocialMediaRewardsClaimed);
        MergeLists(source.GrantedTransactions, other.GrantedTransactions);
        source.LastCollectedFreeLootboxTime = GetNewest(source.LastCollectedFreeLootboxTime, other.LastCollectedFreeLootboxTime);
        source.LastWeekFacebookGiftWasCollected = GetHighest(source.LastWeekFacebookGiftWasCollected, other.LastWeekFacebookGiftWasCollected);
        source.FreeTokenBoxClaimed |= other.FreeTokenBoxClaimed;
        MergeOrKeepCustom(source.ResolvedPromotions, other.ResolvedPromotions, (ours, theirs) =>
        {
            // The later offer brings its time slot and products along, since they belong to that
            // offer. On a tie ours stays.
            if (theirs.OfferTime <= ours.OfferTime) return ours;
            (ours.OfferTime, ours.TimeSlotId, ours.ProductsOffered) = (theirs.OfferTime, theirs.TimeSlotId, theirs.ProductsOffered);
            return ours;
        });
    }
}

public sealed class LootRolledMerger : ModelMerger<LootRolledModel>
{
    protected override void MergeInner(LootRolledModel source, LootRolledModel other, MergeGameSnapshot gameSnapshot)
    {
        foreach (var theirs in other.LootRolledEntries ?? [])
        {
            var isKnown = false;
            foreach (var ours in source.LootRolledEntries)
            {
                if (ours.Id != theirs.Id) continue;
                isKnown = true;
                // Day and index move together, because an index counts for its own day. On the
                // same day ours stays, whichever index is higher.
                if (theirs.LastUpdateDay > ours.LastUpdateDay) (ours.LastUpdateDay, ours.NextRollIndex) = (theirs.LastUpdateDay, theirs.NextRollIndex);
            }
            // Added after the inner loop, as a list must not grow while it is being enumerated.
            if (!isKnown) source.LootRolledEntries.Add(theirs);
        }
    }
}
