/*
 * Finds what single characters and boards add to the score. Event additions lie in two maps, one
 * for each kind of item, and the crew bonuses are read from the current season hunt. Filling or
 * clearing the maps doesn't change the player's multiplier by itself: the sums in use are stored
 * by RefreshAddedMultipliers and CalculateCrewMultiplier in the other half of this class and here,
 * and stay as they are until those run again.
 */
using MAVRO.App;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.LiveEvents.SeasonHunt;

namespace MAVRO.Run.Scoring;

/// <summary>What characters and boards add: through events, and as the crew of the season.</summary>
public partial class ScoreMultiplierManager
{
    private readonly ItemScoreMultiplierMap _characterMultipliers = new(), _boardMultipliers = new();

    /// <summary>
    /// Null without a hunt or once it has expired; the crew lookups below then give 0.
    /// </summary>
    protected virtual CrewBonusData? Crew => AppManagers.SeasonHunt.CurrentSeasonHunt is { IsExpired: false } hunt ? hunt.CrewBonus : null;

    public void AddEventScoreMultiplier(string eventId, TemporaryMultiplierData data)
    {
        // The ! relies on MapOf knowing each type but Default. A new type needs a map there before
        // data may use it.
        if (data.Type != TemporaryMultiplierType.Default) MapOf(data.Type)!.AddScoreMultiplier(data.Id, new(eventId) { Value = data.Value });
    }

    /// <summary>Newly processed events bring theirs again.</summary>
    public void ClearContentMultipliers()
    {
        _characterMultipliers.ClearMultipliers();
        _boardMultipliers.ClearMultipliers();
    }

    /// <summary>None before the first run is through: a beginner's score stays plain.</summary>
    public int GetSelectedCharacterMultiplier() => IsTutorialCompleted ? GetCharacterTotalMultiplierValue(AppManagers.Characters.SelectedCharacter.Character) : 0;

    /// <inheritdoc cref="GetSelectedCharacterMultiplier"/>
    public int GetSelectedBoardMultiplier() => IsTutorialCompleted ? GetBoardTotalMultiplierValue(AppManagers.Boards.SelectedBoard) : 0;

    /// <summary>
    /// Unlike GetSelectedCharacterMultiplier, this doesn't ask about the tutorial, so it can list
    /// entries while that one still gives 0.
    /// </summary>
    public IReadOnlyList<AddedScoreMultiplier> GetSelectedCharacterMultipliers() => GetCharacterMultipliers(AppManagers.Characters.SelectedCharacter.Character);
    public IReadOnlyList<AddedScoreMultiplier> GetSelectedBoardMultipliers() => GetBoardMultipliers(AppManagers.Boards.SelectedBoard);
    public IReadOnlyList<AddedScoreMultiplier> GetCharacterMultipliers(string? id) => _characterMultipliers.GetMultipliers(id);
    public IReadOnlyList<AddedScoreMultiplier> GetBoardMultipliers(string? id) => _boardMultipliers.GetMultipliers(id);
    public int GetCharacterTotalMultiplierValue(string? id) => _characterMultipliers.GetTotalMultiplierValue(id);
    public int GetBoardTotalMultiplierValue(string? id) => _boardMultipliers.GetTotalMultiplierValue(id);
    public int GetCharacterEventMultiplierValue(string? id, string eventId) => _characterMultipliers.GetEventMultiplierValue(id, eventId);
    public int GetBoardEventMultiplierValue(string? id, string eventId) => _boardMultipliers.GetEventMultiplierValue(id, eventId);
    /// <summary>
    /// A type without a map gives 0 here, and null instead of a list in the method below.
    /// </summary>
    public int GetItemTotalMultiplierValue(string? id, TemporaryMultiplierType type) => MapOf(type)?.GetTotalMultiplierValue(id) ?? 0;
    public IReadOnlyList<AddedScoreMultiplier>? GetItemMultipliers(string? id, TemporaryMultiplierType type) => MapOf(type)?.GetMultipliers(id);

    /// <summary>Marks the favoured characters and boards as offered by their events.</summary>
    public void AddItemSources()
    {
        // A key is made together with its first entry, so [0] exists. If several events favour one
        // character, the one added first is named as the source.
        foreach (var id in _characterMultipliers.GetAllKeys())
            AppManagers.Characters.AddSource(id, ItemSource.LiveEvent_Multiplier, _characterMultipliers.GetMultipliers(id)[0].EventId);
        foreach (var id in _boardMultipliers.GetAllKeys())
            AppManagers.Boards.AddSource(id, ItemSource.LiveEvent_Multiplier, _boardMultipliers.GetMultipliers(id)[0].EventId);
    }

    /// <summary>
    /// A character outside the crew gives 0. Whether the player owns it plays no part here, only in
    /// CalculateCrewMultiplier.
    /// </summary>
    public int GetCharacterCrewMultiplier(CharacterOutfitIdentifier character) => Crew?.BonusEntryForCharacter(character.ToString())?.Bonus ?? 0;
    public int GetBoardCrewMultiplier(BoardUpgradeIdentifier board) => Crew?.BonusEntryForBoard(board.ToString())?.Bonus ?? 0;

    /// <summary>
    /// Rewards other than characters and boards have no crew bonus.
    /// </summary>
    public int GetCrewMultiplier(RewardItemData item) => item.Type switch
    {
        RewardType.Character => GetCharacterCrewMultiplier(CharacterOutfitIdentifier.FromID(item.ID ?? "")),
        RewardType.Hoverboard => GetBoardCrewMultiplier(BoardUpgradeIdentifier.FromID(item.ID ?? "")),
        _ => 0
    };

    /// <summary>What a character or board adds to the score is shown beside it like a reward of its own.</summary>
    public void AddCrewMultipliersFromItem(RewardItemData item, List<RewardItemData> rewards)
    {
        // Only a bonus above zero is added, so an item outside the crew leaves the list untouched.
        if (GetCrewMultiplier(item) is > 0 and var bonus) rewards.Add(new() { Type = RewardType.ScoreMultiplier, ID = MultiplierTypeCrew, Value = bonus });
    }

    /// <summary>
    /// Owning a member is enough, it needn't be selected. With bonuses 1, 2 and 3, of which the
    /// first two are owned, the sum is 3.
    /// </summary>
    public void CalculateCrewMultiplier()
    {
        // Without a crew the empty list sums to 0, which also clears what an expired season had
        // added.
        _crewMultiplierCharactersSum = (Crew?.CharacterCrew ?? [])
            .Where(member => AppManagers.Characters.IsOwned(CharacterOutfitIdentifier.FromID(member.CrewId)))
            .Sum(member => member.Bonus);
        _crewMultiplierBoardsSum = (Crew?.BoardCrew ?? [])
            .Where(member => AppManagers.Boards.IsOwned(BoardUpgradeIdentifier.FromID(member.CrewId)))
            .Sum(member => member.Bonus);
    }

    /// <summary>
    /// Reads the current profile, so one must be loaded before the selected multipliers are asked
    /// for.
    /// </summary>
    private static bool IsTutorialCompleted => AppManagers.Profiles.Current.Tutorial.RunTutorialCompleted;

    private ItemScoreMultiplierMap? MapOf(TemporaryMultiplierType type) => type switch
    {
        TemporaryMultiplierType.Character => _characterMultipliers,
        TemporaryMultiplierType.Hoverboard => _boardMultipliers,
        _ => null
    };
}
