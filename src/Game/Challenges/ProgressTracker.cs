using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Run;

namespace MAVRO.Challenges;

/// <summary>Sends the scores of finished runs to where players compete. Each competition signs up under a key. No failure reaches who calls it: scores go along next time.</summary>
public static class ProgressTracker
{
    private static readonly Dictionary<string, IProgressProvider> _progressProviders = [];
    private static readonly ChallengesService _service = new();

    public static void RegisterProgressProvider(IProgressProvider provider) => _progressProviders[provider.ProviderKey] = provider;

    /// <summary>What is left from earlier runs.</summary>
    public static Task SubmitAllProgress() => Task.WhenAll(_progressProviders.Values.Select(provider => SubmitProgress(provider, null)));

    public static Task SubmitProgress(string providerKey, RunSessionData run) =>
        _progressProviders.TryGetValue(providerKey, out var provider) ? SubmitProgress(provider, run) : Task.CompletedTask;

    /// <summary>Counts the run, if there is one, and sends what the backend doesn't know yet.</summary>
    public static async Task SubmitProgress(IProgressProvider provider, RunSessionData? run)
    {
        try
        {
            if (run != null && !provider.UpdateLocalProgress(run)) return;
            if (!provider.ShouldSubmitProgress()) return;
            var scores = provider.PackProgressForSubmission();
            if (scores is not { Length: > 0 }) return;
            var response = await _service.SubmitNewHighScores(new() { Scores = [.. scores] });
            if (response.IsSuccess) provider.OnProgressSubmitSuccess();
            else provider.OnProgressSubmitFailed();
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException($"Scores of {provider.ProviderKey} could not be sent", e);
        }
    }
}

/// <summary>A competition that runs count in.</summary>
public interface IProgressProvider
{
    string ProviderKey { get; }

    /// <returns>The run has changed something.</returns>
    bool UpdateLocalProgress(RunSessionData run);

    /// <summary>There is something to send, and it may be sent.</summary>
    bool ShouldSubmitProgress();
    ChallengeScore[] PackProgressForSubmission();
    void OnProgressSubmitSuccess();
    void OnProgressSubmitFailed();
}
