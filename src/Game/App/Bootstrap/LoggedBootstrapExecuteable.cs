using System.Collections.Concurrent;
using System.Diagnostics;
using MAVRO.Analytics.Events;
using MAVRO.Base.Logging;

namespace MAVRO.App.Bootstrap;

/// <summary>The base of every start-up step. Each tells how long it took; one that does much may also time its parts.</summary>
public abstract class LoggedBootstrapExecuteable : INamedBootstrapExecutable
{
    protected Log _logger = Log.Null;
    private readonly ConcurrentDictionary<string, Stopwatch> _stepsStopwatches = new(StringComparer.Ordinal);

    public abstract string Name { get; }

    public async Task Execute(IBootstrapContext context)
    {
        var name = Name; // it may tell how much there is to do, and more may come
        _logger = context.Log;
        _logger.Info($"{name} ...");
        StartStep(name);
        await DoExecute();
        FinishStep(name);
        _logger.Info($"{name} done");
    }

    protected void StartStep(string id) => _stepsStopwatches[id] = Stopwatch.StartNew();

    protected void FinishStep(string id)
    {
        if (_stepsStopwatches.TryGetValue(id, out var watch)) AppManagers.Analytics.LogSampledEvent(BootstrapStepEvent.AsDone(id, watch.ElapsedMilliseconds));
        else EngineLog.Error($"Trying to finish step {id} before it started.");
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
