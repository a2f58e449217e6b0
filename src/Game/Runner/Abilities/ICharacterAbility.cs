namespace MAVRO.Runner.Abilities;

/// <summary>A change of how the character moves. It counts as long as somebody uses it.</summary>
public interface ICharacterAbility
{
    int UserCount { get; }
    string AbilityID { get; }

    /// <summary>Brings the new count.</summary>
    event Action<int>? UserCountChanged;

    void RegisterUser(object user);
    void UnregisterUser(object user);
}

// Each value counts only while the switch of its name is on.

public interface IMovementAbility
{
    float MinSpeedAddition { get; }
    float MaxSpeedAddition { get; }
    float Gravity { get; }
    float GravityMultiplier { get; }
    bool MinSpeedAdditionOn { get; }
    bool MaxSpeedAdditionOn { get; }
    bool GravityOn { get; }
    bool GravityMultiplierOn { get; }
}

public interface IJumpAbility
{
    int JumpLimit { get; }
    bool JumpLimitOn { get; }
    float JumpHeight { get; }
    bool JumpHeightOn { get; }
    float JumpHeightMultiplier { get; }
    bool JumpHeightMultiplierOn { get; }
    float AirJumpHeight { get; }
    bool AirJumpHeightOn { get; }
    KeyCurve? JumpCurveOverride { get; }
    bool JumpCurveOverrideOn { get; }
}

public interface ILaneChangeAbility
{
    float LaneChangeDuration { get; }
    bool LaneChangeDurationOn { get; }
}

public interface ICollisionAbility
{
    float ColliderHeight { get; }
    bool ColliderHeightOn { get; }
    float ColliderHeightMultiplier { get; }
    bool ColliderHeightMultiplierOn { get; }
    bool NoLowerCollision { get; }
    bool NoLowerCollisionOn { get; }
    bool NoCornerCollision { get; }
    bool NoCornerCollisionOn { get; }
}

public interface IRollAbility
{
    float DiveSpeed { get; }
    bool DiveSpeedOn { get; }
}
