namespace MAVRO.Base.Ads.Capping;

/// <summary>A rule of the game that keeps adverts away. Asked anew each time.</summary>
public abstract class ClientCappingConditional : DataAsset
{
    public abstract bool IsPlacementCapped { get; }
}
