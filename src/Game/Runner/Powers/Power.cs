using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;

namespace MAVRO.Runner.Powers;

/// <summary>A power that the character has in this run, from the pick-up to its end.</summary>
public sealed class Power : Component
{
    public enum StatusType { Inactive, Active, OnCooldown, Expired, Paused }
    public enum DurationType { ExpireAfterDuration, Permanent }
    public enum ActivationType { Immediate, DoubleTap, Passive }

    private PowerEffect[] _effects = [];
    private float _elapsedTime, _cooldownTimer, _timeRatio = 1;
    private StatusType _statusPriorPause;
    private readonly List<Power> _currentlyPausedBy = new(4);

    /// <summary>A head start has stopped it, whoever else has.</summary>
    private bool _isPausedByHeadstart;

    public PowerConfig Config { get; private set; } = null!;
    public StatusType Status { get; private set; }
    public string PowerId => Config.PowerId;
    public PowerConfig[] PausedBy => Config.PausedBy;
    public bool CanBePaused => PausedBy.Length > 0;
    public bool IsActiveOrPaused => Status is StatusType.Active or StatusType.Paused or StatusType.OnCooldown;
    public bool IsRandomBoardConfig => Config is PowerConfigMysteryRandomBoard;
    public bool IsRegularBoardConfig => Config is PowerConfigDefaultBoard;
    public bool IsFlightPower => Config is PowerConfigJetpack;

    /// <summary>The share of its time that is left. Also a board that is used up or still waits may be paused: it has none.</summary>
    public float ActiveDurationRatio
    {
        get
        {
            var status = Status == StatusType.Paused ? _statusPriorPause : Status;
            return status == StatusType.Active ? Math.Clamp(1 - _elapsedTime / Config.BaseDuration, 0, 1) : 0;
        }
    }

    public float CooldownRatio => Math.Clamp(_cooldownTimer / Config.BaseCooldown, 0, 1);

    private bool IsReusable => Config.DurationType == DurationType.Permanent && Config.ActivationType != ActivationType.Passive;

    public void Initialize(PowerConfig config)
    {
        Config = config;
        _effects = [.. config.EffectTemplates.Select(template => template.Copy(SceneObject))];
        foreach (var effect in _effects) effect.Initialize(this);
        Status = StatusType.Inactive;
    }

    /// <summary>As it was when it was made, for the next pick-up of its kind.</summary>
    public void Renew()
    {
        (Status, _elapsedTime, _isPausedByHeadstart) = (StatusType.Inactive, 0, false);
        _currentlyPausedBy.Clear();
    }

    /// <summary>Starts it. If it runs already, its time starts anew.</summary>
    public void Activate()
    {
        _timeRatio = 1;
        switch (Status)
        {
            case StatusType.Inactive:
                (_elapsedTime, Status) = (0, StatusType.Active);
                foreach (var effect in _effects) effect.Activate();
                Config.DispatchOnActivated();
                break;
            case StatusType.Active or StatusType.Paused:
                _elapsedTime = 0;
                Config.DispatchOnRestarted();
                break;
            default:
                EngineLog.Error($"Cannot activate a non-inactive ({Status}) power");
                break;
        }
    }

    public void Deactivate()
    {
        foreach (var effect in _effects) effect.Deactivate();
        var coolsDown = IsReusable && Status != StatusType.Inactive;
        (_cooldownTimer, Status) = coolsDown ? (0, StatusType.OnCooldown) : (_cooldownTimer, StatusType.Inactive);
        Config.DispatchOnDeactivated();
    }

    /// <summary>Ready for use at once.</summary>
    public void Reset()
    {
        Deactivate();
        Status = StatusType.Inactive;
    }

    public void SetOffCooldown()
    {
        if (Status == StatusType.OnCooldown) Status = StatusType.Inactive;
    }

    /// <summary>For good: the power system takes it away.</summary>
    public void Expire()
    {
        if (Status is StatusType.Active or StatusType.Paused) Deactivate();
        Status = StatusType.Expired;
        Config.DispatchOnExpired();
        if (Config.IsKeptForNextUse) return;
        foreach (var effect in _effects) effect.SceneObject.Destroy();
    }

    /// <summary>Once in each frame of a run.</summary>
    public void UpdatePower()
    {
        switch (Status)
        {
            case StatusType.Paused: Resume(); break;
            case StatusType.Active:
                _elapsedTime += VantorTime.deltaTime * _timeRatio;
                foreach (var effect in _effects) effect.OnUpdated();
                if (_elapsedTime <= Config.BaseDuration) break;
                if (IsReusable) Deactivate();
                else if (Config.DurationType == DurationType.ExpireAfterDuration) Expire();
                break;
            case StatusType.OnCooldown:
                _cooldownTimer += VantorTime.deltaTime;
                if (_cooldownTimer > Config.BaseCooldown) Status = StatusType.Inactive;
                break;
        }
    }

    /// <summary>Makes the rest of it last exactly so many seconds.</summary>
    public void AdjustDuration(float seconds)
    {
        if (seconds != 0) _timeRatio = (Config.BaseDuration - _elapsedTime) / seconds;
    }

    /// <summary>Waits if the other one is of a kind that it has to wait for.</summary>
    public void PauseIfNeeded(Power other)
    {
        if (Status == StatusType.Paused) return;
        if (Array.IndexOf(PausedBy, other.Config) < 0 && (other.Config.RuntimePausing & Config.RuntimePausedBy) == 0) return;
        Pause();
        _currentlyPausedBy.Add(other);
    }

    public void PauseByHeadstartIfNeeded()
    {
        if (!Config.PausedByHeadstart) return;
        _isPausedByHeadstart = true;
        if (Status != StatusType.Paused) Pause();
    }

    public void RestartedOnHeadstartEnd()
    {
        if (!_isPausedByHeadstart) return;
        _isPausedByHeadstart = false;
        if (Status == StatusType.Paused) Resume();
    }

    private void Pause() => (_statusPriorPause, Status) = (Status, StatusType.Paused);

    /// <summary>Goes on once nobody stops it any more.</summary>
    private void Resume()
    {
        _currentlyPausedBy.RemoveAll(static power => !power.IsAlive() || power.Status is not (StatusType.Active or StatusType.Paused));
        if (!_isPausedByHeadstart && _currentlyPausedBy.Count == 0) Status = _statusPriorPause;
    }
}
