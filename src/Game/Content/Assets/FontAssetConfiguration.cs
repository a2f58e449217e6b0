using MAVRO.Engine.Text;

namespace MAVRO.Content.Assets;

/// <summary>Fonts that supply letters which the usual ones lack.</summary>
public sealed class FontAssetConfiguration : DataAsset
{
    [Authored] public List<Font> RichTextFontAssets = [];
}

/// <summary>Tells editing tools that a text is the id of an asset.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AssetIdAttribute(Type assetType, bool rawList = false) : Attribute
{
    public Type AssetType { get; } = assetType;
    public bool RawList { get; } = rawList;
}
