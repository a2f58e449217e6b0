namespace MAVRO.App.Bootstrap;

public enum BootstrapState { Pending, Completed, Failed }

/// <param name="TotalProgress">From 0 to 1, of the whole tree.</param>
/// <param name="StageID">The group that holds the finished step.</param>
public readonly record struct BootstrapProgress(float TotalProgress, string StageID, float StageProgress);

/// <param name="StageID">The group that holds the failed step.</param>
public readonly record struct BootstrapFailure(string StageID, string ItemID, Exception Exception);

/// <summary>Hears of a tree while it runs, one pass of the main loop after each step.</summary>
public interface IBootstrapWatcher
{
    void OnBootstrapProgress(BootstrapProgress progress);
    void OnBootstrapFailure(BootstrapFailure failure);
}

/// <summary>Gets the times of all steps once the tree has ended.</summary>
public interface IBootstrapReporter
{
    void OnBootstrapReport(BootstrapReport report);
}

public interface IBootstrapReport;

/// <param name="Elapsed">The group's own time on the wall.</param>
/// <param name="ElapsedStages">The sum over its children.</param>
/// <param name="ElapsedItems">The sum over all steps below it.</param>
public sealed record BootstrapReport(
    string ID, bool IsParallel, BootstrapState State, TimeSpan Elapsed, TimeSpan ElapsedStages, TimeSpan ElapsedItems, IBootstrapReport[] Stages)
    : IBootstrapReport;

public sealed record BootstrapItemReport(string ID, BootstrapState State, TimeSpan Elapsed) : IBootstrapReport;
