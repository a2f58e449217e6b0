using MAVRO.App;
using MAVRO.Base.Configuration;
using MAVRO.Base.Work;
using MAVRO.Content;
using MAVRO.Track.Routes;

namespace MAVRO.Track.Themes;

/// <summary>Owns the city that the player is in.</summary>
public sealed class ThemeSystem
{
    private ProcessQueue? _loadingQueue;
    private ThemeLoading? _currentLoadStep;
    private string? _targetCity;
    private TaskCompletionSource<bool>? _taskSource;
    private string[] _files = [];

    public static ThemeSystem Instance { get; } = new();

    /// <summary>A city is there, but may not be the one asked for.</summary>
    public ListenerList<Action<ThemeConfig>> OnThemeConfigLoaded { get; } = new();

    /// <summary>Hears the id of the city that is to be loaded.</summary>
    public ListenerList<Action<string>> OnSequenceStarted { get; } = new();

    /// <summary>Hears the id of the city that was loaded in the end.</summary>
    public ListenerList<Action<string>> OnThemeLoaded { get; } = new();

    /// <summary>The last city that has loaded. It stays the answer after an unload.</summary>
    public string? CurrentCity { get; private set; }
    public ThemeConfig? Theme { get; private set; }

    /// <summary>Neither in the city of the season nor at home.</summary>
    public bool HasTravelled => !IsInCity(GetFeaturedCityId()) && !IsInCity(GetBuiltInCityId());

    public Task<bool> LoadCityAsync(string cityId) => LoadCityAsync(ThemeLoadedInfo.FromSimple(cityId));

    /// <summary>A newer load cancels this one.</summary>
    public Task<bool> LoadCityAsync(ThemeLoadedInfo info)
    {
        _taskSource?.TrySetCanceled();
        var source = _taskSource = new();
        StartLoading(info);
        return source.Task;
    }

    public void UnloadCity()
    {
        _taskSource?.TrySetCanceled();
        _loadingQueue?.Destroy();
        (_taskSource, _loadingQueue, Theme) = (null, null, null);
    }

    /// <summary>Calls back for every city from now on, and at once for the one that is there.</summary>
    public void NotifyOnThemeLoaded(Action<ThemeConfig> callback)
    {
        OnThemeConfigLoaded.Add(callback);
        if (Theme is { } theme) callback(theme);
    }

    public void UnNotifyOnThemeLoaded(Action<ThemeConfig> callback) => OnThemeConfigLoaded.Remove(callback);

    public string? GetFeaturedCityId() => AppManagers.Cities.FeaturedCity?.ToLowerInvariant();
    public string GetBuiltInCityId() => Settings.Fetch<ThemeSettings>().BuiltInCityID.ToLowerInvariant();
    public string GetFeaturedOrBuiltInCityID() => GetFeaturedCityId() is { Length: > 0 } featured ? featured : GetBuiltInCityId();
    public bool IsInCity(string? id) => !string.IsNullOrEmpty(id) && string.Equals(id, CurrentCity, StringComparison.OrdinalIgnoreCase);

    /// <summary>Game data may say "default", or nothing, for the city that is home now.</summary>
    public string GetCityId(string? id) => id is null or "" or "default" ? GetFeaturedOrBuiltInCityID() : id;

    /// <summary>The file of the city that a start brings.</summary>
    public string HomeContent => "city/" + Track.Themes.Theme.ToContentId(GetFeaturedOrBuiltInCityID());
    public string GetCityIconId(string? id) => $"icon_city_{GetCityId(id)}_01";
    public float GetLoadingProgress() => _currentLoadStep?.GetLoadingProgress() ?? 0;

    internal void NotifyThemeLoaded(ThemeConfig config)
    {
        Theme = config;
        _taskSource?.TrySetResult(true);
        OnThemeConfigLoaded.Raise(config);
    }

    /// <summary>The city of before stays.</summary>
    internal void NotifyThemeFailed() => _taskSource?.TrySetException(new InvalidOperationException("Failed to Load Assets"));

    private void StartLoading(ThemeLoadedInfo info)
    {
        _targetCity = info.TargetCityId.ToLowerInvariant();
        RouteSystem.Instance.UnloadRoutes();
        _loadingQueue?.Destroy();
        _loadingQueue = new(autoDestroy: false);
        _loadingQueue.OnDone += HandleSequenceCompleted;
        _currentLoadStep = new(info.TargetCityId);
        _currentLoadStep.RegisterThemeFallback(info.TargetCityId, string.IsNullOrEmpty(info.FeaturedCityId) ? info.BuiltInCityId : info.FeaturedCityId);
        _currentLoadStep.RegisterThemeFallback(info.FeaturedCityId, info.BuiltInCityId);
        _loadingQueue.Enqueue(_currentLoadStep);
        OnSequenceStarted.Raise(_targetCity);
        _loadingQueue.Execute();
    }

    private void HandleSequenceCompleted()
    {
        var (city, left) = (_currentLoadStep!.Current!, _files);
        if (!IsInCity(city.CityId)) GameContent.Library.Forget(id => Array.Exists(left, file => id.StartsWith(file, StringComparison.OrdinalIgnoreCase)));
        (CurrentCity, _targetCity, _files) = (city.CityId, null, city.Theme.Files);
        OnThemeLoaded.Raise(CurrentCity);
    }
}
