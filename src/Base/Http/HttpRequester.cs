/*
 * Sends HTTP requests through one client and turns cancellations and network errors into kinds of
 * NetworkException that callers can tell apart. Request takes a slot of the semaphore, sends under
 * a token that the caller or the time limit can end, and gives the slot back however that goes.
 * Cancellations become TimeoutException, while Translate sorts network errors. Fail logs both
 * kinds before they are thrown.
 */
using System.Net.Sockets;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Http;

/// <summary>Sends a few requests at a time, each with a time limit. It never tries again: that is for the caller to decide.</summary>
public sealed class HttpRequester : IHttpRequester
{
    /// <summary>Set on a request whose path holds a secret: then no message shows that part.</summary>
    public static readonly HttpRequestOptionsKey<string> SecretPart = new("secret part of the address");

    private readonly Log _log;
    private readonly HttpClient _client;
    private readonly TimeSpan _timeout;
    /// <summary>
    /// Belongs to this requester alone: two requesters with the same client each have their own
    /// slots.
    /// </summary>
    private readonly SemaphoreSlim _semaphore;

    public HttpRequester(Log? logger, HttpClient? client = null) : this(logger, client, Configuration.Default) { }

    public HttpRequester(Log? logger, HttpClient? client, Configuration config)
    {
        ArgumentNullException.ThrowIfNull(config);
        // Timeout.InfiniteTimeSpan is minus one millisecond, so it is refused as well.
        if (config.Timeout <= TimeSpan.Zero) throw new ArgumentOutOfRangeException("config.Timeout", "Timeout must be positive value");
        if (config.Concurrency <= 0) throw new ArgumentOutOfRangeException("config.Concurrency", "Concurrency must be positive value");
        (_log, _client, _timeout) = (logger ?? Log.Null, client ?? HttpProxySupport.GetHttpClient(), config.Timeout);
        _semaphore = new(config.Concurrency, config.Concurrency);
    }

    public async Task<HttpResponseMessage> Request(HttpRequestMessage request, CancellationToken ct)
    {
        // Stands outside the block below because a cancelled wait took no slot, and the finally
        // there would release one too many.
        try { await _semaphore.WaitAsync(ct).ConfigureAwait(false); }
        catch (OperationCanceledException e) { throw Fail(request, e, new TimeoutException(Describe(request), e)); }

        try
        {
            // The caller's token or the limit ends the request, whichever comes first. SendAsync
            // returns only once the whole body is read, so a slow body counts too.
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(ct);
            limit.CancelAfter(_timeout);
            return await _client.SendAsync(request, limit.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException e)
        {
            throw Fail(request, e, new TimeoutException(Describe(request), e));
        }
        catch (Exception e) when (e is HttpRequestException or SocketException or IOException)
        {
            throw Fail(request, e, Translate(request, e));
        }
        catch (Exception e)
        {
            // Other exceptions pass unchanged, such as the InvalidOperationException for a message
            // sent twice: another try needs a new message.
            _log.ErrorFormat("{0}, type: {1}, message: {2}", Describe(request), e.GetType().Name, e.Message);
            throw;
        }
        finally
        {
            _semaphore.Release();
        }
    }

    private static NetworkException Translate(HttpRequestMessage request, Exception e)
    {
        var (error, socket) = ((e as HttpRequestException)?.HttpRequestError, e as SocketException ?? e.InnerException as SocketException);
        // Must come before the kind of error is looked at: a connection attempt that timed out can
        // also carry ConnectionError, and would then count as offline.
        if (socket?.SocketErrorCode == SocketError.TimedOut) return new TimeoutException(Describe(request), socket);
        var status = error switch
        {
            HttpRequestError.NameResolutionError => "NameResolutionFailure",
            HttpRequestError.ConnectionError => "ConnectFailure",
            HttpRequestError.ProxyTunnelError => "ProxyNameResolutionFailure",
            _ => socket?.SocketErrorCode switch
            {
                SocketError.HostNotFound or SocketError.TryAgain or SocketError.NoData => "NameResolutionFailure",
                SocketError.ConnectionRefused or SocketError.HostUnreachable or SocketError.NetworkUnreachable or SocketError.NetworkDown => "ConnectFailure",
                _ => null,
            },
        };
        // A connection reset, for instance, matches no case above and becomes the plain
        // NetworkException.
        if (status == null) return new NetworkException(Describe(request), e);
        return new OfflineException($"{Describe(request)}, status: {status}, message: {(socket ?? e).Message}", socket ?? e);
    }

    /// <summary>
    /// Logs the cause but returns the failure, so that each catch block ends in a throw the
    /// compiler can see.
    /// </summary>
    private NetworkException Fail(HttpRequestMessage request, Exception cause, NetworkException failure)
    {
        _log.WarningFormat("{0}, error: {1}", Describe(request), cause.Message);
        return failure;
    }

    private static string Describe(HttpRequestMessage request) => $"Failed: {request.Method} {AddressToShow(request)}";

    /// <summary>Without the query and the name of a user, which may hold secrets: it goes into logs and crash reports.</summary>
    public static string AddressToShow(HttpRequestMessage request)
    {
        var address = request.RequestUri is { IsAbsoluteUri: true } uri
            ? uri.GetComponents(UriComponents.SchemeAndServer | UriComponents.Path, UriFormat.UriEscaped)
            : request.RequestUri?.OriginalString.Split('?')[0] ?? "";
        return request.Options.TryGetValue(SecretPart, out var secret) && secret.Length > 0 ? address.Replace(Uri.EscapeDataString(secret), "***") : address;
    }

    /// <summary>
    /// The requester checks and copies these values when it is made; changing them afterwards has
    /// no effect on it.
    /// </summary>
    public sealed class Configuration
    {
        public static readonly TimeSpan DefaultTimeout = TimeSpan.FromSeconds(5);
        public const int DefaultConcurrency = 4;

        /// <summary>A new one at every call: change it as you like.</summary>
        public static Configuration Default => new();

        /// <summary>Counts from the moment the request is sent, not while it waits for others.</summary>
        public TimeSpan Timeout { get; set; } = DefaultTimeout;
        public int Concurrency { get; set; } = DefaultConcurrency;
    }
}
