using System.Collections;

namespace MAVRO.Engine;

/// <summary>A routine that is made once and started again and again, for what happens often in a run: an iterator method makes new objects each time.</summary>
/// <param name="step">Called once a frame, until it answers false.</param>
public sealed class FrameLoop(Component owner, Func<bool> step) : Routine(owner, new Steps(step), Stage.Current.Clock)
{
    /// <summary>The first step is done at once. If it is running, it goes on as if it were new.</summary>
    public void Start() => Stage.Current.Routines.Start(this);

    private sealed class Steps(Func<bool> step) : IEnumerator<Wait>
    {
        public Wait Current => Wait.NextFrame;
        object IEnumerator.Current => Current;

        public bool MoveNext() => step();
        public void Reset() { }
        public void Dispose() { }
    }
}
