using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Home;

/// <summary>Which view a scene opens with.</summary>
public sealed class MainMenuViewInfo : DefaultSceneInfo
{
    private readonly MainMenuViewProvider _provider;

    private MainMenuViewInfo(MainMenuViewProvider provider) => _provider = provider;

    public static MainMenuViewInfo AsDefault() => new(new DefaultMainMenuViewProvider());
    public static MainMenuViewInfo AsChallenge() => new(new ChallengeMainMenuViewProvider());

    public void Load() => UIManager.Instance!.NavigationManager.QueueNavigation(_provider.GetView(), null);
}

public abstract class MainMenuViewProvider
{
    public abstract string GetView();
}

/// <summary>At home. Who has yet to learn to run gets there with one touch.</summary>
public sealed class DefaultMainMenuViewProvider : MainMenuViewProvider
{
    public override string GetView() => AppManagers.Profiles.Current is { Tutorial.RunTutorialCompleted: false } ? ViewConfigIds.UiMainMenuFtueView : ViewConfigIds.UiMainMenuView;
}

/// <summary>At home in the city of a challenge.</summary>
public sealed class ChallengeMainMenuViewProvider : MainMenuViewProvider
{
    public override string GetView() => ViewConfigIds.UiMainMenuCityView;
}
