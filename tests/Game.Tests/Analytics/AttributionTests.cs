/*
 * Checks how attribution links are parsed, when events reach the platform's attribution and what
 * AppUserAttribution keeps of the data it receives. The constructor gives the stage's
 * PlatformServices a LocalAttribution whose journal fills _told, so the tests read what
 * UserAttributionManager sent as plain lines. Calls made on another thread come out as the stage
 * runs its frames.
 */
using MAVRO.Analytics.Attribution;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;
using MAVRO.Platform;
using MAVRO.Platform.Attribution;
using MAVRO.Platform.Reporting;

namespace MAVRO.Game.Tests.Analytics;

public sealed class AttributionTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly List<string> _told = [];
    private readonly UserAttributionManager _manager = new();

    public AttributionTests()
    {
        var journal = new Journal();
        // The tag and its space are 12 characters, so _told keeps what follows them.
        journal.Written += line => _told.Add(line[(line.IndexOf("attribution ") + 12)..]);
        _stage.Part<PlatformServices>().Attribution = new LocalAttribution(journal);
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// A link without a query comes back whole under "attribution". Otherwise both ? and &amp;
    /// separate entries, the first a=1 beats a later a=2, %7B stays encoded, and a part without
    /// exactly one = is dropped, like a=b=c and flag.
    /// </summary>
    [Theory]
    [InlineData("vantor://gift", "attribution=vantor://gift")]
    [InlineData("vantor://gift?a=1&b=2", "a=1 b=2")]
    [InlineData("vantor://gift?a=1&a=2?c=%7B", "a=1 c=%7B")]
    [InlineData("vantor://gift?a=b=c&flag&d=1", "d=1")]
    public void Links_say_what_they_bring(string link, string data) => Assert.Equal(data, string.Join(' ', _manager.ResolveAttributionData(link)!.Select(entry => $"{entry.Key}={entry.Value}")));

    [Fact]
    public void Nothing_is_told_before_the_player_agrees_nor_after_they_change_their_mind()
    {
        _manager.Initialize(Log.Null, new("mina", GDPRConsentGiven: false));
        _manager.TrackLogin();
        _manager.SetGDPRConsent(true);
        _manager.TrackTutorialStart();
        var thread = new Thread(() => // a purchase is checked elsewhere
        {
            _manager.TrackIAP(1.5m, "XTS");
            _manager.TrackTutorialEnd();
        });
        thread.Start();
        thread.Join();
        // One line so far: the login from before consent is not sent afterwards, and the thread's
        // two calls still wait for a frame.
        Assert.Single(_told);
        for (var i = 0; i < 2; i++) _stage.RunFrame(1 / 60f); // one each
        _manager.SetGDPRConsent(false);
        _manager.TrackLogin();
        Assert.Equal(["event tutorial_started", "revenue XTS", "event tutorial_completion"], _told.Select(line => $"{line.Split('"')[0]} {line.Split('"')[4]}"));
    }

    /// <summary>Each network that comes back is another try.</summary>
    [Fact]
    public void A_start_that_fails_leaves_nothing_behind()
    {
        Assert.Throws<UserAttributionInitException>(() => _manager.Initialize(Log.Null, new("", GDPRConsentGiven: true)));
        _manager.Providers.Add(log => new AttributionSdkProvider(log));
        Assert.Throws<UserAttributionInitException>(() => _manager.Initialize(Log.Null, new("mina", GDPRConsentGiven: true)));
        // Index 1 is the provider added above, so the one already listed stays and the next start
        // can succeed.
        _manager.Providers.RemoveAt(1);
        _manager.Initialize(Log.Null, new("mina", GDPRConsentGiven: true));
        _stage.Part<WebLinks>().Activate("vantor://gift?a=1");
        // A listener left over from either failed start would tell the link a second time.
        Assert.Contains("user_attribution", Assert.Single(_told));
    }

    /// <summary>Anybody can write a link.</summary>
    [Fact]
    public void What_a_link_brings_is_looked_at()
    {
        var links = new AppUserAttribution();
        // The JSON in _p is unpacked beside the plain entries: PLAIN wins over PACKED, "more" is
        // added, and the null, the 2000 characters and _p itself are left out.
        links.OnUserAttributionDataReceived(new Dictionary<string, string> { ["code"] = "PLAIN", ["long"] = new('x', 2000), ["_p"] = Uri.EscapeDataString("""{"code":"PACKED","more":"1","none":null}""") });
        Assert.True(links.TryGetAttribution("code", out var code));
        Assert.Equal(("PLAIN", true, false, false, false), (code, links.HasAttribution("more"), links.HasAttribution("_p"), links.HasAttribution("long"), links.HasAttribution("none")));
        // JSON that breaks off cannot be unpacked, so _p stays as an ordinary entry.
        links.OnUserAttributionDataReceived(new Dictionary<string, string> { ["_p"] = "{\"a\":" });
        Assert.True(links.HasAttribution("_p"));
    }
}
