using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Base.Singletons;

namespace MAVRO.Base.Work;

/// <summary>Ticks everything that has registered, the latest first. Who registers twice is ticked twice.</summary>
public sealed class TickableScheduler : SingletonComponent<TickableScheduler>
{
    private readonly List<ITickable> _registeredTickables = [];
    private bool _isApplicationFocused;
    private float _unscaledDeltaTimeWhilePlaying;

    /// <summary>Hears who came or went. None means that all went.</summary>
    public event Action<ITickable?>? OnRegisteredTickablesChanged;

    public bool IsPaused { get; set; }
    public int RegisteredTickablesCount => _registeredTickables.Count;

    public bool HasRegisteredTickable(ITickable tickable) => _registeredTickables.Contains(tickable);

    public void RegisterTickable(ITickable tickable)
    {
        _registeredTickables.Add(tickable);
        OnRegisteredTickablesChanged.Raise(tickable);
    }

    public void UnregisterTickable(ITickable tickable)
    {
        if (!_registeredTickables.Remove(tickable))
            AppLegacyLoggers.Instance.Utilities.Warning($"{nameof(TickableScheduler)}.UnregisterTickable() Fail. This not previously registered, tickable={tickable}.");
        OnRegisteredTickablesChanged.Raise(tickable);
    }

    public void UnregisterAllTickables()
    {
        _registeredTickables.Clear();
        OnRegisteredTickablesChanged.Raise(null);
    }

    public void Tick(float deltaTime, float unscaledDeltaTime, float unscaledDeltaTimeWhilePlaying)
    {
        for (var i = _registeredTickables.Count - 1; i >= 0; i--)
            if (i < _registeredTickables.Count) // a tick may end others
                _registeredTickables[i].OnTick(_isApplicationFocused, IsPaused, deltaTime, unscaledDeltaTime, unscaledDeltaTimeWhilePlaying);
    }

    protected override void OnEnabled() => UnregisterAllTickables();

    protected override void OnUpdate()
    {
        _unscaledDeltaTimeWhilePlaying = VantorTime.timeScale == 0 ? 0 : VantorTime.deltaTime / VantorTime.timeScale;
        Tick(VantorTime.deltaTime, VantorTime.unscaledDeltaTime, _unscaledDeltaTimeWhilePlaying);
    }

    protected override void OnFocus(bool focused) => _isApplicationFocused = focused;
    protected override void OnPause(bool paused) => IsPaused = paused;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        UnregisterAllTickables();
    }
}
