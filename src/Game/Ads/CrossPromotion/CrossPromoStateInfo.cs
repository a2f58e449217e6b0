/*
 * Carries one offer to its screen: the entry, plus the film or picture data made for it.
 * ToCrossPromoData turns the entry into the links and impression data that
 * CrossPromoPresenter.Present takes, with a missing link or attribution address as an empty text.
 * The campaign id there joins entry and time slot, so "spring" in slot "week1" is counted as
 * "spring_week1".
 */
using System.Globalization;
using MAVRO.Ads.CrossPromotion.Render;
using MAVRO.Content.Assets;
using MAVRO.Engine.Video;
using MAVRO.UI.Navigation;

namespace MAVRO.Ads.CrossPromotion;

/// <summary>What the screen of an offer is given: a film or a picture.</summary>
public sealed class CrossPromoStateInfo(CrossPromotionPopupEntry entry) : StateInfo
{
    /// <summary>This game, as others know it.</summary>
    public const string AppId = "vantorzolters";

    public CrossPromotionPopupEntry Entry => entry;
    public RendererData<VideoPlayer>? VideoData { get; init; }
    public RendererData<ImageLoader>? ImageData { get; init; }
    public string? VideoPreviewImageUrl { get; init; }
    public string? VideoPreviewImageKey { get; init; }
    public bool AutoPlay { get; init; }
    public bool AllowReplay { get; init; }

    /// <summary>
    /// Judged by the data that was handed over, not by the entry's own IsVideo, which looks at its
    /// keys and addresses.
    /// </summary>
    public bool IsVideo => VideoData != null;
    public bool IsImage => ImageData != null;
    public bool IsKeyedAssetVideoPreview => !string.IsNullOrEmpty(VideoPreviewImageKey);

    /// <summary>The texts are the screen's own.</summary>
    public CrossPromoData ToCrossPromoData() => new()
    {
        StoreURL = entry.LinkData.GetLink() ?? "",
        ViewAttributionURL = entry.LinkData.ViewAttribution ?? "",
        ImpressionData = new()
        {
            Placement = entry.IsMainMenuButton ? "Button" : $"{entry.Placement}",
            CampaignId = string.Create(CultureInfo.InvariantCulture, $"{entry.Id}_{entry.TimeSlot}"),
            CreativeId = entry.CreativeId,
            SourceAppId = AppId,
            TargetAppId = entry.LinkData.SchemaId,
        },
    };
}
