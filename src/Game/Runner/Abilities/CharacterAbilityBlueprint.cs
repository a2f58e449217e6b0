/*
 * Holds the authored settings of character abilities, with a sealed type each for jumping, lane
 * changes, movement, collision and rolling. A setting pairs a value with a switch, and the types
 * only hand these pairs out. CharacterMotorAbilities makes instances of the collision and roll
 * kinds at its start, keeps abilities by their id without regard to case, and combines the values
 * of those in use.
 */
using MAVRO.Base.Toggles;

namespace MAVRO.Runner.Abilities;

/// <summary>An ability as authored. What acts on a character is an instance made from it.</summary>
public abstract class CharacterAbilityBlueprint : DataAsset
{
    [Authored] private string _abilityId = "";

    /// <summary>Two abilities of one id are one: the second user shares the first one's.</summary>
    public string AbilityID => _abilityId;
}

public sealed class JumpAbility : CharacterAbilityBlueprint
{
    /// <summary>
    /// Counts the jump from the ground too, so 2 allows one more in the air. The largest limit in
    /// use wins, and it cannot fall below 1.
    /// </summary>
    [Authored] private ToggleInt _jumpLimit = new() { Value = 1 };
    [Authored] private ToggleFloat _jumpHeight = new() { Value = 3 };
    [Authored] private ToggleFloat _jumpHeightMultiplier = new() { Value = 1 };
    [Authored] private ToggleFloat _airJumpHeight = new() { Value = 3 };
    [Authored] private ToggleAnimationCurve _jumpCurveOverride = new() { Value = KeyCurve.Linear };

    public ToggleInt JumpLimit => _jumpLimit;
    public ToggleFloat JumpHeight => _jumpHeight;
    public ToggleFloat JumpHeightMultiplier => _jumpHeightMultiplier;
    public ToggleFloat AirJumpHeight => _airJumpHeight;
    public ToggleAnimationCurve JumpCurveOverride => _jumpCurveOverride;
}

public sealed class LaneChangeAbility : CharacterAbilityBlueprint
{
    [Authored] private ToggleFloat _laneChangingDuration = new() { Value = 0.5f };

    public ToggleFloat LaneChangeDuration => _laneChangingDuration;
}

public sealed class MovementAbility : CharacterAbilityBlueprint
{
    /// <summary>
    /// Added to the configured speed as it is, not as a factor, so a negative value slows the
    /// character.
    /// </summary>
    [Authored] private ToggleFloat _minSpeedAddition = new();
    [Authored] private ToggleFloat _maxSpeedAddition = new();
    /// <summary>
    /// Negative pulls down. Of several in use, the smallest wins, so -120 beats -100.
    /// </summary>
    [Authored] private ToggleFloat _gravity = new() { Value = -100 };
    [Authored] private ToggleFloat _gravityMultiplier = new() { Value = 1 };

    public ToggleFloat MinSpeedAddition => _minSpeedAddition;
    public ToggleFloat MaxSpeedAddition => _maxSpeedAddition;
    public ToggleFloat Gravity => _gravity;
    public ToggleFloat GravityMultiplier => _gravityMultiplier;
}

public sealed class CollisionAbility : CharacterAbilityBlueprint
{
    [Authored] private ToggleFloat _colliderHeight = new() { Value = 2 };
    [Authored] private ToggleFloat _colliderHeightMultiplier = new() { Value = 1 };
    [Authored] private ToggleBool _noLowerCollision = new();
    [Authored] private ToggleBool _noCornerCollision = new();

    public ToggleFloat ColliderHeight => _colliderHeight;
    public ToggleFloat ColliderHeightMultiplier => _colliderHeightMultiplier;
    public ToggleBool NoLowerCollision => _noLowerCollision;
    public ToggleBool NoCornerCollision => _noCornerCollision;
}

public sealed class RollAbility : CharacterAbilityBlueprint
{
    /// <summary>
    /// Takes the place of the configured dive velocity. Several in use are summed.
    /// </summary>
    [Authored] private ToggleFloat _diveSpeed = new() { Value = -90 };

    public ToggleFloat DiveSpeed => _diveSpeed;
}
