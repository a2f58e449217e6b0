using System.Numerics;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI.Controls;

namespace MAVRO.Engine.UI.Pointers;

/// <summary>Leads the fingers and the mouse to what lies under them, at the start of every frame.</summary>
public sealed class PointerList : StagePart
{
    /// <summary>How far a pressed pointer moves before it drags, in canvas units.</summary>
    private const float DragThreshold = 16;

    private readonly List<PointerData> _pointers = [new(0)];
    private InputEvents _input = null!;
    private CanvasList _canvases = null!;
    private bool _hasMouse;

    /// <summary>The left mouse button or the first finger. It went down or up in this frame, or is held down: whether or not over UI.</summary>
    public PointerData Primary { get; private set; } = null!;
    public bool PrimaryWentDown { get; private set; }
    public bool PrimaryWentUp { get; private set; }

    /// <summary>Whether a pointer is over UI, so that the world behind should leave it alone.</summary>
    public bool IsOverUI(int id) => _pointers.Find(pointer => pointer.Id == id) is { Over: not null };

    protected internal override void Attach(Stage stage)
    {
        (_input, _canvases, Primary) = (stage.Part<InputEvents>(), stage.Part<CanvasList>(), _pointers[0]);
        stage.Join(FrameStep.Input, Run);
    }

    private void Run()
    {
        (PrimaryWentDown, PrimaryWentUp) = (false, false);
        for (var i = 0; i < _input.Pointers.Count; i++) Handle(_input.Pointers[i]);
        if (_hasMouse) Hover(_pointers[0]); // something may have come or gone under it
        if (_input.Scroll != Vector2.Zero && _pointers[0].Over is { } over && over.IsAlive())
            Tell(FindAbove<IWheelHandler>(over), static (handler, list) => handler.OnWheel(list._input.Scroll), this);
    }

    private void Handle(PointerEvent e)
    {
        var pointer = Find(e.Id);
        (pointer.Delta, pointer.Position) = (pointer.IsDown || e.Id == 0 ? e.Position - pointer.Position : default, e.Position);
        _hasMouse |= e.Id == 0;
        switch (e.Phase)
        {
            case PointerPhase.Down when !pointer.IsDown: Press(pointer); break;
            case PointerPhase.Move: Move(pointer); break;
            case PointerPhase.Up or PointerPhase.Cancel when pointer.IsDown: Release(pointer, e.Phase == PointerPhase.Up); break;
        }
    }

    private void Press(PointerData pointer)
    {
        pointer.IsPrimary = !_pointers.Exists(static other => other is { IsDown: true, IsPrimary: true });
        (pointer.IsDown, pointer.PressPosition) = (true, pointer.Position);
        if (pointer.IsPrimary) (Primary, PrimaryWentDown) = (pointer, true);
        Hover(pointer);
        pointer.PressCamera = pointer.Canvas?.Camera;
        if (pointer.Over is not { } over) return;

        (pointer.Up, pointer.Click, pointer.Drag) = (FindAbove<IPointerUp>(over), FindAbove<IPointerClick>(over), FindAbove<IDragHandler>(over));
        over.SceneObject.GetAbove<ScrollView>()?.Stop(); // a touch halts a gliding list, whoever takes it
        Tell(FindAbove<IPointerDown>(over), static (handler, data) => handler.OnPointerDown(data), pointer);
    }

    private void Move(PointerData pointer)
    {
        Hover(pointer);
        if (!pointer.IsDown || pointer.Drag == null) return;
        if (!pointer.IsDragging)
        {
            if (Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold * (pointer.Canvas?.PixelsPerUnit ?? 0.5f)) return;
            pointer.IsDragging = true;
            if (pointer.Click != pointer.Drag as IPointerClick) pointer.Click = null;
            Tell(pointer.Drag, static (handler, data) => handler.OnDragBegin(data), pointer);
        }
        Tell(pointer.Drag, static (handler, data) => handler.OnDrag(data), pointer);
    }

    private void Release(PointerData pointer, bool counts)
    {
        Hover(pointer);
        if (!counts) SetHovered(pointer, null); // the system took the finger away: whoever waits for its end to click must not
        pointer.IsDown = false;
        if (pointer.IsPrimary) PrimaryWentUp = true;
        Tell(pointer.Up, static (handler, data) => handler.OnPointerUp(data), pointer);
        if (counts && pointer.Click != null && pointer.Over.IsAlive() && FindAbove<IPointerClick>(pointer.Over) == pointer.Click)
            Tell(pointer.Click, static (handler, data) => handler.OnPointerClick(data), pointer);
        if (pointer.IsDragging) Tell(pointer.Drag, static (handler, data) => handler.OnDragEnd(data), pointer);
        pointer.Up = null;
        pointer.Click = null;
        pointer.Drag = null;
        pointer.IsDragging = false;
        if (pointer.Id == 0) return;
        (pointer.Over, pointer.Canvas) = (null, null);
        SetHovered(pointer, null);
    }

    private void Hover(PointerData pointer)
    {
        (pointer.Over, pointer.Canvas) = _canvases.Find(pointer.Position);
        SetHovered(pointer, pointer.Over is { } over ? FindAbove<IPointerHover>(over) : null);
    }

    private static void SetHovered(PointerData pointer, IPointerHover? hovered)
    {
        if (pointer.Hovered == hovered) return;
        var left = pointer.Hovered;
        pointer.Hovered = hovered;
        Tell(left, static (handler, data) => handler.OnPointerLeave(data), pointer);
        Tell(hovered, static (handler, data) => handler.OnPointerEnter(data), pointer);
    }

    private PointerData Find(int id)
    {
        foreach (var pointer in _pointers)
            if (pointer.Id == id) return pointer;
        foreach (var pointer in _pointers)
        {
            if (pointer.Id == 0 || pointer.IsDown) continue;
            _pointers.Remove(pointer); // a finger that left
            break;
        }
        var added = new PointerData(id);
        _pointers.Add(added);
        return added;
    }

    private static T? FindAbove<T>(Graphic graphic) where T : class
    {
        for (var o = graphic.SceneObject; o != null; o = o.Parent)
            foreach (var component in o.Components)
                if (component is T handler && component.Enabled) return handler;
        return null;
    }

    /// <summary>The dead hear nothing, and a failure ends one call only.</summary>
    private static void Tell<T, TData>(T? handler, Action<T, TData> call, TData data) where T : class
    {
        if (handler is null or EngineObject { IsDead: true }) return;
        try { call(handler, data); }
        catch (Exception e) { Stage.Report(handler as EngineObject, e); }
    }
}
