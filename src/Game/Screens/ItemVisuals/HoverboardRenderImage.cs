/*
 * Loads a board with its upgrade and shows it through a RenderImage. ShowBoard compares the wanted
 * board with CurrentBoard, drops the old model and loader and starts a new load; OnLoaded then
 * makes the model, fits it in and turns the picture on. SetRenderElements has to come before
 * ShowBoard for the model to stand on the host's root, and Cleanup takes that root back.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Geometry;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.Boards;
using MAVRO.Presentation.Characters;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>A board in a picture of the UI. Its model stands on the host's ground while it is shown.</summary>
public sealed class HoverboardRenderImage : Component, IContentRenderImage
{
    [Authored] private RenderImage _renderImage;
    [Authored] private SceneObject _boardModelRoot;

    /// <summary>Where the board itself hangs, if not on its root.</summary>
    [Authored] private SceneObject? _boardModelParent;
    [Authored] private SceneObject? _thinkingOverlay;
    [Authored] private BoardPurpose _boardPurpose;
    [Authored] private MenuModelPlacement _placement;
    [Authored] private bool _renderOneFrame = true;

    /// <summary>What reaches further from its middle is shown smaller, so that no end leaves the picture while it turns.</summary>
    [Authored] private float _longestReach = 5.3f;
    private SceneObject? _modelRoot;
    private HoverboardLoader? _loader;
    private BoardController? _boardController;

    public BoardUpgradeIdentifier CurrentBoard { get; private set; } = BoardUpgradeIdentifier.None;

    public void SetRenderElements(Camera renderCamera, SceneObject modelRoot) => (_renderImage.Camera, _modelRoot) = (renderCamera, modelRoot);

    public void ShowBoard(string boardId, string? upgradeId)
    {
        if (_modelRoot.IsAlive()) _boardModelRoot.SetParent(_modelRoot, keepWorld: false);
        var wanted = new BoardUpgradeIdentifier(boardId, upgradeId);
        // The same board isn't loaded twice. While its load still runs there is no controller, so
        // the picture has no target until OnLoaded calls ShowModel again.
        if (CurrentBoard.Equals(wanted))
        {
            ShowModel();
            return;
        }
        _boardController.OrNull()?.SceneObject.Destroy();
        (_boardController, CurrentBoard) = (null, wanted);
        _loader?.Release();
        if (GameDataManager.Instance.Boards?.GetBoard(boardId) is not { } board)
        {
            EngineLog.Error($"There is no board '{boardId}' to show.");
            return;
        }
        _thinkingOverlay.OrNull()?.Active = true;
        // A missing upgrade becomes an empty list, not a list with an empty id in it.
        _loader = new(board.ID, _boardPurpose, string.IsNullOrEmpty(upgradeId) ? [] : [upgradeId], OnLoaded);
        _loader.Load();
    }

    public void Cleanup()
    {
        // Brings the root home, or it would stay behind on the host's when this component goes.
        _boardModelRoot.OrNull()?.SetParent(SceneObject, keepWorld: false);
        (_renderImage.Enabled, _renderImage.Target) = (false, null);
        // With CurrentBoard back at None, the next ShowBoard loads afresh, even for the board
        // shown last.
        _loader?.Release();
        (_loader, CurrentBoard) = (null, BoardUpgradeIdentifier.None);
    }

    protected override void OnDestroyed() => _loader?.Release();

    private void OnLoaded()
    {
        _thinkingOverlay.OrNull()?.Active = false;
        _boardController = _loader!.InstantiateAt(_boardModelParent.OrNull() ?? _boardModelRoot);
        // FitIn writes the local position and scale outright, so it comes before the offset for
        // the screen.
        FitIn(_boardController.Transform);
        _boardController.ApplyModelOffsetForScreen(_placement);
        _boardController.SceneObject.SetLayerRecursively(_boardModelRoot.Layer);
        _renderImage.RenderOneFrame = _renderOneFrame;
        ShowModel();
    }

    private void FitIn(Transform board)
    {
        // The corners start inside out, so that the first box replaces both.
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var part in board.SceneObject.GetAllBelow<MeshRenderer>())
            if (part.Mesh is { Bounds: var box }) (low, high) = (Vector3.Min(low, box.Min), Vector3.Max(high, box.Max));
        var half = (high - low) / 2;
        // The wider of X and Z counts, as either may face the camera while the board turns. Half
        // sizes of 1, 3 and 4 reach 5, and 5.3 / 5 is above 1, so the size stays; 1, 6 and 8 reach
        // 10 and give 0.53. The position is the box's middle, negated and scaled alike, which
        // brings that middle to the parent's origin.
        var scale = MathF.Min(1, _longestReach / new Vector2(MathF.Max(half.X, half.Z), half.Y).Length());
        (board.LocalPosition, board.LocalScale) = ((low + high) / -2 * scale, new(scale));
    }

    private void ShowModel() => (_renderImage.Enabled, _renderImage.Target) = (true, _boardController.OrNull()?.SceneObject);
}
