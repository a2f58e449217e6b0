namespace MAVRO.Run;

/// <summary>Brings the result of a run home.</summary>
public class CoreRunnerManager;
