/*
 * Plays the part of the player's hands and eyes. DoHands sends key and pointer events to Input, or
 * has Tap work a control directly, and prints what labels, views and reminders show. Frames have
 * to run between the halves of a gesture, so Pass stands between down and up, and Until holds an
 * order back until the view it asked for is there. Some orders are built from others: back and
 * keys send press through Do. An unknown word returns false, while a wrong view, key or button
 * name throws.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>Orders for what a player's hands do, and what is on the screen then.</summary>
public sealed partial class PilotedGame
{
    private bool DoHands(string[] order)
    {
        switch (order[0])
        {
            case "open":
                // Checked before navigating, so a misspelt name fails at once with a hint instead
                // of leaving the order waiting for a view that can't come.
                if (!GameContent.Library.Has("views/" + order[1]))
                    throw new ArgumentException($"there is no view '{order[1]}'{Spelling.Hint(order[1], GameContent.Library.Ids.Select(Path.GetFileName)!)}");
                UIManager.Instance!.NavigationManager.QueueNavigation(order[1], null);
                // Navigation is merely queued by the line above, so the order waits until the view
                // is current and then gives it half a second more.
                Until(() => CurrentView == order[1]);
                Pass(0.5f);
                break;
            case "until": Until(() => CurrentView == order[1]); break;
            case "back": // as often as it takes: back ui_end_run_view
                // Does nothing if the view is already there. Every third press is Enter and the
                // others are Back, with a second after each. After 30 presses, ten of them Enter,
                // the next round throws.
                for (var tries = 1; CurrentView != order[1]; tries++)
                {
                    if (tries > 30) throw new System.TimeoutException($"Back never leads to '{order[1]}' from '{CurrentView}'.");
                    Do(["press", tries % 3 == 0 ? nameof(Key.Enter) : nameof(Key.Back)]); // what was won is taken
                    Pass(1);
                }
                break;
            case "meet": // where no view has a name yet
                Until(() => _game.Stage.Root.GetAllBelow<MAVROButton>().Exists(button => button.SceneObject.Name == order[1]));
                break;
            case "tap": Tap(order[1]); break;
            case "press":
                Input.Send(new KeyEvent(FindKey(order[1]), IsDown: true));
                // The key stays down for a frame, so that code which looks once a frame can see it
                // held before it is released.
                Pass(FrameTime);
                Input.Send(new KeyEvent(FindKey(order[1]), IsDown: false));
                break;
            case "pad": // a gamepad's button in place of a key: pad Space
                Input.Send(new KeyEvent(FindKey(order[1]), IsDown: true, IsByPad: true));
                Pass(FrameTime);
                Input.Send(new KeyEvent(FindKey(order[1]), IsDown: false, IsByPad: true));
                break;
            case "keys": // by keys alone, and what each chooses: keys Down Down Enter
                foreach (var name in order[1].Split(' '))
                {
                    Do(["press", name]);
                    Pass(0.25f);
                    // Read a quarter of a second after the press, when the choice has had time to
                    // move. With nothing chosen, the names print as blanks around the dot.
                    var chosen = UIManager.Instance!.Keys.Chosen;
                    Console.WriteLine($"keys {name}: {chosen?.Parent?.Name}.{chosen?.Name} on {CurrentView}");
                }
                break;
            case "touch":
                var place = Array.ConvertAll(order[1].Split(' '), float.Parse);
                // Down and up are at the same place, three frames apart. Each event takes the
                // stage's time as it is sent, so the release is stamped after those frames and not
                // together with the touch.
                Input.Send(new PointerEvent(0, PointerPhase.Down, new(place[0], place[1]), _game.Stage.Clock.Time));
                Pass(FrameTime * 3);
                Input.Send(new PointerEvent(0, PointerPhase.Up, new(place[0], place[1]), _game.Stage.Clock.Time));
                Pass(FrameTime);
                break;
            case "scroll": Scroll(Array.ConvertAll(order[1].Split(' '), float.Parse)); break;
            case "read":
                // Takes the first label that fits, by its own name or with its direct parent's, as
                // in Popup.Title. If none does, the line has no text after "read" and the order
                // still succeeds.
                var read = _game.Stage.Root.GetAllBelow<Label>().Find(label =>
                    order[1] == label.SceneObject.Name || order[1] == $"{label.SceneObject.Parent?.Name}.{label.SceneObject.Name}");
                Console.WriteLine($"read {read?.Text}");
                break;
            case "words": // all that can be read now
                // Hidden, disabled and empty labels are left out. Line breaks become spaces below,
                // so the whole screen fits on one printed line.
                var labels = _game.Stage.Root.GetAllBelow<Label>().Where(label => label.SceneObject.ActiveInHierarchy && label.Enabled && label.Text.Length > 0);
                Console.WriteLine($"words {string.Join(" | ", labels.Select(label => label.Text.ReplaceLineEndings(" ")))}");
                break;
            case "state":
                var (distance, best) = (AppManagers.CoreRunner.RunSessionData.Distance, AppManagers.Profiles.Current.Stats.Highscore);
                Console.WriteLine($"view {CurrentView}, pace {_game.Stage.Clock.Scale:0.##}, distance {distance:0}, best {best}");
                break;
            case "leave": // turns to another window, and tells what would remind the player
                // Permission is settled before the focus goes, and the reminders are read while
                // the window is still without it. The count after the focus returns tells how many
                // are still queued then.
                AppManagers.DeviceNotifications.RequestAuthorization().Wait();
                _game.Stage.Focus(false);
                var reminders = AppManagers.DeviceNotifications.EnqueuedNotifications.Select(reminder => $"{reminder.FireTime:ddd HH:mm} {reminder.Title}: {reminder.Text}");
                Console.WriteLine($"leave {string.Join("\n  ", reminders)}");
                _game.Stage.Focus(true);
                Console.WriteLine($"leave back, {AppManagers.DeviceNotifications.EnqueuedNotifications.Count} left");
                break;
            case "size":
                var size = Array.ConvertAll(order[1].Split('x'), int.Parse);
                _game.Stage.Part<Screen>().Resize(size[0], size[1]);
                Pass(FrameTime);
                break;
            case "speak": // speak ja
                var loading = AppManagers.Localization.Load(AppLanguage.GetCultureInfo(order[1])!);
                Until(() => loading.IsCompleted);
                break;
            default: return false;
        }
        return true;
    }

    private static Key FindKey(string name)
    {
        // Escape is another name for Back, which is why the hint below adds it to the names of the
        // enum. Other names must match in case: Enter is found, enter is not.
        if (name == "Escape") return Key.Back;
        if (Enum.TryParse<Key>(name, out var key)) return key;
        throw new ArgumentException($"there is no key '{name}'{Spelling.Hint(name, ["Escape", .. Enum.GetNames<Key>()])}");
    }

    /// <summary>By so many pixels, in the middle of the window or from a place: <c>scroll 400</c>, <c>scroll 400 270 200</c>.</summary>
    private void Scroll(float[] order)
    {
        // One event goes down at the start and twenty moves follow, a frame apart. For scroll 400
        // each move adds 400 / 20 = 20 pixels, so the game sees a drag and not a jump.
        const int Steps = 20;
        var way = new Vector2(0, order[0]);
        // Three numbers give the distance and the starting place. Any other count starts from the
        // middle of the window.
        var from = order is [_, var x, var y] ? new(x, y) : _game.Stage.Part<Screen>().Size / 2;
        for (var step = 0; step <= Steps; step++)
        {
            Input.Send(new PointerEvent(0, step == 0 ? PointerPhase.Down : PointerPhase.Move, from + way * step / Steps, _game.Stage.Clock.Time));
            Pass(FrameTime);
        }
        Input.Send(new PointerEvent(0, PointerPhase.Up, from + way, _game.Stage.Clock.Time));
        // The second after the release leaves time for whatever movement the drag set going.
        Pass(1);
    }

    /// <summary>A button by the name of its object, or with that of something it stands in (<c>tap Points.Press</c>), on whatever is shown.</summary>
    private void Tap(string name)
    {
        var root = _game.Stage.Root;
        // Points.Press is split into the place Points and the name Press. A name with no dot, or
        // with more than one, is compared whole and may stand anywhere.
        var (place, own) = name.Split('.') is [var above, var below] ? (above, below) : (null, name);
        bool IsMeant(Component button) => button.SceneObject.Name == own && (place == null || IsIn(place, button.SceneObject));
        // The kinds are tried in this order and the first match wins, so a plain button is reached
        // just when no MAVROButton fits. The control is called directly, without a pointer event
        // being sent from here; use touch where the position matters.
        if (root.GetAllBelow<MAVROButton>().Find(IsMeant) is { } button) button.FakeClick();
        else if (root.GetAllBelow<Button>().Find(IsMeant) is { } plain) plain.Click();
        else if (root.GetAllBelow<ToggleButton>().Find(IsMeant) is { } toggle) toggle.Toggle();
        else throw new ArgumentException($"There is no '{name}' on '{CurrentView}'.");
        Pass(FrameTime);
    }

    private static bool IsIn(string place, SceneObject found)
    {
        // Starts at the parent and climbs to the root, so the place may be any number of levels
        // above, but the object itself doesn't count.
        for (var at = found.Parent; at != null; at = at.Parent)
            if (at.Name == place) return true;
        return false;
    }
}
