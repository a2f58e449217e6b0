/*
 * Loads a board's template and the configurations of its upgrades, then builds boards from them.
 * The constructor registers the assets, Load starts the requests, and OnLoaded fills
 * BoardController and BoardUpgradeConfigs before it calls the success callback. Only then can
 * InstantiateAt be used. Release ends the listening and gives the assets back.
 */
using System.Globalization;
using MAVRO.Content.Assets;

namespace MAVRO.Presentation.Boards;

/// <summary>Loads a board with its upgrades. Made anew for every board that is shown.</summary>
public sealed class HoverboardLoader
{
    private const string Default = "default";

    private readonly AbstractAssetLoaderGroup _loader;
    private readonly string _boardId;
    private readonly string[] _upgradeIds;
    private readonly BoardPurpose _purpose;
    private Action? _onSuccess, _onFailed;

    public HoverboardLoader(string boardId, BoardPurpose purpose, string[] upgradeIds, Action? onSuccess = null, Action? onFailed = null)
    {
        _boardId = boardId;
        _purpose = purpose;
        _upgradeIds = upgradeIds;
        _onSuccess = onSuccess;
        _onFailed = onFailed;
        _loader = new(this);
        _loader.Register<SceneObject>(BoardTemplateId(boardId, purpose));
        // Registers by the same HasConfig test that OnLoaded uses, so that only registered ids are
        // asked for later.
        foreach (var id in upgradeIds)
            if (HasConfig(id)) _loader.Register<BoardUpgradeConfig>(UpgradeConfigId(boardId, id));
    }

    /// <summary>That of the loaded template. None before.</summary>
    public BoardController? BoardController { get; private set; }
    public List<BoardUpgradeConfig>? BoardUpgradeConfigs { get; private set; }

    public static string BoardTemplateId(string boardId, BoardPurpose purpose) => BoardTemplateId(boardId, purpose.ToString());
    /// <summary>
    /// Lower case throughout: board "Foo" for Run gives "board_foo_run". The invariant culture
    /// keeps ids the same on every device.
    /// </summary>
    public static string BoardTemplateId(string boardId, string purpose) => string.Create(CultureInfo.InvariantCulture, $"board_{boardId}_{purpose}").ToLowerInvariant();
    public static string UpgradeConfigId(string boardId, string upgradeId) => string.Create(CultureInfo.InvariantCulture, $"upgrade_{boardId}_{upgradeId}").ToLowerInvariant();

    public void SetCallbacks(Action? onSuccess, Action? onFailed) => (_onSuccess, _onFailed) = (onSuccess, onFailed);

    public void Load()
    {
        // Listens before the requests start, so that even a load that finishes at once is heard.
        _loader.OnRequestsSuccess += OnLoaded;
        _loader.OnRequestsError += OnFailed;
        _loader.Load();
    }

    public void Release()
    {
        // Stops listening first, so that a released loader no longer reaches its callbacks.
        _loader.OnRequestsSuccess -= OnLoaded;
        _loader.OnRequestsError -= OnFailed;
        _loader.ReleaseAll();
    }

    public string? GetFirstFailed() => _loader.GetFirstFailed();

    /// <summary>
    /// Needs a successful load with a template, as both properties are null before. The board gets
    /// an array of its own, so later changes to the list don't reach it.
    /// </summary>
    public BoardController InstantiateAt(SceneObject parent)
    {
        var board = BoardController!.Copy(parent);
        board.Initialize([.. BoardUpgradeConfigs!]);
        return board;
    }

    /// <summary>Those whose names end with one of the ids, id by id. None before the board was loaded.</summary>
    public List<BoardUpgradeConfig>? GetLoadedUpgradeConfigs(string[] upgradeIds)
    {
        if (BoardUpgradeConfigs is not { } loaded) return null;
        // A configuration that ends with two of the ids is listed twice: "upgrade_x_12" matches
        // both "2" and "12".
        return [.. upgradeIds.SelectMany(id => loaded.Where(upgrade => upgrade.Name.EndsWith(id, StringComparison.InvariantCultureIgnoreCase)))];
    }

    /// <summary>
    /// Ids that are empty or contain "default" stand for the plain board and load nothing.
    /// </summary>
    private static bool HasConfig(string id) => id.Length > 0 && !id.Contains(Default);

    private void OnLoaded()
    {
        BoardController = _loader.GetAsset<SceneObject>(BoardTemplateId(_boardId, _purpose))?.Get<BoardController>();
        var upgrades = _upgradeIds.Where(HasConfig).Select(id => _loader.GetAsset<BoardUpgradeConfig>(UpgradeConfigId(_boardId, id)));
        // Configurations that weren't found are dropped, so positions here need not match those in
        // _upgradeIds.
        BoardUpgradeConfigs = [.. upgrades.OfType<BoardUpgradeConfig>()];
        // Raised last, because MenuHoverboardContainer instantiates the board from within this
        // callback.
        _onSuccess.Raise();
    }

    private void OnFailed() => _onFailed.Raise();
}
