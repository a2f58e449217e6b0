/*
 * Refuses all that IAuthBackend asks of a backend: each method hands its name to Refuse and throws
 * the NotImplementedException that comes back.
 */
namespace MAVRO.Accounts.Auth;

/// <summary>Stands where no backend is known.</summary>
public sealed class NullBackend : IAuthBackend
{
    /// <summary>
    /// None of these methods is async, so the exception leaves the call itself and not a faulted
    /// Task: a caller that keeps the task to await it later needs its try around the call.
    /// </summary>
    public Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Register(CancellationToken ct) => throw Refuse("Register");
    public Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(AuthRefreshToken refreshToken, CancellationToken ct) => throw Refuse("Refresh");
    public Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(AuthRefreshToken refreshToken, string fbAccessToken, CancellationToken ct) => throw Refuse("Refresh");
    public Task<AuthUser> WhoAmI(AuthIdentityToken identityToken, CancellationToken ct) => throw Refuse("Whoami");
    public Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Login(AuthProviderCredentials credentials, CancellationToken ct) => throw Refuse("Login");
    public Task<(AuthUser User, AuthIdentityToken IdentityToken)> Connect(AuthIdentityToken identityToken, AuthProviderCredentials credentials, CancellationToken ct) => throw Refuse("Connect");
    public Task<(AuthUser User, AuthIdentityToken IdentityToken)> Disconnect(AuthIdentityToken identityToken, AuthProvider provider, CancellationToken ct) => throw Refuse("Disconnect");

    /// <summary>
    /// Builds the exception and leaves the throw to the caller, so the arrow bodies need no value
    /// to return.
    /// </summary>
    private static NotImplementedException Refuse(string call) => new($"{nameof(NullBackend)} does not provide {call}");
}
