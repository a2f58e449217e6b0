/*
 * Loads, spawns and shows hoverboards. The player's own board and a random one have separate
 * slots, so a random board can come and go while the own one is only hidden. LoadHoverboard hands
 * the request to a HoverboardLoader, and Spawn copies the loaded board to the attach point, so
 * CharacterAttachPoints must be set by then. Spawn hides both boards first and leaves the new one
 * as the board on show.
 */
using MAVRO.Base.Geometry;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Boards;
using MAVRO.Track.World;

namespace MAVRO.Presentation.Characters;

public sealed partial class CharacterPropsController
{
    private SceneObject? _hoverboard, _randomHoverboard;
    private HoverboardLoader? _boardLoader;

    /// <summary>That of the board put on last.</summary>
    public BoardController? BoardController { get; private set; }
    public SceneObject? CurrentHoverboard => _randomHoverboard.OrNull() ?? _hoverboard.OrNull();

    /// <summary>Ends an earlier request. Nothing is shown yet.</summary>
    public void LoadHoverboard(string boardId, BoardPurpose purpose, string[] upgradeIds, Action? success, Action? failure)
    {
        CleanLoadRequest();
        _boardLoader = new(boardId, purpose, upgradeIds, success, failure);
        _boardLoader.Load();
    }

    public void LoadAndSpawnHoverboard(string boardId, BoardPurpose purpose, string[] upgradeIds, Action? success) =>
        LoadHoverboard(boardId, purpose, upgradeIds, () =>
        {
            // The field is read when the load succeeds. LoadHoverboard sets it before it calls
            // Load, so it is there even if success comes at once.
            Spawn(_boardLoader!, null, isRandom: false);
            success.Raise();
        }, null);

    public void CleanLoadRequest()
    {
        _boardLoader?.Release();
        _boardLoader = null;
    }

    /// <summary>Makes the board anew if other upgrades are wanted.</summary>
    public void SpawnBoardWithUpgrades(string[] upgradeIds)
    {
        // Without a loaded board there is nothing to copy, and the call does nothing.
        if (_boardLoader is not { BoardController: not null }) return;
        var upgrades = _boardLoader.GetLoadedUpgradeConfigs(upgradeIds)!;
        // The present board is kept only if it and its controller are alive and the controller
        // sees no need to refresh for these upgrades.
        var isUpToDate = _hoverboard.IsAlive() && BoardController.OrNull() is { } shown && !shown.NeedsRefresh([.. upgrades]);
        if (!isUpToDate) Spawn(_boardLoader, upgrades, isRandom: false);
    }

    public void SpawnRandomHoverboard(HoverboardLoader loader) => Spawn(loader, null, isRandom: true);

    /// <summary>Both kinds stay as they are until they are shown again, as after a flight.</summary>
    public void HideHoverboard()
    {
        if (_randomHoverboard.IsAlive()) _randomHoverboard.Active = false;
        if (_hoverboard.IsAlive()) _hoverboard.Active = false;
    }

    /// <summary>The random board, if it is wanted and there is one; else the player's own.</summary>
    public void ShowHoverboard(bool randomBoard)
    {
        HideHoverboard();
        var shown = randomBoard ? CurrentHoverboard : _hoverboard.OrNull();
        if (shown != null) shown.Active = true;
    }

    /// <summary>Its time is up.</summary>
    public void RemoveRandomHoverboard()
    {
        _randomHoverboard.OrNull()?.Destroy();
        _randomHoverboard = null;
    }

    public List<Renderer>? GetCurrentHoverboardRenderers() => CurrentHoverboard?.GetAllBelow<Renderer>();

    private void Spawn(HoverboardLoader loader, List<BoardUpgradeConfig>? upgrades, bool isRandom)
    {
        HideHoverboard();
        // Throws if the loader has no board, before either slot is changed.
        var board = InstantiateProp(loader.BoardController?.SceneObject, _hoverboardAttachPoint);
        BoardController = board.Get<BoardController>()!;
        // Upgrades passed in win over those the loader brought; with neither, the board gets an
        // empty list.
        BoardController.Initialize([.. upgrades ?? loader.BoardUpgradeConfigs ?? []]);
        if (isRandom)
        {
            // Only the earlier board of the same kind is destroyed, and only once its successor
            // exists.
            _randomHoverboard.OrNull()?.Destroy();
            _randomHoverboard = board;
        }
        else
        {
            _hoverboard.OrNull()?.Destroy();
            _hoverboard = board;
        }
        // The check looks at the topmost object alone; if that is on the UI3D layer already, the
        // objects below it are left as they are.
        if (board.Layer.Mask != Layers.UI3D.Mask) board.SetLayerRecursively(new(Layers.UI3D.Value));
    }
}
