/*
 * Keeps which boards and upgrades the player has, each wrapped with its expiry, and which board is
 * selected. Changes made through the public methods end in NotifyChanges. Lent boards wear out in
 * CleanExpiredTemporaryBoards, which takes a run off what was ridden and then removes what has
 * expired. SetSelectedBoard notes the last board owned for good, so that the selection can return
 * to it later.
 */
using MAVRO.Base.Json;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;

namespace MAVRO.Economy.Boards;

/// <summary>The player's hoverboards and their upgrades.</summary>
public sealed class BoardsInventoryModel : ModelBase
{
    public const string StaticIdentifier = "boards", FilePath = "boards_inventory.json";

    [SerializedAs("selected")] public string? SelectedBoard;

    /// <summary>What to return to when a borrowed board goes.</summary>
    [SerializedAs("lastPermanentSelectedBoard")] public string? LastPermanentSelectedBoard;
    [SerializedAs("owned")] public Dictionary<string, ExpirableValue<OwnedBoardEntry>> OwnedBoards = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    public OwnedBoardEntry? GetOwnedBoard(string? boardId) => !string.IsNullOrEmpty(boardId) && OwnedBoards.TryGetValue(boardId, out var entry) ? entry.Value : null;

    /// <summary>The id of the board that came first.</summary>
    public string? GetFirstAvailable() => OwnedBoards.Values.FirstOrDefault()?.Value.ID;

    /// <summary>
    /// For the board as it comes, its entry is enough. Any other upgrade must also be found in that
    /// entry.
    /// </summary>
    public bool HasBoardUpgrade(BoardUpgradeIdentifier identifier) =>
        GetOwnedBoard(identifier.Board) is { } board && (identifier.IsDefault || board.HasUpgrade(identifier.Upgrade!));

    /// <summary>
    /// Without a selection the id becomes empty, GetOwnedBoard finds nothing, and the answer is
    /// false.
    /// </summary>
    public bool OwnsSelectedBoard() => HasBoardUpgrade(BoardUpgradeIdentifier.FromID(SelectedBoard ?? ""));

    /// <summary>Lent, or not there at all.</summary>
    public bool IsTemporaryOwnership(string? boardId) => !OwnedBoards.TryGetValue(boardId ?? "", out var entry) || IsTemporary(entry);
    public int NumberOfOwnedBoards() => OwnedBoards.Values.Count(entry => !IsTemporary(entry));

    public int NumberOfOwnedBoardUpgrades()
    {
        // The filter drops lent boards whole, so even a permanent upgrade on one of them isn't
        // counted.
        var owned = OwnedBoards.Values.Where(entry => !IsTemporary(entry));
        return owned.Sum(entry => entry.Value.OwnedUpgrades.Values.Count(upgrade => !IsTemporary(upgrade)));
    }

    /// <summary>Whoever takes a lent board finds the own one again afterwards.</summary>
    public void SetSelectedBoard(string? boardId)
    {
        // Must look at the old selection before it is overwritten. Going from the own board A to
        // the lent B notes A; going on from B to the lent C leaves A in place, because B is
        // temporary itself.
        if (IsTemporaryOwnership(boardId) && !IsTemporaryOwnership(SelectedBoard)) LastPermanentSelectedBoard = SelectedBoard;
        SelectedBoard = boardId;
        NotifyChanges();
    }

    public void SetUpgradeState(string? boardId, string upgradeId, bool on)
    {
        if (GetOwnedBoard(boardId) is not { } board) return;
        board.SetUpgradeState(upgradeId, on);
        NotifyChanges();
    }

    /// <summary>For good, with the upgrade switched on.</summary>
    public OwnedBoardEntry AddBoard(string boardId, string? upgradeId)
    {
        var board = GetOwnedBoard(boardId);
        if (board == null) OwnedBoards[boardId] = ExpirableFactory.Permanent(board = new() { ID = boardId });
        if (!string.IsNullOrEmpty(upgradeId)) board.AddUpgrade(upgradeId, true);
        NotifyChanges();
        return board;
    }

    /// <summary>A run was played with whatever is selected.</summary>
    public void ConsumeBoardUsage()
    {
        if (!OwnedBoards.TryGetValue(SelectedBoard ?? "", out var entry)) return;
        var hasChanged = ConsumeRun(entry);
        // Only upgrades that are switched on wear out. The operator |= evaluates its right side
        // even if hasChanged is already true, so each of them loses its run.
        foreach (var upgrade in entry.Value.OwnedUpgrades.Values)
            if (upgrade.Value) hasChanged |= ConsumeRun(upgrade);
        if (hasChanged) NotifyChanges();
    }

    public void CheckExpired(long clientUnixTime)
    {
        var hasChanged = false;
        // An expired board goes together with its upgrades, the others lose only their expired
        // upgrades. Remove is allowed while a Dictionary is being enumerated, but adding an entry
        // inside this loop would make it throw.
        foreach (var (id, entry) in OwnedBoards)
            hasChanged |= entry.IsExpired(clientUnixTime) ? OwnedBoards.Remove(id) : CheckExpiredBoardUpgrades(clientUnixTime, entry.Value.OwnedUpgrades);
        if (hasChanged) NotifyChanges();
    }

    /// <summary>At the end of a run. Does nothing for who never had a borrowed board.</summary>
    public void CleanExpiredTemporaryBoards(long clientUnixTime)
    {
        // Only null stops here. The empty string that ConsumeExpirable of the manager leaves
        // behind lets the steps below run. They must keep their order, so that the run just played
        // is counted before expiry is checked.
        if (LastPermanentSelectedBoard == null) return;
        ConsumeBoardUsage();
        CheckExpired(clientUnixTime);
    }

    private static bool CheckExpiredBoardUpgrades(long clientUnixTime, Dictionary<string, ExpirableValue<bool>> upgrades)
    {
        var hasChanged = false;
        foreach (var (id, upgrade) in upgrades) hasChanged |= upgrade.IsExpired(clientUnixTime) && upgrades.Remove(id);
        return hasChanged;
    }

    private static bool IsTemporary<T>(ExpirableValue<T> entry) => entry.ExpirationType != ExpirationType.None;

    private static bool ConsumeRun<T>(ExpirableValue<T> entry)
    {
        // Only entries limited by runs are touched: 3 becomes 2, and the caller learns that there
        // is something to report.
        if (entry.ExpirationType != ExpirationType.Runs) return false;
        entry.ExpirationValue--;
        return true;
    }
}
