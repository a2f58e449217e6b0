/*
 * Runs the program from its arguments to an exit code: it prints the help, runs the authors'
 * check, opens the viewer or plays the game. An exception from any of these ends in one handler,
 * which reports it and returns 2. The scenario's temporary folder is held outside the try, so that
 * the finally block can delete it however the run ends.
 */
using MAVRO.App.Launch;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Content;
using MAVRO.DevTools.Checks;
using MAVRO.DevTools.Preview;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Window;

namespace MAVRO;

public static class Program
{
    public static int Main(string[] arguments)
    {
        LastingConsole.Use();
        string? temporary = null;
        var isPlayed = false;
        try
        {
            var options = LaunchOptions.Parse(arguments);
            if (options.WantsHelp)
            {
                Console.WriteLine(LaunchOptions.Help);
                return 0;
            }
            // Still false if the arguments can't be parsed; then a message box appears only when
            // the console is unheard.
            isPlayed = options is { Open: null, Scenario: null, Offscreen: false };
            if (options.Check) return AuthorsHelp.Check();
            // A scenario's folder goes before a data folder: with both given, the second isn't
            // applied here.
            if (options.Scenario != null) temporary = TestlabLaunch.ChooseFolder(options);
            else if (options.Data != null) AppFolders.Persistent = options.Data;
            if (options.Open != null) new Viewer(GameContent.Library, options).Run();
            else GameStart.Play(options);
            return Environment.ExitCode;
        }
        catch (Exception e)
        {
            // These kinds show their message alone; for others the console gets the whole
            // exception.
            var isForPlayers = e is FormatException or ContentException or DisplayException or FolderInUseException or IOException or UnauthorizedAccessException;
            Console.Error.WriteLine(isForPlayers ? e.Message : e);
            if (isPlayed || LastingConsole.IsUnheard) MessageBox.Show("Vantor", isForPlayers ? e.Message : $"Vantor has to stop: {e.Message}");
            return 2;
        }
        finally
        {
            try { if (temporary != null) Directory.Delete(temporary, recursive: true); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Console.Error.WriteLine($"{temporary} stays: {e.Message}"); } // a last save came meanwhile
        }
    }
}
