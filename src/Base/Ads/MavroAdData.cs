namespace MAVRO.Base.Ads;

/// <summary>What an advert shows, and where it leads.</summary>
public class MavroAdData<T> : IDisposable where T : class
{
    public T? Asset { get; set; }
    public string AssetPath { get; set; } = "";
    public string StoreURL { get; set; } = "";

    public virtual bool IsValid() => Asset != null || AssetPath.Length > 0;
    public virtual void Dispose() => (Asset, AssetPath, StoreURL) = (null, "", "");
}
