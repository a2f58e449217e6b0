/*
 * Carries a call of a service from a short path to a response. The constructor registers the
 * service with AppServices, which hands it a client and an endpoint through the Setup methods, at
 * once or later. A subclass calls CallAsync, which builds the full address and gives it to a
 * callback; the callback uses Get or Post, and these end in SendRequest, which passes the request
 * to the resolver. A resolver must be in place before the first request.
 */
using System.Text;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.DevTools.CannedAnswers;

namespace MAVRO.Backend.Services;

/// <summary>A service of the backend. No call fails for the network's sake: each gives a response that tells what happened.</summary>
public abstract class AppServiceBase
{
    private readonly string _id;
    /// <summary>
    /// While this is null, an address has no host and comes out as "/v1.0/mail".
    /// </summary>
    private string? _endpoint;
    private RequestResolver? _resolver;
    private HttpClient? _httpClient;

    protected AppServiceBase(string id)
    {
        // Must be set before Register, which may call Setup at once, and Setup looks for a double
        // by this id.
        _id = id;
        AppServices.Instance.Register(this);
    }

    public virtual string ServiceVersion => "/v1.0";
    public override string ToString() => _id;

    internal void Setup(Log logger, HttpClient httpClient)
    {
        _httpClient = httpClient;
        // The identity is asked for through a function, not captured here, because the player may
        // sign in after the setup.
        RequestResolver MakeReal(HttpClient client) => new DefaultRequestResolver(logger, client, () => AppServices.Instance.Identity);
        // A resolver that is already there stays, even when a new client arrives. Otherwise a
        // double found for this id goes before the real one.
        _resolver ??= ServiceDoubles.Find(_id, logger, httpClient, MakeReal) ?? MakeReal(httpClient);
    }

    internal void Setup(string? endpoint) => _endpoint = endpoint;

    /// <summary>Puts another way of answering in place.</summary>
    internal void Setup(RequestResolver resolver) => _resolver = resolver;

    protected Task<TResponse> CallAsync<TResponse>(string url, Func<string, Task<TResponse>> request) where TResponse : RestResponse => CallAsync(url, ServiceVersion, request);

    /// <summary>Where the token has expired, it is renewed and the request sent once more.</summary>
    protected async Task<TResponse> CallAsync<TResponse>(string url, string version, Func<string, Task<TResponse>> request) where TResponse : RestResponse
    {
        // The version brings its own leading slash and the url must have none: "/v1.0" and "mail"
        // give "/v1.0/mail" after the endpoint.
        var address = $"{_endpoint}{version}/{url}";
        // The request is a function because it may run twice: an HttpRequestMessage cannot be sent
        // again, so each run has to build a new one with new content.
        var response = await request(address);
        if (response.IsSuccess || response.StatusCode != System.Net.HttpStatusCode.Unauthorized) return response;
        if (AppServices.Instance.Identity is not { } identity) return response;
        await identity.RefreshIdentityAfterExpiration();
        // This answer is returned whatever it says, so a second 401 does not start a loop.
        return await request(address);
    }

    protected Task<T> Get<T>(string url, string? queryString = null) where T : RestResponse, new() =>
        SendRequest<T>(WithQuery(url, queryString), HttpMethod.Get, null, addAuthToken: true, null);

    /// <summary>
    /// Sends no token, yet the default resolver still answers 503 where no valid one is to be had.
    /// </summary>
    protected Task<T> GetNoAuth<T>(string url, string? queryString, Func<string, T>? transform) where T : RestResponse, new() =>
        SendRequest(WithQuery(url, queryString), HttpMethod.Get, null, addAuthToken: false, transform);

    protected Task<T> Post<T>(string url, object? data) where T : RestResponse, new()
    {
        // The run-time type is passed along because data is declared as a mere object. Null data
        // sends a request without content.
        var content = data == null ? null : new StringContent(JsonApi.Serialize(data, data.GetType())!, Encoding.UTF8, "application/json");
        return SendRequest<T>(url, HttpMethod.Post, content, addAuthToken: true, null);
    }

    /// <summary>What every request brings along, a line each: for whoever looks for a fault.</summary>
    public string PrintHeaders() => string.Concat(_httpClient?.DefaultRequestHeaders.Select(header => $"{header.Key}: {header.Value.First()}\n") ?? []);

    private static string WithQuery(string url, string? query) => string.IsNullOrEmpty(query) ? url : $"{url}?{query}";

    private Task<T> SendRequest<T>(string url, HttpMethod method, HttpContent? content, bool addAuthToken, Func<string, T>? transform) where T : RestResponse, new()
    {
        // A missing resolver is a mistake in the order of start-up, not a network fault, so it
        // throws instead of giving a failed response. Through CallAsync the exception appears when
        // the task is awaited.
        if (_resolver == null) throw new InvalidOperationException($"The service '{_id}' was called before the program knew its network.");
        return _resolver.SendRequest(url, method, content, addAuthToken, transform);
    }
}
