namespace MAVRO.Ads.Placements;

/// <summary>A rule of the game that keeps adverts away from a place.</summary>
public abstract class ClientCappingConditional : DataAsset
{
    public abstract bool IsPlacementCapped { get; }
}
