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

/// <summary>A slow way to the backend: addresses that hold a text answer after so many real seconds.</summary>
public sealed class LateAnswers(HttpMessageHandler real, string part, float seconds) : DelegatingHandler(real)
{
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (request.RequestUri!.AbsoluteUri.Contains(part, StringComparison.Ordinal)) await Task.Delay(TimeSpan.FromSeconds(seconds), cancellationToken);
        return await base.SendAsync(request, cancellationToken);
    }
}
