using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;

namespace MAVRO.DevTools.Builds;

/// <summary>Where whoever builds the game leaves a note of how: among the shipped files.</summary>
public static class EnvironmentConstants
{
    public const string Folder = "environments", BuildFile = "environment_build", ClientFile = "environment_client";
    public const string BuildPath = $"{Folder}/{BuildFile}", ClientPath = $"{Folder}/{ClientFile}";
}

public interface IEnvironmentHandler
{
    void LoadEnvironments();
    void UnloadBuildEnvironment();
}

/// <summary>Reads how the running game was built. All handlers share what one of them has found.</summary>
public sealed class EnvironmentHandler(Log log, IAssetReader reader) : IEnvironmentHandler
{
    private Task _loading = Task.CompletedTask;

    /// <summary>Whoever listens hears of later loads, too.</summary>
    public static event Action<BuildEnvironment>? OnBuildEnvironmentLoaded;

    public static BuildEnvironment? CachedBuildEnvironment { get; private set; }
    public static bool IsEnvironmentsLoaded => CachedBuildEnvironment != null;

    /// <summary>Calls back at once, or when it is there.</summary>
    public static void RequestBuildEnvironment(Action<BuildEnvironment> callback)
    {
        if (CachedBuildEnvironment is { } known) callback(known);
        else OnBuildEnvironmentLoaded += callback;
    }

    /// <summary>The same with the client environment, or none where the two files don't belong together.</summary>
    public static void RequestClientEnvironment(Action<ClientEnvironment?> callback) => RequestBuildEnvironment(build => callback(build.ClientEnvironment));

    public void LoadEnvironments()
    {
        if (IsEnvironmentsLoaded || !_loading.IsCompleted) log.Warning("Trying to load environments again when it's already loaded");
        else _loading = Load();
    }

    public void UnloadBuildEnvironment() => CachedBuildEnvironment = null;

    private async Task Load()
    {
        try
        {
            CachedBuildEnvironment = await Task.Run(Read);
            OnBuildEnvironmentLoaded.Raise(CachedBuildEnvironment);
        }
        catch (Exception e) { log.Exception(e); }
    }

    private BuildEnvironment Read()
    {
        var build = Read<BuildEnvironment>(EnvironmentConstants.BuildPath);
        build.TryMatchClientEnvironmentId(Read<ClientEnvironment>(EnvironmentConstants.ClientPath));
        return build;
    }

    private T Read<T>(string path) where T : BaseEnvironment, new()
    {
        var environment = BaseEnvironment.CreateDummyEnvironment<T>();
        var json = JsonApi.DeserializeDom(reader.ReadString(path)) as JsonDict ?? throw new InvalidDataException($"{path} is no JSON object.");
        JsonApi.DeserializeOnto(environment, json);
        return environment;
    }
}
