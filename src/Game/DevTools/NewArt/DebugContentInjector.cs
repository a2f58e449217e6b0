using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;

namespace MAVRO.DevTools.NewArt;

/// <summary>
/// Finds couriers, outfits, boards and their extras in the content folders, by the names of their files,
/// and lets developers try those that the game data doesn't know yet.
/// <para>
/// The game's own lie together in <c>outfits</c> and <c>boards</c>. What is still being tried may come in a folder of its own:
/// <c>Art/Characters/Rosa/Outfits/Rosa_Default_Run.xml</c>.
/// </para>
/// </summary>
public static partial class DebugContentInjector
{
    internal const string BaseCharactersContentPath = "Art/Characters", OutfitsFolder = "Outfits";
    internal const string BaseHoveboardsContentPath = "Art/Boards", TemplatesFolder = "Templates", VariantsFolder = "Upgrades";

    private const string separator = "_", separatorDot = ".", UpgradePrefix = "Upgrade", BoardPrefix = "Board";
    private const string OwnOutfits = "outfits", OwnBoards = "boards", StandIn = "silhouette";
    private const int NewContentPriority = 1000;

    /// <param name="checkVersusData">Only those that the data lack, or some of whose outfits they lack.</param>
    public static List<CharacterData> GetNewCharactersFromContent(CharacterDataCollection characters, bool checkVersusData = true)
    {
        var wanted = FindCharacters().Where(found => !checkVersusData || ShouldAddCharacter(characters.GetCharacter(found.Id), found.Skins));
        return [.. wanted.Select(found => CharacterData.CreateCharacterDataFromID(found.Id, found.Skins, NewContentPriority))];
    }

    /// <inheritdoc cref="GetNewCharactersFromContent"/>
    public static List<BoardData> GetNewBoardsFromContent(BoardDataCollection boards, bool checkVersusData = true)
    {
        var wanted = FindBoards().Where(found => !checkVersusData || ShouldAddBoard(boards.GetBoard(found.Id), found.Skins));
        return [.. wanted.Select(found => BoardData.CreateBoardDataFromID(found.Id, found.Skins, NewContentPriority))];
    }

    /// <summary>The first word of the first file: <c>Pellor_Street_Run.xml</c> belongs to <c>pellor</c>.</summary>
    public static string? GetCharacterIdFromFile(string folder) => FilesOf(folder).FirstOrDefault() is { } file ? FirstWordOf(file) : null;

    /// <summary>Each once, in the order of the files.</summary>
    public static List<string> GetCharacterOutfitsFromDirectory(string folder)
    {
        var outfits = new List<string>();
        foreach (var file in FilesOf(folder))
        {
            var id = ExtractIdFromFileName(file, separator);
            if (string.IsNullOrEmpty(id))
                AppLegacyLoggers.Instance.Validation.Warning($" Couldn't extract outfit ID for : {folder} - Recheck wheter the files follow the naming convention!");
            else if (!outfits.Contains(id))
                outfits.Add(id);
        }
        return outfits;
    }

    /// <summary>What stands between the first and the last separator, or null.</summary>
    public static string? ExtractIdFromFileName(string fileName, string separator)
    {
        var (first, last) = (fileName.IndexOf(separator, StringComparison.Ordinal), fileName.LastIndexOf(separator, StringComparison.Ordinal));
        return first >= 0 && first < last ? GetIdToLower(fileName[(first + separator.Length)..last]) : null;
    }

    /// <summary>Files may begin with a capital, ids never do.</summary>
    public static string GetIdToLower(string id) => id.Length > 0 && char.IsUpper(id[0]) ? char.ToLowerInvariant(id[0]) + id[1..] : id;

    public static string? ExtractBoardIdFromPath(string folder, string prefix)
    {
        if (!Directory.Exists(folder)) return "";
        var files = FilesOf(folder).Where(file => file.Contains(prefix, StringComparison.OrdinalIgnoreCase));
        return files.Select(file => ExtractIdFromFileName(file, separator)).FirstOrDefault(id => !string.IsNullOrEmpty(id));
    }

    public static List<string> GetBoarVariantsFromDirectory(string folder) => Directory.Exists(folder) ? VariantsAmong(FilesOf(folder)) : [];

    /// <summary>Everybody whose looks lie in the content folders, with what they wear.</summary>
    internal static IEnumerable<(string Id, List<string> Skins)> FindCharacters()
    {
        var own = FilesOf(Path.Combine(AppCore.DataPath, OwnOutfits)).Where(file => ExtractIdFromFileName(file, separator) != null);
        foreach (var files in own.GroupBy(file => FirstWordOf(file)!))
            if (files.Key != StandIn) yield return (files.Key, [.. files.Select(file => ExtractIdFromFileName(file, separator)!).Distinct()]);
        foreach (var folder in FoldersOf(BaseCharactersContentPath))
        {
            var outfits = Path.Combine(folder, OutfitsFolder);
            if (!Directory.Exists(outfits))
                AppLegacyLoggers.Instance.Validation.Warning($" Outfits directory doesn't exist for in the character folder {Path.GetFileName(folder)}");
            else if (GetCharacterIdFromFile(outfits) is { Length: > 0 } id)
                yield return (id, GetCharacterOutfitsFromDirectory(outfits));
        }
    }

    /// <summary>The same for boards, with their extras.</summary>
    internal static IEnumerable<(string Id, List<string> Skins)> FindBoards()
    {
        var own = FilesOf(Path.Combine(AppCore.DataPath, OwnBoards)).ToList();
        var boards = own.Where(file => file.StartsWith(BoardPrefix, StringComparison.OrdinalIgnoreCase));
        foreach (var id in boards.Select(file => ExtractIdFromFileName(file, separator)).OfType<string>().Distinct())
            yield return (id, VariantsAmong(own.Where(file => ExtractIdFromFileName(file, separator) == id)));
        foreach (var folder in FoldersOf(BaseHoveboardsContentPath))
        {
            if (ExtractBoardIdFromPath(Path.Combine(folder, TemplatesFolder), BoardPrefix) is { Length: > 0 } id)
                yield return (id, GetBoarVariantsFromDirectory(Path.Combine(folder, VariantsFolder)));
        }
    }

    private static bool ShouldAddCharacter(CharacterData? existing, List<string> outfits) => existing == null || outfits.Exists(outfit => existing.GetOutfit(outfit) == null);
    private static bool ShouldAddBoard(BoardData? existing, List<string> variants) => existing == null || variants.Exists(variant => existing.GetUpgrade(variant) == null);

    private static string? FirstWordOf(string file) => file.IndexOf(separator, StringComparison.Ordinal) is >= 0 and var end ? GetIdToLower(file[..end]) : null;

    /// <summary>The last word, up to the ending.</summary>
    private static List<string> VariantsAmong(IEnumerable<string> files)
    {
        var variants = new List<string>();
        foreach (var file in files.Where(file => file.Contains(UpgradePrefix, StringComparison.OrdinalIgnoreCase)))
        {
            var begin = file.LastIndexOf(separator, StringComparison.Ordinal) + 1;
            var end = begin > 0 ? file.IndexOf(separatorDot, begin, StringComparison.Ordinal) : -1;
            if (end > begin && GetIdToLower(file[begin..end]) is var id && !variants.Contains(id)) variants.Add(id);
        }
        return variants;
    }

    private static IEnumerable<string> FilesOf(string folder) =>
        Directory.Exists(folder) ? Directory.EnumerateFiles(folder).Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal) : [];

    /// <summary>A name with a separator marks a folder for something else.</summary>
    private static IEnumerable<string> FoldersOf(string path)
    {
        var folder = Path.Combine(AppCore.DataPath, path);
        if (!Directory.Exists(folder)) return [];
        var found = Directory.EnumerateDirectories(folder).Where(below => !Path.GetFileName(below).Contains(separator, StringComparison.Ordinal));
        return found.Order(StringComparer.Ordinal);
    }
}
