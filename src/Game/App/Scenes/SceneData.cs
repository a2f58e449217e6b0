using MAVRO.Track.Routes;
using MAVRO.Track.Themes;

namespace MAVRO.App.Scenes;

/// <summary>What a scene is started with: one object of each kind.</summary>
public sealed class SceneData
{
    public static readonly SceneData NoData = new();

    private readonly Dictionary<Type, DefaultSceneInfo> _storage = [];

    /// <summary>Replaces an earlier one of the same kind.</summary>
    public SceneData Add<T>(T? info) where T : DefaultSceneInfo
    {
        if (info == null) _storage.Remove(typeof(T));
        else _storage[typeof(T)] = info;
        return this;
    }

    public T? Get<T>() where T : DefaultSceneInfo => _storage.GetValueOrDefault(typeof(T)) as T;
}

/// <summary>A view to open on arrival.</summary>
public sealed class DefaultViewSceneInfo(string viewConfigId) : DefaultSceneInfo
{
    public string ViewConfigId { get; } = viewConfigId;
}

/// <summary>The city to run through, and the asset that lays its track.</summary>
public sealed class BaseRunnerSceneInfo(string cityId, string routeConfig) : DefaultSceneInfo
{
    public string CityId { get; set; } = cityId;
    public string RouteConfig { get; set; } = routeConfig;

    /// <summary>For whoever changes where the runs of a scene go before it reads it.</summary>
    public static BaseRunnerSceneInfo GetOrCreateFromScene(SceneContext scene)
    {
        if (scene.GetInfo<BaseRunnerSceneInfo>() is { } known) return known;
        var info = new BaseRunnerSceneInfo(ThemeSystem.Instance.GetFeaturedOrBuiltInCityID(), RouteSystem.DefaultRoute);
        scene.AddInfo(info);
        return info;
    }
}

/// <summary>Tells the player on arrival that a travel to somewhere else failed.</summary>
public interface ISceneLoadFailed
{
    void ShowFailureFeedback();
}

/// <inheritdoc cref="ISceneLoadFailed"/>
public sealed class SceneLoadFailedInfo(ISceneLoadFailed? implementation) : DefaultSceneInfo
{
    public void ShowFailureFeedback() => implementation?.ShowFailureFeedback();
}
