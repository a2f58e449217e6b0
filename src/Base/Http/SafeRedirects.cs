using System.Net;

namespace MAVRO.Base.Http;

/// <summary>Goes where a server sends it, as long as nobody on the way can listen: to https, or to this machine. Who plays is told to the first server only.</summary>
public sealed class SafeRedirects(HttpMessageHandler network) : DelegatingHandler(network)
{
    private const int Most = 5;

    /// <summary>Nobody on the way could read or change what is sent.</summary>
    public static bool IsSafe(Uri address) => address is { IsAbsoluteUri: true, Scheme: "https" } or { IsAbsoluteUri: true, Scheme: "http", IsLoopback: true };

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var response = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        for (var followed = 0; followed < Most && FindNext(request, response) is { } next; followed++)
        {
            var becomesGet = response.StatusCode == HttpStatusCode.SeeOther
                || response.StatusCode is HttpStatusCode.Moved or HttpStatusCode.Found && request.Method == HttpMethod.Post;
            if (becomesGet) (request.Method, request.Content) = (HttpMethod.Get, null);
            request.RequestUri = next;
            request.Headers.Authorization = null;
            response.Dispose();
            response = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        }
        return response;
    }

    private static Uri? FindNext(HttpRequestMessage request, HttpResponseMessage response)
    {
        if ((int)response.StatusCode is not (301 or 302 or 303 or 307 or 308) || response.Headers.Location is not { } place) return null;
        var next = place.IsAbsoluteUri ? place : new Uri(request.RequestUri!, place);
        return IsSafe(next) ? next : null;
    }
}
