namespace MAVRO.App.Bootstrap;

/// <summary>Runs its children one after another.</summary>
public sealed record BootstrapSequence(string ID, IBootstrapStage[] Stages) : IBootstrapStage;
