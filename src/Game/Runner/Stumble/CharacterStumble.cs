/*
 * Decides through one state field what hits do to the character and when their effects end.
 * Stumble leads from Normal to Stumbling and from there to StumblingToDeath, while
 * UpdateStumbleState counts one timer up and moves the timed states on, the last of them into
 * Kill. Kill does nothing under invincibility, and an auto-revive owner or a running tutorial
 * takes the place of the death. InitializeStumble has to come first, since it fetches the tutorial
 * system and sets StumbleDuration, which is zero until then. Other code learns of the changes
 * through events and the shared alive flag.
 */
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Missions.Tutorial;
using MAVRO.Runner.Motor;
using MAVRO.Track.Entities;

namespace MAVRO.Runner.Stumble;

public enum StumbleType { Normal, Minor, Boundary }

/// <summary>What kind of stumble it was, for those who show it.</summary>
public readonly record struct StumbleData(StumbleType StumbleType, VerticalImpactType VerticalHit, HorizontalImpactType HorizontalHit);

/// <summary>Decides what a hit costs. One stumble is forgiven, a second one soon after is the end; some powers forgive all.</summary>
public sealed class CharacterStumble : Component
{
    public enum State { Normal, Stumbling, StumblingToDeath, Killed, Invincible, Reviving }

    [Authored] private BoolReference _isAlive;

    /// <summary>A run starts with the pursuers close behind.</summary>
    [Authored] private bool _startStumbled = true;
    [Authored] private float _stumbleDuration = 5;

    /// <summary>From the second stumble to the end.</summary>
    [Authored] private float _stumbleToDeathDuration = 0.2f;
    [Authored] private float _postReviveInvincibilityDuration = 1;

    /// <summary>Stumbling over these is a minor matter.</summary>
    [Authored] private EntityType[] _stumbleEntities = [];
    [Authored] private EntityType? _movingTrainType;
    [Authored] private DeathAnimationSet[] _possibleDeathAnimations = [];

    private readonly List<object> _invincibleOwners = [], _autoreviveOwners = [];
    /// <summary>
    /// Seconds spent in the present timed state. Enter sets it back to zero and only
    /// UpdateStumbleState adds to it.
    /// </summary>
    private float _stumbleTimer;
    private State _state;
    private TutorialSystem? _tutorialSystem;

    public DeathCause LastDeathCause { get; private set; }

    /// <summary>How long a stumble lasts in this run.</summary>
    public float StumbleDuration { get; set; }
    public bool IsAlive => _isAlive;
    public bool IsAutoReviveEnabled => _autoreviveOwners.Count > 0;
    /// <summary>
    /// Refused while a death is on its way, after it, and during the short time after a revival.
    /// </summary>
    public bool HeadstartAllowed => _state is State.Normal or State.Stumbling or State.Invincible;
    private bool IsStumbling => _state is State.Stumbling or State.StumblingToDeath;

    /// <summary>
    /// With _startStumbled the run opens in Stumbling without a Motor_Stumble event, so a first hit
    /// within StumbleDuration already counts as the second.
    /// </summary>
    public void InitializeStumble()
    {
        _tutorialSystem = SystemProvider.Instance.GetSystem<TutorialSystem>();
        StumbleDuration = _stumbleDuration;
        ResetStumbleState();
        if (_startStumbled) Enter(State.Stumbling);
    }

    public void ResetStumbleState()
    {
        // Must look at the state before it is overwritten below: the two events go out only if
        // there was a stumble to end.
        if (IsStumbling)
        {
            EventProvider.Motor_StumbleRecovered.DispatchEvent();
            EventProvider.Motor_StumbleReset.DispatchEvent();
        }
        _state = State.Normal;
        _isAlive.Value = true;
    }

    public void Stumble(DeathCause cause)
    {
        if (_state == State.Invincible) return;
        if (_state == State.Normal)
        {
            Enter(State.Stumbling);
            EventProvider.Motor_Stumble.DispatchEvent(cause);
        }
        else if (_state == State.Stumbling)
        {
            Enter(State.StumblingToDeath);
            // Kept for UpdateStumbleState, which hands it to Kill once the short delay is over.
            // The mark goes on a copy, so the caller's cause stays as it was.
            LastDeathCause = cause with { WasStumbling = true };
            EventProvider.Motor_Stumble.DispatchEvent(LastDeathCause);
        }
        // Also sent when the state didn't change, as for a hit during StumblingToDeath or
        // Reviving. Only invincibility keeps it back.
        EventProvider.Game_CharacterStumbled.DispatchEvent();
    }

    public void Kill(DeathCause cause)
    {
        if (_state == State.Invincible) return;
        LastDeathCause = cause;
        // Comes before the check for Killed, so a call with an owner present revives even a
        // character that is dead already. LastDeathCause has to be set by now, as the revival
        // sends it along.
        if (IsAutoReviveEnabled)
        {
            ExecuteAutoRevive();
            return;
        }
        if (_state == State.Killed) return;
        // In the tutorial the flag, the state and the death events are left alone: the cause is
        // handed over and the run goes back to a checkpoint.
        if (_tutorialSystem is { IsRunTutorialActive: true })
        {
            _tutorialSystem.SetDeathCause(cause);
            _tutorialSystem.RewindToLastCheckpoint();
            return;
        }
        // Flag and state change before the events below, so a listener that asks already finds the
        // character dead.
        _isAlive.Value = false;
        _state = State.Killed;
        // An index outside the array gives null instead of an exception, and the cause then goes
        // out without an animation.
        var animation = _possibleDeathAnimations.ElementAtOrDefault(EngineRandomGen.Range(0, _possibleDeathAnimations.Length));
        if (cause.IsHeadOn && cause.EntityType == _movingTrainType) EventProvider.Game_CharacterHitByMovingTrain.DispatchEvent();
        else EventProvider.Game_CharacterCaught.DispatchEvent();
        EventProvider.Motor_Killed.DispatchEvent(cause with { DeathAnimation = animation });
    }

    /// <summary>The player bought another chance.</summary>
    public void Revive()
    {
        _isAlive.Value = true;
        Enter(State.Reviving);
    }

    /// <summary>Once a frame of a run.</summary>
    public void UpdateStumbleState()
    {
        if (_state is not (State.Reviving or State.StumblingToDeath or State.Stumbling)) return;
        // Each limit must be passed, not just reached: with a StumbleDuration of 5, a timer at
        // exactly 5 still stumbles and the next frame with time in it recovers.
        _stumbleTimer += VantorTime.deltaTime;
        switch (_state)
        {
            case State.Reviving when _stumbleTimer > _postReviveInvincibilityDuration: _state = State.Normal; break;
            case State.StumblingToDeath when _stumbleTimer > _stumbleToDeathDuration: Kill(LastDeathCause); break;
            case State.Stumbling when _stumbleTimer > StumbleDuration: RecoverIfStumbling(); break;
        }
    }

    public void RecoverIfStumbling()
    {
        // StumblingToDeath is not Stumbling, so after a second hit this call can't save the
        // character.
        if (_state != State.Stumbling) return;
        _state = State.Normal;
        EventProvider.Motor_StumbleRecovered.DispatchEvent();
    }

    /// <summary>Nothing hurts until all owners are gone.</summary>
    public void AddInvincibilityOwner(object owner)
    {
        // Each owner is held once, so that a single removal is enough to let it go.
        if (_invincibleOwners.Contains(owner))
        {
            Warn("Attempting to add invincibility twice", owner);
            return;
        }
        _invincibleOwners.Add(owner);
        // Asked before the state is replaced. Invincibility also ends a stumble that was about to
        // kill, and listeners have to hear of it.
        if (IsStumbling) EventProvider.Motor_StumbleRecovered.DispatchEvent();
        _state = State.Invincible;
    }

    public void RemoveInvincibilityOwner(object owner)
    {
        // With two owners, the first removal leaves a count of 1 and the state as it is; the
        // second brings it to 0 and the state to Normal. An unknown owner only causes a warning.
        if (!_invincibleOwners.Remove(owner)) Warn("Attempting to remove unregistered invincibility", owner);
        else if (_invincibleOwners.Count == 0) _state = State.Normal;
    }

    public void SetAutoRevive(object owner, bool enable)
    {
        if (enable) AddAutoReviveOwner(owner);
        else RemoveAutoReviveOwner(owner);
    }

    /// <summary>The next death is none: the board breaks in its place.</summary>
    public void AddAutoReviveOwner(object owner)
    {
        if (_autoreviveOwners.Contains(owner)) Warn("Attempting to add autorevive twice", owner);
        else _autoreviveOwners.Add(owner);
    }

    public void RemoveAutoReviveOwner(object owner)
    {
        if (!_autoreviveOwners.Remove(owner)) Warn("Attempting to remove unregistered autorevive", owner);
    }

    public StumbleData GetStumbleData(DeathCause cause) => new(GetStumbleType(cause), cause.VerticalImpact, cause.HorizontalImpact);

    /// <summary>
    /// The boundary is checked first, whatever entity the cause names. An entity that isn't in
    /// _stumbleEntities makes the stumble a normal one.
    /// </summary>
    public StumbleType GetStumbleType(DeathCause cause)
    {
        if (cause.Type == DeathCauseType.Boundary) return StumbleType.Boundary;
        return Array.IndexOf(_stumbleEntities, cause.EntityType) >= 0 ? StumbleType.Minor : StumbleType.Normal;
    }

    /// <summary>
    /// State and timer change together, or a new stumble would inherit the seconds of the one
    /// before and end too soon.
    /// </summary>
    private void Enter(State state) => (_state, _stumbleTimer) = (state, 0);

    /// <summary>
    /// The recovery event has to go out before Revive, which replaces the state that IsStumbling
    /// reads. The owner stays registered, so further deaths are turned away too until it is
    /// removed.
    /// </summary>
    private void ExecuteAutoRevive()
    {
        EventProvider.Motor_AutoRevive.DispatchEvent(LastDeathCause);
        if (IsStumbling) EventProvider.Motor_StumbleRecovered.DispatchEvent();
        Revive();
        EventProvider.Game_CharacterAutoRevive.DispatchEvent();
    }

    private static void Warn(string what, object owner)
    {
        var text = $"[CharacterStumble] {what}. Owner is {owner}";
        AppLegacyLoggers.Instance.Meta.Warning(text);
        CrashReportWrapper.Log(text);
    }
}
