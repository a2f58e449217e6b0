/*
 * Turns the character's falls into glides while the power is on. The motor's fall and landing
 * events start and end each glide, in the ability added to the motor and on the board if there is
 * one. A jetpack or pogo stick flight only takes away the ability's user through Suspend, and
 * Resume gives it back.
 */
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Runner.Abilities;
using MAVRO.Runner.Motor.States;
using MAVRO.Runner.Pursuit;

namespace MAVRO.Runner.Powers.Effects;

/// <summary>Glides down from every jump.</summary>
public sealed class GliderPowerEffect : CharacterPowerEffect
{
    [Authored] private GliderAbility _gliderAbility;
    private GliderAbilityInstance? _gliderAbilityInstance;

    private static GuardAndDogBehaviour? Pursuers => SystemProvider.Instance.GetSystem<EnemySystem>()?.GuardAndDogBehaviour.OrNull();

    public override void OnActivated()
    {
        Listen(EventProvider.Motor_FallStarted, StartGlide);
        Listen(EventProvider.Motor_Landed, EndGlide);
        _gliderAbilityInstance = Motor.Abilities.AddAbility(new GliderAbilityInstance(_gliderAbility), process: true)!;
        Character.JumpMagnet.OrNull()?.AddMagnetOwner(this);
        FollowFlights();
        if (Pursuers is { } pursuers) pursuers.IsGliderAbilityActive = true;
        _gliderAbilityInstance.RegisterUser(this);
        // The listener above comes too late for a fall already under way. Its vertical speed is
        // therefore cut to zero, and the glide is started by hand at the end of the frame.
        if (Motor.CurrentState is not FallingState) return;
        Motor.Velocity.Y = 0;
        Run(GlideSoon());
    }

    public override void OnDeactivated()
    {
        Character.JumpMagnet.OrNull()?.RemoveMagnetOwner(this);
        if (Pursuers is { } pursuers) pursuers.IsGliderAbilityActive = false;
        // The glide ends while this is still registered as a user.
        _gliderAbilityInstance?.EndGlide();
        _gliderAbilityInstance?.UnregisterUser(this);
    }

    protected override void Suspend() => _gliderAbilityInstance?.UnregisterUser(this);
    protected override void Resume() => _gliderAbilityInstance?.RegisterUser(this);

    private IEnumerator<Wait> GlideSoon()
    {
        yield return Wait.EndOfFrame;
        StartGlide();
    }

    private void StartGlide()
    {
        _gliderAbilityInstance!.StartGlide();
        Board?.StartGlide();
    }

    private void EndGlide()
    {
        _gliderAbilityInstance!.EndGlide();
        Board?.EndGlide();
    }
}
