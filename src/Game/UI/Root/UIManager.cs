using MAVRO.Foundation.Pools;
using MAVRO.Menus.Dropdowns;
using MAVRO.Menus.TopBar;
using MAVRO.UI.Navigation;
using MAVRO.UI.Schemas;

namespace MAVRO.UI.Root;

/// <summary>The root of all screens, one in the shared scene. From here everybody finds what screens are made of.</summary>
public sealed class UIManager : Component
{
    private static UIManager? _instance;

    [Authored] private NavigationManager _navigationManager;
    [Authored] private InteractionBlocker _interactionBlocker;
    [Authored] private DropdownPanel? _dropdownPanel;
    [Authored] private UIColorSchemaProvider? _schemas;
    [Authored] private InstancePool? _tooltipInstancePool;

    private AndroidBackHandler _backHandler = null!;

    public static UIManager? Instance => _instance.OrNull();

    public NavigationManager NavigationManager => _navigationManager;
    public InteractionBlocker InteractionBlocker => _interactionBlocker;
    public DropdownPanel? DropdownPanel => _dropdownPanel.OrNull();
    public UIColorSchemaProvider? Schemas => _schemas.OrNull();
    public InstancePool? TooltipInstancePool => _tooltipInstancePool;
    public TopMenuBar? TopBar => _navigationManager.SliceManager.TopBar;

    protected override void OnCreated()
    {
        _instance = this;
        _backHandler = new(_navigationManager, _interactionBlocker);
    }

    protected override void OnUpdate() => _backHandler.Update();
}
