using MAVRO.Core.Logging;

namespace MAVRO.App.Bootstrap;

/// <summary>The base of every start-up step.</summary>
public abstract class LoggedBootstrapExecuteable : INamedBootstrapExecutable
{
    protected Log _logger = Log.Null;

    public abstract string Name { get; }

    public async Task Execute(IBootstrapContext context)
    {
        _logger = context.Log;
        _logger.Info($"{Name} ...");
        await DoExecute();
        _logger.Info($"{Name} done");
    }

    protected abstract Task DoExecute();
}

/// <summary>A step that has nothing to do.</summary>
public sealed class NullBootstrapExecutable : LoggedBootstrapExecuteable
{
    public static readonly NullBootstrapExecutable Instance = new();

    public override string Name => "NullExecuteable";

    protected override Task DoExecute() => Task.CompletedTask;
}
