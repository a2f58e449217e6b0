namespace MAVRO.Platform.Backend.Meta;

/// <summary>A challenge as the game data has it now: when it is on, and the scores that its prizes ask for.</summary>
public sealed record Contest(DateTime Start, DateTime End, long LowestGoal, long HighestGoal);
