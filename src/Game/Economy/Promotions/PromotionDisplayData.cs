using MAVRO.Base.Json;

namespace MAVRO.Economy.Promotions;

/// <summary>Where a tap on a promotion leads.</summary>
public enum CallToActionType { OpenPopup, PurchaseOrView, Inspect, OpenStore, OpenOffers, OpenChallenge, OpenMeCharacters, OpenMeBoards }

/// <summary>How the popup of a promotion is laid out.</summary>
public enum PromotionPopupType { Default, BundleWithHighlight, SingleProduct, ThreeSeparateItems, TwoBundles }

public enum PromotionShopWidgetType { Default, CurrencyPack, CurrencyBanner }

public enum PromotionEndRunBannerWidgetType { Default, SingleProduct, MixedContent }

/// <summary>How a promotion looks in one place.</summary>
public abstract class BasePromotionDisplayData
{
    /// <summary>The name as it is written. What it means says <see cref="GetCallActionType"/>.</summary>
    [SerializedAs("callToActionType")] public string? CallToActionType = nameof(Promotions.CallToActionType.OpenPopup);
    [SerializedAs("backgroundImageId"), IgnoreIfDefault] public string? BackgroundImageId;
    [SerializedAs("iconId"), IgnoreIfDefault] public string? IconId;

    /// <summary>A picture that comes from the internet.</summary>
    [SerializedAs("externalIconId"), IgnoreIfDefault] public string? ExternalIconId;

    /// <summary>What is different here from the other places.</summary>
    [SerializedAs("override"), IgnoreIfDefault] public SharedPromotionDisplayData? Overrider;

    /// <summary>What this place shows. None before the promotion has been on offer.</summary>
    public SharedPromotionDisplayData? SharedDisplayData { get; set; }
    public abstract DisplayInfoType DisplayInfoType { get; }

    public CallToActionType GetCallActionType() =>
        string.IsNullOrEmpty(CallToActionType) ? Promotions.CallToActionType.OpenPopup : Enum.Parse<CallToActionType>(CallToActionType);
}

public sealed class HomeButtonPromotionDisplayData : BasePromotionDisplayData
{
    [SerializedAs("showTimer")] public bool ShowTimer;

    public override DisplayInfoType DisplayInfoType => DisplayInfoType.HomeButton;
}

public sealed class PopupPromotionDisplayData : BasePromotionDisplayData
{
    /// <summary>0: never opens by itself.</summary>
    [SerializedAs("mainScreenCooldownSeconds")] public int MainScreenCooldownSeconds;
    [SerializedAs("bannerType")] public string? BannerType;
    [SerializedAs("subType"), EnumAsString] public PromotionPopupType SubType;

    public override DisplayInfoType DisplayInfoType => DisplayInfoType.Popup;
}

public sealed class EndRunBannerDisplayData : BasePromotionDisplayData
{
    [SerializedAs("subType"), EnumAsString] public PromotionEndRunBannerWidgetType SubType;

    public override DisplayInfoType DisplayInfoType => DisplayInfoType.EndRunBanner;
}

public sealed class MeMenuPromotionDisplayData : BasePromotionDisplayData
{
    public override DisplayInfoType DisplayInfoType => DisplayInfoType.MeMenu;
}

/// <summary>The words and colours of a promotion. All texts are keys.</summary>
public sealed class SharedPromotionDisplayData
{
    [SerializedAs("headlineTextKey"), IgnoreIfDefault] public string? HeadlineTextKey;
    [SerializedAs("descriptionTextKey"), IgnoreIfDefault] public string? DescriptionTextKey;
    [SerializedAs("addedValueTextKey"), IgnoreIfDefault] public string? AddedValueTextKey;
    [SerializedAs("additionalTextKey"), IgnoreIfDefault] public string? AdditionalTextKey;

    /// <summary>A reminder shortly before the end.</summary>
    [SerializedAs("lastCallNotificationKey"), IgnoreIfDefault] public string? LastCallNotificationKey;
    [SerializedAs("colorSchema"), IgnoreIfDefault] public string? ColorSchema;

    /// <summary>A copy for one place.</summary>
    public SharedPromotionDisplayData With(SharedPromotionDisplayData? other) => new()
    {
        HeadlineTextKey = Choose(other?.HeadlineTextKey, HeadlineTextKey),
        DescriptionTextKey = Choose(other?.DescriptionTextKey, DescriptionTextKey),
        AddedValueTextKey = Choose(other?.AddedValueTextKey, AddedValueTextKey),
        AdditionalTextKey = AdditionalTextKey,
        ColorSchema = Choose(other?.ColorSchema, ColorSchema)
    };

    private static string? Choose(string? own, string? shared) => string.IsNullOrEmpty(own) ? shared : own;
}
