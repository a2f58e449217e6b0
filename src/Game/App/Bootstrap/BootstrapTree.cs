namespace MAVRO.App.Bootstrap;

/// <summary>A node of a finished start-up tree.</summary>
public interface IBootstrapStage;

/// <summary>One step of the start.</summary>
/// <param name="Contribution">How much of the progress it stands for.</param>
public sealed record BootstrapItem(string ID, Func<IBootstrapContext, Task> Func, uint Contribution) : IBootstrapStage;

/// <summary>Runs its children at the same time.</summary>
public sealed record BootstrapStage(string ID, IBootstrapStage[] Stages) : IBootstrapStage;
