namespace MAVRO.Accounts.Privacy;

// Files keep the numbers.

public enum ConsentStatus { Default, NotAsked, Given, Refused }

/// <summary>What the player has asked of the backend, and is still waiting for.</summary>
[Flags]
public enum DataProtectionJobStatus { None = 0, AskForDeletion = 2, AskForDownload = 4 }
