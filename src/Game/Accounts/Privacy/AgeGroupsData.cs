namespace MAVRO.Accounts.Privacy;

/// <summary>What players of an age may do.</summary>
public sealed class AgeGroupsData;
