/*
 * Records how chosen scene objects look and puts them back by state. The switcher holds a list of
 * states and a list of targets, a target holds one BaseState for each state ID saved for it, and a
 * BaseState holds the active flag plus the looks of the transform and the image. Saving and
 * switching both run down that chain, and the state ID is the key that joins the two lists. A
 * target without a look for an ID is left as it is when that state is switched to.
 */
using MAVRO.Engine.UI;

namespace MAVRO.UI.Controls;

/// <summary>Keeps several looks of a group of objects, and switches between them with one call: <c>#Panel.SwitchState(Open)</c>.</summary>
public sealed class StateSwitcher : Component
{
    [Authored] private List<State> _states = [];
    [Authored] private List<StateTarget> _targets = [];
    [Authored] private string _currentStateID = "";

    public IReadOnlyList<State> States => _states;
    public IReadOnlyList<StateTarget> Targets => _targets;
    public string CurrentStateID => _currentStateID;

    /// <summary>The first state of this name. None: nothing happens.</summary>
    [Authored] public void SwitchState(string stateName) => SwitchState(_states.Find(state => state.StateName == stateName));

    [Authored] public void SwitchStateUsingID(string stateID) => SwitchState(_states.Find(state => state.StateID == stateID));

    public void SwitchState(State? state)
    {
        // Find gives null when nothing matches, so an unknown name or ID ends here and the current
        // state stays.
        if (state == null) return;
        foreach (var target in _targets) target.Apply(state.StateID);
        _currentStateID = state.StateID;
    }

    /// <summary>Takes the present looks into a state.</summary>
    public void SaveState(State state)
    {
        foreach (var target in _targets) target.Save(state.StateID);
    }

    /// <summary>The first one is switched to at once.</summary>
    public void AddState(string stateName)
    {
        var state = new State { StateName = stateName };
        _states.Add(state);
        // A new state starts from the looks the targets have at this moment, so the objects must
        // be arranged before the state is added.
        SaveState(state);
        // The count is 1 only if the list was empty before. Applying the look just saved sets the
        // same values again, and the current ID now points to this state.
        if (_states.Count == 1) SwitchState(state);
    }

    public void DeleteState(State state)
    {
        _states.Remove(state);
        // The looks go too, or the targets would keep entries that no state leads to.
        foreach (var target in _targets) target.RemoveState(state.StateID);
        // Falls back to the first state if the current one went. With A, B, C and B current,
        // deleting B switches to A, while deleting C changes no object.
        if (_currentStateID == state.StateID && _states.Count > 0) SwitchState(_states[0].StateName);
    }

    /// <summary>
    /// Takes no look yet. States made earlier pass the new target by until SaveState is called for
    /// them.
    /// </summary>
    public void AddTarget(SceneObject target) => _targets.Add(new() { Target = target });
    public void DeleteTarget(StateTarget target) => _targets.Remove(target);

    /// <summary>Drops those that are no more.</summary>
    public void ValidateTargets() => _targets.RemoveAll(static target => !target.Target.IsAlive());

    [Authored]
    public sealed class State
    {
        /// <summary>
        /// The ID is made with the object and has no setter, so a state can be renamed without
        /// losing its looks, and two states may share a name.
        /// </summary>
        [Authored] private string _stateName = "", _stateID = Guid.NewGuid().ToString();

        public string StateName { get => _stateName; set => _stateName = value; }

        /// <summary>Ties it to the looks, whatever it is called.</summary>
        public string StateID => _stateID;
    }

    [Authored]
    public sealed class StateTarget
    {
        [Authored] private SceneObject? _target;
        [Authored] private List<BaseState> _states = [];

        public SceneObject? Target { get => _target; internal set => _target = value; }

        public void Save(string stateID)
        {
            var state = _states.Find(state => state.StateID == stateID);
            // The first save under an ID makes the look and later ones overwrite it, so there is
            // one entry for each ID.
            if (state == null) _states.Add(state = new(stateID, _target));
            state.Save();
        }

        public void Apply(string stateID)
        {
            // Passes over a target that is gone, and an ID that was never saved for this target.
            if (_target.IsAlive()) _states.Find(state => state.StateID == stateID)?.Apply();
        }

        public void RemoveState(string stateID) => _states.RemoveAll(state => state.StateID == stateID);
    }
}

/// <summary>A look that was taken down.</summary>
public abstract class ObjectState<T> where T : EngineObject
{
    [Authored] private T? _target;
    /// <summary>
    /// Stays false until the first Save, which keeps BaseState from applying fields that were never
    /// filled.
    /// </summary>
    [Authored] private bool _saved;

    public T? Target { get => _target; set => _target = value; }
    public bool Saved => _saved;

    public virtual void Save() => _saved = true;
    public virtual void Apply() { }
}

[Authored]
public sealed class TransformState : ObjectState<Transform>
{
    [Authored] private Vector3 _savedPosition, _savedScale;
    [Authored] private Quaternion _savedRotation;

    public override void Save()
    {
        base.Save();
        (_savedPosition, _savedRotation, _savedScale) = (Target!.LocalPosition, Target.LocalRotation, Target.LocalScale);
    }

    public override void Apply() => (Target!.LocalPosition, Target.LocalRotation, Target.LocalScale) = (_savedPosition, _savedRotation, _savedScale);
}

[Authored]
public sealed class RectTransformState : ObjectState<Rect>
{
    [Authored] private Vector2 _savedAnchorMin, _savedAnchorMax, _savedSizeDelta, _savedPivot;
    [Authored] private Vector3 _savedAnchored3DPosition, _savedLocalScale;
    [Authored] private Quaternion _savedLocalRotation;
    /// <summary>
    /// Place among the children of the parent, counted from 0: the third child has 2.
    /// </summary>
    [Authored] private int _savedSiblingIndex;

    public override void Save()
    {
        base.Save();
        var rect = Target!;
        (_savedAnchorMin, _savedAnchorMax, _savedAnchored3DPosition) = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition3D);
        (_savedSizeDelta, _savedPivot) = (rect.SizeDelta, rect.Pivot);
        (_savedLocalRotation, _savedLocalScale) = (rect.LocalRotation, rect.LocalScale);
        // Without a parent there is no order to take down, and the index keeps its former value.
        // Apply asks for a parent too before it uses the index.
        if (rect.SceneObject.Parent is not { Children: var siblings }) return;
        for (var i = 0; i < siblings.Count; i++)
            if (siblings[i] == rect.SceneObject) _savedSiblingIndex = i;
    }

    public override void Apply()
    {
        var rect = Target!;
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition3D) = (_savedAnchorMin, _savedAnchorMax, _savedAnchored3DPosition);
        (rect.SizeDelta, rect.Pivot) = (_savedSizeDelta, _savedPivot);
        (rect.LocalRotation, rect.LocalScale) = (_savedLocalRotation, _savedLocalScale);
        if (rect.SceneObject.Parent != null) rect.SceneObject.SetSiblingIndex(_savedSiblingIndex);
    }
}

[Authored]
public sealed class ImageState : ObjectState<Image>
{
    [Authored] private Color _savedColor;
    [Authored] private Engine.Drawing.Sprite? _savedSprite;

    public override void Save()
    {
        base.Save();
        (_savedColor, _savedSprite) = (Target!.Color, Target.Sprite);
    }

    public override void Apply() => (Target!.Color, Target.Sprite) = (_savedColor, _savedSprite);
}

/// <summary>An object as a whole. Looks of components that it no longer has, or did not have then, are left alone.</summary>
[Authored]
public sealed class BaseState : ObjectState<SceneObject>
{
    [Authored] private string _stateID = "";
    [Authored] private bool _activeSelf;
    /// <summary>
    /// These three start without a target. The first validation swaps each for one tied to the real
    /// component, or for null.
    /// </summary>
    [Authored] private TransformState? _transformState = new();
    [Authored] private RectTransformState? _rectTransformState = new();
    [Authored] private ImageState? _imageState = new();

    public BaseState() { }

    public BaseState(string stateID, SceneObject? target) => (_stateID, Target) = (stateID, target);

    public string StateID => _stateID;

    public override void Save()
    {
        base.Save();
        // Must come before the looks are saved: it ties them to the components the object has now,
        // and SaveState skips a look without a target.
        ValidateSavedStates();
        _activeSelf = Target!.Active;
        SaveState(_transformState);
        SaveState(_rectTransformState);
        SaveState(_imageState);
    }

    public override void Apply()
    {
        // If the image was exchanged since the save, this puts a fresh look in place of the old
        // one. Its Saved is false, so ApplyState leaves the new image alone.
        ValidateSavedStates();
        Target!.Active = _activeSelf;
        ApplyState(_transformState);
        ApplyState(_rectTransformState);
        ApplyState(_imageState);
    }

    private static void SaveState<T>(ObjectState<T>? state) where T : EngineObject
    {
        if (state is { Target: not null }) state.Save();
    }

    private static void ApplyState<T>(ObjectState<T>? state) where T : EngineObject
    {
        if (state is { Target: not null, Saved: true }) state.Apply();
    }

    private static void CheckForState<TState, T>(ref TState? state, T? component) where TState : ObjectState<T>, new() where T : EngineObject
    {
        // No component, no look. A different component gets a new, unsaved look, so the values of
        // the old one are forgotten; the same component keeps what was saved.
        if (component == null) state = null;
        else if (state?.Target != component) state = new() { Target = component };
    }

    private void ValidateSavedStates()
    {
        ValidateTransformStates();
        CheckForState(ref _imageState, Target!.Get<Image>());
    }

    /// <summary>A rectangle is a transform, too: its look is the one that counts.</summary>
    private void ValidateTransformStates()
    {
        // The rectangle goes first, since its outcome decides about the transform. Were both kept,
        // the same object would be saved and set twice, once by each look.
        CheckForState(ref _rectTransformState, Target!.Transform as Rect);
        if (_rectTransformState != null) _transformState = null;
        else CheckForState(ref _transformState, Target.Transform);
    }
}
