using MAVRO.Presentation.Animation;

namespace MAVRO.Presentation.Boards;

/// <summary>A piece that an upgrade puts on a board.</summary>
[Authored]
public sealed class BoardAddition
{
    public SceneObject Template;
    public Vector3 Position;

    /// <summary>In degrees.</summary>
    public Vector3 Rotation;
}

/// <summary>What an upgrade changes about the look of a board, and of who rides it.</summary>
public sealed class BoardUpgradeConfig : DataAsset
{
    [Authored] private List<BoardAddition> _modelAdditions = [], _menuAdditions = [], _runAdditions = [], _thumbnailAdditions = [];

    /// <summary>Hides the part of the board that it replaces.</summary>
    [Authored] public bool DisableOptionalBaseModel { get; private set; }
    public IReadOnlyList<BoardAddition> ModelAdditions => _modelAdditions;
    public IReadOnlyList<BoardAddition> MenuVfx => _menuAdditions;
    public IReadOnlyList<BoardAddition> RunVfx => _runAdditions;
    public IReadOnlyList<BoardAddition> ThumbnailAdditions => _thumbnailAdditions;

    /// <summary>Of several upgrades, the animations of the highest count.</summary>
    [Authored] public uint AnimationPriority { get; private set; }
    [Authored] public HoverboardAnimationData? RunAnimationData { get; private set; }
    [Authored] public AnimatorStateConstraints? MenuIntroAnimations { get; private set; }
    [Authored] public AnimatorStateConstraints? MenuIdleAnimations { get; private set; }
    [Authored] public AnimatorStateConstraints? MenuUnlockAnimations { get; private set; }
}
