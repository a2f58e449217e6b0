using MAVRO.App;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>No adverts before the first run since the game was started.</summary>
public sealed class NotRunYetConditional : ClientCappingConditional
{
    public override bool IsPlacementCapped => AppManagers.CoreRunner.StartTime == default;
}
