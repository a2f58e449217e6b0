/*
 * Puts an outfit on a character model through ICharacterGraphics, in a variant for the track, for
 * menus or for waiting. The base applies visuals, eyes and props. The menu and idle variants
 * replace that whole path without calling the base, so a step added there must be added to them
 * too. Run data, such as the animator and its state events, is just exposed here for a caller to
 * read. IdToOutfitConfig and FallbackId build the ids for a character, outfit and mode.
 */
using System.Globalization;
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Animation;

namespace MAVRO.Presentation.Characters;

/// <summary>An outfit for one use: on the track, in menus, or waiting.</summary>
public interface ICharacterOutfitConfig
{
    void ApplyToCharacter(ICharacterGraphics graphics, bool useOutfitAnimator, bool spawnProps);
}

public abstract class OutfitBaseConfig : DataAsset, ICharacterOutfitConfig
{
    private const string DefaultOutfit = "default";

    [Authored] protected CharacterOutfitVisuals _visuals = new();
    [Authored] protected CharacterEyesConfig? _eyeConfig;
    [Authored] protected SceneObject? _props;

    /// <summary>
    /// A null or empty outfit becomes "default": ("pellor", null, Menu) gives pellor_default_Menu.
    /// The name of the enum member is part of the id, so renaming one changes the ids.
    /// </summary>
    public static string IdToOutfitConfig(string characterId, string? outfitId, OutfitVisualMode mode) =>
        string.Create(CultureInfo.InvariantCulture, $"{characterId}_{(string.IsNullOrEmpty(outfitId) ? DefaultOutfit : outfitId)}_{mode}");

    /// <summary>Stands in for an outfit that can't be loaded.</summary>
    public static string FallbackId(OutfitVisualMode mode) => $"silhouette_default_{mode}";

    /// <summary>
    /// Ignores useOutfitAnimator: a run outfit sets no controller here and leaves RunAnimator to be
    /// read.
    /// </summary>
    public virtual void ApplyToCharacter(ICharacterGraphics graphics, bool useOutfitAnimator, bool spawnProps)
    {
        graphics.ApplyVisuals(_visuals);
        graphics.ConfigureEyes(_eyeConfig);
        if (spawnProps) graphics.AddProps(_props);
    }
}

public interface ICharacterOutfitRunConfig
{
    ModelAttachPointType? IdleGadgetAttachPoint { get; }

    /// <summary>What the character plays with before the run.</summary>
    SceneObject? IdleGadgetTemplate { get; }
    AnimatorController? RunAnimator { get; }
    IReadOnlyList<CharacterAnimatorStateEvents> RunAnimatorStateEvents { get; }
}

public sealed class OutfitRunConfig : OutfitBaseConfig, ICharacterOutfitRunConfig
{
    [Authored] private List<CharacterAnimatorStateEvents> _runAnimatorStateEvents = [];

    [Authored] public ModelAttachPointType? IdleGadgetAttachPoint { get; private set; }
    [Authored] public SceneObject? IdleGadgetTemplate { get; private set; }
    [Authored] public AnimatorController? RunAnimator { get; set; }
    public IReadOnlyList<CharacterAnimatorStateEvents> RunAnimatorStateEvents => _runAnimatorStateEvents;
}

public interface ICharacterOutfitMenuConfig { AnimatorController? MenuAnimator { get; } }

public sealed class OutfitMenuConfig : OutfitBaseConfig, ICharacterOutfitMenuConfig, IModelOffsetProvider
{
    [Authored] private int _animatorIndexParameter;
    [Authored] private bool _customizePoseVisuals;
    [Authored] private CharacterOutfitVisuals _visualsForPoseAnimator = new();
    [Authored] private bool _showPropsForMenuAnimator;
    [Authored] private List<MenuModelTransformOffset> _screenOffsets = [];

    [Authored] public AnimatorController? PoseAnimator { get; set; }
    [Authored] public AnimatorController? MenuAnimator { get; private set; }
    public IReadOnlyList<MenuModelTransformOffset> Offsets => _screenOffsets;

    public override void ApplyToCharacter(ICharacterGraphics graphics, bool useOutfitAnimator, bool spawnProps)
    {
        graphics.ApplyVisuals(_visuals);
        graphics.ConfigureEyes(_eyeConfig);
        // Under another animator than the outfit's, pose visuals, PoseAnimator and OutfitIndex are
        // left alone, and props need both _showPropsForMenuAnimator and spawnProps.
        if (!useOutfitAnimator)
        {
            if (_showPropsForMenuAnimator && spawnProps) graphics.AddProps(_props);
            return;
        }
        // Goes on after _visuals, so where both set the same thing the pose has the last word.
        if (_customizePoseVisuals) graphics.ApplyVisuals(_visualsForPoseAnimator);
        if (spawnProps) graphics.AddProps(_props);
        graphics.ApplyAnimatorController(PoseAnimator);
        graphics.OutfitIndex = _animatorIndexParameter;
    }

    public void ApplyModelOffsetForScreen(MenuModelPlacement placement, Transform modelRoot) => MenuModelTransformOffset.TryToApplyOffset(this, placement, modelRoot);
}

/// <summary>Marks what waiting characters wear.</summary>
public interface ICharacterOutfitIdleConfig;

public sealed class OutfitIdleConfig : OutfitBaseConfig, ICharacterOutfitIdleConfig
{
    [Authored] private int _animatorIndexParameter;

    [Authored] public AnimatorController? IdleAnimator { get; set; }

    public override void ApplyToCharacter(ICharacterGraphics graphics, bool useOutfitAnimator, bool spawnProps)
    {
        graphics.ApplyVisuals(_visuals);
        // Set whatever useOutfitAnimator says, unlike in the menu variant. The controller goes on
        // before OutfitIndex in both.
        graphics.ApplyAnimatorController(IdleAnimator);
        if (spawnProps) graphics.AddProps(_props);
        graphics.OutfitIndex = _animatorIndexParameter;
        graphics.ConfigureEyes(_eyeConfig);
    }
}
