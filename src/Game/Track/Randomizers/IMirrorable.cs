namespace MAVRO.Track.Randomizers;

/// <summary>Must change with its object when that is mirrored.</summary>
public interface IMirrorableCallback
{
    void MirrorCallback();
}

/// <summary>Covers several lanes, which counts when a chunk is mirrored.</summary>
public interface ICellMirrorable
{
    /// <summary>From the lane it stands in to the right.</summary>
    int MirrorCellWidth { get; }
}
