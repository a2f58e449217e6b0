using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Characters;
using MAVRO.Runner.Input;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;
using MAVRO.Track.Pickups;

namespace MAVRO.Runner.Character;

/// <summary>The run character: finds its parts for others, and turns what it hits into stumbles and deaths.</summary>
public sealed class CharacterInfo : Component
{
    [Authored] private CharacterMotor _characterMotor;
    [Authored] private CharacterStumble _characterStumble;
    [Authored] private CharacterGraphicsController _graphicsController;
    [Authored] private CharacterInputController _inputController;
    [Authored] private Magnetizer? _jumpMagnet;
    private readonly GlobalBool _isAlive = VariableProvider.Instance.GetBool(BoolVariableId.IsAlive)!;
    private bool _hasPogostick;

    /// <summary>A run is about to start.</summary>
    [Authored] public event Action? OnReset;

    public CharacterMotor Motor => _characterMotor;
    public CharacterStumble Stumble => _characterStumble;
    public CharacterGraphicsController Graphics => _graphicsController;
    public CharacterInputController InputController => _inputController;

    /// <summary>Draws pick-ups near in high jumps, for those who own it meanwhile.</summary>
    public Magnetizer? JumpMagnet => _jumpMagnet;

    /// <summary>Puts the character at the start of the track, standing, with the looks that the player chose.</summary>
    public void Initialize(Vector3 worldOrigin)
    {
        _characterMotor.Teleport(worldOrigin);
        _characterMotor.ResetMotor(soft: false);
        _graphicsController.ReloadSelectedCharacter();
    }

    /// <summary>The run itself starts once the character has turned round and runs.</summary>
    public void PreRunSetup(Vector3 _)
    {
        _characterStumble.InitializeStumble();
        OnReset.Raise();
        Run(AnnounceStart(_graphicsController.OnStartRunTransition()));
    }

    protected override void OnCreated()
    {
        Listen(EventProvider.Motor_Killed, OnKilled);
        Listen(EventProvider.Motor_ImpactLower, OnImpact);
        Listen(EventProvider.Motor_ImpactUpper, OnFrontalImpact);
        Listen(EventProvider.Motor_ImpactFrontal, OnFrontalImpact);
        Listen(EventProvider.Motor_ImpactFrontalLaneChange, OnImpact);
        Listen(EventProvider.Motor_ImpactSide, OnImpact);
        Listen(EventProvider.Motor_Landed, OnLanded);
        Listen(EventProvider.Motor_FallStarted, OnFallStarted);
        Listen(EventProvider.Motor_DiveStarted, EndPogostick);
        Listen(EventProvider.Motor_RollStarted, EndPogostick);
        Listen(EventProvider.Pickups_PogoStick, StartPogostick);
        Listen(EventProvider.State_GameEndedRun, EndPogostick);
    }

    private static IEnumerator<Wait> AnnounceStart(float seconds)
    {
        yield return Wait.Seconds(seconds);
        EventProvider.State_GameStartedRun.DispatchEvent();
    }

    private void OnImpact(CollisionEventData hit) => _characterStumble.Stumble(DeathCause.FromCollisionEventData(hit));

    /// <summary>Only soft things let one off.</summary>
    private void OnFrontalImpact(CollisionEventData hit)
    {
        var cause = DeathCause.FromCollisionEventData(hit);
        if (cause.EntityType is { ImpactType: ImpactType.Soft }) _characterStumble.Stumble(cause);
        else _characterStumble.Kill(cause);
    }

    /// <summary>Who dies in the air falls first.</summary>
    private void OnKilled(DeathCause cause)
    {
        if (cause.WasStumbling) EventProvider.Game_CharacterStumbledTwice.DispatchEvent();
        else EventProvider.Game_CharacterHit.DispatchEvent();
        _characterMotor.SwitchState<DeathState>();
        if (_characterMotor.Grounded) EventProvider.State_CharacterDied.DispatchEvent();
    }

    /// <summary>The stick protects no longer than its jump lasts: against a wall nothing else would end it.</summary>
    private void OnLanded()
    {
        EndPogostick();
        if (!_isAlive) EventProvider.State_CharacterDied.DispatchEvent();
    }

    private void StartPogostick()
    {
        _hasPogostick = true;
        _characterStumble.AddInvincibilityOwner(this);
    }

    private void OnFallStarted()
    {
        if (_characterMotor.CurrentState is not CustomJumpingState) EndPogostick();
    }

    private void EndPogostick()
    {
        if (!_hasPogostick) return;
        _hasPogostick = false;
        _characterStumble.RemoveInvincibilityOwner(this);
        EventProvider.Powerup_PogoStickDisabled.DispatchEvent();
    }
}
