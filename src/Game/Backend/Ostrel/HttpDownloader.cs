/*
 * Downloads a file with one GET request and turns failures into exceptions that callers can tell
 * apart. A successful answer gives the stream of its body, while another status is thrown by kind.
 * Messages use an address prepared for display instead of the real one.
 */
using System.Net;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;

namespace MAVRO.Backend.Ostrel;

public interface IDownloader
{
    /// <param name="secret">A part of the address that no message may show.</param>
    /// <returns>The whole answer. It can be read again from its start.</returns>
    Task<Stream> Download(string url, CancellationToken cancellation, string secret = "");
}

/// <summary>Fetches files, and says what is wrong in kinds that others can act on.</summary>
public sealed class HttpDownloader(Log? logger, IHttpRequester requester) : IDownloader
{
    private readonly Log _logger = logger ?? Log.Null;

    public async Task<Stream> Download(string url, CancellationToken cancellation, string secret = "")
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, url);
        // Must be set before AddressToShow, which has only the request to learn from what to hide.
        request.Options.Set(HttpRequester.SecretPart, secret);
        var shown = HttpRequester.AddressToShow(request);
        try
        {
            var response = await requester.Request(request, cancellation).ConfigureAwait(false);
            // The response is not disposed on this path, since that would close the stream the
            // caller is about to read.
            if (response.IsSuccessStatusCode) return await response.Content.ReadAsStreamAsync(cancellation).ConfigureAwait(false);
            using (response)
            {
                // 403 counts as not there, like 404. 502 and 503 count as offline, and 500, for
                // example, becomes a plain NetworkException.
                throw response.StatusCode switch
                {
                    HttpStatusCode.Forbidden or HttpStatusCode.NotFound => new NotfoundException($"Failed downloading: {shown}, reason: {response.ReasonPhrase}"),
                    HttpStatusCode.BadGateway or HttpStatusCode.ServiceUnavailable => new OfflineException($"Failed downloading: {shown}, reason: {response.ReasonPhrase}"),
                    _ => new NetworkException($"Failed downloading: {shown}, status: {response.StatusCode} reason: {response.ReasonPhrase}"),
                };
            }
        }
        catch (NetworkException e)
        {
            // NotfoundException is no NetworkException, so a missing file passes without this
            // entry.
            _logger.ErrorFormat("Failed downloading: {0}, type: {1}, message: {2}", shown, e.GetType().FullName, e.Message);
            throw;
        }
    }
}
