namespace MAVRO.Base.Components;

/// <summary>A system whose settings and life are those of a data asset.</summary>
public abstract class DataAssetSystem : DataAsset
{
    public virtual void Initialize() { }
    public virtual void Cleanup() { }
}
