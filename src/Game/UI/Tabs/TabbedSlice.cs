/*
 * Ties the toggles of a RadioGroup to the pages of a screen. PrepareShow subscribes, takes the
 * state info from the navigation context or puts a new one there, and starts the group at the
 * remembered index; HandleTabSelected then switches pages, records the choice and reports it.
 */
using MAVRO.Events;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.UI.Tabs;

/// <summary>A screen with one page for each toggle of a group. It opens on the page that its context names, and remembers there which one the player chose.</summary>
public class TabbedSlice : Slice
{
    [Authored] protected RadioGroup _radioGroup;
    [Authored] protected List<TabbedPanel> _tabPanels = [];
    [Authored] private List<ToggleButton> _toggleButtons = [];
    [Authored] private bool _forceSingleActiveTabOnAwake;

    private bool _isFullyShown;
    /// <summary>
    /// Empty until PrepareShow gives it one place per panel, so HandleTabSelected must not run
    /// before that.
    /// </summary>
    private bool[] _visitedTabs = [];
    private TabbedSliceStateInfo _stateInfo = new();

    public int ActiveIndex { get; private set; } = -1;
    public TabbedPanel? CurrentTab { get; private set; }

    /// <summary>Off: no page is chosen when the screen opens.</summary>
    protected bool InitializeRadioGroup { get; set; } = true;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _radioGroup.OnIndexChosen += HandleTabSelected;
        _radioGroup.InitializeToggles(force: false);
        _visitedTabs = new bool[_tabPanels.Count];
        // The context must be set by now; SliceManager.ShowSlice does so just before it calls
        // PrepareShow.
        if (NavigationContext!.TryGet<TabbedSliceStateInfo>(out var info)) _stateInfo = info;
        else NavigationContext.Set<TabbedSliceStateInfo>(_stateInfo = new());
        if (InitializeRadioGroup) _radioGroup.Initialize(silent: false, _stateInfo.SelectedIndex);
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        CurrentTab?.UpdateContent();
    }

    public override void ViewFullyShown()
    {
        base.ViewFullyShown();
        // A page chosen earlier is told on the next line; from now on HandleTabSelected tells each
        // newly chosen one.
        _isFullyShown = true;
        CurrentTab?.ViewFullyShown();
    }

    /// <summary>
    /// The index is not checked: each toggle needs a panel at the same place in _tabPanels.
    /// </summary>
    public virtual void HandleTabSelected(int index)
    {
        (_stateInfo.SelectedIndex, ActiveIndex, CurrentTab) = (index, index, _tabPanels[index]);
        _visitedTabs[index] = true;
        foreach (var panel in _tabPanels) panel.SceneObject.Active = panel == CurrentTab;
        if (_isFullyShown) CurrentTab.ViewFullyShown();
        // A choice made before the group counts as initialized makes no sound, but is still
        // reported below.
        if (_radioGroup.IsInitialized) EventProvider.Audio_GuiTab.DispatchEvent();
        var view = UIManager.Instance?.NavigationManager.CurrentViewId;
        EventProvider.Ui_ChannelTabNavigation.DispatchEvent(new TabNavigation { ViewConfigId = view, Name = CurrentTab.AnalyticsName });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!_forceSingleActiveTabOnAwake) return;
        // The first active panel stays and later ones go off: of off, on, on, only the second
        // remains.
        var isTaken = false;
        foreach (var panel in _tabPanels)
        {
            if (isTaken) panel.SceneObject.Active = false;
            isTaken |= panel.SceneObject.ActiveInHierarchy;
        }
    }
}
