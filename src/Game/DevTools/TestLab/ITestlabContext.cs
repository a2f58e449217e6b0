using MAVRO.Base.Logging;

namespace MAVRO.DevTools.TestLab;

/// <summary>What a scripted run was started with.</summary>
public interface ITestlabContext
{
    /// <summary>Counted from 1; 0 if the start named none.</summary>
    int Scenario { get; }

    /// <summary>Write-only, and a new stream at every call; each goes on where the last one stopped. Without a results file it swallows everything.</summary>
    Stream Results { get; }

    /// <summary>The results are written.</summary>
    void Done();
}

/// <summary>The start from a terminal: <c>./play --scenario run --results run.json</c>.</summary>
public sealed class TestlabContextTerminal : ITestlabContext
{
    private readonly string? _file;

    private TestlabContextTerminal(int scenario, string? file) => (Scenario, _file) = (scenario, file);

    public int Scenario { get; }
    public Stream Results => _file == null ? Stream.Null : new FileStream(_file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite, 4096, FileOptions.WriteThrough);

    /// <summary>A results file that can't be written is told in the log; the run goes on without it.</summary>
    public static TestlabContextTerminal Create(TestlabLaunch launch, Log? log)
    {
        log ??= Log.Null;
        log.Info("Create:");
        log.InfoFormat(".scenario: {0}", launch.Scenario);
        if (launch.Results == null) return new(launch.Scenario, null);
        log.Info(".resultsFileURI: " + launch.Results);
        try
        {
            if (Path.GetDirectoryName(launch.Results) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            File.Create(launch.Results).Dispose();
            return new(launch.Scenario, launch.Results);
        }
        catch (Exception e)
        {
            log.Exception(e);
            return new(launch.Scenario, null);
        }
    }

    public void Done() { }
}
