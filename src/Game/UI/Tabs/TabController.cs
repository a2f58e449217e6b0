/*
 * Shows one display at a time, copied from the template at the index of the chosen toggle.
 * Initialize finds the RadioGroup and subscribes to it; from then on HandleIndexChosen puts the
 * old display away and Show brings back a cached one or has Make copy a new one. OnCreated calls
 * Initialize only if _initializeOnAwake is set; otherwise someone else has to.
 */
using MAVRO.Base.Logging;
using MAVRO.UI.Controls;

namespace MAVRO.UI.Tabs;

/// <summary>Swaps displays made from templates when the toggle group on the same object changes.</summary>
public sealed class TabController : Component
{
    [Authored] private bool _initializeOnAwake, _silentInitialize, _chacheNonCurrentDisplays;
    [Authored] private int _silentInitializeIndex;
    [Authored] private SceneObject _displayRoot;
    [Authored] private List<SceneObject?> _tabDisplayTemplates = [];

    private readonly List<IndexedPane> _cache = [];
    private RadioGroup? _radioGroup;
    private SceneObject? _currentDisplay;
    private bool _isInitialized;

    private static Log Log => AppLegacyLoggers.Instance.UI;

    public void Initialize()
    {
        if (_isInitialized) return;
        _radioGroup = SceneObject.Get<RadioGroup>();
        if (_radioGroup == null)
        {
            Log.Error("TabController was unable to fetch a RadioGroup. This is needed to switch between panes.");
            return;
        }
        // Set only once the group is found, so a failed call can be repeated, while a second good
        // one cannot subscribe twice.
        _isInitialized = true;
        // Subscribed before the group is initialized, so that an index it raises meanwhile is
        // already handled.
        _radioGroup.OnIndexChosen += HandleIndexChosen;
        _radioGroup.Initialize(_silentInitialize, _silentInitializeIndex);
        // A silent start does not count on OnIndexChosen, so the first display is shown directly.
        if (_silentInitialize && IsInRange(_silentInitializeIndex)) Show(_silentInitializeIndex);
    }

    protected override void OnCreated()
    {
        if (_initializeOnAwake) Initialize();
    }

    private void HandleIndexChosen(int index)
    {
        // A bad index leaves the current display standing.
        if (!IsInRange(index)) return;
        if (_currentDisplay.IsAlive())
        {
            if (_chacheNonCurrentDisplays) _currentDisplay.Active = false;
            else _currentDisplay.Destroy();
        }
        Show(index);
    }

    private void Show(int index)
    {
        // Without caching the list stays empty and each choice makes a new copy. A null template
        // gives null: the tab is then blank.
        _currentDisplay = _cache.FindLast(pane => pane.Index == index)?.Pane ?? Make(index);
        if (_currentDisplay.IsAlive()) _currentDisplay.Active = true;
    }

    private SceneObject? Make(int index)
    {
        if (_tabDisplayTemplates[index] is not { } template) return null;
        var display = template.Copy(_displayRoot);
        (display.Transform.LocalPosition, display.Transform.LocalRotation, display.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (_chacheNonCurrentDisplays) _cache.Add(new(index, display));
        return display;
    }

    private bool IsInRange(int index)
    {
        if (index < 0) Log.Error("TabController was unable to instantiate a display for index less than 0, this should never happen.");
        else if (index >= _tabDisplayTemplates.Count)
            Log.ErrorFormat("TabController was unable to instantiate a display or performs a navigation for index {0}, ensure that either has been set up as intended.", index);
        // With three templates 0 to 2 pass; 3 is logged and refused.
        return index >= 0 && index < _tabDisplayTemplates.Count;
    }

    private sealed record IndexedPane(int Index, SceneObject Pane);
}
