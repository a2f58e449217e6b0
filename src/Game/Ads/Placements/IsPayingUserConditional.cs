using MAVRO.App;
using MAVRO.Base.Ads.Capping;

namespace MAVRO.Ads.Placements;

/// <summary>Whoever has paid is left alone.</summary>
public sealed class IsPayingUserConditional : ClientCappingConditional
{
    public override bool IsPlacementCapped => AppManagers.Profiles.Current.IsPayee;
}
