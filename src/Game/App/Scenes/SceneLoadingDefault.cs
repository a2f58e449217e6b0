using MAVRO.Challenges.Data;
using MAVRO.Run.GameModes;
using MAVRO.Screens.Home;
using MAVRO.Screens.Loading;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;

namespace MAVRO.App.Scenes;

/// <summary>The way home, or to the same runs in another city.</summary>
public static class SceneLoadingDefault
{
    /// <param name="defaultView">Opened on arrival, on top of the main menu.</param>
    public static void Load(Action? onSuccess, Action? onFailure, string? defaultView, string? cityId = null)
    {
        var data = new SceneData()
            .Add(new BaseRunnerSceneInfo(ThemeSystem.Instance.GetCityId(cityId), RouteSystem.DefaultRoute))
            .Add(GameModeInfo.FromName("default"))
            .Add(ChallengeInfo.FromName(ChallengeInfo.Daily))
            .Add(MainMenuViewInfo.AsDefault());
        if (!string.IsNullOrEmpty(defaultView)) data.Add(new DefaultViewSceneInfo(defaultView));
        SceneLoading.Instance.LoadScene(Scene.MainRunner, new DefaultLoadingData(cityId: cityId), data, onSuccess, onFailure);
    }
}
