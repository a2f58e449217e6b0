/*
 * Plays the game by random presses, drags, keys and waits, to find places with no way back. Play
 * draws one deed after another through Do; after each 150th, and once more at the end, GoHome must
 * reach a view where back would quit. Pointers and keys go into the stage's InputEvents, and Pass
 * runs the frames in which the game reacts. Pass also moves _time on, the clock by which Play and
 * GoHome give up. Note keeps the latest deeds in _lately, so that Story can tell what led to a
 * failure.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.App.State;
using MAVRO.Base.Clocks;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Runner.Character;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>Presses whatever can be pressed, at any moment, in any window and any language. Now and then it wants to go home, and there must be a way.</summary>
internal sealed class Monkey
{
    private const float FrameTime = 1 / 60f, LongestWayHome = 150;
    private const int Remembered = 40, BetweenHomes = 150;

    private static readonly (int, int)[] _sizes = [(540, 960), (360, 640), (200, 200), (1600, 900), (3440, 1440), (960, 540), (800, 1200)];
    /// <summary>
    /// Back stands here twice, so it is drawn two times in eleven.
    /// </summary>
    private static readonly Key[] _keys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Enter, Key.Space, Key.Back, Key.Back, Key.Tab, Key.F1, Key.Zero];

    private readonly Stage _stage;
    /// <summary>
    /// One seed gives the same draws, but not surely the same game: loading takes real time, and
    /// the screen decides what a press hits.
    /// </summary>
    private readonly Random _chance;
    private readonly Queue<string> _lately = new();
    private readonly List<Graphic> _graphics = [];
    private readonly HashSet<string> _seen = [], _samples = [];
    private double _time;
    private bool _isOver;

    public Monkey(Stage stage, int seed)
    {
        (_stage, _chance) = (stage, new(seed));
        // Quitting is only noted, so the play goes on; a restart ends it, and GoHome counts that
        // as a way out. Both hooks are static, so a later Monkey takes them over from an earlier
        // one.
        AndroidBackHandler.Quit = () => Note("quits, and stays");
        AppLifeCycle.Restart = () => _isOver = true;
    }

    /// <summary>
    /// Empty while there is no UI or no current view, which Pass takes as a sign of loading.
    /// </summary>
    private static string View => UIManager.Instance is { NavigationManager: { HasCurrentView: true } navigation } ? navigation.CurrentViewId! : "";

    /// <summary>Back would leave the game, and nothing hinders it.</summary>
    private static bool IsHome =>
        UIManager.Instance is { NavigationManager: { IsReadyForNavigation: true, CurrentView.BackHandling: BackHandling.QuitApplication } }
        && !InteractionBlocker.IsBlocking && !ThinkingOverlay.IsShowing;

    private InputEvents Input => _stage.Part<InputEvents>();

    /// <param name="minutes">On the clock of the game.</param>
    /// <returns>Where it got stuck, or nothing.</returns>
    public string Play(float minutes)
    {
        // Some deeds, such as a new window size, run no frames and leave _time as it is. Counting
        // from 1 puts the first way home after 150 deeds, not after the very first.
        for (var deeds = 1; _time < minutes * 60 && !_isOver; deeds++)
        {
            Do();
            if (deeds % BetweenHomes == 0 && !GoHome()) return $"stuck at '{View}'";
        }
        return GoHome() || _isOver ? "" : $"stuck at '{View}'";
    }

    /// <summary>All the views that it was on.</summary>
    public IEnumerable<string> Seen => _seen.Order();

    /// <summary>What it could read that was meant for authors, if that was marked.</summary>
    public IEnumerable<string> Samples => _samples.Order();

    /// <summary>What it did before something went wrong.</summary>
    public string Story => string.Join("; ", _lately);

    private void Do()
    {
        _seen.Add(View);
        if (UIManager.Instance is { NavigationManager.IsReadyForNavigation: true }) _samples.UnionWith(SampleMarks.FindIn(_stage.Root));
        // One draw from 0 to 99 shares out the odds: 0 to 54 press something, 55 to 62 drag, 63 to
        // 82 send a key, and only 98 moves the clock and 99 plays a run.
        switch (_chance.Next(100))
        {
            case < 55: PressSomething(); break;
            case < 63: Drag(); break;
            case < 83:
                var key = _keys[_chance.Next(_keys.Length)];
                Note($"key {key}");
                Input.Press(key);
                Pass(_chance.Next(1, 20) * FrameTime);
                break;
            case < 92:
                Note("waits");
                Pass(_chance.NextSingle() * 3);
                break;
            case < 94:
                var (width, height) = _sizes[_chance.Next(_sizes.Length)];
                Note($"window {width}x{height}");
                _stage.Part<Screen>().Resize(width, height);
                break;
            case < 96:
                var language = AppLanguage.AvailableLanguages[_chance.Next(AppLanguage.AvailableLanguages.Length)];
                Note($"speaks {language}");
                // Nothing waits for the load, so the next deed may come in the middle of it.
                _ = AppManagers.Localization.Load(AppLanguage.GetCultureInfo(language)!);
                break;
            case < 98:
                Note("looks away");
                _stage.Focus(false);
                Pass(_chance.NextSingle());
                _stage.Focus(true);
                break;
            case < 99:
                var hours = _chance.Next(1, 40);
                Note($"{hours} hours later");
                // Starts from the time the client has already, so jumps add up: 5 hours and then
                // 10 make 15. The monkey's own _time doesn't move.
                AppCore.Time.Client.Clock = new CustomDateTimeClock(AppCore.Time.ClientTime.AddHours(hours));
                break;
            default: RunAWhile(); break;
        }
    }

    /// <summary>Mostly something that answers, sometimes just any place.</summary>
    private void PressSomething()
    {
        var place = new Vector2(_chance.NextSingle(), _chance.NextSingle()) * _stage.Part<Screen>().Size;
        // Four times in five a graphic that answers is looked for; if none is found, the random
        // place stays.
        if (_chance.Next(5) > 0 && FindPressable() is { } found) place = found;
        var under = _stage.Part<CanvasList>().Find(place).Graphic;
        Note($"presses {under?.SceneObject.Parent?.Name}.{under?.SceneObject.Name} at {place.X:0} {place.Y:0} on {View}");
        Point(PointerPhase.Move, place);
        Point(PointerPhase.Down, place);
        Pass(_chance.Next(1, 6) * FrameTime);
        Point(PointerPhase.Up, place);
        Pass(_chance.Next(1, 40) * FrameTime);
    }

    /// <summary>
    /// Draws up to 200 graphics at random and takes the first that is in front at its own middle,
    /// so covered ones are passed over. Null if no draw hits one.
    /// </summary>
    private Vector2? FindPressable()
    {
        _graphics.Clear();
        _stage.Root.GetAllBelow(into: _graphics);
        var canvases = _stage.Part<CanvasList>();
        for (var tries = 0; tries < 200 && _graphics.Count > 0; tries++)
        {
            var graphic = _graphics[_chance.Next(_graphics.Count)];
            if (graphic.TakesPointer && PlaceOf(graphic) is { } place && canvases.Find(place).Graphic == graphic && IsPressable(graphic)) return place;
        }
        return null;
    }

    /// <summary>
    /// A picture inside a button may have no handler of its own, so the parents are searched too.
    /// </summary>
    private static bool IsPressable(Graphic graphic)
    {
        for (var at = graphic.SceneObject; at != null; at = at.Parent)
            if (at.Get<IPointerClick>() != null || at.Get<IPointerDown>() != null) return true;
        return false;
    }

    /// <summary>
    /// Null if no canvas holds the graphic. Nested canvases are climbed up to the outermost, whose
    /// pixel area is used; each step starts at the parent, to leave the canvas it has.
    /// </summary>
    private static Vector2? PlaceOf(Graphic graphic)
    {
        if (graphic.SceneObject.GetAbove<Canvas>() is not { } canvas) return null;
        while (canvas.SceneObject.Parent?.GetAbove<Canvas>() is { } whole) canvas = whole;
        // From canvas units to pixels around the middle: with 2 pixels a unit and the centre at
        // (270, 480), the local point (10, -20) becomes (290, 440).
        var middle = canvas.Transform.ToLocal(graphic.Rect.ToWorld(new(graphic.Rect.Area.Center, 0)));
        return canvas.PixelArea.Center + new Vector2(middle.X, middle.Y) * canvas.PixelsPerUnit;
    }

    private void Drag()
    {
        var from = new Vector2(_chance.NextSingle(), _chance.NextSingle());
        var to = new Vector2(_chance.NextSingle(), _chance.NextSingle());
        var size = _stage.Part<Screen>().Size;
        Note($"drags on {View}");
        Point(PointerPhase.Down, from * size);
        // Each move goes a tenth of the way and takes a frame, so the game sees a path and not one
        // jump.
        for (var way = 0.1f; way < 1; way += 0.1f) Point(PointerPhase.Move, Vector2.Lerp(from, to, way) * size);
        Point(PointerPhase.Up, to * size);
        Pass(_chance.Next(1, 20) * FrameTime);
    }

    /// <summary>
    /// Does nothing outside a run. Otherwise the scripted player looks before each frame, for at
    /// most 20 seconds of the game, or until the run or the runner ends.
    /// </summary>
    private void RunAWhile()
    {
        if (!AppManagers.CoreRunner.IsInActiveRun) return;
        if (SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Motor is not { } motor) return;
        Note("runs with its eyes open");
        var player = new ScriptedPlayer(_stage, motor, Input.Press);
        for (var end = _time + 20; _time < end && AppManagers.CoreRunner.IsInActiveRun && motor.IsAlive(); Pass(FrameTime)) player.Look(FrameTime);
    }

    /// <summary>As a player does who has had enough: back, and again back, and a tap for what wants to be opened first.</summary>
    private bool GoHome()
    {
        Note("wants to go home");
        var tries = 0;
        // At about 0.7 seconds a try, the time allows some 210 tries.
        for (var end = _time + LongestWayHome; _time < end && !_isOver; tries++)
        {
            if (IsHome) return true;
            // These two views get a click on a named button in place of back. On others, tries 2,
            // 5, 8 and so on tap the middle of the window.
            if (View == ViewConfigIds.UiPauseView) Press("Quit");
            else if (View == ViewConfigIds.UiDialogWindowPopupView) Press("No");
            else if (tries % 3 == 2)
            {
                Point(PointerPhase.Down, _stage.Part<Screen>().Size / 2);
                Point(PointerPhase.Up, _stage.Part<Screen>().Size / 2);
            }
            else Input.Press(Key.Back);
            Pass(0.7f);
        }
        // Here the time is up or the game was restarted, and only the restart counts as getting
        // out.
        return _isOver;
    }

    /// <summary>
    /// Clicks the first button of that name without a pointer; if there is none, nothing happens
    /// and GoHome goes on to its next try.
    /// </summary>
    private void Press(string button) => _stage.Root.GetAllBelow<MAVROButton>().Find(one => one.SceneObject.Name == button)?.FakeClick();

    /// <summary>
    /// Runs a frame after the event, so that two pointer events don't fall into the same one.
    /// </summary>
    private void Point(PointerPhase phase, Vector2 place)
    {
        Input.Send(new PointerEvent(0, phase, place, _stage.Clock.UnscaledTime));
        Pass(FrameTime);
    }

    /// <summary>
    /// Rounds up to whole frames: 0.02 seconds run two, and zero runs none.
    /// </summary>
    private void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= FrameTime)
        {
            _stage.RunFrame(FrameTime);
            _time += FrameTime;
            if (View.Length == 0 || ThinkingOverlay.IsShowing || InteractionBlocker.IsBlocking) Thread.Sleep(1); // files and services take their own time
        }
    }

    private void Note(string deed)
    {
        // Adds the runner's state at this moment, which for most deeds is before they take effect.
        _lately.Enqueue($"{deed} [{_stage.Root.GetBelow<RunnerStateMachine>()?.CurrentStateType}]");
        if (_lately.Count > Remembered) _lately.Dequeue();
    }
}
