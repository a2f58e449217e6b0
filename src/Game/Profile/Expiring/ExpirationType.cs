namespace MAVRO.Profile.Expiring;

/// <summary>How something the player has comes to its end. Files keep the numbers.</summary>
public enum ExpirationType { None, Time, Runs }
