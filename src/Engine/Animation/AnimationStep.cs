namespace MAVRO.Engine.Animation;

/// <summary>Something that moves by itself in the animators' turn of a frame.</summary>
internal interface IAnimated
{
    void Animate(Clock clock);
}

/// <summary>Gives all animators, clip players and timelines of a stage their turn.</summary>
internal sealed class AnimationStep : StagePart
{
    private readonly List<IAnimated?> _all = new(128);

    public void Add(IAnimated animated) => _all.Add(animated);

    /// <summary>The list closes up in its next turn, so that anyone may leave while it runs.</summary>
    public void Remove(IAnimated animated)
    {
        var place = _all.IndexOf(animated);
        if (place >= 0) _all[place] = null;
    }

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Animators, () => Run(stage.Clock));

    private void Run(Clock clock)
    {
        _all.RemoveAll(static animated => animated == null);
        for (var i = 0; i < _all.Count; i++) // grows meanwhile
        {
            var animated = _all[i];
            if (animated is not Component component) continue;
            try { animated.Animate(clock); }
            catch (Exception e) { Stage.Report(component, e); }
        }
    }
}
