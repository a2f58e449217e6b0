using System.Net;
using System.Net.Sockets;
using MAVRO.Base.Http;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using TimeoutException = MAVRO.Base.Http.TimeoutException;

namespace MAVRO.Game.Tests.Base.Http;

public class HttpTests
{
    [Fact]
    public async Task AnyAnswerIsAnAnswer()
    {
        var requester = Requester(async (request, _) =>
        {
            var heard = await request.Content!.ReadAsStringAsync() + request.Headers.Authorization;
            return new(HttpStatusCode.InternalServerError) { Content = new StringContent(heard) };
        });
        var request = new HttpRequestMessage(HttpMethod.Post, new Uri("https://host.test/v1/old").RelativeFromPath("new"));
        request.Bearer("token");
        request.WriteJson(new Texts(), 5);
        var response = await requester.Request(request, default);
        Assert.Equal((HttpStatusCode.InternalServerError, "5Bearer token"), (response.StatusCode, await response.ReadJson<string>(new Texts())));
        Assert.Equal("https://host.test/v1/new", request.RequestUri!.ToString());
        var refusal = Assert.Throws<InvalidOperationException>(() => new HttpRequestMessage().WriteJson(new Texts(), 1));
        Assert.Equal("Method GET does not allow content body", refusal.Message);
    }

    [Theory]
    [InlineData(HttpRequestError.NameResolutionError, typeof(OfflineException), "Failed: GET https://host.test/a, status: NameResolutionFailure, message: m")]
    [InlineData(HttpRequestError.ConnectionError, typeof(OfflineException), "Failed: GET https://host.test/a, status: ConnectFailure, message: m")]
    [InlineData(HttpRequestError.ResponseEnded, typeof(NetworkException), "Failed: GET https://host.test/a")]
    public async Task FailuresSayWhatIsWrongAndKeepTheQueryToThemselves(HttpRequestError error, Type kind, string message)
    {
        var sink = new Sink();
        var requester = Requester((_, _) => throw new HttpRequestException(error, "m"), log: new Log(new LogChannelEngine("http", LogLevel.All, sink)));
        var failure = await Assert.ThrowsAsync(kind, () => requester.Request(new(HttpMethod.Get, "https://me:secret@host.test/a?secret=1"), default));
        Assert.Equal(message, failure.Message);
        Assert.Equal("Failed: GET https://host.test/a, error: m", Assert.Single(sink.Warnings));
    }

    /// <summary>Where the first server sends the game, and which address has the last word.</summary>
    [Theory]
    [InlineData("https://other.test/b", "GET https://other.test/b")]
    [InlineData("/b", "GET https://host.test/b")]
    [InlineData("http://127.0.0.1/b", "GET http://127.0.0.1/b")]
    [InlineData("http://other.test/b", "POST https://host.test/a token")] // anybody on the way could read along
    [InlineData("https://host.test/a", "GET https://host.test/a")] // round and round
    public async Task ServersMaySendUsOnWhereNobodyListens(string place, string last)
    {
        var asked = 0;
        var client = new HttpClient(new SafeRedirects(new Answers((request, _) =>
        {
            asked++;
            var (sendsOn, heard) = (request.RequestUri!.AbsolutePath == "/a", $"{request.Method} {request.RequestUri} {request.Headers.Authorization}");
            var response = new HttpResponseMessage(sendsOn ? HttpStatusCode.Found : HttpStatusCode.OK) { Content = new StringContent(heard.TrimEnd()) };
            if (sendsOn) response.Headers.Location = new(place, UriKind.RelativeOrAbsolute);
            return Task.FromResult(response);
        })));
        using var response = await client.SendAsync(new(HttpMethod.Post, "https://host.test/a")
        {
            Content = new StringContent("{}"),
            Headers = { Authorization = new("token") },
        });
        Assert.Equal(last, await response.Content.ReadAsStringAsync());
        Assert.InRange(asked, 1, 6);
    }

    [Fact]
    public async Task ARefusedConnectionIsOffline()
    {
        using var port = new Socket(SocketType.Stream, ProtocolType.Tcp);
        port.Bind(new IPEndPoint(IPAddress.Loopback, 0)); // taken, and nobody listens
        var address = $"http://{port.LocalEndPoint}/";
        await Assert.ThrowsAsync<OfflineException>(() => new HttpRequester(null).Request(new(HttpMethod.Get, address), default));
    }

    [Fact]
    public async Task OneTooManyWaits_AndItsCallerMayGiveUp()
    {
        var open = new TaskCompletionSource<HttpResponseMessage>();
        var requester = Requester((_, ct) => open.Task.WaitAsync(ct), new() { Concurrency = 2, Timeout = TimeSpan.FromMinutes(1) });
        var running = new[] { Get(default), Get(default) };
        using var giveUp = new CancellationTokenSource();
        var third = Get(giveUp.Token);
        giveUp.Cancel();
        await Assert.ThrowsAsync<TimeoutException>(() => third);

        open.SetResult(new(HttpStatusCode.NotFound));
        Assert.All(await Task.WhenAll(running), response => Assert.Equal(HttpStatusCode.NotFound, response.StatusCode));
        Assert.Equal(HttpStatusCode.NotFound, (await Get(default)).StatusCode);

        var slow = Requester((_, ct) => new TaskCompletionSource<HttpResponseMessage>().Task.WaitAsync(ct), new() { Timeout = TimeSpan.FromMilliseconds(1) });
        await Assert.ThrowsAsync<TimeoutException>(() => slow.Request(new(HttpMethod.Get, "https://host.test/"), default));

        Task<HttpResponseMessage> Get(CancellationToken ct) => requester.Request(new(HttpMethod.Get, "https://host.test/"), ct);
    }

    private static HttpRequester Requester(Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> answer, HttpRequester.Configuration? config = null, Log? log = null) =>
        new(log, new HttpClient(new Answers(answer)), config ?? HttpRequester.Configuration.Default);

    private sealed class Texts : IHttpRequesterSerializer, IHttpRequesterDeserializer
    {
        public string Serialize<T>(T value) => JsonApi.Serialize(value)!;
        public T? Deserialize<T>(string text) => (T)(object)text;
    }
}

internal sealed class Sink : ILogSink
{
    public readonly List<string> Warnings = [], Errors = [];
    public void Info(string tag, string message) { }
    public void Warning(string tag, string message) => Warnings.Add(message);
    public void Error(string tag, string message) => Errors.Add(message);
    public void Exception(Exception exception) { }
}

/// <summary>A server without a network.</summary>
internal sealed class Answers(Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>> answer) : HttpMessageHandler
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) => answer(request, cancellationToken);
}
