namespace MAVRO.Track.Rails;

/// <summary>How a stretch of one lane looks: with rails or plain, in the open or below something that casts a shadow, and where that shadow begins or ends.</summary>
public enum TrackType
{
    Invisible,
    TrackNormal, TrackShadow, TrackShadowStart, TrackShadowEnd, TrackShadowStartEnd,
    GroundNormal, GroundShadow, GroundShadowStart, GroundShadowEnd, GroundShadowStartEnd,
}
