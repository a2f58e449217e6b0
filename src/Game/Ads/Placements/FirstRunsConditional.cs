using MAVRO.App;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>No adverts in a player's first runs.</summary>
public sealed class FirstRunsConditional : ClientCappingConditional
{
    [Authored] private int _runs = 5;

    public override bool IsPlacementCapped => AppManagers.Profiles.Current.Stats.TotalRuns <= _runs;
}
