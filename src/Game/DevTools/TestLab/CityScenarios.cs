/*
 * Scripted trips that need the city around them: travelling, riding boards, watching an advert and
 * watching films of other games. Each scenario waits for the main menu, then awaits its steps one
 * after the other and notes figures with AddStat. Two of them also act in the middle of a run
 * through WhileRunning, which keeps its progress in fields because it is called again and again.
 */
using MAVRO.Ads.CrossPromotion;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Engine.Video;
using MAVRO.Run.Revive;
using MAVRO.Screens.Films;
using MAVRO.Screens.Offers;
using MAVRO.Screens.Videos;
using MAVRO.Track.Themes;

namespace MAVRO.DevTools.TestLab;

/// <summary>Goes through all cities, runs a little in each, and comes home again.</summary>
public sealed class TestLabScenarioTravelToCity : TestLabAbstractScenario
{
    private const float ShortRun = 5;

    [Authored] private string _scenarioKey = "TravelToCity";

    public override string Key => _scenarioKey;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        SampleTravelToCity();
        var (cities, home, isEverywhere) = (ThemeSystem.Instance, ThemeSystem.Instance.GetFeaturedOrBuiltInCityID(), true);
        // The list is fixed before the first trip, since the filter asks where the player is now
        // and that changes on the way. Standing in a with cities a, b, c and home a, the order is
        // b, c, a.
        foreach (var city in GameDataManager.Instance.Cities!.Cities.Keys.Where(city => !cities.IsInCity(city)).Append(home).ToArray())
        {
            // The &= evaluates its right side even after a failure, so the trip goes on; a single
            // failed arrival still makes the final figure 0.
            isEverywhere &= await Travel(city, token) && cities.IsInCity(city);
            await Pause(1, token); // the curtain rises
            TakePicture("arrived_" + city);
            await WaitForRunCompleted(city, disable3DRendering: false, ShortRun, token);
            // Collects garbage first, so that the figures of the cities can be compared.
            AddStat(city + "_memory", GC.GetTotalMemory(forceFullCollection: true));
        }
        AddStat("arrived", isEverywhere ? 1 : 0);
    }

    private async Task<bool> Travel(string city, CancellationToken token)
    {
        // Null while loading, then true or false from one of the two callbacks.
        bool? hasArrived = null;
        SceneLoadingDefault.Load(() => hasArrived = true, () => hasArrived = false, null, city);
        while (hasArrived == null) await NextFrame(token);
        // Waited for after a failure, too, so the next step finds the menu and the track in place.
        await HomeShown(token);
        await TrackLaid(token);
        return hasArrived.Value;
    }
}

/// <summary>A run in which the player steps onto a board again and again.</summary>
public sealed class TestLabScenarioRunOnceInCity : TestLabAbstractScenario
{
    private const float BetweenBoards = 3;

    [Authored] private string _scenarioKey = "RunOnceInCity";
    /// <summary>
    /// In milliseconds, while runs are timed in seconds: 5000 becomes 5.
    /// </summary>
    [Authored] private int _runDuration = 5000;
    private float _nextBoard;

    public override string Key => _scenarioKey;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        await WaitForRunCompleted("city", disable3DRendering: false, _runDuration / 1000f, token);
    }

    protected override void WhileRunning(float time)
    {
        // The first call taps at once, because _nextBoard starts at 0. With 5 seconds of running
        // and 3 between boards there are two taps, at about 0 and 3; the next would be due at 6,
        // after the end.
        if (time > _runDuration / 1000f || time < _nextBoard) return;
        _nextBoard = time + BetweenBoards;
        TapTwice();
    }
}

/// <summary>Is caught, watches an advert, and runs on.</summary>
public sealed class TestLabScenarioWatchAd : TestLabAbstractScenario
{
    private const float LookAround = 1;

    [Authored] private string _scenarioKey = "WatchAds";
    /// <summary>
    /// Set when the offer is first seen, not when the runner is caught.
    /// </summary>
    private float? _caughtAt;
    private bool _isStarted, _isWatched;

    public override string Key => _scenarioKey;
    protected override bool AcceptsHelp => true;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        AppManagers.Profiles.Current.Stats.AddTotalRuns(9); // newcomers are shown none
        await WaitForRunCompleted("advert", disable3DRendering: false, 3, token);
        AddStat("watched", _isWatched ? 1 : 0);
    }

    /// <summary>The clock of the run stands still meanwhile, so this one is that of the player.</summary>
    protected override void WhileRunning(float _)
    {
        if (_isWatched) return;
        var now = (float)Stage.Current.Clock.UnscaledTime;
        // Two steps over many calls: first take the offer, then wait until the film is seen and
        // leave it. Until then each call returns and the next looks again.
        if (_isStarted)
        {
            if (Stage.Current.Root.GetBelow<PaperTheatre>() is not { IsSeen: true } film) return;
            film.Leave();
            _isWatched = true;
        }
        else if (Find<RunReviveSingleAwardScreen>() is { } offer && now - (_caughtAt ??= now) > LookAround)
        {
            offer.StartWatchAd();
            _isStarted = true;
        }
    }
}

/// <summary>Watches the film of each other game that is offered. So far there is none.</summary>
public sealed class TestLabScenarioCrossPromoVideo : TestLabAbstractScenario
{
    [Authored] private string _scenarioKey = "CrossPromoVideo";

    public override string Key => _scenarioKey;

    protected override async Task OnExecute(CancellationToken token)
    {
        await WaitForBootstrapAndMainMenu(token);
        // Only films that come as popups; those that belong to a button of the main menu are left
        // out.
        var offers = Array.FindAll(GameDataManager.Instance.Popups!.CrossPromotionPopups, static offer => offer is { IsVideo: true, IsMainMenuButton: false });
        var watched = 0;
        foreach (var offer in offers)
        {
            if (await Watch(offer, token)) watched++;
            TakePicture(offer.Id);
            await HomeShown(token);
        }
        AddStat("offered", offers.Length);
        AddStat("watched", watched);
    }

    /// <returns>False if a message came instead.</returns>
    private static async Task<bool> Watch(CrossPromotionPopupEntry offer, CancellationToken token)
    {
        AppManagers.CrossPromotions.ShowCrossPromotionEntry(offer);
        var page = (await SliceShown<CrossPromoSlice>(token)).SceneObject;
        // Films that start by themselves need no click.
        if (!offer.AutoPlay) page.GetBelow<VideoPlayerPlayButtonWidget>()!.ForcePlayClick();
        var film = page.GetBelow<VideoPlayer>()!;
        // A film that hasn't begun isn't playing either, so the frame must be above 0 as well:
        // stopped at 0 means wait, stopped at 120 means finished.
        while (film is not { IsPlaying: false, Frame: > 0 })
        {
            // Another view has taken the place of the film, so waiting for its end would be in
            // vain.
            if (Navigation!.CurrentViewId != offer.ViewConfig) return false;
            await NextFrame(token);
        }
        return true;
    }
}
