/*
 * Builds the look of a board from its upgrades. Initialize takes the upgrade configurations and,
 * if they differ from the current ones, calls Refresh, which destroys the old pieces and copies
 * new ones below _root. Subclasses take part through two hooks at the end of Refresh: one adds
 * pieces for their purpose, the other sets up logic that may depend on those pieces. Both read
 * _activeConfigs.
 */
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Boards;

/// <summary>The model of a board: itself, and the pieces of its upgrades.</summary>
public abstract class BoardController : Component, IModelOffsetProvider
{
    /// <summary>Upgrades may hide it.</summary>
    [Authored] private SceneObject? _optionalBaseModel;

    /// <summary>Pieces hang on it, and screens move it.</summary>
    [Authored] private Transform _root;
    /// <summary>
    /// The caller's array itself, not a copy. Entries may be null, so loops use upgrade?.
    /// </summary>
    protected BoardUpgradeConfig?[] _activeConfigs = [];
    /// <summary>
    /// Each piece copied since the last Refresh. A piece that is missing here would survive the
    /// next one.
    /// </summary>
    private List<SceneObject> _currentAdditions = [];

    public virtual IReadOnlyList<MenuModelTransformOffset> Offsets => [];

    public void Initialize(BoardUpgradeConfig?[] configurations)
    {
        // Compares with the old array, so it has to come before the assignment. Order counts: [A,
        // B] after [B, A] builds anew, [A, B] after [A, B] doesn't.
        if (!NeedsRefresh(configurations)) return;
        _activeConfigs = configurations;
        Refresh();
    }

    /// <summary>Without upgrades there is no telling whether the board was ever put together.</summary>
    public bool NeedsRefresh(BoardUpgradeConfig?[] configurations) => configurations.Length == 0 || !configurations.SequenceEqual(_activeConfigs);

    public void Refresh()
    {
        // A piece may have been destroyed elsewhere, and OrNull skips it.
        foreach (var addition in _currentAdditions) addition.OrNull()?.Destroy();
        _currentAdditions = [];
        foreach (var upgrade in _activeConfigs) Add(upgrade?.ModelAdditions);
        if (_optionalBaseModel.IsAlive()) _optionalBaseModel.Active = ShouldDisplayOptionalBaseModel();
        // Comes before RefreshLogic, because MenuBoardController searches there for a component
        // that one of these pieces may bring.
        RefreshPurposeSpecificAdditions();
        RefreshLogic();
    }

    /// <summary>
    /// A single upgrade with the flag is enough to hide it. Null entries don't match, so a board
    /// without upgrades shows it.
    /// </summary>
    public bool ShouldDisplayOptionalBaseModel() => !Array.Exists(_activeConfigs, upgrade => upgrade is { DisableOptionalBaseModel: true });

    public void ApplyModelOffsetForScreen(MenuModelPlacement placement) => MenuModelTransformOffset.TryToApplyOffset(this, placement, _root);

    protected virtual void RefreshPurposeSpecificAdditions() { }

    protected virtual void RefreshLogic() { }

    protected void Add(IReadOnlyList<BoardAddition>? additions)
    {
        foreach (var addition in additions ?? []) AddFromAddition(addition);
    }

    protected void AddFromAddition(BoardAddition addition)
    {
        // Position and rotation are set after the copy hangs below _root, as they are relative to
        // it.
        var piece = addition.Template.Copy(_root.SceneObject);
        (piece.Transform.LocalPosition, piece.Transform.LocalAngles) = (addition.Position, addition.Rotation);
        _currentAdditions.Add(piece);
    }
}

/// <summary>A board in a small picture.</summary>
public sealed class ThumbnailBoardController : BoardController
{
    [Authored] private List<MenuModelTransformOffset> _screenOffsets = [];

    public override IReadOnlyList<MenuModelTransformOffset> Offsets => _screenOffsets;

    protected override void RefreshPurposeSpecificAdditions()
    {
        foreach (var upgrade in _activeConfigs) Add(upgrade?.ThumbnailAdditions);
    }
}
