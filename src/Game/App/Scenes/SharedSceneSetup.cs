using MAVRO.Menus.TopBar;
using MAVRO.UI.Root;
using MAVRO.UI.Tooltips;

namespace MAVRO.App.Scenes;

/// <summary>Gives the screens what all of them share.</summary>
public sealed class SharedSceneSetup : Component
{
    [Authored] private TopMenuBar? _topBarTemplate;
    [Authored] private List<TooltipMapping> _tooltipMapping = [];

    protected override void OnStarted()
    {
        if (_topBarTemplate != null) UIManager.Instance?.NavigationManager.SliceManager.AssignTopBarTemplate(_topBarTemplate);
        AppManagers.Tooltips.SetMapping(_tooltipMapping);
    }
}
