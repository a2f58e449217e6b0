using MAVRO.DevTools.NewArt;
using MAVRO.Engine.Animation;
using MAVRO.Presentation.Characters;

namespace MAVRO.DevTools.Studio;

/// <summary>Who and what can be looked at: read once from the content folders, whether or not the game data know it.</summary>
public static class AnimPreviewerSelectorHelper
{
    private static Dictionary<string, List<string>>? _charactersData, _boardsData;
    private static Dictionary<string, CharacterPreviewData>? _characterPreviewData;
    private static List<string>? _allCharacterAnimationNames;

    private static Dictionary<string, List<string>> Characters => _charactersData ?? InitAvailableCharacters();
    private static Dictionary<string, List<string>> Boards => _boardsData ?? InitAvailableBoards();

    private static Dictionary<string, CharacterPreviewData> Previews =>
        _characterPreviewData ??= Characters.ToDictionary(found => found.Key.ToLowerInvariant(), found => new CharacterPreviewData(found.Key, found.Value));

    public static List<string> GetCharactersList() => [.. Characters.Keys];

    /// <summary>In the order of <see cref="GetCharactersList"/>.</summary>
    public static List<List<string>> GetOutfitsList() => [.. Characters.Values];

    /// <summary>None before somebody asked for the list.</summary>
    public static List<string>? GetCharacterOutfits(string id) => _charactersData?.GetValueOrDefault(id);
    public static CharacterConfig? GetCharacterConfig(string id) => Previews.GetValueOrDefault(id.ToLowerInvariant())?.Config;

    public static List<string> GetBoardsList() => [.. Boards.Keys];

    /// <inheritdoc cref="GetCharacterOutfits"/>
    public static List<string>? GetBoardUpgrades(string? id) => string.IsNullOrEmpty(id) ? null : _boardsData?.GetValueOrDefault(id);

    public static List<string> GetCharacterAnimationsFor(string characterID) => [.. Previews.GetValueOrDefault(characterID.ToLowerInvariant())?.AnimationNames ?? []];

    /// <summary>Of everybody. The first one that has this character's name in it comes to the front, and stays there.</summary>
    public static List<string> GetAllCharacterAnimations(string initialSelectedCharacter)
    {
        var names = _allCharacterAnimationNames ??= [.. Previews.Values.SelectMany(preview => preview.AnimationNames)];
        var wanted = initialSelectedCharacter.Length > 0 ? names.FindIndex(name => name.Contains(initialSelectedCharacter, StringComparison.OrdinalIgnoreCase)) : -1;
        if (wanted < 0) return names;
        var first = names[wanted];
        names.RemoveAt(wanted);
        names.Insert(0, first);
        return names;
    }

    public static AnimationClip? GetCharacterAnimationClip(string charID, string clipName) => Previews.GetValueOrDefault(charID)?.Clips.Find(clip => clip.Name == clipName);

    /// <summary>The clip of whoever has one of that name first.</summary>
    public static AnimationClip? GetCharacterAnimationClip(string clipName) =>
        Previews.Values.SelectMany(preview => preview.Clips).FirstOrDefault(clip => clip.Name == clipName);

    /// <summary>Looks into the folders again.</summary>
    public static Dictionary<string, List<string>> InitAvailableCharacters()
    {
        (_characterPreviewData, _allCharacterAnimationNames) = (null, null);
        return _charactersData = ById(DebugContentInjector.FindCharacters());
    }

    /// <inheritdoc cref="InitAvailableCharacters"/>
    public static Dictionary<string, List<string>> InitAvailableBoards() => _boardsData = ById(DebugContentInjector.FindBoards());

    /// <summary>Who lies in two folders has what is in both.</summary>
    private static Dictionary<string, List<string>> ById(IEnumerable<(string Id, List<string> Skins)> found) =>
        found.GroupBy(one => one.Id).ToDictionary(all => all.Key, all => all.SelectMany(one => one.Skins).Distinct().ToList());
}
