using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Accounts.Auth;

public interface IBackendBuilder
{
    IAuthBackend Build(Log logger, IAuthClock clock);
}

public interface IStorageBuilder
{
    IAuthStorage Build(Log logger);
}

public sealed class NullBackendBuilder : IBackendBuilder
{
    public IAuthBackend Build(Log logger, IAuthClock clock) => new NullBackend();
}

/// <param name="Version">The first step of every path.</param>
public sealed record HttpBackendBuilder(Uri? Endpoint, string? Version) : IBackendBuilder
{
    /// <summary>One of its own, where none is given.</summary>
    public IHttpRequester? Requester { get; set; }

    /// <summary>Nobody on the way could read a token.</summary>
    public static bool IsSafe(Uri endpoint) => endpoint is { Scheme: "https" } or { Scheme: "http", IsLoopback: true };

    public IAuthBackend Build(Log logger, IAuthClock clock)
    {
        if (Endpoint == null) throw new ArgumentException("Invalid endpoint uri in HttpBackendBuilder, please specify a valid URI", nameof(Endpoint));
        if (Version == null) throw new ArgumentException("Invalid endpoint uri in HttpBackendBuilder, please specify a valid version", nameof(Version));
        if (!IsSafe(Endpoint)) throw new ArgumentException("Tokens go over https only", nameof(Endpoint));
        return new HttpBackend(clock, Requester ?? new HttpRequester(logger), Endpoint, Version);
    }
}

/// <summary>Files in a folder that only the player can look into.</summary>
public sealed class PersistentStorageBuilder : IStorageBuilder
{
    public string Workspace { get; set; } = "default";

    public IAuthStorage Build(Log logger)
    {
        var folder = Path.Combine(AppFolders.Persistent, "auth");
        try
        {
            if (!OperatingSystem.IsWindows()) Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { logger.Error($"The sign-in can't be kept: {e.Message}"); }
        return new AuthPersistentStorage(logger, new FileStorageFactory(logger, folder).Create(Workspace));
    }
}

public sealed class StaticStorageBuilder<T>(T storage) : IStorageBuilder where T : IAuthStorage
{
    public T Storage { get; } = storage;

    public IAuthStorage Build(Log logger) => Storage;
}
