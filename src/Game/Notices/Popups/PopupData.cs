using MAVRO.Ads.CrossPromotion;
using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;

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

    /// <summary>Of one place.</summary>
    public PopupEntry[] GetEntries(PopupPlacement placement) => placement switch
    {
        PopupPlacement.Pre => PreInterstitialPopups,
        PopupPlacement.Post => PostInterstitialPopups,
        PopupPlacement.EndRun => EndRunPopups,
        _ => []
    };

    public PopupEntry? GetForType(PopupType type) => GetForTypeAndPlacement(type, PopupPlacement.Pre) ?? GetForTypeAndPlacement(type, PopupPlacement.Post) ?? GetForTypeAndPlacement(type, PopupPlacement.EndRun);
    public PopupEntry? GetForTypeAndPlacement(PopupType type, PopupPlacement placement) => Array.Find(GetEntries(placement), entry => entry.Type == type);
}

/// <summary>One of them. Caps of 0 don't limit, negative ones forbid.</summary>
public class PopupEntry
{
    [SerializedAs("type"), EnumAsString] public PopupType Type;
    [SerializedAs("viewConfig")] public string? ViewConfig;

    /// <summary>It may come again at once, as long as there is a reason.</summary>
    [SerializedAs("runtimeGroup")] public bool RuntimeGroup;
    [SerializedAs("popupIntervalMinutes")] public float PopupIntervalMinutes;
    [SerializedAs("sessionCap")] public int SessionCap;
    [SerializedAs("dailyCap")] public int DailyCap;
    [SerializedAs("totalCap")] public int TotalCap;
    [SerializedAs("requirements")] public RequirementsCollection? Requirements;

    /// <summary>Where it came up last.</summary>
    [NotSerialized] public PopupPlacement Placement;
}
