/*
 * Plays the weekly tournament against a backend that answers inside the process and keeps its file
 * in a temporary folder. The constructor serves the backend, points the shared services at it,
 * registers a player and only then creates the manager. This class hands out the identity itself,
 * from the session that SignIn stores. One test crosses a week's end with runs, fetches and a
 * collected prize, while the others check medals and the waiting score directly on the model
 * objects.
 */
using System.Text.Json.Nodes;
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend;
using MAVRO.Backend.Services;
using MAVRO.Base.Files;
using MAVRO.Challenges.TopRun;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Platform.Backend;
using MAVRO.Platform.Backend.Meta;
using MAVRO.Run;
using WallClock = MAVRO.Game.Tests.Economy.WallClock;

namespace MAVRO.Game.Tests.Challenges;

/// <summary>The weekly tournament, against the backend that is built in.</summary>
public sealed class RoofRaceTests : IIdentityTokens, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("race").FullName;
    private readonly WallClock _clock = new("2026-12-31 12:00", "Europe/Berlin"); // a Thursday, in the last week of a year
    private readonly Household _household = new();
    private readonly LocalBackend _program = new(new HttpClientHandler());
    private readonly TopRunManager _manager;
    private (string Identity, string Refresh) _session;

    public RoofRaceTests()
    {
        var content = JsonNode.Parse(AssetReader.MakeScoped("").ReadString("backend.json"))!.AsObject();
        _program.Serve("meta", new MetaBackend(Path.Combine(_folder, "backend.json"), content, new BuiltInBackend.PlayersClock()).Answer);
        var services = AppServices.Instance;
        services.Identity = this;
        services.Initialize(new(_program));
        services.SetupEndpoint(LocalBackend.AddressOf("meta"));
        AppCore.Network.Initialize(new SwitchedNetwork());
        AppCore.Time.Initialize();
        Wait(SignIn("register", ""));
        _manager = new();
    }

    private static TopRunModel Model => Household.Profile.TopRun;
    private static int Coins => Household.Profile.Wallet.GetCurrency(CurrencyType.Coins);

    public void Dispose()
    {
        // The services outlive the test, so they must let go of this object, and the network is
        // switched off again. The folder goes last.
        AppServices.Instance.Identity = null;
        AppCore.Network.Initialize(new SwitchedNetwork { Available = false });
        _household.Dispose();
        AppManagers.Profiles.SetActiveProfile(new());
        _clock.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// With the latest possible date the token does not run out by the clock.
    /// </summary>
    Task<AuthIdentityToken> IIdentityTokens.ProvideIdentityToken(CancellationToken cancellation) => Task.FromResult(new AuthIdentityToken(_session.Identity, DateTime.MaxValue));
    Task IIdentityTokens.RefreshIdentityAfterExpiration() => SignIn("refresh", $$"""{"refreshToken":"{{_session.Refresh}}"}""");

    /// <param name="isKilled">After the prize was saved, while the backend makes the next group.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_week_is_paid_once_and_the_next_begins_at_nothing(bool isKilled)
    {
        Assert.True(Fetch());
        var group = _manager.ActiveTopRun!;
        // 2026 begins on a Thursday and so has 53 ISO weeks. Monday, 4 January 2027, opens week 1.
        Assert.Equal(53, group.week);
        Assert.InRange(group.players.Count, 30, 50);
        Assert.True(Run(7000));
        // An equal score is no progress; only the first 7000 returns true.
        Assert.False(Run(7000));
        // Only players strictly above 7000 push the rank down, so a tie costs no place.
        Assert.Equal(group.players.Count(player => player.scores.current > 7000) + 1, group.MyRank);

        _clock.Now = WallClock.At("2027-01-04 00:05");
        // The run is refused, yet its 300 points are not lost: after the next fetch they stand as
        // the score of week 1.
        Assert.False(Run(300)); // in no week yet
        Assert.True(Fetch());
        Assert.True(Model.HasUnclaimedReward);
        var (coins, before) = (Coins, (Model.StartDate, Model.CurrentScore, Model.UnsubmittedScore));
        var result = Wait(_manager.CollectTopRunReward())!;
        Assert.Equal((53, 7000), (result.Week, result.Score));
        Assert.NotEmpty(result.Rewards!);
        var paid = Coins - coins;
        // Puts the model back to its state before collecting but leaves the coins paid, as if the
        // game had died in between. The second collect must then still return null and add no
        // coins.
        if (isKilled) (Model.StartDate, Model.CurrentScore, Model.UnsubmittedScore) = before; // what was saved last
        _clock.Now += TimeSpan.FromMinutes(1);
        Assert.True(Fetch());
        Assert.Null(Wait(_manager.CollectTopRunReward()));
        Assert.Equal((paid, false, 1, 300), (Coins - coins, Model.HasUnclaimedReward, _manager.ActiveTopRun!.week, Model.CurrentScore.Value));
        // The new group carries the old week along: 300 is current, 7000 is past, and the past
        // bracket is the one the result named.
        Assert.Equal((300, 7000, result.BracketId), (_manager.ActiveTopRun.Me!.scores.current, _manager.ActiveTopRun.Me.scores.past, _manager.ActiveTopRun.Me.PastBracket));
    }

    [Theory]
    [InlineData("900 800 150 50 0", "champion diamond diamond gold none")] // only one becomes champion
    [InlineData("0 0", "none none")]
    [InlineData("90 80 70", "champion gold gold")]
    public void Places_and_scores_decide_about_medals(string scores, string brackets)
    {
        var group = new TopRunGroup { players = [.. scores.Split(' ').Select(score => new TournamentMetaPlayer { scores = { current = long.Parse(score) } })] };
        // These bounds are not plain least scores: in the first case 150 gets diamond although its
        // bound is 400. A score of 0 gets none even in first place.
        group.brackets.current.bounds = new() { ["none"] = 0, ["gold"] = 100, ["diamond"] = 400 };
        group.brackets.current.matchmaking.bracketMaxUsers = new() { ["champion"] = 1 };
        // Champion is listed first but sorted last with 9; the others take their index, 1 to 4.
        // The group has no bound for "unknown", and no player may end up in it.
        group.Initialize([.. ((string[])["champion", "none", "gold", "diamond", "unknown"]).Select((bracket, i) => new TopRunBracketData { Bracket = bracket, SortingOrder = i == 0 ? 9 : i })]);
        group.ReevaluateBrackets();
        Assert.Equal(brackets, string.Join(' ', group.players.Select(player => player.CurrentBracket)));
    }

    /// <summary>The best of the latest week waits for a race, also where that week is the first of a year.</summary>
    [Theory]
    [InlineData("2026-12-30", 400, 500)]
    [InlineData("2026-12-30", 600, 600)]
    [InlineData("2027-01-05", 300, 300)]
    [InlineData("2026-12-20", 900, 500)]
    public void A_score_that_found_no_race_is_kept(string date, long score, long kept)
    {
        // 29 December lies in week 53. On the 30th the higher score wins, so 400 leaves 500 and
        // 600 replaces it. 5 January is a later week, so 300 wins although it is lower and the
        // week number falls to 1. 20 December is an earlier week, so even 900 is ignored.
        Model.TrySetUnsubmittedScore(500, WallClock.At("2026-12-29"), null);
        Model.TrySetUnsubmittedScore(score, WallClock.At(date), null);
        Assert.Equal(kept, Model.UnsubmittedScore.Score.Value);
    }

    private bool Fetch() => Wait(_manager.FetchAndSetTournamentAsync(forceUpdate: true));

    /// <summary>
    /// Blocks the test but keeps updating the profiles, since a task may be waiting for a file that
    /// only Update gets written. A failed task throws here, wrapped in an AggregateException.
    /// </summary>
    private static T Wait<T>(Task<T> task)
    {
        while (!task.IsCompleted)
        {
            AppManagers.Profiles.Update(); // files are written on the side
            Thread.Sleep(1);
        }
        return task.Result;
    }

    private bool Run(int score)
    {
        var run = new RunSessionData();
        run.Initialize();
        run.EndGamePoints.Add(score);
        return _manager.UpdateLocalProgress(run);
    }

    private async Task<bool> SignIn(string call, string body)
    {
        // The handler is shared with the services, so disposing this client must not dispose it
        // too.
        using var client = new HttpClient(_program, disposeHandler: false);
        using var answer = await client.PostAsync($"{LocalBackend.AddressOf("meta")}/v2.0/auth/{call}", new StringContent(body));
        var session = JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
        _session = ((string)session["idToken"]!, (string)session["refreshToken"]!);
        // The value carries no news; it lets the same method serve Wait, which needs a Task with a
        // result.
        return true;
    }
}
