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

    /// <summary>In no hurry: the game comes first.</summary>
    private static void TellMistakes() => new Thread(static () =>
    {
        foreach (var mistake in (string[])[.. GameDataFiles.FindMistakes(Path.Combine(AppFolders.Shipped, "gamedata")), .. TextFiles.FindMistakes(GameContent.Folder)]) EngineLog.Error(mistake);
    })
    { IsBackground = true, Priority = ThreadPriority.Lowest, Name = "Content check" }.Start();
}
