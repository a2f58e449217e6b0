/*
 * Lets a recycled list be turned by drag, mouse or tap and settles it on one entry. Setup fills
 * the list, waits for its layout and jumps to the first selection. A drag or another outside
 * movement marks the choice as open; OnLateUpdate waits until the list is slow, selects the
 * nearest entry and starts a tween that moves the list through Glide. The flags _isDirty,
 * _isDragging and _isSnapping and the tween field decide between these phases. Entries pass their
 * drags to the scroll view and the selector, and a tap calls SnapToElement.
 */
using MAVRO.Engine.Animation;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.Engine.UI.Pointers;
using MAVRO.UI.Common;

namespace MAVRO.UI.Widgets;

/// <summary>A wheel to pick from: what stands nearest to the frame when it comes to rest is chosen, and glides into it.</summary>
public class ScrollingSelector : Component, IRecycleScrollingProvider
{
    /// <summary>Until the list has its places.</summary>
    public const int DelayForScrollSetupMS = 200;

    [Authored] private ScrollView _scrollRect;
    [Authored] private UIRecycleScrolling _recycleScrolling;
    [Authored] private Rect _elementsRoot, _selectedElementFrame;
    [Authored] private ScrollingSelectorElement _entryTemplate;
    [Authored] private float _snapVelocityThreshold = 0.1f, _snapTime = 0.2f;
    [Authored] private event Action<int>? _selectedIndexChanged, _selectedIndexChangedByUser;

    private Action<ScrollingSelectorElement, int>? _buildElementCallback;
    private Tween? _snapTween;
    private int _numberOfElements, _selectedElementIndex = -1;
    /// <summary>
    /// _position holds where this code last left the list; a differing scroll position means
    /// something else moved it.
    /// </summary>
    private float _elementHeight, _position;
    private bool _isDirty, _isDragging, _isSnapping, _setupCompleted;

    public ScrollView ScrollRect => _scrollRect;

    /// <summary>By the mouse: nobody here has moved it, nor does it spring back from its end.</summary>
    private bool IsTurned
    {
        get
        {
            if (!_setupCompleted || _isDragging || _isDirty) return false;
            var position = _scrollRect.VerticalPosition;
            // Positions outside 0 to 1 are overshoot and don't count, and the margin absorbs
            // rounding.
            return position is >= 0 and <= 1 && MathF.Abs(position - _position) > 0.0001f;
        }
    }

    /// <summary>-1: nothing has been selected.</summary>
    public int SelectedElementIndex
    {
        get => _selectedElementIndex;
        set
        {
            // There is no check for an equal value, so both events also come for a repeated
            // selection. Until setup is complete, only the first event is raised.
            _selectedElementIndex = value;
            _selectedIndexChanged.Raise(value);
            if (_setupCompleted) _selectedIndexChangedByUser.Raise(value);
        }
    }

    public async Task Setup(int numberOfElements, Action<ScrollingSelectorElement, int>? buildElement, int firstSelected)
    {
        (_buildElementCallback, _numberOfElements) = (buildElement, numberOfElements);
        _recycleScrolling.SetProvider(this);
        _recycleScrolling.NotifyNewData(markDirty: true);
        _elementHeight = _selectedElementFrame.Height;
        await Task.Delay(DelayForScrollSetupMS);
        if (!this.IsAlive()) return;
        // Comes before _setupCompleted is set, so the first selection isn't reported as the
        // user's.
        SnapToElementImmediate(firstSelected);
        RefreshDistances();
        _setupCompleted = true;
    }

    public void SnapToElementImmediate(int index)
    {
        SelectedElementIndex = index;
        MoveTo(GetPosition(index));
        _recycleScrolling.UpdateRecycleScrolling();
    }

    public void SnapToElement(int index)
    {
        SelectedElementIndex = index;
        // Only asks for the move: with the old tween cleared, the next OnLateUpdate can start one
        // to the new index.
        _isSnapping = true;
        KillCurrentSnap();
    }

    public void SelectPrevious()
    {
        if (_selectedElementIndex > 0) SnapToElement(_selectedElementIndex - 1);
    }

    public void SelectNext()
    {
        if (_selectedElementIndex < _numberOfElements - 1) SnapToElement(_selectedElementIndex + 1);
    }

    public void KillCurrentSnap()
    {
        _snapTween?.Kill();
        _snapTween = null;
    }

    /// <summary>
    /// Marks the choice as open already at the start, so that OnLateUpdate picks an entry once the
    /// drag has ended and the list has slowed.
    /// </summary>
    [Authored]
    public void OnBeginDrag()
    {
        (_isSnapping, _isDirty, _isDragging) = (false, true, true);
        KillCurrentSnap();
    }

    [Authored] public void OnEndDrag() => _isDragging = false;

    public int GetNumberOfChildren(UIRecycleScrolling list) => _numberOfElements;
    public Transform GetElementParent(UIRecycleScrolling list, int index) => _elementsRoot;
    public UIRecycleScrollingElement GetElementTemplate(UIRecycleScrolling list, int index) => _entryTemplate;

    public void BuildElement(UIRecycleScrollingElement element, int index)
    {
        var entry = (ScrollingSelectorElement)element;
        // Captures the index given for this build, so a reused entry selects what it shows now.
        entry.Initialize(this, () => SnapToElement(index));
        _buildElementCallback?.Invoke(entry, index);
    }

    protected override void OnEnabled() => _scrollRect.ValueChanged += HandleScrolled;
    protected override void OnDisabled() => _scrollRect.ValueChanged -= HandleScrolled;

    protected override void OnLateUpdate()
    {
        if (_isDirty && !_isDragging && MathF.Abs(_scrollRect.Velocity.Y) < _snapVelocityThreshold)
        {
            _isDirty = false;
            // With no slot found this is -1, and the check below then starts no tween.
            SelectedElementIndex = FindNearest();
            _isSnapping = true;
        }
        // The tween stays after its end: only a drag or a wish makes room for the next.
        if (_selectedElementIndex < 0 || _isDragging || !_isSnapping || _snapTween != null) return;
        // The tween reads its start from here, and IsTurned needs it up to date, or the first step
        // would look like a turn by hand.
        _position = _scrollRect.VerticalPosition;
        _snapTween = Tween.To(this, static s => s._position, static (s, value) => s.Glide(value), GetPosition(_selectedElementIndex), _snapTime);
    }

    private void HandleScrolled(Vector2 _)
    {
        RefreshDistances();
        if (IsTurned) ChooseAgain();
    }

    private void Glide(float position)
    {
        if (IsTurned) ChooseAgain();
        else MoveTo(position);
    }

    private void ChooseAgain()
    {
        _isDirty = true;
        KillCurrentSnap();
    }

    private void MoveTo(float position)
    {
        _scrollRect.VerticalPosition = position;
        // Read back rather than copied, so that a value the scroll view has changed doesn't count
        // as an outside turn.
        _position = _scrollRect.VerticalPosition;
    }

    private float GetPosition(int index)
    {
        // Position 1 is the top and 0 the end. With ten entries of 50 in a content of 500 the way
        // is 450, so index 3 gives 1 - 150 / 450, about 0.67. This needs entries as high as the
        // frame.
        var way = _scrollRect.Content!.Height - _elementHeight;
        return way > 0 ? 1 - _elementHeight * index / way : 1;
    }

    private int FindNearest()
    {
        var (nearest, best) = (-1, float.MaxValue);
        var children = _scrollRect.Content!.SceneObject.Children;
        for (var i = 0; i < children.Count; i++)
        {
            // Children without a slot are skipped but still counted, so the result is the child's
            // place in the content.
            if (children[i].Get<UIRecycleScrollingSlot>() == null) continue;
            var distance = Vector3.DistanceSquared(children[i].Transform.Position, _selectedElementFrame.Position);
            if (distance < best) (nearest, best) = (i, distance);
        }
        return nearest;
    }

    private void RefreshDistances()
    {
        foreach (var slot in _recycleScrolling.RecycleScrollingSlots)
        {
            if (slot?.Element.OrNull() is not ScrollingSelectorElement element) continue;
            element.SetDistanceFromCenter(Vector3.Distance(element.Transform.Position, _selectedElementFrame.Position));
        }
    }
}

/// <summary>An entry of a wheel. A tap brings it into the frame, a drag turns the wheel.</summary>
public class ScrollingSelectorElement : UIRecycleScrollingElement, IPointerDown, IPointerUp, IPointerHover, IDragHandler
{
    /// <summary>A tap moves no further, in pixels.</summary>
    private const float _interactionChangeThreshold = 50;

    [Authored] private Animator? _animator;
    [Authored] private string _animationBlendParameter = "Blend";

    private bool _isPointerOnTop, _isPressed;
    private Action? _selectedCallback;
    private ScrollingSelector? _owner;
    private Vector2 _dragStartPosition;

    public void Initialize(ScrollingSelector owner, Action selected) => (_owner, _selectedCallback) = (owner, selected);

    public void Select() => _selectedCallback?.Invoke();

    public void SetDistanceFromCenter(float distance) => _animator.OrNull()?.SetFloat(_animationBlendParameter, distance);

    /// <summary>
    /// Entering clears the press too, so one begun elsewhere doesn't count as a tap here.
    /// </summary>
    public void OnPointerEnter(PointerData pointer) => (_isPointerOnTop, _isPressed) = (true, false);
    public void OnPointerLeave(PointerData pointer) => (_isPointerOnTop, _isPressed) = (false, false);

    public void OnPointerDown(PointerData pointer)
    {
        if (_isPointerOnTop) (_isPressed, _dragStartPosition) = (true, pointer.Position);
    }

    public void OnPointerUp(PointerData pointer)
    {
        // A move of 30 pixels across and 40 down is 50 in all and still a tap.
        if (_isPointerOnTop && _isPressed && Vector2.Distance(pointer.Position, _dragStartPosition) <= _interactionChangeThreshold) Select();
    }

    public void OnDragBegin(PointerData pointer)
    {
        // The entry receives the drag itself, so the scroll view has to be told or the list
        // wouldn't move.
        _owner?.ScrollRect.OnDragBegin(pointer);
        _owner?.OnBeginDrag();
    }

    public void OnDrag(PointerData pointer) => _owner?.ScrollRect.OnDrag(pointer);

    public void OnDragEnd(PointerData pointer)
    {
        _owner?.ScrollRect.OnDragEnd(pointer);
        _owner?.OnEndDrag();
    }
}
