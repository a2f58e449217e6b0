using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;
using MAVRO.Notices.Popups;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>Another game, offered with a picture or a film. Here caps below 0 don't limit, and 0 is never.</summary>
public sealed class CrossPromotionPopupEntry : PopupEntry
{
    [SerializedAs("id"), Required] public string Id = "";
    [SerializedAs("creativeId"), Required] public string CreativeId = "";
    [SerializedAs("timeSlot"), Required, TypedKeyReference(typeof(TimeSlotData))] public string TimeSlot = "";

    /// <summary>Names of <see cref="PopupPlacement"/>.</summary>
    [SerializedAs("placements"), Required, ArrayMinItems(1)] public string[] Placements = [];

    /// <summary>The offer with the highest number comes first.</summary>
    [SerializedAs("priority")] public int Priority;

    /// <summary>For a sign on the home screen: how it looks, and the entry that it opens.</summary>
    [SerializedAs("displayData")] public HomeButtonPromotionDisplayData? DisplayData;
    [SerializedAs("associatedPromotion")] public string? AssociatedPromotion;
    [SerializedAs("linkData"), Required] public LinkData LinkData = new();

    /// <summary>For whoever follows the offer, so many times in one time slot; below 0 always.</summary>
    [SerializedAs("reward")] public RewardItemData? Reward;
    [SerializedAs("maxRewardClaims")] public int MaxRewardClaims;

    [SerializedAs("headlineKey")] public string? HeadlineKey;
    [SerializedAs("bodyTextKey")] public string? BodyTextKey;
    [SerializedAs("buttonTextKey")] public string? ButtonTextKey;

    [SerializedAs("externalVideoURL")] public string? ExternalVideoURL;

    /// <summary>The name of a film in the content folder "videos".</summary>
    [SerializedAs("internalVideoURL")] public string? InternalVideoURL;
    [SerializedAs("addressableVideoKey")] public string? KeyedAssetVideoKey;
    [SerializedAs("externalImageURL")] public string? ExternalImageURL;
    [SerializedAs("addressableImageKey")] public string? KeyedAssetImageKey;
    [SerializedAs("videoPreviewImageURL")] public string? VideoPreviewImageURL;
    [SerializedAs("videoPreviewImageKey")] public string? VideoPreviewImageKey;
    [SerializedAs("autoPlay")] public bool AutoPlay;
    [SerializedAs("allowReplay")] public bool AllowReplay = true;
    [SerializedAs("aspectRatioWidth"), MinimumValue(1)] public int AspectRatioWidth = 16;
    [SerializedAs("aspectRatioHeight"), MinimumValue(1)] public int AspectRatioHeight = 9;
    [SerializedAs("isMainMenuButton")] public bool IsMainMenuButton;

    public bool IsKeyedAssetVideo => !string.IsNullOrEmpty(KeyedAssetVideoKey);
    public bool IsStreamingAssetsVideo => !string.IsNullOrEmpty(InternalVideoURL);
    public bool IsVideo => IsKeyedAssetVideo || IsStreamingAssetsVideo || !string.IsNullOrEmpty(ExternalVideoURL);
    public bool IsKeyedAssetImage => !string.IsNullOrEmpty(KeyedAssetImageKey);
    public bool IsImage => IsKeyedAssetImage || !string.IsNullOrEmpty(ExternalImageURL);
}

/// <summary>The ways to another game.</summary>
public sealed class LinkData
{
    /// <summary>Through the service that counts who came from where.</summary>
    [SerializedAs("trackingLink")] public string? AttributionSdk;
    [SerializedAs("viewAttribution")] public string? ViewAttribution;
    [SerializedAs("android")] public string? Android;
    [SerializedAs("ios")] public string? IOS;
    [SerializedAs("amazon")] public string? Amazon;

    /// <summary>The scheme of links that open the game, and its name in reports.</summary>
    [SerializedAs("schemaId"), Required] public string SchemaId = "";

    public string? GetLink() => string.IsNullOrEmpty(AttributionSdk) ? Android : AttributionSdk;
}
