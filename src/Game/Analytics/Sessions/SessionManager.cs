using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Clocks;
using MAVRO.Economy.Conditions;

namespace MAVRO.Analytics.Sessions;

/// <summary>Knows when a session begins and ends. It ends when the player quits, or has been away for many hours without a break while the game went on running.</summary>
public sealed class SessionManager
{
    private const int UsualHours = 24;

    private bool _onFocus = true;
    private bool _hasStarted;

    /// <summary>Seconds, counted only while the player is away.</summary>
    private double _timeUntilSessionRestart;

    public SessionManager() => RequirementsFactory.Add(RequirementType.ViewCountSession, static data => new RequirementViewCountSession(data));

    public SessionAdsWatcher AdsWatcher { get; } = new();
    public SessionViewWatcher ViewWatcher { get; } = new();
    public DateTime SessionStarted { get; private set; }

    /// <summary>When the session ends if the player stays away.</summary>
    public DateTime NextRestartDateTime { get; private set; }

    public void Initialize()
    {
        if (AppCore.Instance.LifeCycle is not { } lifeCycle) return;
        lifeCycle.OnApplicationQuitEvent.Add(OnAppQuit);
        lifeCycle.OnApplicationFocusEvent.Add(OnAppFocus);
    }

    public void StartSession()
    {
        (_hasStarted, SessionStarted) = (true, AppCore.Time.ClientTime);
        CalculateNextOutOfFocusReset();
        NotifySessionStarted();
    }

    public void Update()
    {
        if (!_hasStarted || _onFocus) return;
        _timeUntilSessionRestart -= VantorTime.deltaTime;
        if (_timeUntilSessionRestart > 0) return;
        SessionStarted = AppCore.Time.ClientTime;
        NotifySessionEnd();
        CalculateNextOutOfFocusReset();
    }

    public void OnAppFocus(bool hasFocus)
    {
        _onFocus = hasFocus;
        if (!hasFocus) CalculateNextOutOfFocusReset();
    }

    public void OnAppQuit()
    {
        if (_hasStarted) NotifySessionEnd();
        if (AppCore.Instance.LifeCycle is { } lifeCycle)
        {
            lifeCycle.OnApplicationQuitEvent.Remove(OnAppQuit);
            lifeCycle.OnApplicationFocusEvent.Remove(OnAppFocus);
        }
        AdsWatcher.Destroy();
        ViewWatcher.Destroy();
    }

    public void Clean() => AdsWatcher.Clean();

    /// <summary>The next frame that the player is away ends the session.</summary>
    public void Debug_ForceEndSession() => _timeUntilSessionRestart = 0;

    private void NotifySessionStarted()
    {
        AdsWatcher.StartSession();
        ViewWatcher.StartSession();
    }

    private void NotifySessionEnd() => AdsWatcher.SessionEnd();

    private void CalculateNextOutOfFocusReset()
    {
        var away = TimeSpan.FromHours(GameDataManager.Instance.General?.HoursUntilSessionReset ?? UsualHours);
        (NextRestartDateTime, _timeUntilSessionRestart) = (AppCore.Time.ClientTime + away, away.TotalSeconds);
    }
}
