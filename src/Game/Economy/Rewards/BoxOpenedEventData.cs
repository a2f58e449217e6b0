/*
 * Carries a box's id together with its origin, compared by value.
 */
namespace MAVRO.Economy.Rewards;

public sealed record BoxOpenedEventData(string Id, RewardOrigin Origin);
