using MAVRO.App;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Engine.Authoring;

namespace MAVRO.DevTools.Checks;

/// <summary>For whoever writes while the game runs: texts show as soon as they are saved, and mistakes are told, a line each.</summary>
public static class AuthorsHelp
{
    /// <summary>Everything at once, for whoever has no game running.</summary>
    /// <returns>What the program ends with: 1 if something is wrong.</returns>
    public static int Check()
    {
        using var stage = new Stage(); // for assets that prepare to be drawn
        var mistakes = (string[])[.. GameContent.Library.Check(), .. FindMistakes()];
        Console.WriteLine(mistakes.Length == 0 ? "Nothing is wrong in content." : string.Join('\n', mistakes));
        return mistakes.Length == 0 ? 0 : 1;
    }

    public static void Follow(ContentWatch authors)
    {
        authors.Saved += path =>
        {
            if (path.EndsWith(".tsv", StringComparison.OrdinalIgnoreCase)) ShowTexts();
            else TellMistakes();
        };
        TellMistakes();
    }

    private static void ShowTexts()
    {
        var language = AppManagers.Localization.CurrentCulture;
        try { AppManagers.Localization.Install(language, new LanguageTables(GameContent.Library).Read(language.Name)!); }
        catch (FormatException mistake) { EngineLog.Error(mistake.Message); }
    }

    private static IEnumerable<string> FindMistakes() =>
    [
        .. GameDataFiles.FindMistakes(Path.Combine(AppFolders.Shipped, "gamedata")).Select(static mistake => "data/gamedata/" + mistake),
        .. TextFiles.FindMistakes(GameContent.Folder),
        .. ViewFiles.FindMistakes(GameContent.Folder),
        .. TextFiles.FindGaps(GameContent.Folder)
    ];

    /// <summary>In no hurry: the game comes first.</summary>
    private static void TellMistakes() => new Thread(static () =>
    {
        try
        {
            foreach (var mistake in FindMistakes()) EngineLog.Error(mistake);
        }
        catch (Exception e) { EngineLog.Exception(e); } // a file that is just being written must not end the game
    })
    { IsBackground = true, Priority = ThreadPriority.Lowest, Name = "Content check" }.Start();
}
