/*
 * Checks the connection listener, the server time, the settings and AppNetwork against answers
 * made in memory. _server is called for each request, so a test changes what the backend says
 * between two checks. Start adds the news list to the listener and initializes it; Check asks once
 * and blocks until the result is there. The tests run a frame before they compare the news.
 */
using System.Net;
using MAVRO.App.Network;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Game.Tests.Base.Http;

namespace MAVRO.Game.Tests.App;

public sealed class NetworkTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly NetworkConnectionListener _listener = new();
    private readonly List<bool> _news = [];
    private Func<HttpStatusCode> _server = () => HttpStatusCode.OK;

    public void Dispose()
    {
        _stage.Quit();
        _stage.Dispose();
    }

    [Fact]
    public void TellsWhenTheBackendComesAndGoes()
    {
        Assert.Equal((false, NetworkStatus.Invalid, DateTime.MinValue), (_listener.IsInternetAvailable, _listener.CurrentNetworkStatus, _listener.ServerTime));
        Start();
        Assert.True(Check());
        var check = new NativeNetworkCheck(_listener);
        Assert.Equal((true, true), (check.IsAvailable, check.WasEverAvailable));
        Assert.Equal(new DateTime(2031, 5, 6), _listener.ServerTime.Date);

        // A failure and then a success: the listener asks a second time before it gives up. Once
        // the queue is empty the answer is OK, so further questions don't throw.
        var answers = new Queue<HttpStatusCode>([HttpStatusCode.InternalServerError, HttpStatusCode.OK]);
        _server = () => answers.TryDequeue(out var status) ? status : HttpStatusCode.OK;
        Assert.True(Check()); // one lost ping says little

        // An exception counts as no answer and turns the check false; the success after it shows
        // that asking goes on.
        _server = () => throw new InvalidOperationException("a fault of our own ends no polling");
        Assert.False(Check());
        _server = () => HttpStatusCode.OK;
        Assert.True(Check());

        // The device's own word outweighs the server's: _server still says OK, yet the check is
        // false. WasEverAvailable stays true.
        _listener.OnReceiveNetworkStatus(NetworkStatus.NoConnection);
        Assert.False(Check());
        Assert.Equal((false, true), (check.IsAvailable, check.WasEverAvailable));
        _stage.RunFrame(0.1f);
        // Up, down by the exception, up again, down by the device. The single lost ping left no
        // entry.
        Assert.Equal([true, false, true, false], _news);
    }

    [Fact]
    public void ADateThatNobodyCanReckonWithIsNone()
    {
        var time = new ServerTimeHelper();
        // Neither a missing date nor either end of the range is taken over, so ServerTime stays in
        // the year 1.
        foreach (var date in (DateTimeOffset?[])[null, DateTimeOffset.MinValue, DateTimeOffset.MaxValue]) time.UpdateServerTime(date);
        Assert.Equal((false, DateTime.MinValue.Year), (time.HasFetchedServerTime, time.ServerTime.Year));
    }

    [Fact]
    public void NobodyWaitsForEver()
    {
        _server = () => HttpStatusCode.InternalServerError; // or a quick answer would be remembered
        Start();
        _stage.Quit();
        // A question asked after the end is answered with false instead of hanging.
        Assert.False(Check());
        Assert.Throws<InvalidOperationException>(Start);
    }

    /// <summary>A slip in a settings file.</summary>
    [Fact]
    public void AnAddressThatMakesNoSenseNeverAnswers()
    {
        Start("https://not a host");
        Assert.False(Check());
        _stage.RunFrame(0); // what the machine says of its own network is heard too
    }

    [Fact]
    public async Task TheBuiltInBackendIsAlwaysThere()
    {
        var network = new AppNetwork("1.2.3");
        // It calls itself offline in each of these ways, and still the request to the ping host
        // below succeeds.
        Assert.Equal((false, true, false), (network.IsAvailable, network.IsCompletelyOffline, await network.ScheduleInternetConnectionCheck()));

        using var response = await network.HttpClient.GetAsync(new NCListenerSettings().PingHost);
        Assert.True(response.IsSuccessStatusCode);
        Assert.Null(response.Headers.Date); // the device's clock is no server's
        Assert.Equal(["1.2.3"], response.RequestMessage!.Headers.GetValues("Client-Version"));
        Assert.Equal("com.drakko.vantorzolt/1.2.3", response.RequestMessage.Headers.UserAgent.ToString());
    }

    [Fact]
    public void SettingsTakeOnlyWhatMakesSense()
    {
        var settings = new NCListenerSettings();
        settings.MergeSettings(new() { PingHost = "httpd.test", PingPort = 0, PingTimeoutInSeconds = -1, CheckIntervalInSeconds_NoConnection = 9 });
        Assert.Equal(("https://httpd.test", 443, 2f, 9f), (settings.PingHost, settings.PingPort, settings.PingTimeoutInSeconds, settings.CheckIntervalInSeconds_NoConnection));
    }

    private void Start() => Start(new NCListenerSettings().PingHost);

    private void Start(string host)
    {
        _listener.InternetAvailabilityChanged += _news.Add;
        var date = new DateTimeOffset(2031, 5, 6, 7, 8, 9, TimeSpan.Zero);
        var client = new HttpClient(new Answers((_, _) => Task.FromResult(new HttpResponseMessage(_server()) { Headers = { Date = date } })));
        _listener.Initialize(new HttpRequester(null, client), Log.Null, new NCListenerSettings { PingHost = host, CheckInternetTaskDelayInSeconds = 0.001f, Offline_SecondInternetCheckDelaySeconds = -1 });
    }

    private bool Check() => _listener.ScheduleInternetConnectionCheck(default).GetAwaiter().GetResult();
}
