using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Track.Chunks;
using MAVRO.Track.Themes;

namespace MAVRO.Track.Rails;

/// <summary>Ground in the city's look: each lane with or without rails, in the light or in a shadow that begins and ends with its neighbours.</summary>
public sealed class TrackControllerDynamic : TrackController
{
    [Authored] private ChunkAssetPlacer _leftLane;
    [Authored] private ChunkAssetPlacer _middleLane;
    [Authored] private ChunkAssetPlacer _rightLane;

    /// <summary>What a lane with rails is made of.</summary>
    [Authored] private ThemedAssetType? _trackedAssetType;
    private ThemedTrack? _leftTrack, _middleTrack, _rightTrack;

    public static TrackType GetTrackType(bool hasShadow, bool previousHasShadow, bool nextHasShadow, bool showTracks)
    {
        var type = (hasShadow, previousHasShadow, nextHasShadow) switch
        {
            (false, _, _) => TrackType.TrackNormal,
            (_, true, true) => TrackType.TrackShadow,
            (_, false, true) => TrackType.TrackShadowStart,
            (_, true, false) => TrackType.TrackShadowEnd,
            _ => TrackType.TrackShadowStartEnd,
        };
        return showTracks ? type : type + (TrackType.GroundNormal - TrackType.TrackNormal);
    }

    public bool ShowTracks(ThemedAssetType assetType) => assetType == _trackedAssetType;

    public override void Refresh(bool previousHasShadow, bool nextHasShadow)
    {
        if (_leftTrack == null || _middleTrack == null || _rightTrack == null) return;
        SetType(_leftTrack, _leftLane, previousHasShadow, nextHasShadow);
        SetType(_middleTrack, _middleLane, previousHasShadow, nextHasShadow);
        SetType(_rightTrack, _rightLane, previousHasShadow, nextHasShadow);
    }

    /// <summary>Once, not with every use of the chunk: lanes get their models only while they are switched on.</summary>
    protected override void OnCreated()
    {
        _leftLane.OnAssetSpawned += TakeLeft;
        _middleLane.OnAssetSpawned += TakeMiddle;
        _rightLane.OnAssetSpawned += TakeRight;
    }

    protected override void OnDisabled() => (_leftTrack, _middleTrack, _rightTrack) = (null, null, null);

    private void TakeLeft() => _leftTrack = Find(_leftLane);
    private void TakeMiddle() => _middleTrack = Find(_middleLane);
    private void TakeRight() => _rightTrack = Find(_rightLane);

    private ThemedTrack? Find(ChunkAssetPlacer lane)
    {
        var found = lane.SceneObject.GetBelow<ThemedTrack>(inactive: true); // it may have been invisible where it lay before
        if (found == null) EngineLog.Warning($"Themed track is null for chunk {SceneObject.Parent?.Parent?.Name} at frame {VantorTime.frameCount}");
        return found;
    }

    private void SetType(ThemedTrack track, ChunkAssetPlacer lane, bool previousHasShadow, bool nextHasShadow) =>
        track.SetType(HasTracks ? GetTrackType(HasShadow, previousHasShadow, nextHasShadow, ShowTracks(lane.AssetType)) : TrackType.Invisible);
}
