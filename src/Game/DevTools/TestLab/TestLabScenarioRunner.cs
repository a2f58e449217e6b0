/*
 * Drives one scenario from start to exit. OnEnabled gathers the scenarios below its object by key,
 * OnStarted sets Execute going without waiting for it, and OnQuit cancels the token that Execute
 * shares with the scenario. Execute looks up the chosen name among those keys, so a name in the
 * settings must equal a scenario's Key. Results are written after a failure too, and the first
 * fault decides the closing line on the terminal.
 */
using System.Text;
using MAVRO.App.Core;
using MAVRO.Base.Configuration;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;

namespace MAVRO.DevTools.TestLab;

/// <summary>Runs one of the scenarios on its object, writes what was measured, and closes the program.</summary>
public sealed class TestLabScenarioRunner : Component
{
    /// <summary>
    /// In milliseconds, as Task.Delay takes them.
    /// </summary>
    private const int TimeToCollect = 5000, TimeToQuit = 2000;

    private readonly Dictionary<string, TestLabAbstractScenario> _scenariosMap = [];
    private CancellationTokenSource? _source;
    private Log _log = Log.Null;

    protected override void OnEnabled()
    {
        _source = new();
        _log = new(LogChannels.Engine("TestLabRunner", LogLevel.Error | LogLevel.Warning));
        // Add throws when two scenarios share a Key, so each needs its own.
        foreach (var scenario in SceneObject.GetAllBelow<TestLabAbstractScenario>()) _scenariosMap.Add(scenario.Key, scenario);
    }

    /// <summary>
    /// Needs the source and the log that OnEnabled made.
    /// </summary>
    protected override void OnStarted() => Execute(Testlab.MakeContext(_log), _log, _source!.Token).LetGo();

    protected override void OnQuit()
    {
        _log.Info("Application quitting");
        _source?.Cancel();
        _source?.Dispose();
        _source = null;
    }

    private async Task Execute(ITestlabContext context, Log log, CancellationToken token)
    {
        var results = new TestLabScenarioResults { ClientVersion = AppCore.Version };
        var launch = TestlabLaunch.Current ?? new();
        string? fault = null;
        try
        {
            var name = Choose(context).Name!;
            results.Name = name;
            if (_scenariosMap.TryGetValue(name, out var scenario))
            {
                log.Info(name + " in progress");
                launch.Tell($"{name} begins");
                await scenario.Execute(results, token);
                log.Info(name + " Completed");
            }
            else
            {
                results.InnerException = name + " not found in the game";
                log.Warning(fault = results.InnerException);
                Environment.ExitCode = 1;
            }
        }
        catch (Exception e)
        {
            Environment.ExitCode = 1; // for the script that started the program
            // Cancelling in OnQuit surfaces here, as NextFrame throws once the token is cancelled.
            fault = e is OperationCanceledException ? "the window was closed" : e.Message;
            log.Exception(e);
        }
        // Write gets no token, so what was measured before a cancellation is still written.
        try { await Write(results, context, log); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Environment.ExitCode = 1;
            // An earlier fault stays, as it tells more about the run than the failed writing.
            fault ??= e.Message;
            log.Exception(e); // whoever waits for the results must not wait for ever
        }
        launch.Tell(Sum(launch, fault));
        // With a cancelled token this throws at once, so Done and Quit are reached only while the
        // program is not already quitting.
        await Task.Delay(TimeToCollect, token);
        log.Info("Context Done");
        context.Done();
        await Task.Delay(TimeToQuit, token);
        log.Info("Quitting the test");
        TestlabLaunch.Current?.Quit();
    }

    /// <summary>How it went, and where to look.</summary>
    private static string Sum(TestlabLaunch launch, string? fault)
    {
        var outcome = fault != null ? "It failed: " + fault
            : launch.Log.Exceptions > 0 ? $"It came to its end, but something went wrong {launch.Log.Exceptions} times: see above"
            : "All went well";
        // The switch binds tighter than the plus and picks only the ending: with results alone,
        // "All went well" gains ". Measured: " and their place.
        return outcome + (launch.Results, launch.Pictures) switch
        {
            (null, null) => ". --results and --pictures keep what was measured and seen",
            (var results, null) => $". Measured: {results}",
            (null, var pictures) => $". Pictures: {pictures}",
            var (results, pictures) => $". Measured: {results}, pictures: {pictures}",
        };
    }

    private static TestlabScenario Choose(ITestlabContext context)
    {
        // A missing list or a number out of range arrives as a subclass of ArgumentException, and
        // the default takes over. That default also counts from 1.
        try { return Testlab.GetScenario(context); }
        catch (ArgumentException)
        {
            var settings = Settings.Fetch<TestlabSettings>();
            return settings.Scenarios![settings.DefaultEditorScenarioIndex - 1];
        }
    }

    private static async Task Write(TestLabScenarioResults results, ITestlabContext context, Log log)
    {
        log.Info("Writing Results");
        // The sort is stable: entries of the same millisecond keep the order in which they were
        // added.
        results.SortStats();
        var json = JsonApi.Serialize(results)!;
        log.InfoFormat("Results Data size: {0}", json.Length);
        // Leaving the braces flushes the writer and closes the stream, before the log says it is
        // written.
        await using (var writer = new StreamWriter(context.Results, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false))) await writer.WriteAsync(json);
        log.Info("Results written");
    }
}
