namespace MAVRO.Missions.Sets;

// Files keep the numbers.

/// <summary>Under what restriction a mission counts.</summary>
[Flags]
public enum MissionCondition
{
    None = 0, Exactly = 1, SingleRun = 2, OnLeftLane = 4, OnMiddleLane = 8, OnRightLane = 16,
    WithJetpack = 32, WithMagnet = 64, WithPogoStick = 128, WithSpringShoes = 256, WithScoreBooster = 512,
    WithoutCoins = 1024, WithoutJumps = 2048, WithoutRolls = 4096, WithoutPowerups = 8192, WithoutScoreBooster = 16384, WhileInAir = 32768
}

/// <summary>How a mission came to its end.</summary>
public enum MissionCompletion { Incomplete, Objective, Purchase, Video, Debug }
