/*
 * Makes a set of toggles exclusive: when one goes on, the others are switched off and its index is
 * announced. Initialize gathers the toggles through InitializeToggles, then switches on the
 * starting one. Each toggle is wrapped in a container that adds its index, and the containers
 * report to HandleButtonToggled. Indexes follow the order in which GetAllBelow lists the toggles,
 * so gathering again can change them.
 */
using MAVRO.Base.Logging;
using MAVRO.UI.Tabs;

namespace MAVRO.UI.Controls;

/// <summary>Keeps exactly one of the toggles below it on.</summary>
public sealed class RadioGroup : Component
{
    [Authored] private bool _initializeOnAwake, _silentInitialize;
    [Authored] private int _activeStartIndex;

    private readonly List<ToggleButton> _toggleButtons = [];
    private readonly List<ToggleButtonContainer> _toggleButtonContainers = [];

    /// <summary>This toggle was switched on.</summary>
    [Authored] public event Action<int>? OnIndexChosen;

    public bool IsInitialized { get; private set; }
    public bool IsTogglesInitialized { get; private set; }

    private static Log Log => AppLegacyLoggers.Instance.UI;

    public void Initialize(bool silent, int startIndex)
    {
        if (IsInitialized) return;
        // Toggles gathered earlier are kept; call InitializeToggles with force to pick up later
        // additions.
        InitializeToggles(force: false);
        (_silentInitialize, _activeStartIndex) = (silent, startIndex);
        // With three toggles, 0 to 2 are valid; 3 or -1 logs the error and switches on the first.
        if (startIndex < 0 || startIndex >= _toggleButtons.Count)
        {
            Log.Error("RadioGroup has Active Start Index set to a value that does not match it's amount of buttons. Make sure the value is non-negative and no larger than the amount of buttons - 1. Enabling first as fallback.");
            startIndex = 0;
        }
        if (_toggleButtons.Count > 0)
        {
            if (silent) _toggleButtons[startIndex].SilentToggle(true);
            else _toggleButtons[startIndex].ToggleState = true;
        }
        IsInitialized = true;
    }

    /// <summary>Gathers the active toggles on and below this object.</summary>
    public void InitializeToggles(bool force)
    {
        if (IsTogglesInitialized && !force) return;
        // Set before the count is checked, so a group with too few toggles is not gathered again
        // unless forced.
        IsTogglesInitialized = true;
        _toggleButtons.Clear();
        SceneObject.GetAllBelow(into: _toggleButtons);
        if (_toggleButtons.Count < 2)
        {
            Log.Error("RadioGroup component should reference at least two ToggleButtons to be meaningful. This must be resolved.");
            return;
        }
        // Old containers stay subscribed to their toggles. Without this they would still report
        // here, and one switch would raise OnIndexChosen twice, perhaps with an outdated index.
        foreach (var container in _toggleButtonContainers) container.OnToggle -= HandleButtonToggled;
        _toggleButtonContainers.Clear();
        for (var i = 0; i < _toggleButtons.Count; i++)
        {
            _toggleButtons[i].Initialize(this, force: false);
            var container = new ToggleButtonContainer(i, _toggleButtons[i]);
            container.OnToggle += HandleButtonToggled;
            _toggleButtonContainers.Add(container);
        }
    }

    protected override void OnStarted()
    {
        // With a TabController on the same object nothing starts here, and Initialize has to be
        // called from elsewhere.
        if (_initializeOnAwake && SceneObject.Get<TabController>() == null) Initialize(_silentInitialize, _activeStartIndex);
    }

    private void HandleButtonToggled(int index, bool state)
    {
        // Switching the others off below can bring their reports back into this method; ignoring
        // off states ends that chain.
        if (!state) return;
        for (var i = 0; i < _toggleButtons.Count; i++)
            if (i != index) _toggleButtons[i].ToggleState = false;
        // Comes after the loop, so listeners find the other toggles already told to go off.
        OnIndexChosen.Raise(index);
    }

    /// <summary>Adds its place to what a toggle says.</summary>
    public sealed class ToggleButtonContainer
    {
        public ToggleButtonContainer(int index, ToggleButton toggleButton)
        {
            (Index, ToggleButton) = (index, toggleButton);
            // OnToggle is looked up when the toggle reports, so handlers added after construction
            // are reached.
            toggleButton.OnToggle += state => OnToggle?.Invoke(Index, state);
        }

        public event Action<int, bool>? OnToggle;

        public int Index { get; }
        public ToggleButton ToggleButton { get; }
    }
}
