using System.Text.Json.Serialization;

namespace MAVRO.Accounts.Auth;

/// <summary>Buys new identity tokens, for as long as the account lives. Never to be shown or logged.</summary>
public readonly record struct AuthRefreshToken([property: JsonPropertyName("token")] string? Token)
{
    public static readonly AuthRefreshToken Invalid;

    public bool IsValid => !string.IsNullOrEmpty(Token);

    public override string ToString() => nameof(AuthRefreshToken);
}

/// <summary>What is kept between two starts.</summary>
public readonly record struct AuthStoredIdentity(
    [property: JsonPropertyName("user")] AuthUser User,
    [property: JsonPropertyName("refreshToken")] AuthRefreshToken RefreshToken,
    [property: JsonPropertyName("identityToken")] AuthIdentityToken IdentityToken)
{
    public static readonly AuthStoredIdentity Invalid;

    public bool IsValid => User.IsValid && RefreshToken.IsValid;
}
