using MAVRO.App;
using MAVRO.App.Launch;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Files;
using MAVRO.Content;
using MAVRO.DevTools.Preview;
using MAVRO.Economy.Promotions;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.Notices.Reminders;
using MAVRO.Screens.Consent;
using MAVRO.Screens.Shop;
using MAVRO.UI.Common;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Bench;

/// <summary>From home, every screen opened; then the longest lists, a full shop and a thousand rows scrolled from top to bottom and back. Nothing is drawn.</summary>
public sealed class ScreenRows : IDisposable
{
    private const int Openings = 5, Frames = 1200;

    private readonly string _home = AppFolders.Persistent = Directory.CreateTempSubdirectory("vantor-bench-").FullName;
    private readonly GameStart _game = new(LaunchOptions.Parse(["--size", "1080x1920"]));
    private readonly FrameProfile _profile;

    private ScreenRows() => _profile = new(_game.Stage);

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public static IEnumerable<Row> Measure()
    {
        using var screens = new ScreenRows();
        return [.. screens.Open(), .. WorkOut(), .. screens.ScrollLists(), .. screens.ScrollShop(), .. screens.Scroll()];
    }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    private IEnumerable<Row> Open()
    {
        _game.Stage.Part<Fonts>().Warn = static _ => { }; // which letters this machine lacks is no matter here
        while (!ConsentAnswers.Give(_game.Stage.Root) || AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is not { StateMachine: not null, IsActivated: true }) Run(1);
        Run(300);
        Thread.Sleep(3000); // a look around
        AppManagers.Profiles.Current.Missions.HasVisitedMissionsScreen = true; // or an explanation opens over them
        var (first, again) = (new List<(double Time, string View)>(), new List<(double Time, string View)>());
        var views = GameContent.Library.Ids.Where(id => id.StartsWith("views/", StringComparison.Ordinal)).Select(id => id["views/".Length..]);
        foreach (var view in views.Order(StringComparer.Ordinal))
        {
            first.Add((Open(view), view));
            again.Add((Enumerable.Range(0, Openings).Select(_ => Open(view)).Order().ElementAt(Openings / 2), view));
        }
        yield return new($"Opening a screen for the first time, slowest: {first.Max().View}", first.Max().Time, "ms", 60);
        yield return new($"Opening it again, slowest: {again.Max().View}", again.Max().Time, "ms", 60);
    }

    /// <summary>What happens within one frame: as an offer begins or ends, and as the player turns to another window.</summary>
    private static IEnumerable<Row> WorkOut()
    {
        var times = Timing.Medians(20, DataProcessor.ProcessData, new NotificationsScheduler(AppManagers.DeviceNotifications).ScheduleNotifications);
        yield return new("All offers, prices and events worked out anew", times[0], "ms", 10);
        yield return new("The reminders of a week", times[1], "ms", 20);
    }

    /// <summary>The longest frame between the wish and the screen.</summary>
    private double Open(string view)
    {
        Navigation.ClearAll();
        Run(5);
        var screen = GameContent.Library.Get<ViewConfig>("views/" + view).Slice;
        Navigation.QueueNavigation(screen != null ? SampleInfos.For(screen, view) : NavigationContext.Build(view, null));
        var (longest, isShown) = (0d, false);
        for (var i = 0; i < 60; i++)
        {
            var start = FrameProfile.ThreadMilliseconds;
            _game.Stage.RunFrame(1 / 60f);
            longest = Math.Max(longest, FrameProfile.ThreadMilliseconds - start);
            isShown |= Navigation.HasCurrentView && Navigation.CurrentViewId == view;
        }
        return isShown ? longest : throw new InvalidOperationException($"{view} did not open.");
    }

    /// <summary>With what is in them on the first day. The ladder's large rungs are few, and name a courier each.</summary>
    private IEnumerable<Row> ScrollLists()
    {
        (string, string, double)[] lists =
        [
            ("ui_season_hunt_view", "the season's ladder", 1),
            ("ui_characters_popup_view", "the album", 0),
            ("ui_top_run_and_leaderboards_view", "the Roof Race", 0),
        ];
        foreach (var (view, name, mostAllocating) in lists)
        {
            Open(view);
            Run(120);
            var list = Navigation.SliceManager.ActiveSlices[0].SceneObject.GetBelow<UIRecycleScrolling>()!;
            foreach (var row in Scroll($"A frame of {name} that scrolls", list.SceneObject.Get<ScrollView>()!, mostAllocating)) yield return row;
        }
    }

    /// <summary>Four times what is in it.</summary>
    private IEnumerable<Row> ScrollShop()
    {
        Navigation.ClearAll();
        var (shop, times, screen) = (GameDataManager.Instance.Shop!, new List<double>(), default(SceneObject));
        shop.ShopLayout = [.. Enumerable.Repeat(shop.ShopLayout!, 4).SelectMany(layout => layout)];
        for (var i = 0; i < Openings; i++)
        {
            screen.OrNull()?.Destroy();
            Run(5);
            var start = FrameProfile.ThreadMilliseconds;
            screen = GameContent.Library.Get<SceneObject>("slices/slice_store").Copy();
            screen.GetBelow<ShopPanel>(inactive: true)!.SceneObject.Active = true;
            Run(2);
            times.Add(FrameProfile.ThreadMilliseconds - start);
        }
        yield return new("Opening a shop of sixty cards", times.Order().ElementAt(Openings / 2), "ms", 60);
        var list = screen!.GetBelow<ShopPanel>()!.SceneObject.GetBelow<ScrollView>()!;
        foreach (var row in Scroll("A frame of it that scrolls", list)) yield return row;
        screen.Destroy();
    }

    private IEnumerable<Row> Scroll()
    {
        Navigation.ClearAll();
        var lists = GameContent.Library.Get<SceneObject>("ui/table").Copy();
        GameContent.Library.Get<SceneObject>("ui/gallery/lists").Copy(lists.Children[1]);
        return Scroll("A frame of 1,000 rows that scroll, at home", lists.GetBelow<ScrollView>()!);
    }

    private IEnumerable<Row> Scroll(string what, ScrollView list, double mostAllocating = 0)
    {
        for (var round = 0; round < 2; round++) // once for what is made at the first time
        {
            if (round == 1) _profile.Begin();
            for (var frame = 0; frame < Frames; frame++)
            {
                list.VerticalPosition = MathF.Abs(1 - 2f * frame / Frames);
                _profile.BeginFrame();
                _game.Stage.RunFrame(1 / 60f);
            }
        }
        _profile.End();
        yield return new(what + ", median", _profile.Work(0.5), "ms", 2);
        yield return new("  longest", _profile.Work(1), "ms", 5);
        yield return new("  frames that allocate", _profile.AllocatingShare * 100, "%", mostAllocating);
        if (GameRows.TellsSteps) _profile.Print();
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++) _game.Stage.RunFrame(1 / 60f);
    }
}
