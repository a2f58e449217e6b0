namespace MAVRO.Engine.Tweens;

/// <summary>All running tweens of a stage, in the order of their start.</summary>
public sealed class TweenPlayer : StagePart
{
    private readonly List<(Tween Tween, int Restarts)> _all = new(64);
    private Clock _clock = null!;

    /// <summary>Where shakes get their directions. Give it a seed to see the same again.</summary>
    public Random Random { get; set; } = new(1);

    /// <summary>Stops all tweens of a target where they are.</summary>
    public void Kill(object target)
    {
        foreach (var (tween, _) in _all)
            if (tween.Changes(target)) tween.Kill();
    }

    protected internal override void Attach(Stage stage)
    {
        _clock = stage.Clock;
        stage.Join(FrameStep.Tweens, () => Run(late: false));
        stage.Join(FrameStep.LateUpdates, () => Run(late: true));
    }

    internal void Add(Tween tween) => _all.Add((tween, tween.Restarts));

    private void Run(bool late)
    {
        var (count, kept) = (_all.Count, 0); // those started meanwhile wait
        for (var i = 0; i < count; i++)
        {
            var (tween, restarts) = _all[i];
            if (tween.IsPart || tween.Restarts != restarts) continue; // it has a later place now
            if (tween.IsLate == late) tween.Advance(tween.IsUnscaled ? _clock.UnscaledDelta : _clock.Delta);
            if (tween.IsPlaying) _all[kept++] = (tween, restarts);
        }
        _all.RemoveRange(kept, count - kept);
    }
}
