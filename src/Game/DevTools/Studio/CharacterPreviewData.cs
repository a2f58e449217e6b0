using MAVRO.Content;
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Characters;

namespace MAVRO.DevTools.Studio;

/// <summary>What there is of one character. Models are large, so its looks and clips are read when somebody asks.</summary>
public sealed class CharacterPreviewData(string id, IReadOnlyList<string> outfits)
{
    /// <summary>For outfits that bring no animations of their own.</summary>
    private const string UsualRunAnimator = "animators/run";

    /// <summary>The name of the folder, in small letters.</summary>
    public string FolderName { get; } = id.ToLowerInvariant();

    public CharacterConfig Config => field ??= new()
    {
        CharacterId = id,
        Outfits = [.. outfits.Select(outfit => new CharacterOutfit
        {
            OutfitId = outfit,
            Run = Get<OutfitBaseConfig>(outfit, OutfitVisualMode.Run),
            Idle = Get<OutfitIdleConfig>(outfit, OutfitVisualMode.Idle),
            Menu = Get<OutfitMenuConfig>(outfit, OutfitVisualMode.Menu)
        })],
    };

    /// <summary>All that they do in runs and in menus, each once.</summary>
    public List<AnimationClip> Clips => field ??= FindClips();

    public List<string> AnimationNames => field ??= Clips.ConvertAll(clip => clip.Name);

    private List<AnimationClip> FindClips()
    {
        if (outfits.Count == 0) return [];
        var run = Get<OutfitBaseConfig>(outfits[0], OutfitVisualMode.Run) as ICharacterOutfitRunConfig;
        var menu = Get<OutfitMenuConfig>(outfits[0], OutfitVisualMode.Menu);
        AnimatorController?[] controllers = [run?.RunAnimator ?? GameContent.Library.Get<AnimatorController>(UsualRunAnimator), menu?.MenuAnimator];
        var clips = controllers.OfType<AnimatorController>().SelectMany(controller => controller.Clips);
        return [.. clips.DistinctBy(clip => clip.Name).OrderBy(clip => clip.Name, StringComparer.Ordinal)];
    }

    private T? Get<T>(string outfit, OutfitVisualMode mode) where T : OutfitBaseConfig
    {
        var key = OutfitBaseConfig.IdToOutfitConfig(id, outfit, mode);
        var found = GameContent.Library.Ids.FirstOrDefault(known => Path.GetFileName(known).Equals(key, StringComparison.OrdinalIgnoreCase));
        return found == null ? null : GameContent.Library.Get<T>(found);
    }
}
