using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.Pilot;

/// <summary>Goes by the arrow keys to all that they lead to on a screen, and tells what is chosen out of sight, and what only a pointer could press.</summary>
internal sealed class KeyWalk(Stage stage)
{
    private const float FrameTime = 1 / 60f;
    private const int MostSteps = 1500, Rest = 4, LongestRest = 90;

    private static readonly Key[] _keys = [Key.Down, Key.Right, Key.Left, Key.Up];

    /// <summary>Where a pointer may press a button that is partly covered: in parts of its size.</summary>
    private static readonly Vector2[] _spots = [new(0.5f), new(0.25f), new(0.75f), new(0.25f, 0.75f), new(0.75f, 0.25f)];

    /// <summary>By their paths: the rows of a long list are the same few objects again and again.</summary>
    private readonly Dictionary<(string From, Key Key), string> _ways = [];
    private readonly HashSet<string> _reached = [], _pressable = [], _faults = [];

    private static SceneObject? Chosen => UIManager.Instance!.Keys.Chosen;

    /// <summary>How much there was to choose.</summary>
    public int Count => _reached.Count;

    /// <returns>What is wrong.</returns>
    public IEnumerable<string> Go()
    {
        LookAround();
        Press(Key.Down);
        for (var steps = 0; Chosen is { } at && FindUntried(PathOf(at)) is { } key; steps++)
        {
            if (steps > MostSteps) return [.. _faults, $"no end after {_reached.Count}"];
            var from = PathOf(at);
            for (var before = float.NaN; Chosen == at && StateOf(at) != before;) // a slider and a list that is only read go to their ends first
            {
                before = StateOf(at);
                Press(key);
            }
            if (Chosen is not { } next) return [.. _faults, $"{key} forgets the choice: {from}"];
            _ways[(from, key)] = PathOf(next);
        }
        return [.. _faults, .. _pressable.Except(_reached).Select(static missed => $"never reached: {missed}")];
    }

    /// <summary>The first key of the shortest way to something that still has a key to try.</summary>
    private Key? FindUntried(string start)
    {
        var (seen, open) = (new HashSet<string> { start }, new Queue<(string At, Key? First)>([(start, null)]));
        while (open.TryDequeue(out var step))
            foreach (var key in _keys)
            {
                if (!_ways.TryGetValue((step.At, key), out var next)) return step.First ?? key;
                if (seen.Add(next)) open.Enqueue((next, step.First ?? key));
            }
        return null;
    }

    private static float StateOf(SceneObject chosen)
    {
        var value = chosen.Get<Slider>()?.Value ?? 0;
        return chosen.GetAbove<ScrollView>() is { } list ? value + (list.VerticalPosition + list.HorizontalPosition) : value;
    }

    private void Press(Key key)
    {
        stage.Part<InputEvents>().Press(key);
        var (last, still) = (default((SceneObject?, Vector2, float)), 0);
        for (var frame = 0; still < Rest && frame < LongestRest; frame++)
        {
            stage.RunFrame(FrameTime);
            var now = Chosen is { } there ? (there, PlaceOf(there) ?? default, StateOf(there)) : default;
            still = now == last ? still + 1 : 0;
            last = now;
        }
        if (Chosen is not { } chosen) return;
        if (_reached.Add(PathOf(chosen))) LookAround();
        var fault = Describe(chosen);
        for (var frame = 0; fault != null && frame < LongestRest; frame++) // a long list may still be on its way there
        {
            stage.RunFrame(FrameTime);
            fault = Describe(chosen);
        }
        if (fault != null) _faults.Add($"{fault}: {PathOf(chosen)}");
    }

    private string? Describe(SceneObject chosen)
    {
        if (PlaceOf(chosen) is not { } place) return "nowhere";
        var size = stage.Part<Screen>().Size;
        if (place.X < 0 || place.Y < 0 || place.X > size.X || place.Y > size.Y) return $"outside at {place}";
        var inFront = stage.Part<CanvasList>().Find(place).Graphic?.SceneObject;
        if (!IsBelow(inFront, chosen)) return $"behind {inFront?.Name}";
        return FindCover(chosen, place) is { } cover ? $"under {PathOf(cover)}" : null;
    }

    /// <summary>What is drawn over it, though no pointer feels it. Its own card and the ring of the keys don't count.</summary>
    private SceneObject? FindCover(SceneObject chosen, Vector2 place)
    {
        var untouchable = stage.Root.GetAllBelow<Graphic>()
            .FindAll(static graphic => graphic is { TakesPointer: false, Enabled: true, Color.A: > 0.3f, SceneObject.Name: not "Ring" } and not Label);
        untouchable.ForEach(static graphic => graphic.TakesPointer = true);
        var found = stage.Part<CanvasList>().Find(place).Graphic?.SceneObject;
        untouchable.ForEach(static graphic => graphic.TakesPointer = false);
        return IsBelow(found, chosen.Parent!) ? null : found;
    }

    /// <summary>The arrows beside a slider do what the keys do with it.</summary>
    private void LookAround()
    {
        foreach (var button in stage.Root.GetAllBelow<Clickable>())
        {
            if (button is MAVROButton { IsDisabled: true } || button.SceneObject.GetAbove<MAVROSlider>() != null) continue;
            if (Array.Exists(_spots, spot => CanPress(button, spot))) _pressable.Add(PathOf(button.SceneObject));
        }
    }

    private bool CanPress(Clickable button, Vector2 spot)
    {
        if (PlaceOf(button.SceneObject, spot) is not { } place) return false;
        return stage.Part<CanvasList>().Find(place).Graphic?.SceneObject.GetAbove<Clickable>() == button && IsInList(button.SceneObject, place);
    }

    /// <summary>What stands still at the end of a list is a copy of a row: the row itself counts.</summary>
    private static bool IsInList(SceneObject control, Vector2 place)
    {
        if (control.GetAbove<ScrollView>() is not { Content: { } content } list) return true;
        return IsBelow(control, content.SceneObject) && CanvasList.Covers(list.View, place, Canvas.Of(control)?.Camera);
    }

    private static bool IsBelow(SceneObject? at, SceneObject above)
    {
        for (; at != null; at = at.Parent)
            if (at == above) return true;
        return false;
    }

    /// <param name="spot">The middle, if none is given.</param>
    private static Vector2? PlaceOf(SceneObject control, Vector2? spot = null)
    {
        if (control.Transform is not Rect rect || Canvas.Of(control) is not { } canvas) return null;
        var at = canvas.Transform.ToLocal(rect.ToWorld(new(rect.Area.Min + rect.Area.Size * (spot ?? new(0.5f)), 0)));
        return canvas.PixelArea.Center + new Vector2(at.X, at.Y) * canvas.PixelsPerUnit;
    }

    private static string PathOf(SceneObject o)
    {
        if (o.Parent is not { Parent.Parent.Parent: not null } above) return o.Name;
        var (name, twins) = (o.Name.Split('(')[0], 0);
        foreach (var child in above.Children)
        {
            if (child == o) break;
            if (child.Active && child.Name.Split('(')[0] == name) twins++;
        }
        return $"{PathOf(above)}.{name}{(twins > 0 ? $"#{twins}" : "")}";
    }
}
