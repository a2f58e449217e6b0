/*
 * Can serve as the older source of an AuthMigratingStorage: it reads the old file and maps its
 * user, links and tokens to an AuthStoredIdentity. A missing, corrupt or unreadable file gives an
 * invalid identity, so the caller goes on as if nothing had been kept. Storing does nothing, while
 * clearing deletes the file.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Accounts.Auth;

/// <summary>Reads what the first versions of the game kept, so that their players keep their account. It is never written.</summary>
public sealed class LegacyAuthMigrationStorage : IAuthStorage
{
    private const string AuthFile = "auth_storage.json";

    private readonly FileStorage _storage = new(Path.Combine(AppFolders.Persistent, "Quorbi"));

    public async Task<AuthStoredIdentity> FetchIdentity(CancellationToken ct)
    {
        // A player without the old file is an ordinary case, so it is answered before anything can
        // be reported.
        if (!_storage.Exists(AuthFile)) return AuthStoredIdentity.Invalid;
        try
        {
            var stream = await _storage.ReadStream(AuthFile, ct).ConfigureAwait(false);
            // The conversion is told to close the stream, since nothing else here does.
            var data = JsonApi.Deserialize<LegacyAuthStoredData>(Base.Storage.Convert.ToString(stream, leaveOpen: false));
            if (data?.User is { } user)
            {
                var links = user.Links?.Select(link => new AuthUserLink(link.Type, link.ID)).ToArray();
                var identityToken = data.IdentityToken is { } token ? new(token.Data, data.Expiration) : AuthIdentityToken.Invalid;
                // Name and picture are left null. A missing refresh token makes the result
                // invalid, and AuthMigratingStorage then turns it down.
                return new(new(user.ID, null, null, links), new(data.RefreshToken?.Data), identityToken);
            }
            EngineLog.Error("[LegacyAuthMigrationStorage] Corrupted legacy auth file");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation is let through; other failures are reported and end as an invalid
            // identity.
            CrashReportWrapper.LogVantorException("[LegacyAuthMigrationStorage] Cannot load local storage.", e);
        }
        return AuthStoredIdentity.Invalid;
    }

    public Task StoreIdentity(AuthStoredIdentity identity, CancellationToken ct) => Task.CompletedTask;
    /// <summary>
    /// A file left behind would bring the account back at the next fetch, so this one really
    /// deletes.
    /// </summary>
    public Task Clear(CancellationToken ct) => _storage.Exists(AuthFile) ? _storage.Delete(AuthFile, ct) : Task.CompletedTask;

    private sealed class LegacyAuthStoredData
    {
        public LegacyAuthUser? User;
        public LegacyAuthToken? RefreshToken, IdentityToken;

        /// <summary>Of the identity token.</summary>
        public DateTime Expiration;
    }

    private sealed class LegacyAuthUser
    {
        [SerializedAs("id")] public string? ID;
        [SerializedAs("links")] public LegacyAuthLink[]? Links = [];
    }

    private sealed class LegacyAuthLink
    {
        [SerializedAs("id")] public string? ID;
        [SerializedAs("type")] public string? Type;
    }

    private sealed class LegacyAuthToken
    {
        public string? Data;
    }
}
