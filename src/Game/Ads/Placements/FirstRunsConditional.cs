using MAVRO.App;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>Who is new is left in peace.</summary>
public sealed class FirstRunsConditional : ClientCappingConditional
{
    [Authored] private int _runs = 5;

    public override bool IsPlacementCapped => AppManagers.Profiles.Current.Stats.TotalRuns <= _runs;
}
