using System.Net;

namespace MAVRO.Pilot;

/// <summary>Somebody between the game and its backend: addresses that hold a text get the bytes of a file, or a status in place of one.</summary>
public sealed class FalseAnswers(HttpMessageHandler real, string part, string fileOrStatus) : DelegatingHandler(real)
{
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (!request.RequestUri!.AbsoluteUri.Contains(part, StringComparison.Ordinal)) return await base.SendAsync(request, cancellationToken);
        return Enum.TryParse<HttpStatusCode>(fileOrStatus, out var status) && !File.Exists(fileOrStatus)
            ? new(status) { RequestMessage = request }
            : new() { RequestMessage = request, Content = new ByteArrayContent(await File.ReadAllBytesAsync(fileOrStatus, cancellationToken)) };
    }
}
