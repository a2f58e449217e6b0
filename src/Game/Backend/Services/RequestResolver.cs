using System.Diagnostics;
using System.Net;
using System.Net.Http.Headers;
using MAVRO.Accounts.Auth;
using MAVRO.Base.Http;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;

namespace MAVRO.Backend.Services;

/// <summary>Sends one request and makes a response of whatever happens. Tests put their own in its place.</summary>
public abstract class RequestResolver(Log logger, HttpClient httpClient)
{
    protected Log Logger => logger;
    protected HttpClient HttpClient => httpClient;

    /// <param name="transform">Reads bodies of an unusual form.</param>
    public abstract Task<T> SendRequest<T>(string url, HttpMethod method, HttpContent? content, bool addAuthToken, Func<string, T>? transform) where T : RestResponse, new();
}

public sealed class DefaultRequestResolver(Log logger, HttpClient httpClient, Func<IIdentityTokens?> identity) : RequestResolver(logger, httpClient)
{
    /// <summary>Far beyond any honest answer, and still read within a frame or two.</summary>
    private const int MostElements = 5000, LongestAnswer = 8_000_000;

    public override async Task<T> SendRequest<T>(string url, HttpMethod method, HttpContent? content, bool addAuthToken, Func<string, T>? transform)
    {
        var watch = Stopwatch.StartNew();
        using var request = new HttpRequestMessage { Method = method, Content = content };
        try
        {
            request.RequestUri = new(url, UriKind.RelativeOrAbsolute);
            var token = identity() is { } tokens ? await tokens.ProvideIdentityToken(CancellationToken.None) : AuthIdentityToken.Invalid;
            if (!token.IsValid) return new T { StatusCode = HttpStatusCode.ServiceUnavailable };
            if (addAuthToken)
            {
                if (request.RequestUri is not { Scheme: "https" } and not { IsLoopback: true })
                    throw new HttpRequestException("The identity token goes over https only.");
                request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token.Token);
            }
            using var answer = await HttpClient.SendAsync(request, CancellationToken.None);
            var duration = watch.ElapsedMilliseconds;
            var text = await answer.Content.ReadAsStringAsync();
            var isUnderstood = TryRead((int)answer.StatusCode < 500 ? text : "", transform, out var response);
            // An answer that says nothing must not pass for one that says "there is nothing": progress would be sent over what the backend holds.
            (response.IsSuccess, response.StatusCode, response.Headers) = (answer.IsSuccessStatusCode && isUnderstood, answer.StatusCode, answer.Headers);
            (response.RawResponse, response.Duration) = (text, duration);
            return response;
        }
        catch (Exception e)
        {
            Logger.Error($"Failed: {method} {HttpRequester.AddressToShow(request)}\n{e.Message}");
            return new T
            {
                StatusCode = (e as HttpRequestException)?.StatusCode ?? HttpStatusCode.BadGateway,
                RawResponse = "",
                Duration = watch.ElapsedMilliseconds
            };
        }
    }

    /// <summary>False for a text that holds no such thing. Where nothing is expected, any will do.</summary>
    private bool TryRead<T>(string text, Func<string, T>? transform, out T response) where T : RestResponse, new()
    {
        response = new T();
        if (text.Length == 0 || typeof(T) == typeof(RestResponse)) return true;
        try
        {
            var read = transform == null ? JsonApi.Deserialize<T>(text, new() { MostElements = MostElements }) : transform(text);
            if (read == null) return false;
            response = read;
            return true;
        }
        catch (Exception e)
        {
            Logger.Error("Failed to parse Json Response\n" + e.Message);
            return false;
        }
    }
}
