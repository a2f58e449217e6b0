/*
 * Packs a provider's sign-in proof into named parameters, which HttpBackend sends as the JSON body
 * of a login or connect call. The factory methods fix the provider and the key names, and pass
 * each string through Require, so a blank one throws before a request is made. The constructor
 * does no such check, so parameters given to it directly go out as they are.
 */
namespace MAVRO.Accounts.Auth;

/// <summary>What a provider gives as a proof that the player has signed in there. The backend checks it.</summary>
public sealed class AuthProviderCredentials(AuthProvider provider, IReadOnlyDictionary<string, object>? parameters)
{
    public AuthProvider Provider { get; } = provider;
    /// <summary>
    /// Null becomes an empty dictionary, so a reader needs no null check.
    /// </summary>
    public IReadOnlyDictionary<string, object> Parameters { get; } = parameters ?? new Dictionary<string, object>();

    public static AuthProviderCredentials ForFacebook(string accessToken) =>
        new(AuthProvider.Facebook, new Dictionary<string, object> { ["token"] = Require(accessToken, nameof(accessToken), "Facebook access token must not be empty") });

    /// <summary>
    /// The player id stays at the top, while the other four values go nested under "verification",
    /// the timestamp as a number and not as text.
    /// </summary>
    public static AuthProviderCredentials ForGamecenter(string playerId, string signature, string publicKeyUrl, string salt, ulong timestamp) =>
        new(AuthProvider.Gamecenter, new Dictionary<string, object>
        {
            ["playerId"] = Require(playerId, nameof(playerId), "Gamecenter player id is empty"),
            ["verification"] = new Dictionary<string, object>
            {
                ["signature"] = Require(signature, nameof(signature), "Gamecenter signature is empty"),
                ["publicKeyUrl"] = Require(publicKeyUrl, nameof(publicKeyUrl), "Gamecenter public key url is empty"),
                ["salt"] = Require(salt, nameof(salt), "Gamecenter salt is empty"),
                ["timestamp"] = timestamp,
            },
        });

    public static AuthProviderCredentials ForPlay(string authCode) =>
        new(AuthProvider.Play, new Dictionary<string, object> { ["authcode"] = Require(authCode, nameof(authCode), "Play authcode is empty") });

    public static AuthProviderCredentials ForApple(string token) =>
        new(AuthProvider.Apple, new Dictionary<string, object> { ["token"] = Require(token, nameof(token), "Apple identity token is empty") });

    public static AuthProviderCredentials ForAmazon(string token) =>
        new(AuthProvider.Amazon, new Dictionary<string, object> { ["token"] = Require(token, nameof(token), "Amazon identity token is empty") });

    /// <summary>
    /// Whitespace counts as empty: " " throws with the caller's parameter name, and other text
    /// comes back untrimmed.
    /// </summary>
    private static string Require(string? value, string name, string message) => string.IsNullOrWhiteSpace(value) ? throw new ArgumentException(message, name) : value;
}
