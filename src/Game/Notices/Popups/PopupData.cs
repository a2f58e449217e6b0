using MAVRO.Ads.CrossPromotion;
using MAVRO.Base.Json;

namespace MAVRO.Notices.Popups;

/// <summary>Which popups open by themselves, and when. Earlier ones come first.</summary>
public sealed class PopupData
{
    /// <summary>From one to the next, whatever they are.</summary>
    [SerializedAs("popupIntervalSeconds")] public int PopupIntervalSeconds;

    /// <summary>For each time that a screen asks.</summary>
    [SerializedAs("maxPopupsPerTime")] public int MaxPopupsPerTime;
    [SerializedAs("preInterstitialPopups")] public PopupEntry[] PreInterstitialPopups = [];
    [SerializedAs("postInterstitialPopups")] public PopupEntry[] PostInterstitialPopups = [];
    [SerializedAs("endRunPopups")] public PopupEntry[] EndRunPopups = [];

    /// <summary>Other games that may be offered wherever the list of a place names the type.</summary>
    [SerializedAs("crossPromotionPopups")] public CrossPromotionPopupEntry[] CrossPromotionPopups = [];

    public PopupEntry[] GetEntries(PopupPlacement placement) => placement switch
    {
        PopupPlacement.Pre => PreInterstitialPopups,
        PopupPlacement.Post => PostInterstitialPopups,
        PopupPlacement.EndRun => EndRunPopups,
        _ => []
    };

    public PopupEntry? GetForType(PopupType type) =>
        GetForTypeAndPlacement(type, PopupPlacement.Pre)
        ?? GetForTypeAndPlacement(type, PopupPlacement.Post)
        ?? GetForTypeAndPlacement(type, PopupPlacement.EndRun);

    public PopupEntry? GetForTypeAndPlacement(PopupType type, PopupPlacement placement) => Array.Find(GetEntries(placement), entry => entry.Type == type);
}
