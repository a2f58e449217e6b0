namespace MAVRO.Economy.Rewards;

/// <summary>Gives the player what was won.</summary>
public class RewardsManager;
