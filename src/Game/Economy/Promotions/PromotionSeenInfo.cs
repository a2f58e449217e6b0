using MAVRO.Base.Json;

namespace MAVRO.Economy.Promotions;

/// <summary>When a promotion may show itself again.</summary>
public sealed class PromotionSeenInfo
{
    /// <summary>The name in the file is older than the meaning.</summary>
    [SerializedAs("lastSeenTime")] public DateTime NextShowTime;
    [SerializedAs("removeAtTime")] public DateTime RemoveAtTime;
}
