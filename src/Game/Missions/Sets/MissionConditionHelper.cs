/*
 * Keeps a bit mask of the mission conditions that hold right now, fed by events of the runner, and
 * answers ConditionCheck from it. There are two kinds of change. Set switches a bit on or off, for
 * states such as being in the air or wearing a powerup. Reset leaves the mask alone and raises
 * ConditionReset, so listeners can drop what was counted while the condition goes on holding.
 * Setup must run before the mask follows the game.
 */
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Runner.Character;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Powers;
using MAVRO.Track.Routes;

namespace MAVRO.Missions.Sets;

/// <summary>Knows which conditions of missions hold at this moment of the run.</summary>
public sealed class MissionConditionHelper
{
    /// <summary>Nothing has been broken yet. All but the last stay so: who breaks one loses what was counted, and starts anew.</summary>
    private const MissionCondition AtRunStart = MissionCondition.WithoutCoins | MissionCondition.WithoutJumps
        | MissionCondition.WithoutRolls | MissionCondition.WithoutPowerups | MissionCondition.WithoutScoreBooster;

    private const MissionCondition AnyLane = MissionCondition.OnLeftLane | MissionCondition.OnMiddleLane | MissionCondition.OnRightLane;
    /// <summary>
    /// In world units from the middle of the track. Exactly 10 or -10 still counts as the middle
    /// lane.
    /// </summary>
    private const float HalfLane = 10;

    private MissionCondition _conditionMask = AtRunStart;
    /// <summary>
    /// The instance is shared and Setup may be called again. Without this flag each event would be
    /// handled several times.
    /// </summary>
    private bool _isListening;

    public static MissionConditionHelper Instance { get; } = new();

    /// <summary>The player broke a condition: what was counted under it is lost.</summary>
    public ListenerList<Action<MissionCondition>> ConditionReset { get; } = new();

    public void Setup()
    {
        // Done on every call, before the early return, so a repeated Setup still starts with a
        // fresh mask.
        ResetConditions();
        if (_isListening) return;
        _isListening = true;
        EventProvider.Powerup_PogoStickDisabled.AddListener(HandlePogoDisabled);
        EventProvider.Powerup_StateChanged.AddListener(HandlePowerupChanged);
        EventProvider.Powerup_ScoreBoosterAdded.AddListener(HandleScoreBoosterAdded);
        EventProvider.Pickups_Coin.AddListener(HandleCoinPickedUp);
        EventProvider.Pickups_Jetpack.AddListener(HandleJetpackPickedUp);
        EventProvider.Pickups_Magnet.AddListener(HandlePowerupPickedUp);
        EventProvider.Pickups_SpringShoes.AddListener(HandlePowerupPickedUp);
        EventProvider.Pickups_PogoStick.AddListener(HandlePogoPickedUp);
        EventProvider.Motor_FlightStarted.AddListener(HandleCharacterFly);
        EventProvider.Motor_Landed.AddListener(HandleCharacterLand);
        EventProvider.Motor_FallStarted.AddListener(HandleFallStarted);
        EventProvider.Motor_JumpStarted.AddListener(HandleCharacterJump);
        EventProvider.Motor_RollStarted.AddListener(HandleCharacterRoll);
        EventProvider.Motor_LaneChangeFinished.AddListener(HandleCharacterChangedLane);
    }

    /// <summary>
    /// Also clears lanes, powerups and the air. No lane holds until the first lane change has
    /// finished.
    /// </summary>
    public void ResetConditions() => _conditionMask = AtRunStart;

    /// <summary>Progress counts now. Of several conditions in one, any suffices; some are judged only at the end of the run.</summary>
    public bool ConditionCheck(MissionCondition condition) => (uint)condition < 3 || (condition & _conditionMask) != 0;

    /// <summary>
    /// Leaves the other bits as they are. Several conditions can be passed at once, as with
    /// AnyLane.
    /// </summary>
    private void Set(MissionCondition condition, bool isOn) => _conditionMask = isOn ? _conditionMask | condition : _conditionMask & ~condition;
    private void Reset(MissionCondition condition) => ConditionReset.Raise(condition);

    private void HandlePogoDisabled() => Set(MissionCondition.WithPogoStick, false);
    private void HandleCoinPickedUp() => Reset(MissionCondition.WithoutCoins);
    private void HandlePowerupPickedUp() => Reset(MissionCondition.WithoutPowerups);
    private void HandleCharacterFly(FlightMode _) => Set(MissionCondition.WhileInAir, true);
    private void HandleCharacterLand() => Set(MissionCondition.WhileInAir, false);
    /// <summary>
    /// Flying, falling and jumping all switch this on, and only landing switches it off, so a jump
    /// that turns into a fall stays one stretch in the air.
    /// </summary>
    private void HandleFallStarted() => Set(MissionCondition.WhileInAir, true);
    private void HandleCharacterRoll() => Reset(MissionCondition.WithoutRolls);

    private void HandlePowerupChanged(PowerupStateData power)
    {
        switch (power.Type)
        {
            case PowerType.SpringShoes: Set(MissionCondition.WithSpringShoes, power.Enabled); break;
            case PowerType.Magnet: Set(MissionCondition.WithMagnet, power.Enabled); break;
            // Only the end is taken from here. HandleJetpackPickedUp switches the condition on.
            case PowerType.Jetpack when !power.Enabled: Set(MissionCondition.WithJetpack, false); break;
        }
    }

    private void HandleScoreBoosterAdded()
    {
        // The one "without" condition that really goes off. Both bits stay this way until
        // ResetConditions, and ConditionReset is not raised, so what was counted before the
        // booster is kept.
        Set(MissionCondition.WithoutScoreBooster, false);
        Set(MissionCondition.WithScoreBooster, true);
    }

    private void HandleJetpackPickedUp()
    {
        Reset(MissionCondition.WithoutPowerups);
        Set(MissionCondition.WithJetpack, true);
    }

    private void HandlePogoPickedUp()
    {
        Reset(MissionCondition.WithoutPowerups);
        Set(MissionCondition.WithPogoStick, true);
    }

    private void HandleCharacterJump(JumpEventData jump)
    {
        // A jump the player didn't trigger breaks nothing, but still puts the character in the
        // air.
        if (jump.IsUserTriggeredJump) Reset(MissionCondition.WithoutJumps);
        Set(MissionCondition.WhileInAir, true);
    }

    private void HandleCharacterChangedLane()
    {
        // Without a character the last known lane stays.
        if (SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull() is not { } character) return;
        var x = character.Motor.WorldBodyCenterPosition.X;
        // The old lane must go first, or two lanes would hold at once. An x of -12 then gives the
        // left lane, 4 the middle and 12 the right.
        Set(AnyLane, false);
        Set(x < -HalfLane ? MissionCondition.OnLeftLane : x > HalfLane ? MissionCondition.OnRightLane : MissionCondition.OnMiddleLane, true);
    }
}
