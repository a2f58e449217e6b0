/*
 * Repairs the character and board inventories after loading old data. Some patchers compare what
 * is owned with the game data catalogue, drop what it doesn't know and fill in defaults. Others
 * need no catalogue and remove nameless or lent entries. All change the model in place, and where
 * something selected may have gone, a fallback is set after the removal.
 */
using MAVRO.Backend.GameData;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Profile.Expiring;

namespace MAVRO.Profile.Migration;

/// <summary>Removes outfits without a name.</summary>
public sealed class CharactersInventoryNullRemover : ModelPatcher<CharactersInventoryModel>
{
    protected override void ApplyPatchesInner(CharactersInventoryModel model)
    {
        foreach (var entry in model.OwnedCharacters.Values) entry.Value.OwnedOutfits.RemoveAll(outfit => string.IsNullOrEmpty(outfit.Value));
    }
}

/// <summary>Removes characters and outfits that no longer exist. Whoever has none left gets the first one.</summary>
public sealed class CharactersInventoryModelPatcherV1 : ModelPatcher<CharactersInventoryModel>
{
    internal static readonly CharacterOutfitIdentifier FirstCharacter = CharacterOutfitIdentifier.DefaultFromCharacter("pellor");

    protected override void ApplyPatchesInner(CharactersInventoryModel model)
    {
        // Without the catalogue nothing can be told apart, so this throws before anything is
        // removed.
        var catalogue = GameDataManager.Instance.Characters ?? throw new InvalidOperationException("Missing game data object ");
        foreach (var (id, entry) in model.OwnedCharacters)
        {
            if (catalogue.GetCharacter(id) is { } character) Check(entry.Value, character);
            else model.OwnedCharacters.Remove(id);
        }
        var selected = model.SelectedCharacter;
        // An empty selection is left alone. A selection is replaced when the catalogue lacks the
        // character or the outfit, and whether the player owns it is not asked.
        if (!string.IsNullOrEmpty(selected.Character) && catalogue.GetCharacter(selected.Character)?.GetOutfit(selected.Outfit) == null)
            model.SelectedCharacter = FirstCharacter;
        // Counted after the removals, so a player whose characters are all gone still gets one,
        // without expiration.
        if (model.OwnedCharacters.Count == 0) model.AddCharacter(FirstCharacter, ExpirationType.None, 0);
    }

    private static void Check(OwnedCharacterState state, CharacterData character)
    {
        // The order matters: unknown outfits go, then the default one is added if missing, and
        // only then is the last selected outfit checked. That way the fallback is an outfit the
        // character has.
        state.OwnedOutfits.RemoveAll(outfit => character.GetOutfit(outfit.Value) == null);
        var first = character.GetDefaultOutfitId();
        if (!state.HasOutfit(first)) state.AddOutfit(first, ExpirationType.None, 0);
        if (!state.HasOutfit(state.LastSelectedOutfit)) state.LastSelectedOutfit = first;
    }
}

/// <summary>Takes back what was only lent.</summary>
public sealed class CharactersInventoryRemoveTryRuns : ModelPatcher<CharactersInventoryModel>
{
    protected override void ApplyPatchesInner(CharactersInventoryModel model)
    {
        foreach (var (id, entry) in model.OwnedCharacters)
        {
            // A lent character goes with all its outfits. A permanent one loses its lent outfits,
            // and if there was at least one, its last selected outfit is reset, even if that
            // outfit was not the lent one.
            if (entry.ExpirationType != ExpirationType.None) model.OwnedCharacters.Remove(id);
            else if (entry.Value.OwnedOutfits.RemoveAll(outfit => outfit.ExpirationType != ExpirationType.None) > 0)
                entry.Value.LastSelectedOutfit = CharacterOutfitIdentifier.DefaultCharacterOutfit;
        }
    }
}

/// <summary>Removes boards and upgrades that no longer exist, and adds the boards that every player has.</summary>
public sealed class BoardsInventoryModelPatcherV1 : ModelPatcher<BoardsInventoryModel>
{
    protected override void ApplyPatchesInner(BoardsInventoryModel model)
    {
        var catalogue = GameDataManager.Instance.Boards ?? throw new InvalidOperationException("Missing game data object ");
        foreach (var (id, entry) in model.OwnedBoards)
        {
            if (catalogue.GetBoard(id) is not { } board)
            {
                model.OwnedBoards.Remove(id);
                continue;
            }
            // The board is known at this point, so its upgrades are checked one by one against the
            // same catalogue entry.
            foreach (var upgrade in entry.Value.OwnedUpgrades.Keys)
                if (board.GetUpgrade(upgrade) == null) entry.Value.OwnedUpgrades.Remove(upgrade);
        }
        var starting = catalogue.DefaultBoards?.StartingBoardIDs ?? [];
        // The starting boards are added before the selection is checked, so the fallback is among
        // the boards just provided for. With no starting boards the fallback is null.
        AddMissing(model, starting);
        if (catalogue.GetBoard(model.SelectedBoard) == null) model.SelectedBoard = starting.FirstOrDefault();
    }

    internal static void AddMissing(BoardsInventoryModel model, string[] startingBoards)
    {
        foreach (var id in startingBoards)
        {
            if (model.OwnedBoards.ContainsKey(id)) continue;
            var board = BoardUpgradeIdentifier.FromID(id);
            // Comparing with true covers two cases at once: the board is not owned, which gives
            // null, or it is owned without this upgrade, which gives false. Both lead to adding
            // it.
            if (model.GetOwnedBoard(board.Board)?.OwnedUpgrades.ContainsKey(board.Upgrade!) != true) model.AddBoard(board.Board!, board.Upgrade);
        }
    }
}

/// <summary>Takes back what was only lent.</summary>
public sealed class BoardsInventoryRemoveTryRuns : ModelPatcher<BoardsInventoryModel>
{
    protected override void ApplyPatchesInner(BoardsInventoryModel model)
    {
        foreach (var (id, entry) in model.OwnedBoards)
        {
            if (entry.ExpirationType != ExpirationType.None) model.OwnedBoards.Remove(id);
            // A permanent board can hold lent upgrades, so they are checked apart from the board's
            // own expiration.
            foreach (var (upgrade, state) in entry.Value.OwnedUpgrades)
                if (state.ExpirationType != ExpirationType.None) entry.Value.OwnedUpgrades.Remove(upgrade);
        }
    }
}
