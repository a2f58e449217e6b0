using System.Collections.Concurrent;
using System.Net;

namespace MAVRO.Platform.Backend;

/// <summary>
/// The backend that is built into the program. It answers requests to its own address and lets all others out to the network,
/// so the game speaks real HTTP whether or not there is a server. It tells no time: it has only the device's.
/// </summary>
public sealed class LocalBackend(HttpMessageHandler network) : DelegatingHandler(network)
{
    /// <summary>An ending that no real server can ever have.</summary>
    private const string Domain = ".vantor.invalid";

    private readonly ConcurrentDictionary<string, Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>> _services = new(StringComparer.OrdinalIgnoreCase)
    {
        ["ping"] = (_, _) => Task.FromResult(new HttpResponseMessage(HttpStatusCode.NoContent)),
    };

    public static string HostOf(string service) => service + Domain;
    public static string AddressOf(string service) => "https://" + HostOf(service);
    public static bool IsMine(Uri? address) => address?.Host.EndsWith(Domain, StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Lets somebody answer for a service. What nobody answers for is not found.</summary>
    public void Serve(string service, Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> answer) => _services[service] = answer;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (!IsMine(request.RequestUri)) return await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        var response = _services.TryGetValue(request.RequestUri!.Host[..^Domain.Length], out var answer)
            ? await answer(request, cancellationToken).ConfigureAwait(false)
            : new(HttpStatusCode.NotFound);
        response.RequestMessage = request;
        return response;
    }
}
