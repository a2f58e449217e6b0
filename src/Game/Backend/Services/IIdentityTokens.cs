using MAVRO.Accounts.Auth;

namespace MAVRO.Backend.Services;

/// <summary>Whoever signs the player in.</summary>
public interface IIdentityTokens
{
    /// <summary>The present token, renewed where needed. An invalid one where there is none to be had.</summary>
    Task<AuthIdentityToken> ProvideIdentityToken(CancellationToken cancellation);

    /// <summary>The backend refused the token.</summary>
    Task RefreshIdentityAfterExpiration();
}
