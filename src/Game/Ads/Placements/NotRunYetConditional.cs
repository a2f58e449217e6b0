using MAVRO.App;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>Who has come to run does so first.</summary>
public sealed class NotRunYetConditional : ClientCappingConditional
{
    public override bool IsPlacementCapped => AppManagers.CoreRunner.StartTime == default;
}
