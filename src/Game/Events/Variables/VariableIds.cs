/*
 * Numbers the shared variables, one enum for each kind of value, with comparers that
 * VariableProvider gives its dictionaries. The provider makes a variable for each id but None, so
 * a new member gets one without more code.
 */
namespace MAVRO.Events.Variables;

// Content stores these numbers: never change one.

public enum IntVariableId { None = 0, SpringShoeLevel = 101, JetpackLevel, CurrentReviveCost, PauseCountdown, ReviveWithAdsCount, Boards, ScoreBoosterTier, HeadstartTier }

/// <summary>
/// Unnumbered members count on from the one before: HoverboardCooldown is 2, RandomBoardCooldown 3.
/// One put in between would shift those after it.
/// </summary>
public enum FloatVariableId { None = 0, HeadStartDuration = 1, HoverboardCooldown, RandomBoardCooldown }

public enum BoolVariableId
{
    None = 0, IsSoundEffectMuted = 201, IsMusicMuted, MuteIdleGadget, IsAlive, IsInPlayState, RunStarted, RunPaused, InputActive,
    DoubleCoinPowerupActive, CountdownActive, CameraGameplay, EndRunSliceDisplayed
}

public readonly struct IntVariableIdComparer : IEqualityComparer<IntVariableId>
{
    public bool Equals(IntVariableId a, IntVariableId b) => a == b;
    public int GetHashCode(IntVariableId id) => (int)id;
}

public readonly struct FloatVariableIdComparer : IEqualityComparer<FloatVariableId>
{
    public bool Equals(FloatVariableId a, FloatVariableId b) => a == b;
    public int GetHashCode(FloatVariableId id) => (int)id;
}

public readonly struct BoolVariableIdComparer : IEqualityComparer<BoolVariableId>
{
    public bool Equals(BoolVariableId a, BoolVariableId b) => a == b;
    public int GetHashCode(BoolVariableId id) => (int)id;
}
