using MAVRO.Economy.Rewards;

namespace MAVRO.Backend.GameData;

/// <summary>The section of the game data for what belongs to no feature.</summary>
public sealed class GeneralData
{
    /// <summary>What every player begins with.</summary>
    public RewardItemData[]? NewProfileRewards;

    /// <summary>Send the warnings of the event bus to crash reporting too.</summary>
    public bool LogDuplicatedEventListeners;
}
