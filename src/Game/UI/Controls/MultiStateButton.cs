/*
 * Switches between the looks of a button according to a state that the subclass works out.
 * RefreshButton asks GetButtonType for the state, stores it and passes it to UpdateButton, which
 * shows the matching look and runs its callback. Clicks and toggles inside a look come back to the
 * subclass together with the state they belong to.
 */
namespace MAVRO.UI.Controls;

/// <summary>One look of a button that has several.</summary>
[Authored]
public class MultiButtonState<T>
{
    public T StateType = default!;
    public SceneObject RootVisuals = null!;

    /// <summary>What is pressed or switched in this state.</summary>
    public MAVROButton? Button;

    /// <inheritdoc cref="Button"/>
    public ToggleButton? Toggle;

    [NonSerialized] private Action? _onShow;

    internal Action? OnShow { get => _onShow; set => _onShow = value; }
}

/// <summary>Shows one of several looks, as things stand. A state without a look shows nothing.</summary>
public abstract class MultiStateButton<T> : Component
{
    public T? ButtonType { get; private set; }

    protected abstract IReadOnlyList<MultiButtonState<T>> GetButtonStates();
    protected abstract T GetButtonType();

    public void RefreshButton() => UpdateButton(ButtonType = GetButtonType());

    /// <summary>
    /// Called directly, this changes the look but not ButtonType, so IsCurrentType still answers
    /// for the last refresh.
    /// </summary>
    public virtual void UpdateButton(T state)
    {
        // All looks are hidden before one is shown, so states may share the same RootVisuals.
        foreach (var known in GetButtonStates()) known.RootVisuals.Active = false;
        if (GetButtonStates().FirstOrDefault(known => IsSame(known.StateType, state)) is not { } shown) return;
        shown.RootVisuals.Active = true;
        shown.OnShow?.Invoke();
    }

    public void HookOnShowCallback(T state, Action callback)
    {
        // Replaces an earlier callback for that state; it does not add to it.
        foreach (var known in GetButtonStates())
            if (IsSame(known.StateType, state)) known.OnShow = callback;
    }

    /// <summary>
    /// Before the first refresh ButtonType is the default of T, so an enum's zero value already
    /// counts as current.
    /// </summary>
    public bool IsCurrentType(T state) => IsSame(ButtonType, state);

    protected override void OnCreated()
    {
        foreach (var known in GetButtonStates())
        {
            // StateType is read at the time of the click, not when the listener is added.
            known.Button.OrNull()?.OnClick.Add(() => OnButtonClicked(known.StateType));
            known.Toggle.OrNull()?.OnToggle += isOn => OnToggleClicked(known.StateType, isOn);
        }
    }

    protected virtual void OnButtonClicked(T state) { }
    protected virtual void OnToggleClicked(T state, bool isOn) { }

    private static bool IsSame(T? a, T? b) => EqualityComparer<T?>.Default.Equals(a, b);
}
