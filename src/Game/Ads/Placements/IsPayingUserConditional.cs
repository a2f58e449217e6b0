using MAVRO.App;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>No adverts for players who have paid.</summary>
public sealed class IsPayingUserConditional : ClientCappingConditional
{
    public override bool IsPlacementCapped => AppManagers.Profiles.Current.IsPayee;
}
