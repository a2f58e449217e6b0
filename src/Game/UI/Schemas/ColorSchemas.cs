/*
 * Groups colours and blocks into one schema for each kind of widget. UIColorSchemaCollection finds
 * a schema by its class and its ID, and receivers then paint from its fields. The lookup goes by
 * the exact class: asking for a base class does not search the group of a derived one. Blocks that
 * are not set are null and arrays start empty, so readers have to allow for both.
 */
using MAVRO.Engine.Drawing;

namespace MAVRO.UI.Schemas;

/// <summary>The colours of one kind of widget, under an id that the game data name.</summary>
[Authored]
public class UIColorSchema
{
    public string ID = "";
}

/// <summary>A schema that has colours for milestones.</summary>
public interface IMilestoneColorDataProvider
{
    /// <summary>
    /// Null when the schema has no milestone block set.
    /// </summary>
    MilestoneColorData? GetMilestoneColorData();
}

[Authored]
public class BasePromoWidgetColorSchema : UIColorSchema
{
    public LabelFontData? Headline, Description;
    /// <summary>
    /// Empty until authored, so check the length before taking an entry by index.
    /// </summary>
    public StripedBackgroundColorData[] BackgroundColorsData = [];
}

[Authored]
public class PromotionWidgetColorSchema : BasePromoWidgetColorSchema
{
    public DiscountBadgeColorData? DiscountBadgeColorData;
    public TimerColorData? TimerColorData;
    public LabelFontData? PriceFontData, InspectFontData, RibbonFontData;
    public Color PurchaseDisplayBackgroundColor, RibbonBackgroundColor;
}

/// <summary>
/// Inherits the fields of PromotionWidgetColorSchema but is looked up under its own class, so a
/// search for that one does not find it.
/// </summary>
[Authored]
public sealed class PromotionMixedContentWidgetColorSchema : PromotionWidgetColorSchema
{
    public ThumbnailColorData? ThumbnailColorData;
    public RewardLayoutColorData[] RewardLayoutData = [];
}

[Authored]
public sealed class CurrencySaleWidgetColorSchema : BasePromoWidgetColorSchema
{
    public Color BannerBg, BannerText, PurchasedBannerBg, PurchasedBannerText, ProductText, DiscountProductText, CrossingOut, PurchaseDisplayBackgroundColor, HeadlineText, DescriptionText;
    public LabelFontData? PriceFontData, InspectFontData;
    public TimerColorData? TimerColorData;
}

/// <summary>
/// Derives from UIColorSchema directly, so it has no headline, description or list of backgrounds.
/// The Owned fields are the counterparts for an item the player has.
/// </summary>
[Authored]
public sealed class PromotionSingleItemWidgetColorSchema : UIColorSchema
{
    public RewardContainerColorData? RewardColorData;
    public LabelFontData? PriceFontData, LabelOwnedFontData;
    public StripedBackgroundColorData? BgColorData, OwnedBgColorData;
    public Color PriceRibbonColor, OwnedRibbonColor;
}

[Authored]
public sealed class ChallengeWidgetColorSchema : UIColorSchema, IMilestoneColorDataProvider
{
    /// <summary>
    /// Several receivers share this schema: header, score, tier, city tour and milestone. A changed
    /// colour can show in more than one of them; SecondaryText, for one, colours labels in both the
    /// header and the city tour widget. Only StripedBackgroundColor starts white, the others clear.
    /// </summary>
    public Color BackgroundColor, StripedBackgroundColor = Color.White, GlowColor, BubbleBackgroundColor, SecondaryText, ScoreBg, ScoreText, BottomBannerBgTop, BottomBannerBgBottom;
    public LabelFontData? PrimaryText, ClaimRewardText;
    public TimerColorData? TimerColorData;
    public MilestoneColorData? ChallengeIcon;
    public ChallengeTierColorData? ChallengeTierColorData;
    public ChallengeEventWidgetColorData? EventListColorData;

    /// <summary>
    /// Hands out the block itself and not a copy, so a change to it changes the schema.
    /// </summary>
    public MilestoneColorData? GetMilestoneColorData() => ChallengeIcon;
}

[Authored]
public sealed class CalendarWidgetColorSchema : UIColorSchema
{
    public BackgroundLabelColorData? TopRibbonHeader, CompletedOverlay;
    public Color BodyText = new(0, 0, 0), MenuButtonBackground = new(0, 0, 1);
    /// <summary>
    /// Each entry is for one SkinState. If two have the same State,
    /// SkinnedRewardWidgetColorReceiver takes the first.
    /// </summary>
    public SkinRewardColorData[] MegaReward = [], RegularReward = [];
}

[Authored]
public sealed class ModularBackgroundColorSchema : UIColorSchema
{
    /// <summary>
    /// Both rays start as white at a quarter of full alpha.
    /// </summary>
    public Color Background = new(0, 0, 1), Glow = Color.White, Rays = new(1, 1, 1, 0.25f), Rays_02 = new(1, 1, 1, 0.25f);

    /// <summary>None: as the screen has it.</summary>
    public Sprite? GlowSprite;
}
