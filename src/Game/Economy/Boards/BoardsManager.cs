/*
 * Brings together the catalogue of boards, the inventory of the current profile and the sources
 * that give a board its place in menus. Initialize hands over the callbacks that fill the source
 * map from starting and owned boards and build the list, for which Prepare supplies one cached
 * item per board. Selecting a board or switching an upgrade writes to the inventory first and
 * raises events afterwards, so listeners read the new state. After a run, ConsumeExpirable takes
 * lent boards back and restores the former selection.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Chance;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Profile;
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Economy.Boards;

/// <summary>Knows the hoverboards that the player has or can get, and which one is ridden.</summary>
public partial class BoardsManager : ItemSourcedManager<BoardItemSourceMap, BoardUpgradeIdentifier>
{
    public const string BoardsProductGroupId = "boards";
    /// <summary>
    /// The id of a board, although HoverboardConstants.NoUpgrades, which stands for a board without
    /// upgrades, has the same text.
    /// </summary>
    private const string FallbackBoard = "default";

    private readonly Dictionary<string, AvailableBoard> _boardsCache = new(StringComparer.OrdinalIgnoreCase);
    private readonly AvailableItems<BoardItemSourceMap, BoardUpgradeIdentifier, AvailableBoard> _available;
    private readonly MavroRandom _random = MavroRandomContainer.Instance.Random;
    private readonly Log _logger = new(LogChannels.Engine("BoardsManager", LogLevel.Error | LogLevel.Warning | LogLevel.Info));

    /// <summary>None for a board that menus don't know.</summary>
    public ListenerList<Action<AvailableBoard?>> OnSelectedBoardChanged { get; } = new();

    /// <inheritdoc cref="OnSelectedBoardChanged"/>
    public ListenerList<Action<AvailableBoard?>> OnBoardUpgradeStateChanged { get; } = new();
    public ListenerList<Action<BoardUpgradeIdentifier, RewardOrigin>> OnBoardAdded { get; } = new();
    public ListenerList<Action<BoardUpgradeIdentifier, RewardOrigin>> OnBoardUpgradeAdded { get; } = new();
    public ListenerList<Action> OnAvailableBoardsRefreshed { get; } = new();

    public string? SelectedBoard => Inventory.SelectedBoard;
    public OwnedBoardEntry? SelectedBoardState => GetSelectedBoard()?.State;

    /// <summary>
    /// Looked up on each access instead of being kept, so a change of profile takes effect at once.
    /// It fails while there is no current profile, so code that may run that early has to test for
    /// one first.
    /// </summary>
    private static BoardsInventoryModel Inventory => AppManagers.Profiles.Current.Boards;
    private static BoardDataCollection? Catalogue => GameDataManager.Instance.Boards;

    public BoardsManager()
    {
        // For the id "x" the check asks the library for "boards/board_x_run".
        _available = new(this, Prepare, id => GameContent.Library.Has($"boards/board_{id}_run"), "Wrong boards id in list ");
        // Can be registered before a profile exists, because the functions read inventory and
        // catalogue only when they are called.
        RewardKind.Add(RewardType.Hoverboard, new()
        {
            Named = typeof(BoardData),
            Knows = IsKnown,
            IsConsumable = false,
            Give = (reward, origin) => AddBoardOrUpgrade(reward.GetBoardUpgradeId(), origin),
            IsAvailable = reward => !IsOwned(reward.GetBoardUpgradeId()),
            IsOwned = reward => Inventory.HasBoardUpgrade(reward.GetBoardUpgradeId()),
            GetName = GetRewardName
        });
    }

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        FollowProfilesAndGameData(AddDefaultBoardSources, OnProfileMerged, BuildAvailableBoards);
        // This may be raised before a profile is there, and RefreshAchievements tests for that
        // itself.
        AppManagers.Achievements.AchievementsUpdated.Add(RefreshAchievements);
    }

    public IReadOnlyList<AvailableBoard> GetAvailableBoards() => _available.All;
    public AvailableBoard? GetBoard(string? id) => _available.Find(id);
    public AvailableBoard? GetSelectedBoard() => GetBoard(SelectedBoard);
    public bool IsSelectedBoard(string? id) => SelectedBoard == id;
    public bool IsAvailable(string? id) => GetBoard(id) != null;
    /// <summary>
    /// An empty upgrade asks for the board alone. "default" passes as well, because HasUpgrade goes
    /// through the skins and the board is skin 0.
    /// </summary>
    public bool IsAvailable(string? id, string? upgrade) => GetBoard(id) is { } item && (string.IsNullOrEmpty(upgrade) || item.HasUpgrade(upgrade));
    public override BoardUpgradeIdentifier ConvertIdToIdentifier(string id) => BoardUpgradeIdentifier.FromID(id);

    /// <summary>How a board looks and rides with an upgrade, or without one. None for an unknown board.</summary>
    public BoardVariationData? GetBoardVariationData(BoardUpgradeIdentifier identifier)
    {
        // Asks the catalogue and not the list for menus, so it also answers for boards that the
        // player can't get at present.
        if (Catalogue?.GetBoard(identifier.Board) is not { } board) return null;
        return identifier.IsDefault ? board.DefaultVariation : board.GetUpgrade(identifier.Upgrade)?.Variation;
    }

    /// <inheritdoc cref="GetBoardVariationData(BoardUpgradeIdentifier)"/>
    public BoardVariationData? GetBoardVariationData(string? board, string? upgrade) => GetBoardVariationData(new(board, upgrade));

    /// <summary>
    /// The order of the ids decides, and the first one that menus know wins. If there is none, the
    /// result has a null Board, which callers must expect.
    /// </summary>
    public BoardUpgradeIdentifier GetFirstAvailableBoardIdentifier(IEnumerable<string> ids)
    {
        foreach (var id in ids)
            if (GetBoard(id) is { } item) return BoardUpgradeIdentifier.FromID(item.ID);
        _logger.Error("GetFirstAvailableBoardIdentifier: No boards available!");
        return BoardUpgradeIdentifier.None;
    }

    /// <summary>Those that are switched on, and still exist.</summary>
    public string[] GetBoardActiveUpgrades(string? id)
    {
        // The inventory may name an upgrade that the catalogue doesn't list, and the filter below
        // leaves it out.
        if (Inventory.GetOwnedBoard(id) is not { } owned || Catalogue?.GetBoard(id) is not { } board) return HoverboardConstants.NoUpgradesList;
        return [.. owned.GetActiveUpgrades().Where(upgrade => board.GetUpgrade(upgrade) != null)];
    }

    /// <summary>What the board can do: first by itself, then by each upgrade that is switched on. Nothing for a board that the player hasn't got.</summary>
    public List<HoverboardPower> GetSelectedPowers(string? id)
    {
        if (Catalogue?.GetBoard(id) is not { } board || Inventory.GetOwnedBoard(id) is not { } owned) return [];
        // The order is that of the catalogue, not the one in which upgrades were switched on.
        var switchedOn = (board.Upgrades ?? []).Where(upgrade => owned.IsUpgradeOn(upgrade.ID));
        // OfType then drops variations that are null. A board with its own variation and two
        // upgrades, one of them switched on and with a variation, gives two powers.
        var variations = switchedOn.Select(upgrade => upgrade.Variation).Prepend(board.DefaultVariation);
        return [.. variations.OfType<BoardVariationData>().Select(variation => new HoverboardPower(variation.PowerType, variation.CustomPowerEffectId ?? ""))];
    }

    /// <summary>Every player has one.</summary>
    public string GetRandomOwnedBoard() => Inventory.OwnedBoards.Keys.ElementAt(_random.Range(0, Inventory.OwnedBoards.Count));

    public bool IsSeasonHuntRewardBoard(string id)
    {
        var identifier = BoardUpgradeIdentifier.FromID(id);
        return IsSeasonHuntRewardBoard(identifier.Board, identifier.Upgrade);
    }

    public bool IsSeasonHuntRewardBoard(string? board, string? upgrade) => AppManagers.SeasonHunt.FindSeasonHuntBoardReward(new(board, upgrade)) != null;

    /// <summary>What is ridden from now on. For a board that doesn't exist the first one.</summary>
    public void SelectBoard(string? id)
    {
        // Choosing the same board again neither writes to the inventory nor raises the event.
        if (IsSelectedBoard(id)) return;
        // Comparing with true also catches a missing catalogue, where the result is null, and a
        // null or empty id, which BoardExists denies.
        if (Catalogue?.BoardExists(id) != true) id = FallbackBoard;
        Inventory.SetSelectedBoard(id);
        OnSelectedBoardChanged.Raise(GetBoard(id));
    }

    /// <summary>Switches the upgrade on, and takes its board.</summary>
    public virtual void TurnOnUpgrade(BoardUpgradeIdentifier identifier)
    {
        // The upgrade comes first, so that listeners to the change of board already find it
        // switched on. If the board is selected already, SelectBoard returns at once and only the
        // event below is raised.
        SetUpgradeState(identifier, on: true);
        SelectBoard(identifier.Board);
        OnBoardUpgradeStateChanged.Raise(GetBoard(identifier.Board));
    }

    public virtual void TurnOffUpgrade(BoardUpgradeIdentifier identifier)
    {
        if (string.IsNullOrEmpty(identifier.Upgrade))
        {
            Base.Logging.CrashReportWrapper.Log($"[TurnOffUpgrade] {identifier.Board} without providing an upgradeID. Default Updrade applied.");
            // The identifier is a struct passed by value, so the caller's copy stays as it was.
            identifier.Upgrade = HoverboardConstants.NoUpgrades;
        }
        SetUpgradeState(identifier, on: false);
        OnBoardUpgradeStateChanged.Raise(GetBoard(identifier.Board));
    }

    /// <summary>
    /// Writes to the inventory only. The events are left to TurnOnUpgrade and TurnOffUpgrade.
    /// </summary>
    public void SetUpgradeState(BoardUpgradeIdentifier identifier, bool on) => Inventory.SetUpgradeState(identifier.Board, identifier.Upgrade ?? "", on);

    /// <summary>After a run: what was lent for it goes back.</summary>
    public void ConsumeExpirable()
    {
        var inventory = Inventory;
        // May remove the entry of the selected board, which is why ownership is tested only
        // afterwards.
        inventory.CleanExpiredTemporaryBoards(AppCore.Time.ClientUnixTime);
        if (inventory.OwnsSelectedBoard()) return;
        // The cached item outlives the entry in the inventory. Left as it is, State would keep
        // IsOwned true for a board that has gone back.
        if (GetSelectedBoard() is { } item) item.State = null;
        RemoveSource(inventory.SelectedBoard ?? "", ItemSource.Tryable);
        var former = inventory.LastPermanentSelectedBoard;
        // Empty and not null, because null would make CleanExpiredTemporaryBoards return at once
        // after later runs. The value has to be read before this line.
        inventory.LastPermanentSelectedBoard = "";
        // If the lent "b" was selected and no former board was noted, SelectBoard finds no such
        // board and takes "default".
        SelectBoard(former);
    }

    /// <summary>All upgrades of a board are for sale as soon as there is any way to it.</summary>
    public override void AddSource(BoardUpgradeIdentifier identifier, ItemSource source, string relatedData = "")
    {
        if (Catalogue?.GetBoard(identifier.Board) is { } board)
        {
            // For a board with the upgrades "x" and "y", a source of whatever kind marks both for
            // purchase, and the line below does so for the identifier itself. AddToMap is used
            // because AddSource would end up here again for each upgrade, without end.
            foreach (var upgrade in board.Upgrades ?? []) AddToMap(new(board.ID, upgrade.ID), ItemSource.Purchase);
            AddToMap(identifier, ItemSource.Purchase);
        }
        // Also reached for a board that the catalogue doesn't know, which then gets just the
        // source that was passed in.
        base.AddSource(identifier, source, relatedData);
    }

    /// <summary>With the last way to it, a board leaves the menus.</summary>
    public override void RemoveSource(BoardUpgradeIdentifier identifier, ItemSource source)
    {
        base.RemoveSource(identifier, source);
        _available.RemoveSource(identifier, source);
    }

    public void AddAvailableBoard(string board, string upgrade, ItemSource source, string relatedData) => _available.Show(new(board, upgrade), source, relatedData);

    /// <summary>Makes the list of those that menus show anew.</summary>
    public void BuildAvailableBoards()
    {
        _available.Build();
        // Raised after the list is built, so that listeners who call GetAvailableBoards get the
        // new one.
        OnAvailableBoardsRefreshed.Raise();
    }

    private static bool IsKnown(RewardItemData reward)
    {
        var id = reward.GetBoardUpgradeId();
        // For a known board "a", both "a" and "a.default" pass, but "a.x" only if "x" is among its
        // upgrades.
        return Catalogue?.GetBoard(id.Board) is { } known && (string.IsNullOrEmpty(id.Upgrade) || id.IsDefault || known.GetUpgrade(id.Upgrade) != null);
    }

    private string GetRewardName(RewardItemData reward)
    {
        var id = reward.GetBoardUpgradeId();
        // A plain board is named by its id, an upgrade by its variation.
        return id.IsDefault ? LocalizationHelper.GetBoardName(id.Board!) : LocalizationHelper.GetBoardPowerName(GetBoardVariationData(id));
    }

    /// <summary>One item for each board, for ever: screens hold on to them.</summary>
    private AvailableBoard? Prepare(string? id)
    {
        // An unknown id gives null, which InsertBoard turns into an exception.
        if (Catalogue?.GetBoard(id) is not { } data) return null;
        // Data is required when an item is created. The next line sets it again, together with
        // State, so that a cached item follows the present game data and profile.
        if (!_boardsCache.TryGetValue(data.ID, out var item)) _boardsCache[data.ID] = item = new() { Data = data };
        (item.Data, item.State) = (data, Inventory.GetOwnedBoard(data.ID));
        // Repeated for cached items too, because the products may have changed along with the game
        // data.
        item.Initialize(GameDataManager.Instance.Products);
        return item;
    }

    private void AddDefaultBoardSources()
    {
        // Profile and game data may arrive one after the other. Until both are there nothing is
        // added, as AddOwnedBoards reads the inventory and would fail without a profile.
        if (AppManagers.Profiles.Current == null || Catalogue is not { } catalogue) return;
        foreach (var id in catalogue.DefaultBoards.StartingBoardIDs) AddSource(id, ItemSource.Default);
        AddOwnedBoards();
    }

    private void AddOwnedBoards()
    {
        foreach (var (id, entry) in Inventory.OwnedBoards)
        {
            // With "default" in front, even a board without upgrades gets its source. Board "a"
            // with the upgrade "x" yields "a.default" and "a.x".
            foreach (var upgrade in entry.Value.OwnedUpgrades.Keys.Prepend(HoverboardConstants.NoUpgrades))
                AddSource(new BoardUpgradeIdentifier(id, upgrade), ItemSource.Owned);
        }
    }

    private void OnProfileMerged(ProfileModel _)
    {
        // Comes first because it fills the map for both calls below: AddSource notes the owned
        // pieces and, for known boards, marks their upgrades for purchase.
        AddOwnedBoards();
        _available.ShowFrom(ItemSource.Owned);
        _available.ShowFrom(ItemSource.Purchase);
    }
}
