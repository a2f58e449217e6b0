namespace MAVRO.Track.Rails;

/// <summary>Fits the ground of a chunk to that of its neighbours.</summary>
public sealed class ChunkTrackHandler : Component
{
    [Authored] private TrackController[] _trackControllers = [];

    /// <param name="previous">The last stretch of the chunk before.</param>
    /// <param name="next">The first stretch of the chunk behind.</param>
    public void Refresh(TrackController? previous, TrackController? next)
    {
        for (var i = 0; i < _trackControllers.Length; i++) RefreshAtIndex(previous, next, i);
    }

    public void RefreshLast(TrackController? previous, TrackController? next) => RefreshAtIndex(previous, next, _trackControllers.Length - 1);

    private void RefreshAtIndex(TrackController? previous, TrackController? next, int i)
    {
        if (i < 0) return;
        var before = i > 0 ? _trackControllers[i - 1] : previous;
        var behind = i < _trackControllers.Length - 1 ? _trackControllers[i + 1] : next;
        _trackControllers[i].Refresh(before is { HasShadow: true }, behind is { HasShadow: true });
    }
}
