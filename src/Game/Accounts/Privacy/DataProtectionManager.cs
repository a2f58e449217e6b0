namespace MAVRO.Accounts.Privacy;

/// <summary>Sees to the player's rights over their data.</summary>
public class DataProtectionManager;
