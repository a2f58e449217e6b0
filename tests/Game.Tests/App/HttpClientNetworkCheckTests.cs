/*
 * Checks how the network check paces its questions and reports its answers, without a real server
 * or real pauses. The check's own pause is replaced by Wait, which notes the milliseconds asked
 * for and then holds until the test releases it or the token is cancelled. Taking from the noted
 * waits blocks until the check has come that far, so test and polling go in step. _server decides
 * what the next question hears.
 */
using System.Collections.Concurrent;
using System.Net;
using MAVRO.App.Core;
using MAVRO.App.Network;
using MAVRO.Game.Tests.Base.Http;

namespace MAVRO.Game.Tests.App;

public sealed class HttpClientNetworkCheckTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly BlockingCollection<int> _waits = [];
    private readonly SemaphoreSlim _goOn = new(0);
    private readonly List<bool> _news = [];
    private readonly HttpClientNetworkCheck _check;
    /// <summary>
    /// Even NotFound shows that a server answered, so the tests begin with the network available;
    /// ServiceUnavailable counts as offline.
    /// </summary>
    private volatile HttpStatusCode _server = HttpStatusCode.NotFound;

    public HttpClientNetworkCheckTests()
    {
        _check = new() { Wait = Wait };
        _check.OnChanged += _news.Add;
        var client = new HttpClient(new Answers((_, _) => Task.FromResult(new HttpResponseMessage(_server))));
        _check.Initialize(client, new SceneObject("App", _stage.Root).Add<AppLifeCycle>());
    }

    public void Dispose()
    {
        _stage.Quit();
        _stage.Dispose();
    }

    [Fact]
    public void AsksLessAndLessOftenWhileAllIsWell()
    {
        foreach (var wait in new[] { 15000, 30000, 45000, 60000 })
        {
            Assert.Equal(wait, _waits.Take());
            // Changed before the release, so that the question after the fourth wait is the first
            // to fail.
            if (wait == 60000) _server = HttpStatusCode.ServiceUnavailable;
            _goOn.Release();
        }
        Assert.Equal(3000, _waits.Take());
        Assert.Equal((false, true), (_check.IsAvailable, _check.WasEverAvailable));
        _stage.RunFrame(0.1f);
        Assert.Equal([true, false], _news);
    }

    [Fact]
    public void AnAnswerWaitsForThePlayer_AndNobodyWaitsAfterTheEnd()
    {
        Assert.Equal(15000, _waits.Take());
        _stage.Focus(false);
        _server = HttpStatusCode.ServiceUnavailable;
        var answer = Ask();
        // The bad answer is held back in waits of a second while the window has no focus, so
        // IsAvailable is still true.
        Assert.Equal(1000, _waits.Take());
        Assert.True(_check.IsAvailable);

        _stage.Quit();
        Assert.All([answer, Ask()], task => Assert.False(Answer(task)));
    }

    private Task<bool> Ask() => _check.ScheduleInternetConnectionCheck();
    private static bool Answer(Task<bool> task) => task.GetAwaiter().GetResult();

    private Task Wait(int milliseconds, CancellationToken token)
    {
        _waits.Add(milliseconds);
        return _goOn.WaitAsync(token);
    }
}
