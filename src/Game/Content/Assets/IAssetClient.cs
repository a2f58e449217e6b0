namespace MAVRO.Content.Assets;

/// <summary>Somebody who holds assets, and is told what became of them.</summary>
public interface IAssetClient
{
    string? Identifier { get; set; }
    object? Owner { get; set; }

    void OnAssetLoadSuccess(AssetRequest request);
    void OnAssetLoadError(AssetRequest request);
}
