/*
 * Numbers the int, float and bool variables, with 0 for none. Members and numbers match the enums
 * of MAVRO.Events.Variables, but the types are separate: going between them takes a cast.
 */
namespace MAVRO.Foundation.Variables;

// Content stores these numbers: never change one.

public enum IntVariableId { None = 0, SpringShoeLevel = 101, JetpackLevel, CurrentReviveCost, PauseCountdown, ReviveWithAdsCount, Boards, ScoreBoosterTier, HeadstartTier }

public enum FloatVariableId { None = 0, HeadStartDuration = 1, HoverboardCooldown, RandomBoardCooldown }

public enum BoolVariableId
{
    None = 0, IsSoundEffectMuted = 201, IsMusicMuted, MuteIdleGadget, IsAlive, IsInPlayState, RunStarted, RunPaused, InputActive, DoubleCoinPowerupActive, CountdownActive,
    CameraGameplay, EndRunSliceDisplayed
}
