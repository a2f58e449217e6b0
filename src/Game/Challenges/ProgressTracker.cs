using MAVRO.Run;

namespace MAVRO.Challenges;

/// <summary>Sends the scores of finished runs to where players compete. Each competition signs up under a key.</summary>
public static class ProgressTracker
{
    private static readonly Dictionary<string, IProgressProvider> _progressProviders = [];

    public static void RegisterProgressProvider(IProgressProvider provider) => _progressProviders[provider.ProviderKey] = provider;

    public static Task SubmitProgress(string providerKey, RunSessionData run) => _progressProviders.GetValueOrDefault(providerKey)?.SubmitProgress(run) ?? Task.CompletedTask;
}

/// <summary>A competition that runs count in.</summary>
public interface IProgressProvider
{
    string ProviderKey { get; }
    Task SubmitProgress(RunSessionData run);
}
