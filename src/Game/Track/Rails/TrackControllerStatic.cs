namespace MAVRO.Track.Rails;

/// <summary>Ground that looks as its author wants it, whatever stands beside it.</summary>
public sealed class TrackControllerStatic : TrackController
{
    [Authored] private bool _hasTracks = true;
    [Authored] private bool _hasShadow;

    public override void Prepare(bool hasTracks, bool hasShadow) => base.Prepare(_hasTracks, _hasShadow);
}
