/*
 * Three layers of identity storage that can be stacked. The lowest keeps the identity as JSON
 * under one key, the migrating one falls back to a second storage, and the caching one answers
 * from memory after the first fetch. DefaultAuthServiceBuilder nests them in that order, the cache
 * outermost, so a fetch goes down only until a layer has an answer.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Accounts.Auth;

/// <summary>Keeps the identity in a file of its own.</summary>
public sealed class AuthPersistentStorage(Log? logger, IStorage storage) : IAuthStorage
{
    private const string Key = "identity";

    private readonly Log _logger = logger ?? Log.Null;

    public async Task<AuthStoredIdentity> FetchIdentity(CancellationToken ct)
    {
        // A missing file or folder is normal on a first start and gives an invalid identity in
        // silence; text that can't be parsed gives the same but is logged. Other errors reach the
        // caller.
        try
        {
            await using var stream = await storage.ReadStream(Key, ct).ConfigureAwait(false);
            return AuthJson.Deserialize<AuthStoredIdentity>(stream);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return AuthStoredIdentity.Invalid;
        }
        catch (ParseException e)
        {
            _logger.Error($"Failed parsing stored identity, error was: ({e.Message})");
            return AuthStoredIdentity.Invalid;
        }
    }

    public async Task StoreIdentity(AuthStoredIdentity identity, CancellationToken ct)
    {
        // The write below has to read the text from its start, hence the rewind.
        await using var text = AuthJson.Serialize(identity, new MemoryStream(), rewind: true);
        await storage.WriteTransactional(Key, text, ct).ConfigureAwait(false);
    }

    public Task Clear(CancellationToken ct) => storage.Clear(ct);
}

/// <summary>Looks into an older storage where the present one has nothing. The next write moves what was found there.</summary>
public sealed class AuthMigratingStorage(IAuthStorage primary, IAuthStorage migrateFrom) : IAuthStorage
{
    public async Task<AuthStoredIdentity> FetchIdentity(CancellationToken ct)
    {
        // A user without a refresh token is not valid, so it doesn't hide an older identity that
        // has both.
        if (await primary.FetchIdentity(ct).ConfigureAwait(false) is { IsValid: true } present) return present;
        return await migrateFrom.FetchIdentity(ct).ConfigureAwait(false) is { IsValid: true } old ? old : AuthStoredIdentity.Invalid;
    }

    public Task StoreIdentity(AuthStoredIdentity identity, CancellationToken ct) => primary.StoreIdentity(identity, ct);
    /// <summary>
    /// Both must go, or the next fetch would find the old identity again.
    /// </summary>
    public Task Clear(CancellationToken ct) => Task.WhenAll(primary.Clear(ct), migrateFrom.Clear(ct));
}

/// <summary>Reads the storage below it only once.</summary>
public sealed class AuthCachingStorage(IAuthStorage storage) : IAuthStorage
{
    /// <summary>Boxed, so that it changes as a whole.</summary>
    private volatile object? _identity;

    public async Task<AuthStoredIdentity> FetchIdentity(CancellationToken ct)
    {
        if (_identity is AuthStoredIdentity known) return known;
        var identity = await storage.FetchIdentity(ct).ConfigureAwait(false);
        // An invalid answer is kept too, so an empty storage is not read again until a store or
        // clear.
        _identity = identity;
        return identity;
    }

    public Task StoreIdentity(AuthStoredIdentity identity, CancellationToken ct)
    {
        _identity = identity;
        return storage.StoreIdentity(identity, ct);
    }

    public Task Clear(CancellationToken ct)
    {
        _identity = null;
        return storage.Clear(ct);
    }
}
