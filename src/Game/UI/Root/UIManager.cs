using MAVRO.Base.Pools;
using MAVRO.Engine.UI;
using MAVRO.UI.Navigation;
using MAVRO.UI.Schemas;
using MAVRO.UI.Slices;

namespace MAVRO.UI.Root;

/// <summary>The root of all screens, one in the shared scene. From here everybody finds what screens are made of.</summary>
public sealed class UIManager : Component
{
    private static UIManager? _instance;

    [Authored] private NavigationManager _navigationManager;
    [Authored] private InteractionBlocker _interactionBlocker;
    [Authored] private SceneObject? _dropdownPanel, _flyingSprites;

    /// <summary>Lies over the control that keys have chosen.</summary>
    [Authored] private Rect? _chosen;
    [Authored] private UIColorSchemaProvider? _schemas;
    [Authored] private InstancePool? _tooltipInstancePool;

    private AndroidBackHandler _backHandler = null!;

    internal MenuKeys Keys { get; private set; } = null!;

    public static UIManager? Instance => _instance.OrNull();

    public NavigationManager NavigationManager => _navigationManager;
    public InteractionBlocker InteractionBlocker => _interactionBlocker;

    /// <summary>Lies over all screens. What it shows is not the UI's business: Screens/Banners makes a DropdownPanel of it.</summary>
    public SceneObject? Banners => _dropdownPanel.OrNull();

    /// <summary>What is won flies over all screens. Screens/FlyingSprites lets it fly.</summary>
    public SceneObject? FlyingSprites => _flyingSprites.OrNull();
    public UIColorSchemaProvider? Schemas => _schemas.OrNull();
    public InstancePool? TooltipInstancePool => _tooltipInstancePool;
    public AbstractTopBar? TopBar => _navigationManager.SliceManager.TopBar;

    protected override void OnCreated()
    {
        _instance = this;
        _backHandler = new(_navigationManager, _interactionBlocker);
        Keys = new(_navigationManager, _interactionBlocker, _chosen);
    }

    protected override void OnUpdate()
    {
        _backHandler.Update();
        Keys.Update();
    }
}
