namespace MAVRO.Accounts.Auth;

/// <summary>Knows all players and their links. Every refusal is an <see cref="AuthException"/>.</summary>
public interface IAuthBackend
{
    /// <summary>Makes a new account that nobody vouches for.</summary>
    Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Register(CancellationToken ct);
    Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(AuthRefreshToken refreshToken, CancellationToken ct);

    /// <param name="fbAccessToken">Lets the backend look up the player's name, picture and friends.</param>
    Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(AuthRefreshToken refreshToken, string fbAccessToken, CancellationToken ct);
    Task<AuthUser> WhoAmI(AuthIdentityToken identityToken, CancellationToken ct);

    /// <summary>Finds the player who has linked the account.</summary>
    Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Login(AuthProviderCredentials credentials, CancellationToken ct);
    Task<(AuthUser User, AuthIdentityToken IdentityToken)> Connect(AuthIdentityToken identityToken, AuthProviderCredentials credentials, CancellationToken ct);
    Task<(AuthUser User, AuthIdentityToken IdentityToken)> Disconnect(AuthIdentityToken identityToken, AuthProvider provider, CancellationToken ct);
}

/// <summary>Remembers who plays on this device.</summary>
public interface IAuthStorage
{
    /// <summary>An invalid one where there is none.</summary>
    Task<AuthStoredIdentity> FetchIdentity(CancellationToken ct);
    Task StoreIdentity(AuthStoredIdentity identity, CancellationToken ct);
    Task Clear(CancellationToken ct);
}

public interface IAuthClock
{
    DateTime NowUTC { get; }
}

public sealed class WallClock : IAuthClock
{
    public DateTime NowUTC => DateTime.UtcNow;
}
