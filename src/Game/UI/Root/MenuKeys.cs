using MAVRO.App.Scenes;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;

namespace MAVRO.UI.Root;

/// <summary>
/// Menus by keys or gamepad: arrows lead the pointer from one control to the next, Enter presses it, left and right move a slider, and lists follow.
/// Where nothing is chosen, Enter presses the main button, and so does a gamepad. In a run the keys belong to the runner.
/// </summary>
public sealed class MenuKeys(NavigationManager navigation, InteractionBlocker blocker, Rect? shine)
{
    /// <summary>Sliders without whole numbers move by such a part of their length.</summary>
    private const float SliderStep = 0.05f;
    private const int PressFrames = 3;

    /// <summary>How far a list moves in a frame on its way to the next control, in notches of the wheel.</summary>
    private const float ListStep = 0.35f;

    /// <summary>How fast a list sets off in which there is nothing to choose, only to read.</summary>
    private const float ReadingSpeed = 1100;

    /// <summary>Seconds for which a new screen takes no press that may have been meant for the run.</summary>
    private const float Settling = 1;

    /// <summary>Seconds that a price is pointed out before Enter pays it: who presses on and on takes gifts, and buys nothing.</summary>
    private const float TimeToRead = 0.7f;

    /// <summary>Whoever comes back finds the choice where it was, or this near: parts of the window's height.</summary>
    private const float Near = 0.12f;

    /// <summary>Above this part of the window's height lies what one owns.</summary>
    private const float TopOfAScreen = 0.92f;

    /// <summary>Of what shows the choice: units, and radians a second.</summary>
    private const float Breath = 8, BreathSpeed = 6;

    private readonly List<Control> _controls = [];
    private SceneObject? _chosen;
    private Vector2 _place, _size, _half;

    /// <summary>Where it was chosen: what lies over that hides it.</summary>
    private ViewConfig? _view;

    private HistoryInfo? _shown;
    private double _shownSince;

    /// <summary>What was chosen on the screens below.</summary>
    private readonly List<(HistoryInfo Screen, Vector2 Place)> _choicesBelow = [];
    private Vector2? _return;
    private double _pricePointedOutAt;

    /// <summary>The choice is one of an earlier visit. It has yet to be confirmed where it costs something.</summary>
    private bool _isOld;

    /// <summary>Where a list moves until something to choose comes into sight.</summary>
    private Vector2 _way;

    /// <summary>The whole screen, or a whole list, is the control: nothing needs to be pointed out.</summary>
    private bool _isEverything;
    private int _releaseIn;

    private static InputEvents Input => Stage.Current.Part<InputEvents>();
    private ViewConfig? CurrentView => navigation.HistoryStack is [.., var top] ? top.View : null;

    /// <summary>What the next Enter presses, if anything.</summary>
    internal SceneObject? Chosen => _chosen.OrNull();

    public void Update()
    {
        if (_releaseIn > 0 && --_releaseIn == 0) Point(PointerPhase.Up);
        if ((navigation.HistoryStack is [.., var top] ? top : null) is var screen && screen != _shown) Turn(screen);
        var input = Input;
        if (input.Pointers is [.., var last] && last.Position != _place) // the player has taken the mouse
        {
            Forget();
            _choicesBelow.Clear();
        }
        var isReady = navigation.IsReadyForNavigation && !blocker.ActiveState && !ThinkingOverlay.IsShowing && !SceneLoading.Instance.Loading;
        if (_releaseIn == 0 && isReady)
        {
            if (_return is { } place) Return(place);
            Follow();
        }
        Shine(!_isEverything && _chosen is { ActiveInHierarchy: true } && _chosen.IsAlive() && isReady && CurrentView == _view);
        if (input.Keys.Count == 0 || input.IsTyping || _releaseIn > 0 || !isReady) return;
        if (navigation.CurrentView is { BackHandling: BackHandling.FirePauseEvent } || AndroidBackHandler.Covers.Exists(static covers => covers())) return;
        foreach (var key in input.Keys.ToArray())
            if (key.IsDown) Take(key);
    }

    /// <summary>It breathes, so that the eye finds it.</summary>
    private void Shine(bool isShown)
    {
        if (!shine.IsAlive()) return;
        shine.SceneObject.Active = isShown;
        if (isShown) shine.SizeDelta = _size + new Vector2(Breath * MathF.Sin((float)(Stage.Current.Clock.UnscaledTime * BreathSpeed)));
    }

    /// <summary>Another screen has come, or one has gone from above it.</summary>
    private void Turn(HistoryInfo? screen)
    {
        if (_shown != null && _chosen != null && _view == _shown.View) _choicesBelow.Add((_shown, _place));
        _choicesBelow.RemoveAll(choice => !navigation.HistoryStack.Contains(choice.Screen));
        _return = null;
        if (_choicesBelow is [.., var last] && last.Screen == screen)
        {
            _choicesBelow.RemoveAt(_choicesBelow.Count - 1);
            var hasChangedMind = _shown?.ViewConfigId == ViewConfigIds.UiDialogWindowPopupView;
            if (!hasChangedMind && screen.View.BackHandling != BackHandling.QuitApplication) _return = last.Place; // at home Enter runs
        }
        (_shown, _shownSince) = (screen, Stage.Current.Clock.UnscaledTime);
    }

    private void Return(Vector2 place)
    {
        LookAround();
        var nearest = _controls.MinBy(control => Vector2.DistanceSquared(control.Place, place));
        if (nearest != null && Vector2.Distance(nearest.Place, place) < Stage.Current.Part<Screen>().Size.Y * Near)
        {
            Choose(nearest);
            _isOld = true;
        }
        else if (Stage.Current.Clock.UnscaledTime - _shownSince < Settling) return; // lists fill by and by
        _return = null;
    }

    private void Take(KeyEvent pressed)
    {
        LookAround();
        if (!_controls.Exists(control => control.Object == _chosen)) _chosen = null; // its screen has gone, or another lies over it
        var isMeant = pressed.IsByPad && Stage.Current.Clock.UnscaledTime - _shownSince > Settling; // it has no Enter
        switch (pressed.Key)
        {
            case Key.Left: Go(new(-1, 0), pressed.IsRepeat); break;
            case Key.Right: Go(new(1, 0), pressed.IsRepeat); break;
            case Key.Up: Go(new(0, 1)); break;
            case Key.Down: Go(new(0, -1)); break;
            case Key.Enter or Key.Space when pressed.IsRepeat: break; // held a little long, it would buy again and again
            case Key.Space when !_chosen.IsAlive() && !isMeant: break; // still on its way from the run
            case Key.Enter or Key.Space when !_chosen.IsAlive() && navigation.HistoryStack is [.., { SliceInstance.TakesMainKey: true }]: break;
            case Key.Enter or Key.Space:
                Press();
                break;
        }
    }

    private void Press()
    {
        if (!_chosen.IsAlive() || _chosen.Get<Slider>() != null) // a slider is set already: what next?
        {
            if ((FindMain() ?? (_chosen.IsAlive() ? FindNext(new(1, 0), within: null) : null)) is not { } main)
            {
                if (!_chosen.IsAlive()) Choose(FindFirst()); // shows where the player is
                return;
            }
            Choose(main);
            _isOld = false;
            if (PointsOutPrice()) return;
        }
        else if (_isOld && PointsOutPrice())
        {
            _isOld = false;
            return;
        }
        else if (_chosen.Get<MAVROButton>() is { Spends: true } && Stage.Current.Clock.UnscaledTime < _pricePointedOutAt + TimeToRead) return;
        Point(PointerPhase.Down);
        _releaseIn = PressFrames;
    }

    private bool PointsOutPrice()
    {
        if (_chosen!.Get<MAVROButton>() is not { Spends: true }) return false;
        _pricePointedOutAt = Stage.Current.Clock.UnscaledTime;
        return true;
    }

    private void Forget()
    {
        _chosen = null;
        _way = default;
        _return = null;
        _isOld = false;
    }

    /// <param name="isHeld">What goes on by itself stops at the end of a slider.</param>
    private void Go(Vector2 way, bool isHeld = false)
    {
        (_way, _isOld) = (default, false);
        if (!_chosen.IsAlive())
        {
            Choose(FindMain() ?? FindFirst());
            return;
        }
        if (way.X != 0 && _chosen.Get<Slider>() is { IsDisabled: false } slider && (isHeld || slider.Value != (way.X > 0 ? slider.Max : slider.Min)))
        {
            slider.Value += way.X * (slider.WholeNumbers ? 1 : (slider.Max - slider.Min) * SliderStep);
            return;
        }
        var next = FindNext(way, within: null);
        if (_chosen.GetAbove<ScrollView>() is not { } list || !CanMove(list, way) || next?.Object.GetAbove<ScrollView>() == list) Choose(FindPassed(next, way));
        else if (list.SceneObject == _chosen) list.Velocity = -way * ReadingSpeed;
        else _way = way; // more of it may be out of sight
    }

    private Control? FindNext(Vector2 way, ScrollView? within)
    {
        Control? best = null;
        var least = float.MaxValue;
        foreach (var control in _controls)
        {
            if (control.Object == _chosen || (within != null && control.Object.GetAbove<ScrollView>() != within)) continue;
            var far = control.Place - _place;
            var (along, aside) = (Vector2.Dot(far, way), MathF.Abs(far.X * way.Y - far.Y * way.X));
            var isOfAnotherRow = way.X != 0 && aside > MathF.Max(control.Half.Y, _half.Y);
            if (along < 2 || aside > along * (way.X != 0 ? 1 : 3)) continue; // rows are read across, and columns are seldom straight
            var cost = along + aside * 2 + (isOfAnotherRow ? Stage.Current.Part<Screen>().Size.X : 0);
            if (cost >= least) continue;
            (best, least) = (control, cost);
        }
        return way.Y == 0 || best == null ? best : FindBetween(best, within);
    }

    /// <summary>Nothing in a column is stepped over, however small it is and at whichever end.</summary>
    private Control FindBetween(Control next, ScrollView? within)
    {
        foreach (var control in _controls)
        {
            if (control.Object == _chosen || (within != null && control.Object.GetAbove<ScrollView>() != within)) continue;
            var part = (control.Place.Y - _place.Y) / (next.Place.Y - _place.Y);
            if (part is > 0.1f and < 0.9f && IsInColumnOf(control, _place, _half) && IsInColumnOf(control, next.Place, next.Half)) next = control;
        }
        return next;
    }

    /// <summary>Nobody enters or leaves a list past one of its rows, in whatever column that has something.</summary>
    private Control? FindPassed(Control? next, Vector2 way)
    {
        var (from, to) = (_chosen!.GetAbove<ScrollView>(), next?.Object.GetAbove<ScrollView>());
        if (next == null || way.Y == 0 || from == to) return next;
        bool IsPassed(Control control) => control.Object.GetAbove<ScrollView>() is { } list && (list == from || list == to)
            && (control.Place.Y - _place.Y) * way.Y > _half.Y && (next.Place.Y - control.Place.Y) * way.Y > next.Half.Y;
        return _controls.Where(IsPassed).MinBy(control => Vector2.DistanceSquared(control.Place, _place)) ?? next;
    }

    private static bool IsInColumnOf(Control control, Vector2 place, Vector2 half) => MathF.Abs(control.Place.X - place.X) < control.Half.X + half.X;

    /// <summary>What was chosen may move, with its list or by itself, and the list shows all of it.</summary>
    private void Follow()
    {
        if (_chosen is not { ActiveInHierarchy: true } || !_chosen.IsAlive() || Locate(_chosen) is not { } now)
        {
            _way = default;
            if (_chosen.OrNull()?.GetAbove<ScrollView>() is { SceneObject.ActiveInHierarchy: true }) ChooseBeside();
            return;
        }
        if (Vector2.DistanceSquared(now.Place, _place) > 0.25f) Choose(now);
        if (_chosen.GetAbove<ScrollView>() is not { } list) return;
        if (_way != default) LookFurther(list);
        else if (list.SceneObject != _chosen) Reveal(list, (Rect)_chosen.Transform);
    }

    /// <summary>A row of a long list shows somebody else now, without what was chosen there. Nothing is offered that costs something: an impatient key might pay.</summary>
    private void ChooseBeside()
    {
        LookAround();
        var nearest = _controls.Where(static control => !control.Spends).MinBy(control => Vector2.DistanceSquared(control.Place, _place));
        if (nearest == null) Forget();
        else Choose(nearest);
    }

    /// <summary>First looks, then moves: what has just moved is not yet where a pointer would meet it.</summary>
    private void LookFurther(ScrollView list)
    {
        LookAround();
        if (FindNext(_way, within: list) is { } next) Choose(next);
        else if (!CanMove(list, _way)) Choose(FindPassed(FindNext(_way, within: null), _way));
        else
        {
            Move(list, _way);
            return;
        }
        _way = default;
    }

    private static void Reveal(ScrollView list, Rect chosen)
    {
        var (low, high) = (list.View.ToLocal(chosen.ToWorld(new(chosen.Area.Min, 0))), list.View.ToLocal(chosen.ToWorld(new(chosen.Area.Max, 0))));
        var view = GetOpenView(list);
        var way = list.Vertical
            ? new Vector2(0, high.Y > view.Max.Y + 1 ? 1 : low.Y < view.Min.Y - 1 ? -1 : 0)
            : new Vector2(high.X > view.Max.X + 1 ? 1 : low.X < view.Min.X - 1 ? -1 : 0, 0);
        if (way != default && chosen.Height <= view.Size.Y && chosen.Width <= view.Size.X && CanMove(list, way)) Move(list, way);
    }

    private static bool CanMove(ScrollView list, Vector2 way)
    {
        if (list.Content.OrNull() is not { } content) return false;
        var isAllSeen = list.Vertical ? content.Height <= list.View.Height : content.Width <= list.View.Width;
        if (isAllSeen) return false;
        var position = list.Vertical ? list.VerticalPosition : list.HorizontalPosition;
        return (list.Vertical ? way.Y : way.X) switch { 0 => false, > 0 => position < 0.999f, _ => position > 0.001f };
    }

    private static void Move(ScrollView list, Vector2 way) => list.OnWheel(list.Vertical ? way * ListStep : -way * ListStep);

    private void Choose(Control? control)
    {
        if (control == null) return;
        _return = null;
        _chosen = control.Object;
        _place = control.Place;
        _half = control.Half;
        _view = CurrentView;
        Point(PointerPhase.Move);
        if (!shine.IsAlive()) return;
        var canvas = shine.SceneObject.GetAbove<Canvas>()!;
        _isEverything = control.Size.Y >= canvas.Rect.Height || control.Object.Get<ScrollView>() != null;
        (shine.AnchoredPosition, _size) = ((control.Place - canvas.PixelArea.Center) / canvas.PixelsPerUnit, control.Size);
    }

    private void Point(PointerPhase phase) => Input.Send(new PointerEvent(0, phase, _place, Stage.Current.Clock.UnscaledTime, true));

    /// <summary>One a screen, rather one that costs nothing. A card with a single button needs no other sign; a slider is for the player to set.</summary>
    private Control? FindMain()
    {
        var main = _controls.Where(static control => control.Object.Get<MAVROButton>() is { IsMain: true })
            .OrderBy(static control => control.Spends)
            .ThenByDescending(static control => control.Size.X * control.Size.Y)
            .FirstOrDefault();
        return main ?? (_controls is [var only] && only.Object.Get<Slider>() == null ? only : null);
    }

    /// <summary>At the top, below the purses.</summary>
    private Control? FindFirst()
    {
        var height = Stage.Current.Part<Screen>().Size.Y * TopOfAScreen;
        return _controls.Where(control => control.Place.Y < height).MaxBy(static control => control.Place.Y - control.Place.X / 10) ?? _controls.FirstOrDefault();
    }

    /// <summary>All that a pointer could press now: nothing lies over it. A list to read counts, too.</summary>
    private void LookAround()
    {
        _controls.Clear();
        var root = Stage.Current.Root;
        foreach (var button in root.GetAllBelow<Clickable>())
            if (button is not MAVROButton { IsDisabled: true } && button.SceneObject.GetAbove<MAVROSlider>() == null) Add(button); // keys move the slider itself
        foreach (var slider in root.GetAllBelow<Slider>()) Add(slider);
        foreach (var list in root.GetAllBelow<ScrollView>())
        {
            var canMove = CanMove(list, Vector2.One) || CanMove(list, -Vector2.One);
            if (canMove && !_controls.Exists(control => control.Object.GetAbove<ScrollView>() == list)) Add(list);
        }
    }

    private void Add(Component control)
    {
        if (Locate(control.SceneObject) is not { } located || Stage.Current.Part<CanvasList>().Find(located.Place).Graphic is not { } graphic) return;
        var hit = control switch
        {
            Slider => graphic.SceneObject.GetAbove<Slider>(),
            ScrollView => graphic.SceneObject.GetAbove<ScrollView>(),
            _ => (Component?)graphic.SceneObject.GetAbove<Clickable>()
        };
        if (hit == control && (control is ScrollView || IsInView(control.SceneObject, located.Place))) _controls.Add(located);
    }

    /// <summary>A list may go on under something that no pointer feels.</summary>
    private static bool IsInView(SceneObject control, Vector2 place)
    {
        if (control.GetAbove<ScrollView>() is not { } list) return true;
        return CanvasList.FindPoint(list.View, place, Canvas.Of(control)?.Camera) is { } point && GetOpenView(list).Contains(point);
    }

    /// <summary>Without what stands still at the ends of a list, like one's own row in a race.</summary>
    private static Area GetOpenView(ScrollView list)
    {
        var view = list.View.Area;
        foreach (var child in list.View.SceneObject.Children)
        {
            if (!child.Active || child.Transform is not Rect rect || rect == list.Content || rect.Width < view.Width || rect.Height > view.Height / 2) continue;
            var (low, high) = (list.View.ToLocal(rect.ToWorld(new(rect.Area.Min, 0))).Y, list.View.ToLocal(rect.ToWorld(new(rect.Area.Max, 0))).Y);
            if (low <= view.Min.Y) view = view with { Min = view.Min with { Y = high } };
            else if (high >= view.Max.Y) view = view with { Max = view.Max with { Y = low } };
        }
        return view;
    }

    private static Control? Locate(SceneObject control)
    {
        if (control.Transform is not Rect rect || Canvas.Of(control) is not { } canvas) return null;
        var middle = canvas.Transform.ToLocal(rect.ToWorld(new(rect.Area.Center, 0)));
        var place = canvas.PixelArea.Center + new Vector2(middle.X, middle.Y) * canvas.PixelsPerUnit;
        return new(control, place, rect.Area.Size, rect.Area.Size * canvas.PixelsPerUnit / 2);
    }

    private sealed record Control(SceneObject Object, Vector2 Place, Vector2 Size, Vector2 Half)
    {
        public bool Spends => Object.Get<MAVROButton>() is { Spends: true };
    }
}
