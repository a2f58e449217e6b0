/*
 * Paints parts of widgets from blocks of colours. Each receiver holds the graphics of one part,
 * and its Paint spreads the fields of the block over them with the inherited helpers. Blocks can
 * also be nested or chosen: SkinnedRewardWidgetColorReceiver picks one by state and hands its
 * inner blocks to other receivers, and MilestoneColorReceiver takes one from a schema or from its
 * authored default. The inherited _data keeps a block between calls, which the choice by state
 * relies on.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;

namespace MAVRO.UI.Schemas;

/// <summary>
/// The background takes a plain colour, the label a LabelFontData, which carries colour and letter
/// style together.
/// </summary>
public sealed class BackgroundLabelColorReceiver : BlockColorReceiver<BackgroundLabelColorData>
{
    [Authored] private Image? _background;
    [Authored] private Label? _label;

    protected override string Complaint => " [BackgroundLabelColorData] Attempt to apply color data that is NULL";

    protected override void Paint(BackgroundLabelColorData data)
    {
        ApplyColor(_background, data.BackgroundColor);
        ApplyFontStyle(_label, data.TextColor);
    }
}

/// <summary>
/// One badge may consist of several images and labels: the images share Background, the labels
/// share DiscountText.
/// </summary>
public sealed class DiscountBadgeColorReceiver : BlockColorReceiver<DiscountBadgeColorData>
{
    [Authored] private Image[] _bg = [];
    [Authored] private Label[] _discountTexts = [];

    protected override string Complaint => " [DiscountBadgeColorData] Attempt to apply color data that is NULL";

    protected override void Paint(DiscountBadgeColorData data)
    {
        ApplyColors(_bg, data.Background);
        ApplyColors(_discountTexts, data.DiscountText);
    }
}

/// <summary>
/// Both labels go through ApplyColor and not ApplyFontStyle, since TimerColorData holds plain
/// colours and no letter style.
/// </summary>
public sealed class TimerColorReceiver : BlockColorReceiver<TimerColorData>
{
    [Authored] private Image? _bg;
    [Authored] private Image[] _animatedImages = [];
    [Authored] private Label? _timerText, _endsInText;

    protected override string Complaint => " [TimerColorData] Attempt to apply color data that is NULL";

    protected override void Paint(TimerColorData data)
    {
        ApplyColor(_bg, data.Background);
        ApplyColors(_animatedImages, data.ClockColor);
        ApplyColor(_timerText, data.TimeColor);
        ApplyColor(_endsInText, data.EndsInTimeColor);
    }
}

/// <summary>
/// Has no Complaint of its own, so the one of the base class holds.
/// </summary>
public sealed class RewardContainerColorReceiver : BlockColorReceiver<RewardContainerColorData>
{
    [Authored] private Label? _rewardName;

    protected override void Paint(RewardContainerColorData data) => ApplyFontStyle(_rewardName, data.RewardNameFontColor);
}

public sealed class StripedBackgroundColorReceiver : BlockColorReceiver<StripedBackgroundColorData>
{
    [Authored] private Image? _borderOutline, _borderShadowBottom, _borderShadowLeft, _borderShadowRight, _borderHighlightTop, _backgroundShadow, _baseColorBg, _glowBg;
    [Authored] private GradientImageEffect? _gradientBg;
    [Authored] private Image[] _stripesBg = [];
    [Authored] private SquareRepeatImageEffect? _stripesFX;

    protected override string Complaint => " [StripedBackgroundColorData] Attempt to apply color data that is NULL";

    protected override void Paint(StripedBackgroundColorData data)
    {
        ApplyColor(_borderOutline, data.Outline);
        ApplyColor(_borderShadowBottom, data.ShadowBottom);
        ApplyColor(_borderShadowLeft, data.ShadowLeft);
        ApplyColor(_borderShadowRight, data.ShadowRight);
        ApplyColor(_borderHighlightTop, data.HighlightTop);
        ApplyColor(_backgroundShadow, data.backgroundShadow);
        ApplyGradients(_gradientBg, data.GradientTop, data.GradientBottom);
        ApplyColor(_glowBg, data.Glow);
        ApplyColors(_stripesBg, data.Stripes);
        // Stripes may be drawn by images, by a repeating effect or by both, and one colour serves
        // them all. The effect is set directly here, so it needs its own check that it exists.
        if (_stripesFX.IsAlive()) _stripesFX.Color = data.Stripes;
    }
}

/// <summary>For the calendar: the colours follow the state of the day.</summary>
public sealed class SkinnedRewardWidgetColorReceiver : BlockColorReceiver<SkinRewardColorData>
{
    [Authored] private StripedBackgroundColorReceiver? _defaultBackgroundReceiver;
    [Authored] private UIElementColorReceiver? _labelDisplayReceiver;
    [Authored] private Label? _bodyText;
    [Authored] private Image? _overlay;

    protected override string Complaint => " [SkinRewardColorData] Attempt to apply color data that is NULL";

    /// <summary>Without a block for the state, the last one stays.</summary>
    public override void ApplyStateColorData(StateColorData[] data, SkinState currentState)
    {
        // The first block with the wanted state wins. With blocks for Past and Current, a call
        // with Locked finds none, so _data stays and the block before is painted again. A block
        // that matches but is not a SkinRewardColorData sets _data to null, and the next line then
        // leaves the colours as they are.
        if (Array.Find(data, block => block.State == currentState) is { } block) _data = block as SkinRewardColorData;
        // Also the way out when no block has matched yet: the widget keeps its authored colours.
        if (_data == null) return;
        ApplyReceiverData(_defaultBackgroundReceiver, _data.BackgroundColorData);
        ApplyReceiverData(_labelDisplayReceiver, _data.BackgroundLabelColorData);
        ApplyFontStyle(_bodyText, _data.TextColorData);
        ApplyColor(_overlay, _data.OverlayColor);
    }

    /// <summary>
    /// Paints the same four targets as ApplyStateColorData, but from the block it is given. A new
    /// field in SkinRewardColorData has to be added in both places.
    /// </summary>
    protected override void Paint(SkinRewardColorData data)
    {
        _defaultBackgroundReceiver.OrNull()?.ApplyColorData(data.BackgroundColorData);
        _labelDisplayReceiver.OrNull()?.ApplyColorData(data.BackgroundLabelColorData);
        ApplyFontStyle(_bodyText, data.TextColorData);
        ApplyColor(_overlay, data.OverlayColor);
    }
}

public sealed class MilestoneColorReceiver : BlockColorReceiver<MilestoneColorData>
{
    [Authored] private Image? _iconBrackground;
    [Authored] private GradientImageEffect? _iconBackgroundGradient;
    [Authored] private MilestoneColorData? _defaultColorData;

    /// <summary>Of a challenge. One that nobody knows changes nothing.</summary>
    public override void ApplySchema(string? schemaId)
    {
        // No id means the authored default. With an unknown id a widget that is used again keeps
        // the colours of its last challenge; call ApplyDefaultColors first if that is not wanted.
        if (string.IsNullOrEmpty(schemaId)) ApplyDefaultColors();
        else if (GetSchema<ChallengeWidgetColorSchema>(schemaId) is { } schema) ApplySchema(schema);
    }

    public override void ApplySchema(UIColorSchema? schema)
    {
        // The test is for the interface, so a schema of another class will do if it implements it.
        // ChallengeWidgetColorSchema gives its ChallengeIcon. Null fails the test too, and is
        // logged with an empty id.
        if (schema is IMilestoneColorDataProvider provider) ApplyColorData(provider.GetMilestoneColorData());
        else Base.Logging.EngineLog.Error($"schema {schema?.ID} is not a MilestoneColorData provider");
    }

    public void ApplyDefaultColors() => ApplyColorData(_defaultColorData);

    protected override void Paint(MilestoneColorData data)
    {
        ApplyColor(_iconBrackground, data.BgColor);
        ApplyGradients(_iconBackgroundGradient, data.BgGradientTop, data.BgGradientBottom);
    }
}
