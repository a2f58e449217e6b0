namespace MAVRO.Engine.Device;

/// <summary>Says when the machine runs short of memory, so that what is not needed can go.</summary>
public sealed class MemoryWatch : StagePart
{
    private int _collections;

    /// <summary>Raised once for each time that it gets tight.</summary>
    public event Action? Low;

    private bool _isLow;

    /// <summary>What the window hears from the system, or a test.</summary>
    public void Report(bool isLow)
    {
        if (isLow == _isLow) return;
        _isLow = isLow;
        if (isLow) Low.Raise();
    }

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Input, Look);

    private void Look()
    {
        // The collector looks at the whole machine when it cleans up thoroughly; asking more often would say the same.
        var collections = GC.CollectionCount(2);
        if (collections == _collections) return;
        _collections = collections;
        var memory = GC.GetGCMemoryInfo();
        Report(memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes);
    }
}
