/*
 * Keeps the powers of the run and takes each through its life: made from the template or taken
 * from the spares, started, updated, and removed once expired. A Power holds its own status; this
 * system reads it and decides who is asked to pause for whom. Expire only marks a power, so the
 * methods that may cause it end with ClearExpired, which puts the power away or destroys it.
 */
using MAVRO.App.Scenes;
using MAVRO.Base;
using MAVRO.Events;

namespace MAVRO.Runner.Powers;

public sealed class MainPowerSystemData : Component
{
    /// <summary>Copied for each power.</summary>
    [Authored] public Power PowerTemplate { get; private set; }
}

public sealed class MainPowerSystem : DataThemeSystem<MainPowerSystemData, PowerSystem>, PowerSystem
{
    /// <summary>All powers of the run, in whatever status. Expired ones go in the frame they expire.</summary>
    private readonly List<Power> _activePowers = new(16);

    /// <summary>Powers of pick-ups wait here, switched off, for the next of their kind.</summary>
    private readonly List<Power> _sparePowers = new(16);
    private bool _isUsingHeadstart;

    public ListenerList<Action<Power>> OnPowerActivated { get; } = new();

    public bool IsUsingHeadStart => _isUsingHeadstart;
    public bool IsRegularBoardActive => _activePowers.Exists(static power => power.Status == Power.StatusType.Active && power.IsRegularBoardConfig);
    public bool IsRandomBoardActive => _activePowers.Exists(static power => power.Status == Power.StatusType.Active && power.IsRandomBoardConfig);
    public bool IsFlightPowerActive => _activePowers.Exists(static power => power.Status == Power.StatusType.Active && power.IsFlightPower);
    /// <summary>
    /// Whatever its status, a jetpack power on the list counts here, a paused one too.
    /// </summary>
    public bool IsJetpackPowerActive => GetPower(PowerConstants.PowerIdJetpack) != null;
    public bool CanActivateDoubleTap => !IsRandomBoardActive && _activePowers.Exists(WaitsForDoubleTap);
    /// <summary>
    /// Also true if there is no power for a double tap at all; one that is active, paused or
    /// cooling down makes it false.
    /// </summary>
    public bool CanTriggerDoubleTap => !_activePowers.Exists(static power => power.Config.ActivationType == Power.ActivationType.DoubleTap && power.Status != Power.StatusType.Inactive);

    public override void Setup()
    {
        Listen(EventProvider.State_GameEndedRun, HandleOnGameEndedRun);
        Listen(EventProvider.Powerup_HeadstartEngaged, HandleOnHeadstartStarted);
        Listen(EventProvider.Powerup_HeadstartEnded, HandleOnHeadstartEnded);
    }

    public void Expect(PowerConfig config)
    {
        // Taking a spare before making one keeps repeated calls from piling them up: the second
        // call takes out the power of the first and puts it back.
        if (config.IsKeptForNextUse) PutAway(TakeSpare(config) ?? Make(config));
    }

    public void AddPower(PowerConfig config, Action<Power>? onAdded = null)
    {
        // Keeps an id from being on the list twice. If the old power is of the same config and
        // kept for reuse, it goes to the spares here and comes back on the next line.
        ExpireById(config.PowerId);
        var power = TakeSpare(config) ?? Make(config);
        _activePowers.Add(power);
        // The caller gets the power before it starts, still inactive. One for a double tap stays
        // so until TriggerDoubleTap.
        onAdded?.Invoke(power);
        if (config.ActivationType == Power.ActivationType.DoubleTap) return;

        foreach (var other in _activePowers)
            if (other.Status == Power.StatusType.Active) other.PauseIfNeeded(power);
        Start(power);
        if (!power.CanBePaused) return;
        // Those paused just above are no longer active and can't stop the newcomer in return: of
        // two powers that wait for each other, the new one runs.
        foreach (var other in _activePowers)
            if (other.Status == Power.StatusType.Active) power.PauseIfNeeded(other);
    }

    public void ActivateOrAddPower(PowerConfig config, Action<Power>? onAdded = null)
    {
        // A known power is only activated: its time starts anew if it is active or paused, and on
        // cooldown it just logs an error. Nobody is paused and OnPowerActivated is not raised on
        // this way.
        if (GetPower(config.PowerId) is { } known) known.Activate();
        else AddPower(config, onAdded);
    }

    public Power? GetPower(string id) => _activePowers.Find(id, static (power, id) => power.PowerId == id);

    public void SetPowerOffCooldown(PowerConfig config) => _activePowers.Find(config, static (power, config) => power.Config == config)?.SetOffCooldown();

    public void TriggerDoubleTap()
    {
        // Goes by index because Start raises events, and a listener that changed the list would
        // break a foreach.
        for (var i = 0; i < _activePowers.Count; i++)
        {
            var power = _activePowers[i];
            if (!WaitsForDoubleTap(power)) continue;
            foreach (var other in _activePowers) other.PauseIfNeeded(power);
            Start(power);
        }
    }

    public void UpdatePowers()
    {
        var hasExpired = false;
        for (var i = _activePowers.Count - 1; i >= 0; i--)
        {
            _activePowers[i].UpdatePower();
            hasExpired |= _activePowers[i].Status == Power.StatusType.Expired;
        }
        if (hasExpired) ClearExpired();
    }

    public void DeactivateAndRemoveAllPowers()
    {
        for (var i = _activePowers.Count - 1; i >= 0; i--)
        {
            // Permanent powers stay on the list, ready without a cooldown; the others are gone for
            // good.
            if (_activePowers[i].Config.DurationType == Power.DurationType.Permanent) _activePowers[i].Reset();
            else _activePowers[i].Expire();
        }
        ClearExpired();
    }

    public void ExpireById(string id) => ExpireWhere(id, static (power, id) => power.PowerId == id);

    private static bool WaitsForDoubleTap(Power power) => power.Config.ActivationType == Power.ActivationType.DoubleTap && power.Status == Power.StatusType.Inactive;

    private Power Make(PowerConfig config)
    {
        var power = _data!.PowerTemplate.Copy();
        power.SceneObject.Name = config.Name;
        power.Initialize(config);
        return power;
    }

    private Power? TakeSpare(PowerConfig config)
    {
        // The config itself must match, not just the id, because the effects of a spare were
        // copied from the templates of its config.
        if (_sparePowers.Find(config, static (power, config) => power.IsAlive() && power.Config == config) is not { } spare) return null;
        _sparePowers.Remove(spare);
        // Sets the status from expired back to inactive; without that, Activate would only log an
        // error.
        spare.Renew();
        spare.SceneObject.Active = true;
        return spare;
    }

    private void PutAway(Power power)
    {
        power.SceneObject.Active = false;
        _sparePowers.Add(power);
    }

    private void Start(Power power)
    {
        power.Activate();
        OnPowerActivated.Raise(power);
    }

    /// <summary>
    /// The wanted value is passed along so that the conditions can be static and capture nothing.
    /// </summary>
    private void ExpireWhere<T>(T wanted, Func<Power, T, bool> isMeant)
    {
        for (var i = _activePowers.Count - 1; i >= 0; i--)
            if (isMeant(_activePowers[i], wanted)) _activePowers[i].Expire();
        ClearExpired();
    }

    private void ClearExpired()
    {
        // Runs backwards because RemoveAt moves up only the entries behind i, which have been
        // checked already.
        for (var i = _activePowers.Count - 1; i >= 0; i--)
        {
            if (_activePowers[i].Status != Power.StatusType.Expired) continue;
            if (_activePowers[i].Config.IsKeptForNextUse) PutAway(_activePowers[i]);
            else _activePowers[i].SceneObject.Destroy();
            _activePowers.RemoveAt(i);
        }
    }

    private void HandleOnGameEndedRun()
    {
        ExpireWhere(Power.DurationType.Permanent, static (power, kept) => power.Config.DurationType != kept);
        // A run may end in the middle of a head start, and the flag must not last into the next.
        _isUsingHeadstart = false;
    }

    private void HandleOnHeadstartStarted()
    {
        _isUsingHeadstart = true;
        foreach (var power in _activePowers) power.PauseByHeadstartIfNeeded();
    }

    private void HandleOnHeadstartEnded()
    {
        _isUsingHeadstart = false;
        // A power goes on here only if no other power still holds it up; otherwise UpdatePower
        // tries again in later frames.
        foreach (var power in _activePowers) power.RestartedOnHeadstartEnd();
    }
}
