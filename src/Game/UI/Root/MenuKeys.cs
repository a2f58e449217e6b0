using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.UI.Root;

/// <summary>
/// Menus by keys or gamepad: arrows lead the pointer from one control to the next, Enter presses it, and left and right move a slider.
/// Where nothing is chosen, Enter presses the main button. In a run the keys belong to the runner.
/// </summary>
public sealed class MenuKeys(NavigationManager navigation, InteractionBlocker blocker, Rect? shine)
{
    /// <summary>Sliders without whole numbers move by such a part of their length.</summary>
    private const float SliderStep = 0.05f;
    private const int PressFrames = 3;

    private readonly List<Control> _controls = [];
    private SceneObject? _chosen;
    private Vector2 _place;

    /// <summary>The whole screen is one button: nothing needs to be pointed out.</summary>
    private bool _isEverything;
    private int _releaseIn;

    private static InputEvents Input => Stage.Current.Part<InputEvents>();

    public void Update()
    {
        if (_releaseIn > 0 && --_releaseIn == 0) Point(PointerPhase.Up);
        var input = Input;
        for (var i = 0; i < input.Pointers.Count; i++)
            if (input.Pointers[i].Position != _place) _chosen = null; // the player has taken the mouse
        if (shine.IsAlive()) shine.SceneObject.Active = !_isEverything && _chosen is { ActiveInHierarchy: true } && _chosen.IsAlive() && navigation.IsReadyForNavigation;
        if (input.Keys.Count == 0 || input.IsTyping || _releaseIn > 0 || !navigation.IsReadyForNavigation || blocker.ActiveState || ThinkingOverlay.IsShowing) return;
        if (navigation.CurrentView is { BackHandling: BackHandling.FirePauseEvent } || AndroidBackHandler.Covers.Exists(static covers => covers())) return;
        foreach (var key in input.Keys.ToArray())
            if (key.IsDown) Take(key.Key);
    }

    private void Take(Key key)
    {
        LookAround();
        if (!_controls.Exists(control => control.Object == _chosen)) _chosen = null; // its screen has gone, or another lies over it
        switch (key)
        {
            case Key.Left: Go(new(-1, 0)); break;
            case Key.Right: Go(new(1, 0)); break;
            case Key.Up: Go(new(0, 1)); break;
            case Key.Down: Go(new(0, -1)); break;
            case Key.Space when !_chosen.IsAlive(): break; // still on its way from the run
            case Key.Enter when !_chosen.IsAlive() && navigation.HistoryStack is [.., { SliceInstance.TakesMainKey: true }]: break;
            case Key.Enter or Key.Space:
                if (!_chosen.IsAlive()) Choose(FindMain());
                if (!_chosen.IsAlive()) break;
                Point(PointerPhase.Down);
                _releaseIn = PressFrames;
                break;
        }
    }

    private void Go(Vector2 way)
    {
        if (!_chosen.IsAlive())
        {
            Choose(FindMain() ?? (_controls.Count > 0 ? _controls[0] : null));
            return;
        }
        if (way.X != 0 && _chosen.Get<Slider>() is { IsDisabled: false } slider)
        {
            slider.Value += way.X * (slider.WholeNumbers ? 1 : (slider.Max - slider.Min) * SliderStep);
            return;
        }
        Control? best = null;
        var least = float.MaxValue;
        foreach (var control in _controls)
        {
            var far = control.Place - _place;
            var (along, aside) = (Vector2.Dot(far, way), MathF.Abs(far.X * way.Y - far.Y * way.X));
            if (along < 2 || aside > along * 3 || along + aside * 2 is var cost && cost >= least) continue;
            (best, least) = (control, cost);
        }
        if (best != null) Choose(best);
    }

    private void Choose(Control? control)
    {
        if (control == null) return;
        (_chosen, _place) = (control.Object, control.Place);
        Point(PointerPhase.Move);
        if (!shine.IsAlive()) return;
        var canvas = shine.SceneObject.GetAbove<Canvas>()!;
        _isEverything = control.Size.Y >= canvas.Rect.Height;
        (shine.AnchoredPosition, shine.SizeDelta) = ((control.Place - canvas.PixelArea.Center) / canvas.PixelsPerUnit, control.Size);
    }

    private void Point(PointerPhase phase) => Input.Send(new PointerEvent(0, phase, _place, Stage.Current.Clock.UnscaledTime));

    /// <summary>One a screen. A card with a single button needs no other sign.</summary>
    private Control? FindMain() =>
        _controls.Where(control => control.Object.Get<MAVROButton>() is { IsMain: true }).MaxBy(control => control.Size.X * control.Size.Y) ?? (_controls.Count == 1 ? _controls[0] : null);

    /// <summary>All that a pointer could press now: nothing lies over it.</summary>
    private void LookAround()
    {
        _controls.Clear();
        var root = Stage.Current.Root;
        foreach (var button in root.GetAllBelow<Clickable>()) Add(button);
        foreach (var slider in root.GetAllBelow<Slider>()) Add(slider);
    }

    private void Add(Component control)
    {
        if (control is MAVROButton { IsDisabled: true } || control.Transform is not Rect rect || control.SceneObject.GetAbove<Canvas>() is not { } canvas) return;
        while (canvas.SceneObject.Parent?.GetAbove<Canvas>() is { } whole) canvas = whole;
        var middle = canvas.Transform.ToLocal(rect.ToWorld(new(rect.Area.Center, 0)));
        var place = canvas.PixelArea.Center + new Vector2(middle.X, middle.Y) * canvas.PixelsPerUnit;
        if (Stage.Current.Part<CanvasList>().Find(place).Graphic is not { } graphic) return;
        if (control is Slider ? graphic.SceneObject.GetAbove<Slider>() == control : graphic.SceneObject.GetAbove<Clickable>() == control) _controls.Add(new(control.SceneObject, place, rect.Area.Size));
    }

    private sealed record Control(SceneObject Object, Vector2 Place, Vector2 Size);
}
