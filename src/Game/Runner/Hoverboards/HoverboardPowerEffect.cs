/*
 * Ties a board's power to the character's auto-revive. Activation turns auto-revive on and listens
 * for its use, which leads to Crash. That clears the track around the character and, at the end of
 * the frame, ends the power and makes the character jump. Meanwhile a global variable shows the
 * cooldown.
 */
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Run.Revive;
using MAVRO.Runner.Powers;
using MAVRO.Runner.Powers.Effects;

namespace MAVRO.Runner.Hoverboards;

/// <summary>A board takes the blow that would have ended the run, and breaks.</summary>
public sealed class HoverboardPowerEffect : CharacterPowerEffect
{
    [Authored] private FloatVariableId _cooldownVariableId;
    private GlobalFloat? _cooldownVariable;
    private bool _finished;
    private readonly VantorDelegate _crash;

    public HoverboardPowerEffect() => _crash = Crash;

    /// <summary>The board broke: whoever shows it listens here.</summary>
    public static ListenerList<Action> OnCrash { get; } = new();

    public override void OnInitialized() => _cooldownVariable = VariableProvider.Instance.GetFloat(_cooldownVariableId);

    public override void OnActivated()
    {
        // The same effect can be activated again, and a flag left from the last crash would block
        // the next.
        _finished = false;
        Listen(EventProvider.Game_CharacterAutoRevive, _crash);
        Character.Stumble.SetAutoRevive(this, true);
        Character.Stumble.RecoverIfStumbling();
        EventProvider.UniqueHoverboardStateChanged.DispatchEvent(new(this, true));
    }

    public override void OnDeactivated()
    {
        _cooldownVariable.TrySetValue(1);
        if (Character.Stumble.IsAutoReviveEnabled) Character.Stumble.SetAutoRevive(this, false);
        EventProvider.UniqueHoverboardStateChanged.DispatchEvent(new(this, false));
    }

    /// <summary>
    /// Falls as the cooldown runs: a ratio of 0.25 gives 0.75. Outside a cooldown it is 0.
    /// </summary>
    protected override void OnUpdate() => _cooldownVariable.TrySetValue(Owner.Status == Power.StatusType.OnCooldown ? 1 - Owner.CooldownRatio : 0);

    private void Crash()
    {
        // The power stays active until the frame ends, so the flag stops a second crash in
        // between.
        if (Owner.Status != Power.StatusType.Active || _finished) return;
        _finished = true;
        OnCrash.Raise();
        SystemProvider.Instance.GetSystem<ReviveSystem>()?.ClearArea(Motor.WorldPlacerPosition);
        Run(GetOff());
    }

    private IEnumerator<Wait> GetOff()
    {
        yield return Wait.EndOfFrame;
        // The power may have ended during the wait, and then only the jump is left to do.
        if (Owner.Status == Power.StatusType.Active) Owner.Deactivate();
        Motor.CanAccelerateForward = true;
        Motor.Jump();
    }
}
