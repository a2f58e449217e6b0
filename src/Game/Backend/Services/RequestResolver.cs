using System.Diagnostics;
using System.Net;
using System.Net.Http.Headers;
using MAVRO.Accounts.Auth;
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
    public override async Task<T> SendRequest<T>(string url, HttpMethod method, HttpContent? content, bool addAuthToken, Func<string, T>? transform)
    {
        var watch = Stopwatch.StartNew();
        var token = identity() is { } tokens ? await tokens.ProvideIdentityToken(CancellationToken.None) : AuthIdentityToken.Invalid;
        if (!token.IsValid) return new T { StatusCode = HttpStatusCode.ServiceUnavailable };
        try
        {
            using var request = new HttpRequestMessage(method, url) { Content = content };
            if (addAuthToken)
            {
                if (request.RequestUri is not { Scheme: "https" } and not { IsLoopback: true }) throw new HttpRequestException("The identity token goes over https only.");
                request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token.Token);
            }
            using var answer = await HttpClient.SendAsync(request, CancellationToken.None);
            var duration = watch.ElapsedMilliseconds;
            var text = await answer.Content.ReadAsStringAsync();
            var response = Read((int)answer.StatusCode < 500 ? text : "", transform);
            (response.IsSuccess, response.StatusCode, response.Headers) = (answer.IsSuccessStatusCode, answer.StatusCode, answer.Headers);
            (response.RawResponse, response.Duration) = (text, duration);
            return response;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or InvalidOperationException or UriFormatException or IOException)
        {
            Logger.Error("Failed\n" + e.Message);
            return new T { StatusCode = (e as HttpRequestException)?.StatusCode ?? HttpStatusCode.BadGateway, RawResponse = "", Duration = watch.ElapsedMilliseconds };
        }
    }

    private T Read<T>(string text, Func<string, T>? transform) where T : RestResponse, new()
    {
        if (text.Length == 0) return new T();
        try
        {
            return (transform == null ? JsonApi.Deserialize<T>(text) : transform(text)) ?? new T();
        }
        catch (Exception e)
        {
            Logger.Error("Failed to parse Json Response\n" + e.Message);
            return new T();
        }
    }
}
