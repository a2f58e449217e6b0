namespace MAVRO.Content.Assets;

/// <summary>An asset of the game's own content.</summary>
public sealed class KeyedAssetsRequest<T>(string assetId, KeyedAssets assets, AssetLoading loading) : AssetRequest(assetId, loading) where T : EngineObject
{
    public override Type GetAssetType() => typeof(T);
    public override float GetProgress() => Status is RequestStatus.Completed or RequestStatus.Failed ? 1 : 0;

    protected override async Task<EngineObject?> LoadAsset() => await assets.Load<T>(AssetId);

    /// <summary>Content is shared and stays with the library: copies on the screen must never lose theirs.</summary>
    protected override void OnUnload() { }
}
