using System.Text.Json.Serialization;

namespace MAVRO.Accounts.Auth;

/// <summary>Proves to the backend who plays, for a short time. Never to be shown or logged.</summary>
public readonly record struct AuthIdentityToken([property: JsonPropertyName("token")] string? Token, [property: JsonPropertyName("expiresAt")] DateTime ExpiresAt)
{
    public static readonly AuthIdentityToken Invalid;

    public bool IsValid => !string.IsNullOrEmpty(Token);

    public bool IsValidAndNotExpiredAt(DateTime time) => IsValid && ExpiresAt >= time;

    public override string ToString() => $"{nameof(AuthIdentityToken)} until {ExpiresAt:s}";
}
