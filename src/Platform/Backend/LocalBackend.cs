using System.Net;

namespace MAVRO.Platform.Backend;

/// <summary>
/// The backend that is built into the program. It answers requests to its own address and lets all others out to the network,
/// so the game speaks real HTTP whether or not there is a server.
/// </summary>
public sealed class LocalBackend(HttpMessageHandler network) : DelegatingHandler(network)
{
    /// <summary>A name that no real server can ever have.</summary>
    public const string Host = "vantor.invalid";

    public const string Address = $"https://{Host}/";

    private readonly Dictionary<string, Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>> _services = new(StringComparer.OrdinalIgnoreCase)
    {
        ["ping"] = (_, _) => Task.FromResult(new HttpResponseMessage(HttpStatusCode.NoContent)),
    };

    public static bool IsMine(Uri? address) => address?.Host == Host;

    /// <summary>Lets a service answer everything below the first step of the path.</summary>
    public void Serve(string firstStep, Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> answer)
    {
        lock (_services) _services[firstStep] = answer;
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (!IsMine(request.RequestUri)) return await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>? answer;
        lock (_services) _services.TryGetValue(request.RequestUri!.Segments.ElementAtOrDefault(1)?.TrimEnd('/') ?? "", out answer);
        var response = answer == null ? new(HttpStatusCode.NotFound) : await answer(request, cancellationToken).ConfigureAwait(false);
        response.RequestMessage = request;
        response.Headers.Date ??= DateTimeOffset.UtcNow;
        return response;
    }
}
