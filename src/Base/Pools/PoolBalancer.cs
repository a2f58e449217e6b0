using MAVRO.Base.Work;

namespace MAVRO.Base.Pools;

/// <summary>Fills template pools up to their preload amount and destroys what they have to spare, in passes that are spread over frames.</summary>
internal sealed class PoolBalancer(InstancePoolsDict pools)
{
    private readonly List<PoolPriority> _priorities = [];
    private readonly FrameBudget _budget = new();
    private Routine? _routine;
    private bool _restart, _forceRestart;
    private Action<float>? _onProgress;

    public int BudgetMS { get; set; } = 5;
    public bool IsWorking => _routine is { IsRunning: true };

    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (value) Trigger();
        }
    }

    public Component? Host
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _routine?.Stop();
            if (_restart) Trigger();
        }
    }

    public void Trigger()
    {
        if (!Enabled) return;
        _restart = true;
        if (!IsWorking && Host.IsAlive()) _routine = Host.Run(Balance());
    }

    public void Begin(Action<float>? onProgress)
    {
        _onProgress = onProgress;
        onProgress?.Invoke(0);
        _forceRestart = _restart = true;
        Trigger();
    }

    private IEnumerator<Wait> Balance()
    {
        yield return Wait.NextFrame;
        while (_restart)
        {
            (_restart, _forceRestart) = (false, false);
            (var onProgress, _onProgress) = (_onProgress, null);
            _budget.Start();
            var (total, done) = (UpdatePriorityList(), 0);
            foreach (var _ in Operations())
            {
                done++;
                if (!_budget.IsUsedUp(BudgetMS)) continue;
                _budget.Stop();
                onProgress?.Invoke(Math.Min((float)done / total, 1));
                yield return Wait.NextFrame;
                _budget.Start();
                if (_forceRestart) break;
            }
            _budget.Stop();
            onProgress?.Invoke(1);
            if (_restart) yield return Wait.NextFrame; // a pass that asks for another must not hold up the frame
        }
    }

    /// <summary>Does one thing a step. Pools and templates that have gone meanwhile are passed over.</summary>
    private IEnumerable<bool> Operations()
    {
        foreach (var entry in _priorities)
        {
            for (var j = 0; entry.Pool.IsAlive() && entry.Pool.HasTemplatePool(j); j++)
            {
                var templatePool = entry.Pool.GetTemplatePool(j);
                while (entry.Pool.IsAlive() && !templatePool.IsInvalid && TakeStep(templatePool, entry.IsSpawnPriority)) yield return true;
            }
        }
    }

    /// <summary>Makes an object that is missing, or removes one that is too many. False where there is none.</summary>
    private static bool TakeStep(TemplatePool pool, bool isSpawnPriority) => isSpawnPriority ? pool.Shortfall > 0 && pool.Preload() : pool.Cull();

    private int UpdatePriorityList()
    {
        _priorities.Clear();
        var total = 0;
        foreach (var (_, pool) in pools)
        {
            _priorities.Add(new(pool.spawnPriority, true, pool));
            _priorities.Add(new(pool.despawnPriority, false, pool));
            total += pool.GetBalanceOperations();
        }
        _priorities.Sort(static (a, b) => a.Priority.CompareTo(b.Priority));
        return total;
    }

    private readonly record struct PoolPriority(int Priority, bool IsSpawnPriority, InstancePool Pool);
}
