/*
 * Shows one board at a time below _modelRoot. ShowHoverboard starts a loader for the menu version,
 * and OnBoardLoaded swaps the old model for the new one once it arrives.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Geometry;
using MAVRO.Base.Logging;

namespace MAVRO.Presentation.Boards;

/// <summary>Shows a board without a rider.</summary>
public sealed class MenuHoverboardContainer : Component
{
    [Authored] private SceneObject _modelRoot;
    private HoverboardLoader? _loader;
    private BoardController? _boardController;

    /// <summary>The board of before stays until this one is there.</summary>
    public void ShowHoverboard(string boardId, string? upgradeId)
    {
        // With no board data or an unknown id, the current board and its loader stay as they are.
        if (GameDataManager.Instance.Boards?.GetBoard(boardId) is not { } board)
        {
            EngineLog.Info("[MenuHoverboardContainer]::Avoiding load of board because it doesn't exist in the game data");
            return;
        }
        // Also silences a load that is still under way, so that a late board can't replace the
        // newer choice.
        _loader?.Release();
        _loader = new(board.ID, BoardPurpose.Menu, string.IsNullOrEmpty(upgradeId) ? [] : [upgradeId], OnBoardLoaded);
        _loader.Load();
    }

    protected override void OnDestroyed() => _loader?.Release();

    private void OnBoardLoaded()
    {
        _boardController.OrNull()?.SceneObject.Destroy();
        _boardController = _loader!.InstantiateAt(_modelRoot);
        // The copy takes the layer of this object's parent, or of this object at the top level,
        // with all its children.
        _boardController.SceneObject.SetLayerRecursively((SceneObject.Parent ?? SceneObject).Layer);
    }
}
