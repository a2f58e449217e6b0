/*
 * Holds the values of character abilities as objects that can be changed during play, one class
 * for each kind of ability. Each is built from a blueprint or from separate toggles; the blueprint
 * constructor passes its toggles to the other one, which hands the id to the base class and calls
 * Initialize. Initialize splits each toggle into a value and an On flag. Only
 * MovementAbilityInstance does more than store: it scales its added speeds by a factor that starts
 * at 0.
 */
using MAVRO.Base.Toggles;

namespace MAVRO.Runner.Abilities;

/// <summary>
/// The setters change this instance only; the toggles of the blueprint keep their values.
/// </summary>
public class JumpAbilityInstance : CharacterAbilityInstance, IJumpAbility
{
    public JumpAbilityInstance(JumpAbility blueprint)
        : this(blueprint.JumpLimit, blueprint.JumpHeight, blueprint.JumpHeightMultiplier, blueprint.AirJumpHeight, blueprint.JumpCurveOverride, blueprint.AbilityID) { }

    public JumpAbilityInstance(
        ToggleInt jumpLimit, ToggleFloat jumpHeight, ToggleFloat jumpHeightMultiplier, ToggleFloat airJumpHeight, ToggleAnimationCurve jumpCurveOverride, string abilityId)
        : base(abilityId) => Initialize(jumpLimit, jumpHeight, jumpHeightMultiplier, airJumpHeight, jumpCurveOverride);

    public int JumpLimit { get; set; }
    /// <summary>
    /// The value is copied even when the toggle is off, so JumpLimit alone doesn't tell whether the
    /// limit is meant to apply. The same goes for the other pairs in these classes.
    /// </summary>
    public bool JumpLimitOn { get; set; }
    public float JumpHeight { get; set; }
    public bool JumpHeightOn { get; set; }
    public float JumpHeightMultiplier { get; set; }
    public bool JumpHeightMultiplierOn { get; set; }
    public float AirJumpHeight { get; set; }
    public bool AirJumpHeightOn { get; set; }
    /// <summary>
    /// May be null, so a reader has to check the curve itself as well as its flag.
    /// </summary>
    public KeyCurve? JumpCurveOverride { get; set; }
    public bool JumpCurveOverrideOn { get; set; }

    /// <summary>
    /// Overwrites all five pairs, also those changed through the setters since construction.
    /// </summary>
    public void Initialize(ToggleInt jumpLimit, ToggleFloat jumpHeight, ToggleFloat jumpHeightMultiplier, ToggleFloat airJumpHeight, ToggleAnimationCurve jumpCurveOverride)
    {
        (JumpLimit, JumpLimitOn) = (jumpLimit.Value, jumpLimit.On);
        (JumpHeight, JumpHeightOn) = (jumpHeight.Value, jumpHeight.On);
        (JumpHeightMultiplier, JumpHeightMultiplierOn) = (jumpHeightMultiplier.Value, jumpHeightMultiplier.On);
        (AirJumpHeight, AirJumpHeightOn) = (airJumpHeight.Value, airJumpHeight.On);
        (JumpCurveOverride, JumpCurveOverrideOn) = (jumpCurveOverride.Value, jumpCurveOverride.On);
    }
}

/// <summary>
/// Carries a single pair, the duration of a lane change and its flag, by the same route from
/// blueprint to Initialize as the jump.
/// </summary>
public class LaneChangeAbilityInstance : CharacterAbilityInstance, ILaneChangeAbility
{
    public LaneChangeAbilityInstance(LaneChangeAbility blueprint) : this(blueprint.LaneChangeDuration, blueprint.AbilityID) { }

    public LaneChangeAbilityInstance(ToggleFloat laneChangeDuration, string abilityId) : base(abilityId) => Initialize(laneChangeDuration);

    public float LaneChangeDuration { get; set; }
    public bool LaneChangeDurationOn { get; set; }

    public void Initialize(ToggleFloat laneChangeDuration) => (LaneChangeDuration, LaneChangeDurationOn) = (laneChangeDuration.Value, laneChangeDuration.On);
}

/// <summary>
/// The speed additions are read-only from outside: they change through Initialize, which sets the
/// full amounts, and SetT, which sets the share of them that counts. Gravity and its multiplier are
/// plain values and are not scaled.
/// </summary>
public class MovementAbilityInstance : CharacterAbilityInstance, IMovementAbility
{
    /// <summary>
    /// The two additions are kept at full size and _t apart from them, so that changing the share
    /// again and again never wears down the configured amounts.
    /// </summary>
    private float _minSpeedAddition, _maxSpeedAddition, _t;

    /// <summary>
    /// A new instance adds no speed, whatever the blueprint says, until SetT is called with more
    /// than 0.
    /// </summary>
    public MovementAbilityInstance(MovementAbility blueprint)
        : this(blueprint.MinSpeedAddition, blueprint.MaxSpeedAddition, blueprint.Gravity, blueprint.GravityMultiplier, blueprint.AbilityID) { }

    public MovementAbilityInstance(ToggleFloat minSpeedAddition, ToggleFloat maxSpeedAddition, ToggleFloat gravity, ToggleFloat gravityMultiplier, string abilityId)
        : base(abilityId) => Initialize(minSpeedAddition, maxSpeedAddition, gravity, gravityMultiplier);

    /// <summary>
    /// With a full addition of 10 and a share of 0.25 this gives 2.5.
    /// </summary>
    public float MinSpeedAddition => _minSpeedAddition * _t;
    public float MaxSpeedAddition => _maxSpeedAddition * _t;
    public float Gravity { get; set; }
    public float GravityMultiplier { get; set; }
    /// <summary>
    /// Comes from the toggle and doesn't follow _t: it can be true while the addition is still 0.
    /// </summary>
    public bool MinSpeedAdditionOn { get; set; }
    public bool MaxSpeedAdditionOn { get; set; }
    public bool GravityOn { get; set; }
    public bool GravityMultiplierOn { get; set; }

    /// <summary>
    /// Leaves _t as it is, so new amounts given to an ability already in effect count at the
    /// present share at once.
    /// </summary>
    public void Initialize(ToggleFloat minSpeedAddition, ToggleFloat maxSpeedAddition, ToggleFloat gravity, ToggleFloat gravityMultiplier)
    {
        (_minSpeedAddition, MinSpeedAdditionOn) = (minSpeedAddition.Value, minSpeedAddition.On);
        (_maxSpeedAddition, MaxSpeedAdditionOn) = (maxSpeedAddition.Value, maxSpeedAddition.On);
        (Gravity, GravityOn) = (gravity.Value, gravity.On);
        (GravityMultiplier, GravityMultiplierOn) = (gravityMultiplier.Value, gravityMultiplier.On);
    }

    /// <summary>How much of the added speed counts, from 0, where it starts, to 1: lets it come and go softly.</summary>
    public void SetT(float t) => _t = Math.Clamp(t, 0, 1);
}

/// <summary>
/// Two of the pairs are numbers for the height of the collider, the other two are switches, for
/// which value and flag are both booleans.
/// </summary>
public class CollisionAbilityInstance : CharacterAbilityInstance, ICollisionAbility
{
    public CollisionAbilityInstance(CollisionAbility blueprint)
        : this(blueprint.ColliderHeight, blueprint.ColliderHeightMultiplier, blueprint.NoLowerCollision, blueprint.NoCornerCollision, blueprint.AbilityID) { }

    public CollisionAbilityInstance(ToggleFloat colliderHeight, ToggleFloat colliderHeightMultiplier, ToggleBool noLowerCollision, ToggleBool noCornerCollision, string abilityId)
        : base(abilityId) => Initialize(colliderHeight, colliderHeightMultiplier, noLowerCollision, noCornerCollision);

    public float ColliderHeight { get; set; }
    public bool ColliderHeightOn { get; set; }
    public float ColliderHeightMultiplier { get; set; }
    public bool ColliderHeightMultiplierOn { get; set; }
    /// <summary>
    /// Value and flag must not be confused: false with the flag set is a setting of its own, while
    /// false without it comes from a toggle that is off.
    /// </summary>
    public bool NoLowerCollision { get; set; }
    public bool NoLowerCollisionOn { get; set; }
    public bool NoCornerCollision { get; set; }
    public bool NoCornerCollisionOn { get; set; }

    /// <summary>
    /// Takes each toggle as it is, with no check of range and no regard to whether height and
    /// multiplier are both on.
    /// </summary>
    public void Initialize(ToggleFloat colliderHeight, ToggleFloat colliderHeightMultiplier, ToggleBool noLowerCollision, ToggleBool noCornerCollision)
    {
        (ColliderHeight, ColliderHeightOn) = (colliderHeight.Value, colliderHeight.On);
        (ColliderHeightMultiplier, ColliderHeightMultiplierOn) = (colliderHeightMultiplier.Value, colliderHeightMultiplier.On);
        (NoLowerCollision, NoLowerCollisionOn) = (noLowerCollision.Value, noLowerCollision.On);
        (NoCornerCollision, NoCornerCollisionOn) = (noCornerCollision.Value, noCornerCollision.On);
    }
}

/// <summary>
/// Carries a single pair, the dive speed and its flag; a later Initialize replaces both together.
/// </summary>
public class RollAbilityInstance : CharacterAbilityInstance, IRollAbility
{
    public RollAbilityInstance(RollAbility blueprint) : this(blueprint.DiveSpeed, blueprint.AbilityID) { }

    public RollAbilityInstance(ToggleFloat diveSpeed, string abilityId) : base(abilityId) => Initialize(diveSpeed);

    public float DiveSpeed { get; set; }
    public bool DiveSpeedOn { get; set; }

    public void Initialize(ToggleFloat diveSpeed) => (DiveSpeed, DiveSpeedOn) = (diveSpeed.Value, diveSpeed.On);
}
