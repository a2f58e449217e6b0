/*
 * Loads the selected board and keeps two random owned ones loaded ahead. A finished load becomes a
 * Hoverboard, whose powers are turned into effects on a PowerConfig that goes to the power system,
 * and then the character's graphics get the board. Changes of the selection, its upgrades or the
 * scene's wish start the load again. If the selected board fails to load, the starting board is
 * tried once. Each loader must be released, unless it has been lent to the character with a random
 * board.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Presentation.Boards;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Character;
using MAVRO.Runner.Powers;

namespace MAVRO.Runner.Hoverboards;

/// <summary>Loads the board that the player will ride, and makes its power of what the board can do.</summary>
public sealed class MainHoverboardSystem : DataThemeSystem<MainHoverboardSystemData, HoverboardSystem>, HoverboardSystem
{
    private const int NumberOfRandomBoardPreloads = 2;
    private const string FallbackBoard = "default";

    /// <summary>
    /// A slot here and the same slot in the array of ids below belong to one board.
    /// </summary>
    private readonly HoverboardLoader?[] _randomBoardLoaders = new HoverboardLoader?[NumberOfRandomBoardPreloads];
    private readonly string[] _randomAvailableBoards = new string[NumberOfRandomBoardPreloads];
    /// <summary>
    /// Filled anew for each power that is added, and compared by effect name.
    /// </summary>
    private readonly HashSet<string> _activatedEffects = [];
    private HoverboardLoader? _runHoverboardLoader;
    /// <summary>
    /// Only the latest request is answered. A reload after a change of board sets this to null.
    /// </summary>
    private Action<bool>? _runHoverboardLoadComplete;
    private PlayerVisualInfo? _playerInfo;
    private int _nextRandomBoardIndex;

    public Hoverboard? SelectedHoverboard { get; private set; }
    public PowerConfig? SelectedHoverboardPowerConfig => _data?.DefaultHoverboardPower;
    public bool HasActiveHoverboard => Powers?.IsRegularBoardActive == true;

    private static PowerSystem? Powers => SystemProvider.Instance.GetSystem<PowerSystem>();
    private static CharacterInfo? Character => SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull();
    private static CharacterGraphicsController? Graphics => Character?.Graphics.OrNull();

    public override void Setup()
    {
        SelectedHoverboard = null;
        Listen(AppManagers.Boards.OnSelectedBoardChanged, HandleHoverboardChanged);
        Listen(AppManagers.Boards.OnBoardUpgradeStateChanged, HandleBoardUpgradesChanged);
        _playerInfo = AppManagers.Scenes.GetInfo<PlayerVisualInfo>();
        if (_playerInfo != null) Listen(_playerInfo.OnBoardChanged, OnBoardChanged);
    }

    public override void Destroy()
    {
        _runHoverboardLoader?.Release();
        foreach (var loader in _randomBoardLoaders) loader?.Release();
    }

    public (string Board, string[] Upgrades) GetBoardInfo()
    {
        // A board that the scene asks for goes before the player's selection, and its upgrades
        // come from the scene too.
        if (_playerInfo is { HasBoard: true } wanted) return (wanted.Board.Board ?? FallbackBoard, wanted.BoardUpgrades);
        var selected = AppManagers.Boards.SelectedBoard;
        return (string.IsNullOrEmpty(selected) ? FallbackBoard : selected, AppManagers.Boards.GetBoardActiveUpgrades(selected));
    }

    public void LoadSelectedRunBoard(Action<bool>? onComplete = null)
    {
        _runHoverboardLoadComplete = onComplete;
        LoadBoard(TryStartingBoard);
    }

    public void RefreshSelectedBoard()
    {
        if (string.IsNullOrEmpty(AppManagers.Boards.SelectedBoard)) EngineLog.Error("No board is currently selected, this should never happen.");
        // A selection without a state cannot be used, so the authored default takes its place.
        if (AppManagers.Boards.SelectedBoardState == null) AppManagers.Boards.SelectBoard(_data?.DefaultSet ?? FallbackBoard);
    }

    public void TurnOnBoardUpgrade(string boardId, string upgradeId) => AppManagers.Boards.TurnOnUpgrade(new(boardId, upgradeId));
    public void TurnOffBoardUpgrade(string boardId, string upgradeId) => AppManagers.Boards.TurnOffUpgrade(new(boardId, upgradeId));
    public HoverboardPowerUIVisuals? GetDefaultVisualsForPower(HoverboardPowerType type) => _data?.PowerVisuals.Find(visuals => visuals.PowerType == type);

    public void SetupRandomBoards()
    {
        for (var slot = 0; slot < NumberOfRandomBoardPreloads; slot++)
        {
            _randomBoardLoaders[slot]?.Release();
            PreloadRandomBoard(slot);
        }
    }

    /// <summary>One that is still on its way comes when it is loaded.</summary>
    public void RequestRandomOwnedHoverboard()
    {
        // Both are taken out before the slot is refilled below, which overwrites them. The refill
        // does not release the old loader, as this request now owns it.
        var (slot, id) = (_nextRandomBoardIndex, _randomAvailableBoards[_nextRandomBoardIndex]);
        if (_data == null || _randomBoardLoaders[slot] is not { } loader) return;
        PreloadRandomBoard(slot);
        // The slots take turns: 0, 1, then 0 again, so the other board has time to load.
        _nextRandomBoardIndex = (slot + 1) % NumberOfRandomBoardPreloads;
        // A controller means that the load is done. Otherwise the loader lends the board on
        // success and releases itself on failure.
        if (loader.BoardController != null) Lend(loader, id);
        else loader.SetCallbacks(() => LendLate(loader, id), loader.Release);
    }

    private void LendLate(HoverboardLoader loader, string id)
    {
        // The character may be gone or inactive by the time the board arrives, and then nobody
        // else would release the loader.
        if (Character?.Motor.IsActive == true) Lend(loader, id);
        else loader.Release();
    }

    /// <summary>The board that was loaded for it belongs to the character from then on.</summary>
    private void Lend(HoverboardLoader loader, string id)
    {
        var board = BuildBoard(loader, id);
        AddHoverboardPower(board, _data!.AlternativeHoverboardPower, _data.RandomHoverboardPowerEffect);
        Graphics?.ShowRandomHoverboard(board, loader);
    }

    private static Hoverboard BuildBoard(HoverboardLoader loader, string id) => new()
    {
        AnimationData = (loader.BoardController as RunBoardController)?.GetRunAnimationData(loader.BoardUpgradeConfigs),
        Powers = AppManagers.Boards.GetSelectedPowers(id)
    };

    private void PreloadRandomBoard(int slot)
    {
        var id = AppManagers.Boards.GetRandomOwnedBoard();
        // Also falls back when there is no board data to ask.
        if (GameDataManager.Instance.Boards?.BoardExists(id) != true) id = FallbackBoard;
        _randomAvailableBoards[slot] = id;
        _randomBoardLoaders[slot] = new(id, BoardPurpose.Run, AppManagers.Boards.GetBoardActiveUpgrades(id));
        _randomBoardLoaders[slot]!.Load();
    }

    private void LoadBoard(Action? onFailed)
    {
        var (board, upgrades) = GetBoardInfo();
        // The field is about to be overwritten, so the old loader must be let go first.
        _runHoverboardLoader?.Release();
        _runHoverboardLoader = new(board, BoardPurpose.Run, upgrades, OnLoaded, onFailed);
        _runHoverboardLoader.Load();
    }

    private void OnLoaded()
    {
        // The power is added before the graphics get the board, and the caller hears of success
        // only after both.
        SelectedHoverboard = BuildBoard(_runHoverboardLoader!, GetBoardInfo().Board);
        if (_data != null) AddHoverboardPower(SelectedHoverboard, _data.DefaultHoverboardPower, _data.DefaultHoverboardPowerEffect);
        Graphics?.SetMainHoverboard(SelectedHoverboard);
        _runHoverboardLoadComplete?.Invoke(true);
    }

    /// <summary>Every player has that one. A board that the scene asks for is not replaced.</summary>
    private void TryStartingBoard()
    {
        if (_playerInfo is { HasBoard: true })
        {
            _runHoverboardLoadComplete?.Invoke(false);
            return;
        }
        // LoadBoard reads the selection again, so it must be changed first. The second try has its
        // own failure handler, which reports false instead of coming back here, so the attempts
        // end.
        AppManagers.Profiles.Current.Boards.SetSelectedBoard(GameDataManager.Instance.Boards?.DefaultBoards.StartingBoardIDs.FirstOrDefault() ?? FallbackBoard);
        LoadBoard(onFailed: () => _runHoverboardLoadComplete?.Invoke(false));
    }

    /// <summary>A board of the same kind that is still ridden ends.</summary>
    private void AddHoverboardPower(Hoverboard board, PowerConfig config, PowerEffect baseEffect)
    {
        var (effects, pausing) = (new List<PowerEffect> { baseEffect }, (IPowerConfigBoard)config);
        // The config is reused from board to board, so the pausing of the last one's powers must
        // go before new ones are added.
        pausing.ClearRuntimePausing();
        // Must come before the templates are replaced below: the ridden board may use this same
        // config, and its old effects would be lost.
        CollectActiveEffects();
        foreach (var power in board.Powers)
        {
            // Skips a power without a known effect, and one whose effect the ridden board has
            // already. Neither adds any pausing.
            if (FindEffect(power) is not { } effect || _activatedEffects.Contains(effect.Name)) continue;
            effects.Add(effect);
            pausing.AddRuntimePausing(power.PowerType);
        }
        // The base effect is always there and comes first, even for a board without powers.
        config.EffectTemplates = [.. effects];
        Powers?.AddPower(config);
    }

    /// <summary>What the board under the character does already, the next one need not do again.</summary>
    private void CollectActiveEffects()
    {
        _activatedEffects.Clear();
        if (!HasActiveHoverboard || Powers?.GetPower(PowerConstants.PowerIdDefaultBoard) is not { } ridden) return;
        foreach (var effect in ridden.Config.EffectTemplates) _activatedEffects.Add(effect.Name);
    }

    /// <summary>
    /// An id of its own goes before the type. If nothing matches, the result is null and the power
    /// is left out.
    /// </summary>
    private PowerEffect? FindEffect(HoverboardPower power) => power.CustomPowerEffectId.Length == 0
        ? _data!.PowerEffects.Find(known => known.PowerType == power.PowerType)?.PowerEffect
        : _data!.CustomPowerEffects.Find(known => known.Id == power.CustomPowerEffectId)?.PowerEffect;

    private void HandleHoverboardChanged(AvailableBoard? board)
    {
        // The look changes at once with what is known, while the board for the run is still
        // loading.
        ShowBoard(board);
        LoadSelectedRunBoard();
    }

    private void HandleBoardUpgradesChanged(AvailableBoard? board)
    {
        ShowBoard(board);
        // Only the selected board matters for the run, and only once it has been loaded. A board
        // that is not selected merely has its look updated.
        if (AppManagers.Boards.IsSelectedBoard(board?.ID) && _runHoverboardLoader is { BoardController: not null }) LoadSelectedRunBoard();
    }

    private void OnBoardChanged(BoardUpgradeIdentifier identifier, string[] upgrades)
    {
        Graphics?.HandleBoardChanged(identifier.Board!, upgrades);
        LoadSelectedRunBoard();
    }

    private static void ShowBoard(AvailableBoard? board)
    {
        // Without a board the character keeps its present look.
        if (board != null) Graphics?.HandleBoardChanged(board.ID, board.GetActiveUpgrades());
    }
}
