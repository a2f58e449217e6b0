using MAVRO.Base.Logging;

namespace MAVRO.App.Bootstrap;

/// <summary>All that a step learns of the tree it runs in.</summary>
public interface IBootstrapContext
{
    Log Log { get; }
}

public interface IBootstrapExecutable
{
    Task Execute(IBootstrapContext context);
}

public interface INamedBootstrapExecutable : IBootstrapExecutable
{
    /// <summary>Names the step in the tree, in logs and in reports of failures.</summary>
    string Name { get; }
}
