/*
 * Turns each backend call into one POST under /{version}/auth/ and its answer into users and
 * tokens. The public methods choose the path, the bearer token or JSON body, and a function that
 * maps status codes to exceptions; Send does the request. A success is read into one StateResponse
 * shape, and the Extract methods take from it what the call needs, throwing
 * InvalidResponseException where that is missing. The same status can mean different things in
 * different calls, so a mapping must stay with its own call. No identity is remembered between
 * calls.
 */
using System.Net;
using System.Text.Json.Serialization;
using MAVRO.Base.Http;

namespace MAVRO.Accounts.Auth;

/// <summary>Asks the backend over the network: one request for each call, and none is tried again.</summary>
public sealed class HttpBackend(IAuthClock clock, IHttpRequester requester, Uri baseURI, string version) : IAuthBackend
{
    /// <summary>
    /// No status has a meaning of its own here, so a refusal ends as an InvalidResponseException.
    /// </summary>
    public async Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Register(CancellationToken ct) =>
        ExtractSession(await Send("register", null, null, static (_, _) => null, ct).ConfigureAwait(false));

    public Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(AuthRefreshToken refreshToken, CancellationToken ct) =>
        Refresh(new RefreshRequest(refreshToken.Token, null), ct);

    public Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(AuthRefreshToken refreshToken, string fbAccessToken, CancellationToken ct) =>
        Refresh(new RefreshRequest(refreshToken.Token, fbAccessToken), ct);

    public async Task<AuthUser> WhoAmI(AuthIdentityToken identityToken, CancellationToken ct) =>
        ExtractUser(await Send("whoami", identityToken, null, static (status, reason) => status switch
        {
            HttpStatusCode.Unauthorized => new InvalidIdentityTokenException("Invalid or expired identity token: " + reason),
            HttpStatusCode.NotFound => new InvalidUserException("User not found for token: " + reason),
            _ => null,
        }, ct).ConfigureAwait(false));

    /// <summary>
    /// For Facebook the path is "facebook/login". No bearer token goes along, as the player has no
    /// identity yet; the parameters are the whole body.
    /// </summary>
    public async Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Login(AuthProviderCredentials credentials, CancellationToken ct) =>
        ExtractSession(await Send($"{credentials.Provider.ID}/login", null, credentials.Parameters, (status, reason) => status switch
        {
            HttpStatusCode.BadRequest => new ProviderCredentialsException(credentials.Provider, $"Invalid credentials for provider {credentials.Provider}: {reason}"),
            HttpStatusCode.NotFound => new InvalidUserException("User not found for token: " + reason),
            _ => null,
        }, ct).ConfigureAwait(false));

    public async Task<(AuthUser User, AuthIdentityToken IdentityToken)> Connect(AuthIdentityToken identityToken, AuthProviderCredentials credentials, CancellationToken ct)
    {
        var provider = credentials.Provider;
        // Conflict means the outside account is already linked, PreconditionFailed that this user
        // already has a link to the provider. DefaultAuthService passes these two and BadRequest
        // on without a warning, so their exception types matter.
        var response = await Send($"{provider.ID}/connect", identityToken, credentials.Parameters, (status, reason) => status switch
        {
            HttpStatusCode.BadRequest => new ProviderCredentialsException(provider, $"Invalid credentials for provider {provider}: {reason}"),
            HttpStatusCode.Unauthorized => new InvalidIdentityTokenException("Invalid or expired identity token: " + reason),
            HttpStatusCode.Conflict => new ProviderConflictException(provider, $"Provider account is already linked {provider}: {reason}"),
            HttpStatusCode.PreconditionFailed => new ProviderAlreadyLinkedException(provider, $"User is already linked to provider {provider}: {reason}"),
            _ => null,
        }, ct).ConfigureAwait(false);
        // ExtractUser must run first: it throws on a null response, which makes the "!" after it
        // hold. There is no refresh token in the result, so DefaultAuthService keeps the one it
        // has.
        return (ExtractUser(response), ExtractIdentityToken(response!));
    }

    public async Task<(AuthUser User, AuthIdentityToken IdentityToken)> Disconnect(AuthIdentityToken identityToken, AuthProvider provider, CancellationToken ct)
    {
        // The provider is named by the path alone, so there is no body. BadRequest means a missing
        // link here, not bad credentials as in Connect.
        var response = await Send($"{provider.ID}/disconnect", identityToken, null, (status, reason) => status switch
        {
            HttpStatusCode.BadRequest => new ProviderNotLinkedException(provider, $"User is not linked to provider {provider}: {reason}"),
            HttpStatusCode.Unauthorized => new InvalidIdentityTokenException("Invalid or expired identity token: " + reason),
            _ => null,
        }, ct).ConfigureAwait(false);
        return (ExtractUser(response), ExtractIdentityToken(response!));
    }

    /// <summary>
    /// The refresh token in the body is the proof, so no identity token is sent and an expired one
    /// doesn't matter.
    /// </summary>
    private async Task<(AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)> Refresh(RefreshRequest body, CancellationToken ct) =>
        ExtractSession(await Send("refresh", null, body, static (status, reason) => status switch
        {
            HttpStatusCode.BadRequest => new InvalidRefreshTokenException("Invalid refresh token: " + reason),
            HttpStatusCode.NotFound => new InvalidUserException("User not found: " + reason),
            _ => null,
        }, ct).ConfigureAwait(false));

    /// <param name="explain">What a refusal means for this call, where it means something special.</param>
    private async Task<StateResponse?> Send(string call, AuthIdentityToken? proof, object? body, Func<HttpStatusCode, string?, AuthException?> explain, CancellationToken ct)
    {
        // Version "v1" and call "whoami" give the path "/v1/auth/whoami".
        using var request = new HttpRequestMessage(HttpMethod.Post, baseURI.RelativeFromPath($"/{version}/auth/{call}"));
        if (proof is { } token) request.Bearer(token.Token!);
        if (body != null) request.WriteJson(AuthJsonHttpSerializer.Instance, body);
        using var response = await requester.Request(request, ct).ConfigureAwait(false);
        // A success may still give null here; ExtractUser turns that into an exception.
        if (response.IsSuccessStatusCode) return await response.ReadJson<StateResponse>(AuthJsonHttpSerializer.Instance).ConfigureAwait(false);
        // A null from explain means the status is nothing special for the call:
        // InternalServerError in WhoAmI, for one, becomes an InvalidResponseException.
        throw explain(response.StatusCode, response.ReasonPhrase) ?? MakeDefaultException(request, response);
    }

    private static InvalidResponseException MakeDefaultException(HttpRequestMessage request, HttpResponseMessage response) =>
        new($"Failed {request.Method} {request.RequestUri}, reason: {response.ReasonPhrase}");

    private (AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken) ExtractSession(StateResponse? response) =>
        (ExtractUser(response), ExtractRefreshToken(response!), ExtractIdentityToken(response!));

    private static AuthUser ExtractUser(StateResponse? response)
    {
        var user = response?.User ?? throw new InvalidResponseException("No user in backend response");
        if (string.IsNullOrEmpty(user.ID)) throw new InvalidResponseException("Invalid user in backend response");
        // The type becomes an AuthProvider by the implicit conversion, so "Apple" turns into
        // "apple" and a missing one into "invalid". Without links the array is empty, which makes
        // the user anonymous.
        return new(user.ID, user.Name, user.ProfilePictureUrl, Array.ConvertAll(user.Links ?? [], link => new AuthUserLink(link.Type, link.ID)));
    }

    private static AuthRefreshToken ExtractRefreshToken(StateResponse response) =>
        string.IsNullOrEmpty(response.RefreshToken) ? throw new InvalidResponseException("Invalid refresh token in response") : new(response.RefreshToken);

    private AuthIdentityToken ExtractIdentityToken(StateResponse response)
    {
        if (string.IsNullOrEmpty(response.IdentityToken)) throw new InvalidResponseException("Invalid identity token in response");
        // The backend sends a lifetime, but the token keeps its end: 3600 seconds received at
        // 12:00 UTC give 13:00. It counts from the moment of reading, and a missing lifetime stays
        // 0, so such a token ends at once.
        return new(response.IdentityToken, clock.NowUTC + TimeSpan.FromSeconds(response.IdentityTokenTTL));
    }

    // Plain classes, for a record would print its tokens.

    private sealed class RefreshRequest(string? refreshToken, string? fbAccessToken)
    {
        /// <summary>
        /// The serializer leaves out fields unless told otherwise, hence JsonInclude.
        /// </summary>
        [JsonInclude, JsonPropertyName("refreshToken")] public readonly string? RefreshToken = refreshToken;
        [JsonInclude, JsonPropertyName("fbAccessToken")] public readonly string? FBAccessToken = fbAccessToken;
    }

    /// <summary>
    /// Serves all the calls. A field that the answer lacks keeps its default, and the Extract
    /// methods decide whether that is an error.
    /// </summary>
    private sealed class StateResponse
    {
        [JsonInclude, JsonPropertyName("idToken")] public string? IdentityToken;

        /// <summary>How long the token is good, in seconds.</summary>
        [JsonInclude, JsonPropertyName("idTokenTtl")] public int IdentityTokenTTL;
        /// <summary>
        /// Needed only where a whole session comes back: Register, Refresh and Login.
        /// </summary>
        [JsonInclude, JsonPropertyName("refreshToken")] public string? RefreshToken;
        [JsonInclude, JsonPropertyName("user")] public UserResponse? User;
    }

    private sealed class UserResponse
    {
        [JsonInclude, JsonPropertyName("id")] public string? ID;
        [JsonInclude, JsonPropertyName("name")] public string? Name;
        [JsonInclude, JsonPropertyName("picture")] public string? ProfilePictureUrl;
        [JsonInclude, JsonPropertyName("links")] public LinkResponse[]? Links;
    }

    private sealed class LinkResponse
    {
        [JsonInclude, JsonPropertyName("type")] public string? Type;
        [JsonInclude, JsonPropertyName("id")] public string? ID;
    }
}
