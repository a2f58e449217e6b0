using MAVRO.Base.Clocks;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Events;
using MAVRO.UI.Root;

namespace MAVRO.UI.Controls;

/// <summary>Something to press. It passes drags on to the list it stands in and gives up its press when that has moved; and in the whole game two clicks never come closer than some frames.</summary>
public abstract class Clickable : Component, IPointerDown, IPointerUp, IPointerHover, IDragHandler
{
    private const float _interactionChangeThreshold = 50, _interactionChangeThresholdSqr = _interactionChangeThreshold * _interactionChangeThreshold;

    /// <summary>The usual length of a frame, or a little less.</summary>
    private const float FrameTime = 0.016f;

    /// <summary>When the last click of all was taken.</summary>
    private static (long Frame, float Time) _lastClick;

    [Authored] private int _clickFrameDelay = 15;

    private ScrollView? _parentScrollRect;
    private Vector3 _parentScrollRectContentStartPosition, _parentScrollRectContentEndPosition;
    private float _pressTime;
    private bool _didCheckForParentScrollRect, _pointerExited, _isDragging;

    protected float currentDragDistance;
    protected bool _isPointerOnTop, _isPressed, _interactionChanged;

    /// <summary>In seconds of the game, from the last press to its end.</summary>
    public float PressDuration { get; private set; }

    public ScrollView? ParentScrollRect
    {
        get
        {
            if (!_didCheckForParentScrollRect) (_parentScrollRect, _didCheckForParentScrollRect) = (SceneObject.GetAbove<ScrollView>(), true);
            return _parentScrollRect.OrNull();
        }
        set => (_parentScrollRect, _didCheckForParentScrollRect) = (value, true);
    }

    /// <summary>On a fast screen frames alone would let both halves of a double click through.</summary>
    private bool CanClickAgain
    {
        get
        {
            var frames = VantorTime.frameCount - _lastClick.Frame;
            if (frames < 0) return true; // the count began anew
            return frames >= _clickFrameDelay && VantorTime.unscaledTime - _lastClick.Time >= _clickFrameDelay * FrameTime;
        }
    }

    private Vector3 ContentPosition => ParentScrollRect?.Content.OrNull()?.LocalPosition ?? Vector3.Zero;

    public virtual void OnPointerDown(PointerData pointer)
    {
        _parentScrollRectContentStartPosition = ContentPosition;
        if (!pointer.IsPrimary) return;
        _pressTime = VantorTime.time;
        SetPressed(true);
        (_interactionChanged, _pointerExited) = (false, false);
        UpdateVisuals();
    }

    public virtual void OnPointerUp(PointerData pointer)
    {
        if (_pointerExited)
        {
            _pointerExited = false;
            if (!_isDragging) _isPointerOnTop = false;
            return;
        }
        MeasureDrag();
        if (!pointer.IsPrimary) return;
        PressDuration = VantorTime.time - _pressTime;
        if (currentDragDistance > _interactionChangeThresholdSqr) (_interactionChanged, _isPointerOnTop) = (true, false);
        else if (_isPointerOnTop && IsMeant && CanClickAgain)
        {
            _lastClick = (VantorTime.frameCount, VantorTime.unscaledTime);
            Clicked();
        }
        SetPressed(false);
        UpdateVisuals();
        if (_interactionChanged) _isPointerOnTop = true;
    }

    public virtual void OnPointerEnter(PointerData pointer) => _isPointerOnTop = true;

    public virtual void OnPointerLeave(PointerData pointer)
    {
        _interactionChanged |= _isDragging;
        _isPointerOnTop = false;
        if (ParentScrollRect != null)
        {
            _pointerExited = true;
            SetPressed(false);
        }
        UpdateVisuals();
    }

    public virtual void OnDragBegin(PointerData pointer)
    {
        if (ParentScrollRect is not { } list) return;
        _isDragging = true;
        list.OnDragBegin(pointer);
    }

    public virtual void OnDrag(PointerData pointer)
    {
        if (ParentScrollRect is not { } list) return;
        list.OnDrag(pointer);
        MeasureDrag();
        if (currentDragDistance <= _interactionChangeThresholdSqr || !_isPressed) return;
        _interactionChanged = true;
        SetPressed(false);
        _isPointerOnTop = false;
        UpdateVisuals();
        _isPointerOnTop = true;
    }

    public virtual void OnDragEnd(PointerData pointer)
    {
        if (ParentScrollRect is not { } list) return;
        _isDragging = false;
        list.OnDragEnd(pointer);
    }

    /// <summary>Whether the press that ends was for this.</summary>
    protected virtual bool IsMeant => true;

    /// <summary>A click that counts.</summary>
    protected abstract void Clicked();

    protected abstract void UpdateVisuals();

    protected virtual void SetPressed(bool pressed) => _isPressed = pressed;

    protected static void PlayClickSound(AudioClipInfo? clip, EventId id)
    {
        if (clip != null) UISound.Play(clip);
        else if (id != 0) EventProvider.Instance.TryDispatchEvent(id);
    }

    private void MeasureDrag()
    {
        _parentScrollRectContentEndPosition = ContentPosition;
        currentDragDistance = Vector3.DistanceSquared(_parentScrollRectContentEndPosition, _parentScrollRectContentStartPosition);
    }
}
