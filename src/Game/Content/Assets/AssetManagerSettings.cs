using MAVRO.Base.Configuration;

namespace MAVRO.Content.Assets;

[Settings("asset_manager_settings")]
public sealed class AssetManagerSettings
{
    /// <summary>Kept for those who write these files: no load waits on purpose.</summary>
    public AssetManagerDelaySettings PreLoadDelay = new(), PostLoadDelay = new();
    public AssetManagerConcurrencySettings Concurrency = new();
}

/// <summary>The bounds of a delay, in milliseconds.</summary>
public sealed class AssetManagerDelaySettings
{
    public int Min = 250, Max = 500;
}

/// <summary>How many loads may run at once.</summary>
public sealed class AssetManagerConcurrencySettings
{
    public int MaxKeyedAssetsLoads = 20;
    public int MaxExternalLoads = 2;
}
