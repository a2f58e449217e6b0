/*
 * Gives scripted players their eyes and hands. Once started, the component takes hold of its input
 * and awaits Play; an exception there is told as "lost", a picture is saved and the window closes.
 * Things are found by object name in the tree of the stage, waits yield to the game and are
 * limited by its clock, and a touch counts only when the game itself reports the object under the
 * pointer. Facts go to standard output for the test. Between StartRunning and LookAway, OnUpdate
 * lets a ScriptedPlayer steer the run.
 */
using MAVRO.App.Scenes;
using MAVRO.DevTools.TestLab;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Engine.Window;
using MAVRO.Profile;
using MAVRO.Profile.Storage;
using MAVRO.Runner.Character;
using MAVRO.UI.Root;

namespace MAVRO.Playthrough;

/// <summary>Somebody before the window. They see what it shows, and do all they do with pointer and keys.</summary>
internal abstract class Player : Component
{
    /// <summary>Seconds of the game after which anybody would give up.</summary>
    private const double Patience = 150;

    /// <summary>
    /// Null while nobody steers, and then OnUpdate does nothing.
    /// </summary>
    private ScriptedPlayer? _runner;
    private double _nextTrick;
    private bool _rolls;

    /// <summary>Set before it starts.</summary>
    public GameWindow Window { get; set; } = null!;
    public TestlabLog Log { get; set; } = null!;

    /// <summary>
    /// Set by TakeHold, so it stays null in a player that overrides that without calling the base.
    /// </summary>
    protected Hand Hand { get; private set; } = null!;
    /// <summary>
    /// Empty as long as there is no UIManager or no view, so that comparing it needs no check for
    /// null.
    /// </summary>
    protected static string View => UIManager.Instance?.NavigationManager.CurrentViewId ?? "";

    private static PointerData Pointer => Stage.Current.Part<PointerList>().Primary;

    protected abstract Task Play();

    /// <summary>
    /// Nobody awaits this, so the catch takes every exception: one that got out would not reach the
    /// test as "lost".
    /// </summary>
    protected override async void OnStarted()
    {
        try
        {
            await TakeHold();
            await Play();
        }
        catch (Exception e)
        {
            Tell("lost", $"at '{View}': {e}");
            Window.TakePicture(Path.Combine(Base.Files.AppFolders.Persistent, "lost.png"));
            Window.Close();
        }
    }

    /// <summary>Where the way is free, they jump and roll for the fun of it.</summary>
    protected override void OnUpdate()
    {
        if (_runner == null) return;
        var now = Stage.Current.Clock.Time;
        // Leaves at least 1.5 seconds between tricks and takes Down and Up in turn, Down first. If
        // the way is blocked when the time is over, the trick follows as soon as it is free.
        if (now > _nextTrick && _runner.IsFree)
        {
            (_nextTrick, _rolls) = (now + 1.5, !_rolls);
            Type(_rolls ? Key.Down : Key.Up);
        }
        _runner.Look(Stage.Current.Clock.Delta);
    }

    protected virtual async Task TakeHold()
    {
        Hand = new("Vantor");
        await Frames(10);
        // Keys go to the window in focus, so this has to come before the first one is typed.
        Hand.TakeWindow();
    }

    protected virtual void Type(Key key) => Hand.Type(key);

    protected override void OnQuit() => Tell("exceptions", Log.Exceptions);

    /// <summary>For the test that started the program.</summary>
    protected static void Tell(string what, object? value) => Console.WriteLine($"{what}\t{value?.ToString()?.ReplaceLineEndings(" ")}");

    protected static void TellFiles(string what, ProfileModel profile)
    {
        foreach (var model in profile.Models)
        {
            var text = ProfileSerializer.SerializeAsString(model);
            // The time of saving differs between plays and would spoil the comparison, so it is
            // cut out together with the comma behind it.
            Tell(what + " " + model.FileName, System.Text.RegularExpressions.Regex.Replace(text, "\"lastSaved\":\"[^\"]*\",?", ""));
        }
    }

    /// <summary>What home says about the player.</summary>
    protected async Task TellWhatHomeShows()
    {
        await Seconds(3); // numbers may still be counting
        foreach (var currency in (string[])["Coins", "Keys", "Boards"]) Tell(currency, Number(currency + "/Amount"));
        Tell("Best", Number("Best"));
        Tell("Multiplier", Read("Times"));
        Tell("Run", Read("Run"));
    }

    /// <summary>Escape, and yes, really.</summary>
    protected async Task Leave()
    {
        Type(Key.Back);
        await Tap("No"); // the other answer stays
    }

    /// <summary>
    /// Needs a main character to be there, as it takes its Motor right away. Type is handed over as
    /// a method, so an override such as the gamepad's queue is what the runner uses.
    /// </summary>
    protected void StartRunning() => _runner = new(Stage.Current, SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!.Motor, Type);
    protected void LookAway() => _runner = null;

    protected static async Task Frames(int count)
    {
        // Counts on the engine to resume a yielded task in the next frame.
        for (; count > 0; count--) await Task.Yield();
    }

    protected static async Task Seconds(double seconds)
    {
        for (var end = Stage.Current.Clock.UnscaledTime + seconds; Stage.Current.Clock.UnscaledTime < end;) await Task.Yield();
    }

    protected static async Task Until(Func<bool> reached, string what)
    {
        // Looks before it waits, so a condition that already holds costs no frame. The condition
        // runs again after each yield and should be cheap and change nothing.
        for (var end = Stage.Current.Clock.UnscaledTime + Patience; !reached(); await Task.Yield())
            if (Stage.Current.Clock.UnscaledTime > end) throw new TimeoutException("Waited in vain for " + what);
    }

    protected virtual async Task Tap(string name)
    {
        await PointAt(name, 0.5f);
        Hand.Press();
        // The press travels through the display before the game knows of it. Waiting for the
        // game's own pointer keeps the release from arriving before the press was noticed.
        await Until(() => Pointer.IsDown, "the button to go down");
        await Frames(4);
        Hand.Release();
        await Until(() => !Pointer.IsDown, "the button to come up");
        await Frames(20); // nobody clicks faster
    }

    /// <param name="to">From its left end, 0, to its right one, 1.</param>
    protected virtual async Task Slide(string name, float to)
    {
        var slider = await PointAt(name, 0.02f);
        Hand.Press();
        await Until(() => Pointer.IsDown, "the button to go down");
        // Drags in steps of 0.04 so that the game sees a movement and not a jump. The last step
        // lies below the goal: for 0.4 it is 0.38, so the value comes close but isn't exact.
        for (var at = 0.02f; at < to; at += 0.04f)
        {
            Hand.Point(PlaceOf(slider, at));
            await Frames(2);
        }
        Hand.Release();
        await Until(() => !Pointer.IsDown, "the button to come up");
        await Frames(20);
    }

    /// <summary>The words on what has this name.</summary>
    protected static string? Read(string name) => Find(name).Select(found => found.SceneObject.GetBelow<Label>()?.Text).FirstOrDefault(text => text != null);

    /// <summary>
    /// Keeps the digits alone, so "1,250" gives 1250, and a minus sign is lost. No label, no digits
    /// or a number too large for an int gives -1.
    /// </summary>
    protected static int Number(string name) => int.TryParse(string.Concat((Read(name) ?? "").Where(char.IsAsciiDigit)), out var number) ? number : -1;

    protected static bool Shows(string name) => Find(name).Any();

    /// <summary>By the name of the object, or "Coins/Amount" for one somewhere below another.</summary>
    protected static IEnumerable<Rect> Find(string name)
    {
        // Only the first and the last part count: "Coins/Amount" finds each Amount with a Coins
        // anywhere above it. The result is lazy and walks the tree when it is read.
        var parts = name.Split('/');
        return Stage.Current.Root.GetAllBelow<Rect>().Where(rect => rect.SceneObject.Name == parts[^1] && (parts.Length == 1 || IsBelow(rect.SceneObject, parts[0])));
    }

    private static bool IsBelow(SceneObject? found, string name)
    {
        // Begins at the parent, so an object is not below itself.
        for (var at = found?.Parent; at != null; at = at.Parent)
            if (at.Name == name) return true;
        return false;
    }

    /// <summary>Waits until it is there, and nothing lies over it.</summary>
    private async Task<Rect> PointAt(string name, float along)
    {
        Rect? reached = null;
        for (var end = Stage.Current.Clock.UnscaledTime + Patience; reached == null;)
        {
            if (Stage.Current.Clock.UnscaledTime > end) throw new TimeoutException($"Nobody can touch '{name}'.");
            // A copy, because the tree may change during the waits in the loop. For the same
            // reason each rect is asked whether it is alive both before and after the pointer
            // moves.
            foreach (var rect in Find(name).ToList())
            {
                if (!rect.IsAlive()) continue;
                Hand.Point(PlaceOf(rect, along));
                // Gives the motion time to pass through the display and the game time to see what
                // lies under the pointer.
                await Frames(6);
                // A child of the wanted object counts too, such as the label on a button. If
                // something else lies on top, the next candidate is tried, and then all of them
                // again until patience ends.
                if (rect.IsAlive() && Pointer.Over is { } over && over.IsAlive() && IsPart(over.SceneObject, rect.SceneObject)) reached = rect;
                if (reached != null) break;
            }
            await Frames(6);
        }
        return reached;
    }

    /// <summary>
    /// Begins at the object itself, unlike IsBelow, so the whole counts as a part of itself.
    /// </summary>
    private static bool IsPart(SceneObject? part, SceneObject whole)
    {
        for (; part != null; part = part.Parent)
            if (part == whole) return true;
        return false;
    }

    /// <summary>In pixels from the top left of the window.</summary>
    protected static Vector2 PlaceOf(Rect rect, float along)
    {
        // The search goes on to the outermost canvas, whose pixel area and scale are used below. A
        // rect without a canvas above it makes this throw.
        var canvas = rect.SceneObject.GetAbove<Canvas>()!;
        while (canvas.SceneObject.Parent?.GetAbove<Canvas>() is { } outer) canvas = outer;
        var area = rect.Area;
        var place = canvas.Transform.ToLocal(rect.ToWorld(new(float.Lerp(area.Min.X, area.Max.X, along), area.Center.Y, 0)));
        // Canvas units are measured from its centre: with the centre at (180, 320) and 2 pixels to
        // a unit, (-50, 100) lies at (80, 520).
        var pixel = canvas.PixelArea.Center + new Vector2(place.X, place.Y) * canvas.PixelsPerUnit;
        // Up to here y grows upwards, but the window counts from the top: at a height of 640, 520
        // becomes 120.
        return pixel with { Y = Stage.Current.Part<Screen>().Height - pixel.Y };
    }
}
