/*
 * Passes what was authored for the shared scene to the parts of the UI that use it: the top bar
 * template, dropdowns, flying sprites and tooltips. This happens when the component starts, and
 * from then on a change of input device also reaches the localization.
 */
using MAVRO.Engine.Input;
using MAVRO.Screens.Banners;
using MAVRO.Screens.FlyingSprites;
using MAVRO.Screens.TopBar;
using MAVRO.UI.Root;
using MAVRO.UI.Tooltips;

namespace MAVRO.App.Scenes;

/// <summary>Gives the screens what all of them share.</summary>
public sealed class SharedSceneSetup : Component
{
    [Authored] private TopMenuBar? _topBarTemplate;
    [Authored] private Dropdown[] _dropdownsWidgets = [];
    [Authored] private List<TooltipMapping> _tooltipMapping = [];
    [Authored] private List<FlyingSpriteSetup> _flyingSpriteSetups = [];

    protected override void OnStarted()
    {
        Listen(Stage.Current.Part<InputEvents>().OnDeviceChanged, AppManagers.Localization.FollowDevice);
        // Without an authored template the navigation keeps whatever it has. The UI calls here do
        // nothing while there is no UIManager.
        if (_topBarTemplate != null) UIManager.Instance?.NavigationManager.SliceManager.AssignTopBarTemplate(_topBarTemplate);
        UIManager.Instance?.DropdownPanel?.InitializeWidgets(_dropdownsWidgets);
        UIManager.Instance?.FlyingSpriteController?.Initialize(_flyingSpriteSetups);
        AppManagers.Tooltips.SetMapping(_tooltipMapping);
    }
}
