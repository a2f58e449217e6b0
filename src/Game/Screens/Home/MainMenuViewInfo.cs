using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Home;

/// <summary>Which view a scene opens with.</summary>
public sealed class MainMenuViewInfo : DefaultSceneInfo
{
    private readonly Func<string> _viewConfigId;

    private MainMenuViewInfo(Func<string> viewConfigId) => _viewConfigId = viewConfigId;

    /// <summary>At home. Who has yet to learn to run gets there with one touch.</summary>
    public static MainMenuViewInfo AsDefault() => new(() =>
        AppManagers.Profiles.Current is { Tutorial.RunTutorialCompleted: false } ? ViewConfigIds.UiMainMenuFtueView : ViewConfigIds.UiMainMenuView);

    public static MainMenuViewInfo AsChallenge() => new(() => ViewConfigIds.UiMainMenuCityView);

    public void Load() => UIManager.Instance!.NavigationManager.QueueNavigation(_viewConfigId(), null);
}
