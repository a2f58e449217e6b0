using System.Globalization;
using MAVRO.App.Core;
using MAVRO.Base.Files;
using MAVRO.Base.Texts;
using MAVRO.Content;
using MAVRO.Engine.Window;
using MAVRO.Platform.Overlay;

namespace MAVRO.App.Launch;

/// <summary>
/// Progress that can't be opened may be whole, and the game would begin anew over it.
/// So it says which command mends that, and begins only then. Until then it writes nothing.
/// </summary>
public static class ClosedFolder
{
    /// <exception cref="UnauthorizedAccessException">The player has closed the window, or nobody sees one.</exception>
    public static void WaitUntilOpen(LaunchOptions options)
    {
        if (PlayersFolder.FindClosed(AppFolders.Persistent) is not { } closed) return;
        var fault = new UnauthorizedAccessException($"{closed} can't be opened. This mends it: {FileRights.CommandFor(AppFolders.Persistent, closed)}");
        if (options.Offscreen) throw fault;
        using var stage = new Stage();
        GameContent.AddFonts(stage);
        var asked = Ask(stage);
        using var window = new GameWindow(stage, new() { Title = "Vantor", Width = options.Size?.Width ?? 540, Height = options.Size?.Height ?? 960 });
        while (!asked.IsCompleted)
            if (!window.RunFrame()) throw fault;
    }

    /// <summary>Until nothing is closed any more.</summary>
    public static async Task Ask(Stage stage)
    {
        var culture = new AppLanguage(CultureInfo.CurrentUICulture.Name, CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, null).DeviceCultureInfo;
        var (header, body, again, copy) = StorageWarnings.Closed.GetValueOrDefault(culture.Name.ToLowerInvariant(), StorageWarnings.Closed[AppLanguage.FallbackLanguage]);
        while (PlayersFolder.FindClosed(AppFolders.Persistent) is { } closed)
        {
            var command = FileRights.CommandFor(AppFolders.Persistent, closed);
            if (await stage.Part<LocalOverlay>().Ask(header, $"{body}\n\n{command}", again, copy) == 1) command.CopyToClipboard();
        }
    }
}
