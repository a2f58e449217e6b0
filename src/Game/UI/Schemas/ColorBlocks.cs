/*
 * Holds the colours of widgets as plain data, without any logic. Schemas are put together from
 * these blocks, and the receivers read them when they paint. Most blocks derive from ColorData so
 * that receivers can take them through ApplyColorData; LabelFontData does not, and goes to labels
 * through ApplyFontStyle. Field initializers are the colours a block has until its author sets
 * others.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;

namespace MAVRO.UI.Schemas;

// Colours that belong together. One that is left out is clear, and hides what it would have coloured.

/// <summary>How a widget of the calendar or a shop stands.</summary>
public enum SkinState { None, Current, Past, Locked, Owned, InProgress, Collect }

[Authored] public abstract class ColorData;

/// <summary>The colours of a widget in one state.</summary>
[Authored]
public class StateColorData : ColorData
{
    /// <summary>
    /// None is the first value of the enum, so a block whose State was not set matches None.
    /// </summary>
    public SkinState State;
    public bool UseAsDefault;
}

/// <summary>The colour and the style of a text.</summary>
[Authored]
public sealed class LabelFontData
{
    public Color TextColor = Color.White;
    public LetterStyle? FontMaterial;
}

/// <summary>
/// As a StateColorData it can stand in the arrays that SkinnedRewardWidgetColorReceiver searches by
/// State.
/// </summary>
[Authored]
public sealed class SkinRewardColorData : StateColorData
{
    public StripedBackgroundColorData? BackgroundColorData;
    public BackgroundLabelColorData? BackgroundLabelColorData;
    public LabelFontData? TextColorData;
    public Color OverlayColor;
}

[Authored]
public sealed class BackgroundLabelColorData : ColorData
{
    public Color BackgroundColor;
    public LabelFontData? TextColor;
}

[Authored]
public sealed class DiscountBadgeColorData : ColorData
{
    /// <summary>
    /// The initializer belongs to DiscountText alone; Background starts clear.
    /// </summary>
    public Color Background, DiscountText = Color.White;
}

[Authored]
public sealed class MilestoneColorData : ColorData
{
    public Color BgColor, BgGradientTop, BgGradientBottom;
}

[Authored]
public sealed class RewardContainerColorData : ColorData
{
    public LabelFontData? RewardNameFontColor;
}

[Authored]
public sealed class RewardLayoutColorData : ColorData
{
    public Color BaseColor;
    public LabelFontData? LabelFontColor;
}

[Authored]
public sealed class StripedBackgroundColorData : ColorData
{
    /// <summary>
    /// Only HighlightTop, backgroundShadow, Stripes and Glow have start values here. The outline,
    /// the other shadows and both gradient colours start clear.
    /// </summary>
    public Color Outline, ShadowBottom, ShadowLeft, ShadowRight, HighlightTop = Color.White, backgroundShadow = new(0, 0, 0), GradientTop, GradientBottom, Stripes = Color.White, Glow = Color.White;
}

[Authored]
public sealed class ThumbnailColorData : ColorData
{
    /// <summary>
    /// ThumbnailColorReceiver uses all of these, ThumbnailsContainerColorReceiver only BaseColor
    /// and TextFontData.
    /// </summary>
    public Color BaseColor, GradientTop, GradientBottom, Glow;
    public LabelFontData? TextFontData;
}

[Authored]
public sealed class TimerColorData : ColorData
{
    public Color Background, TimeColor, EndsInTimeColor, ClockColor;
}

[Authored]
public sealed class ChallengeTierColorData : ColorData
{
    public Sprite? ProgressBarOverlaySprite;
    /// <summary>
    /// The fill starts as a green, about 91, 204, 51 of 255. The overlay colour starts clear, so a
    /// sprite alone does not make the overlay visible.
    /// </summary>
    public Color ProgressBarOverlayColor, ProgressBarFillColor = new(0.3571784f, 0.8018868f, 0.2004717f);
}

[Authored]
public sealed class ChallengeEventWidgetColorData : ColorData
{
    public Color ScoreTypeBg, RewardsInfoBg, LockedOverlay, LockedInfoBg;
    public StripedBackgroundColorData? WidgetBgColorData;
}
