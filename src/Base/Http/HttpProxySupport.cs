using MAVRO.Platform.Backend;

namespace MAVRO.Base.Http;

/// <summary>Makes HTTP clients. All share one way out of the program, which uses no proxy and keeps no cookies.</summary>
public static class HttpProxySupport
{
    private static readonly Exit _clientHandler = new();

    /// <summary>What requests meet last: the built-in backend, and behind it the network. Counts at once, also for clients that exist already.</summary>
    public static HttpMessageHandler Innermost
    {
        get => _clientHandler.Way;
        set => _clientHandler.Way = value;
    }

    /// <summary>The handler that all clients share.</summary>
    public static HttpMessageHandler ClientHandler => _clientHandler;

    public static HttpClient GetHttpClient() => new(_clientHandler, disposeHandler: false);

    private sealed class Exit : HttpMessageHandler
    {
        private volatile HttpMessageInvoker _invoker = null!;

        public Exit() => Way = new LocalBackend(new SafeRedirects(new SocketsHttpHandler { UseProxy = false, UseCookies = false, AllowAutoRedirect = false }));

        public HttpMessageHandler Way
        {
            get;
            set
            {
                field = value;
                _invoker = new(value, disposeHandler: false);
            }
        }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) => _invoker.SendAsync(request, cancellationToken);
    }
}
