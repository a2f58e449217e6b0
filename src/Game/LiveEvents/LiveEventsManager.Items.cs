/*
 * Finds out which running event concerns a character, a board or a jackpot. The lookups read
 * _happening, which FindEventsHappening fills, so an event that wasn't on at that time gives none
 * or false. IsEventItem and GetMainEvent put the same question to each event through
 * IsEventAffectingContent, but choose differently among the matches.
 */
using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Run.Scoring;

namespace MAVRO.LiveEvents;

// What events do to characters, boards, products and parcels.
public partial class LiveEventsManager
{
    public bool IsProductEvent(string eventId) => GetCurrentOccurrenceData(eventId)?.ProductToGroups is { Length: > 0 };

    /// <summary>The first event that is about it.</summary>
    public bool IsEventCharacter(CharacterData character, out string eventId) =>
        IsEventItem(TemporaryMultiplierType.Character, character.ID, character.Outfits.FirstOrDefault()?.UnlockProduct, out eventId);

    /// <inheritdoc cref="IsEventCharacter"/>
    public bool IsEventBoard(BoardData board, out string eventId) => IsEventItem(TemporaryMultiplierType.Hoverboard, board.ID, board.UnlockProduct, out eventId);
    public bool IsEventBoard(BoardData board) => IsEventBoard(board, out _);

    /// <summary>The event of the day comes first.</summary>
    public string? GetMainEventForCharacter(AvailableCharacter character) =>
        GetMainEvent(TemporaryMultiplierType.Character, character.Data.ID, character.Data.Outfits.FirstOrDefault()?.UnlockProduct);

    /// <inheritdoc cref="GetMainEventForCharacter"/>
    public string? GetMainEventForBoard(AvailableBoard board) => GetMainEvent(TemporaryMultiplierType.Hoverboard, board.Data.ID, board.Data.UnlockProduct);

    /// <summary>None if it brings none.</summary>
    public List<ProductData>? GetProductsForEvent(string eventId) => GetCurrentOccurrenceData(eventId)?.ProductToGroups?.Select(entry => entry.Product).OfType<ProductData>().ToList();

    /// <summary>
    /// None if the event isn't on, or if its list is too short: with a single override there is a
    /// mega jackpot but no super mega one.
    /// </summary>
    public LootTableOverride? GetMegaJackpotLootTableOverride(string eventId) => Find(eventId)?.Data.LootTableOverrides.ElementAtOrDefault(LiveEventData.MegaJackpotOverrideIndex);
    public LootTableOverride? GetSuperMegaJackpotLootTableOverride(string eventId) => Find(eventId)?.Data.LootTableOverrides.ElementAtOrDefault(LiveEventData.SuperMegaJackpotOverrideIndex);
    public LootTableEntryData? GetMegaJackpotRewardEntry(string eventId) => GetMegaJackpotLootTableOverride(eventId)?.ToOverrideWith.FirstOrDefault();
    public LootTableEntryData? GetSuperMegaJackpotRewardEntry(string eventId) => GetSuperMegaJackpotLootTableOverride(eventId)?.ToOverrideWith.FirstOrDefault();

    /// <summary>
    /// One of three reasons is enough: the occurrence selects a character set and the hunt is on
    /// this character, a multiplier has this type and id, or the occurrence adds the product that
    /// unlocks the item. An event without recurring data has no occurrence and so affects nothing
    /// here, even while it runs.
    /// </summary>
    protected bool IsEventAffectingContent(string eventId, TemporaryMultiplierType type, string contentId, string? productId) => GetCurrentOccurrenceData(eventId) is { } occurrence
        && (type == TemporaryMultiplierType.Character && occurrence.CharacterSetSelection != null && AppManagers.CharacterHunt.IsCurrentHuntCharacter(contentId)
            || occurrence.FindMultiplier(type, contentId) != null
            || !string.IsNullOrEmpty(productId) && occurrence.IsAddingProduct(productId));

    private bool IsEventItem(TemporaryMultiplierType type, string contentId, string? productId, out string eventId)
    {
        // No match gives an empty id, never null, and the result is read from that.
        eventId = _happening.Find(live => IsEventAffectingContent(live.EventId, type, contentId, productId))?.EventId ?? "";
        return eventId.Length > 0;
    }

    private string? GetMainEvent(TemporaryMultiplierType type, string contentId, string? productId)
    {
        var events = _happening.FindAll(live => IsEventAffectingContent(live.EventId, type, contentId, productId));
        // If A, B and C match and B is an event of the day, this gives B. If none of them is, it
        // gives C, where IsEventItem would give A.
        return (events.Find(live => IsDailyEvent(live.EventId)) ?? events.LastOrDefault())?.EventId;
    }
}
