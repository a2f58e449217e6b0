using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Run.Hints;

namespace MAVRO.Challenges.Data;

/// <summary>How a challenge looks and what it says: keys of texts, ids of pictures and colours. All of it may be missing.</summary>
public sealed class ChallengeUIData
{
    /// <summary>Lower ones stand first.</summary>
    [SerializedAs("order")] public int Order;
    [SerializedAs("headerColorSchema")] public string? HeaderColorSchema;
    [SerializedAs("popupTitleKey")] public string? PopupTitleKey;
    [SerializedAs("headerTitleKey")] public string? HeaderTitleKey;
    [SerializedAs("headerSubTitleKey")] public string? HeaderSubTitleKey;
    [SerializedAs("popupSprite")] public string? PopupSprite;

    /// <summary>Also stands in for the other pictures.</summary>
    [SerializedAs("headerSprite")] public string? HeaderSprite;
    [SerializedAs("tabTitleKey")] public string? TabTitleKey;
    [SerializedAs("icon")] public string? Icon;

    /// <summary>Below the player's own face on the line: what one rides there.</summary>
    [SerializedAs("avatarDecorationSprite")] public string? AvatarDecorationSprite;
    [SerializedAs("loadingColorSchema")] public string? LoadingColorSchema;

    /// <summary>One of them is shown.</summary>
    [SerializedAs("travelingToKeys")] public string[]? TravelingToKeys;
    [SerializedAs("returningToKeys")] public string[]? ReturningToKeys;
    [SerializedAs("infoPopupItems")] public InfoPopupItemData[]? InfoPopupItems;
    [SerializedAs("tapToPlayTipKey")] public string? TapToPlayTipKey;
    [SerializedAs("objectiveBannerKey")] public string? ObjectiveBannerKey;
    [SerializedAs("customHint")] public RunHint? CustomHint;
    [SerializedAs("popupTextKey")] public string? PopupTextKey;
    [SerializedAs("eventWidgetSprite")] public string? EventWidgetSprite;
    [SerializedAs("loadingScreenSprite")] public string? LoadingScreenSprite;
    [SerializedAs("stagesImage")] public string? StagesImage;
    [SerializedAs("selectionScreenSprite")] public string? SelectionScreenSprite;
}

/// <summary>A row of the explanation.</summary>
public sealed class InfoPopupItemData
{
    [SerializedAs("titleKey")] public string? TitleKey;
    [SerializedAs("textKey"), Required] public string TextKey = "";
    [SerializedAs("icon")] public string? Icon;
}

public enum ChallengeUiCategoryType { SeasonHeader, SectionHeader }

/// <summary>A section of the list of challenges.</summary>
public sealed class ChallengeUiCategory
{
    [SerializedAs("type"), EnumAsString, Required] public ChallengeUiCategoryType Type;
    [SerializedAs("label"), Required] public string Label = "";
    [SerializedAs("subLabel")] public string? SubLabel;
    [SerializedAs("emptyLabel")] public string? EmptyLabel;
    [SerializedAs("showEmpty")] public bool ShowEmpty;
    [SerializedAs("requiresActiveSeason")] public bool RequiresActiveSeason;
    [SerializedAs("challengeIds"), Required] public string[] ChallengeIds = [];
}
