namespace MAVRO.Backend.Services;

/// <summary>Proves to the backend who plays.</summary>
public sealed record AuthIdentityToken(string Token, DateTime Expires)
{
    public static readonly AuthIdentityToken None = new("", DateTime.MinValue);

    public bool IsValid => Token.Length > 0;
}

/// <summary>Whoever signs the player in.</summary>
public interface IIdentityTokens
{
    /// <summary>The present token, renewed where needed. An invalid one where there is none to be had.</summary>
    Task<AuthIdentityToken> ProvideIdentityToken(CancellationToken cancellation);

    /// <summary>The backend refused the token.</summary>
    Task RefreshIdentityAfterExpiration();
}
