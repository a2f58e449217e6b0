using System.Text.Json.Serialization;

namespace MAVRO.Accounts.Auth;

/// <summary>The player's account at the backend. Two are equal when they are the same account with the same links, whatever its name.</summary>
public readonly record struct AuthUser(
    [property: JsonPropertyName("id")] string? ID,
    [property: JsonPropertyName("name")] string? Name,
    [property: JsonPropertyName("picture")] string? ProfilePictureUrl,
    [property: JsonPropertyName("links")] AuthUserLink[]? Links)
{
    public static readonly AuthUser Invalid;

    public bool IsValid => !string.IsNullOrEmpty(ID);

    /// <summary>Nobody vouches for the player: the account lives and dies with this device.</summary>
    public bool IsAnonymous => Links is null or [];

    public AuthUserLink? GetProviderLink(AuthProvider provider)
    {
        foreach (var link in Links ?? [])
            if (link.Provider == provider) return link;
        return null;
    }

    public bool HasProvider(AuthProvider provider) => GetProviderLink(provider) != null;

    public bool Equals(AuthUser other)
    {
        if (ID != other.ID || (Links?.Length ?? 0) != (other.Links?.Length ?? 0)) return false;
        foreach (var link in Links ?? [])
            if (other.GetProviderLink(link.Provider) != link) return false;
        return true;
    }

    public override int GetHashCode() => ID?.GetHashCode(StringComparison.Ordinal) ?? 0;
}

/// <summary>An account elsewhere that belongs to the player.</summary>
public readonly record struct AuthUserLink([property: JsonPropertyName("provider")] AuthProvider Provider, [property: JsonPropertyName("id")] string? ID);
