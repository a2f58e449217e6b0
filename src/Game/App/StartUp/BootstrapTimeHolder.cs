using System.Diagnostics;

namespace MAVRO.App.StartUp;

/// <summary>What the player may be asked about during the start.</summary>
public enum BootstrapTimeHolderKey { Consent, Storage }

/// <summary>Measures the start without the time in which the player was asked something.</summary>
public sealed class BootstrapTimeHolder
{
    private readonly Stopwatch _main = new();
    private readonly Dictionary<BootstrapTimeHolderKey, Stopwatch> _stopwatches = [];

    public void StartBootstrap() => _main.Start();

    public void Start(BootstrapTimeHolderKey key)
    {
        if (!_stopwatches.ContainsKey(key)) _stopwatches[key] = Stopwatch.StartNew();
    }

    public void Stop(BootstrapTimeHolderKey key) => _stopwatches.GetValueOrDefault(key)?.Stop();

    /// <summary>How many milliseconds the start has taken, without what was measured apart.</summary>
    public long Calculate()
    {
        _main.Stop();
        return _main.ElapsedMilliseconds - _stopwatches.Values.Sum(watch => watch.ElapsedMilliseconds);
    }
}
