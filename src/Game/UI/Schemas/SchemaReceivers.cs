/*
 * Paints whole widgets from a colour schema. Receivers of the SchemaColorReceiver kind get the
 * schema itself in Paint. The two of the BlockColorReceiver kind override ApplySchema instead:
 * they look the schema up by id, paint what stands only in the schema, and pass one of its blocks
 * to ApplyColorData for the rest. Inner parts such as timers and backgrounds have receivers of
 * their own, which get their blocks from here.
 */
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;

namespace MAVRO.UI.Schemas;

public sealed class ChallengeHeaderWidgetColorSchemaReceiver : SchemaColorReceiver<ChallengeWidgetColorSchema>
{
    [Authored] private Image? _backgroundImage, _glow, _bubbleBackgroundImage, _beamsImage;
    [Authored] private Label? _headline, _secondaryHeadline;
    [Authored] private TimerColorReceiver? _timerColorReceiver;
    [Authored] private SquareRepeatImageEffect? _repeatngStripesImage;

    protected override void Paint(ChallengeWidgetColorSchema schema)
    {
        ApplyColor(_backgroundImage, schema.BackgroundColor);
        ApplyColor(_glow, schema.GlowColor);
        ApplyColor(_bubbleBackgroundImage, schema.BubbleBackgroundColor);
        ApplyColor(_beamsImage, schema.StripedBackgroundColor);
        ApplyFontStyle(_headline, schema.PrimaryText);
        // SecondaryText is a plain colour, so this label keeps its letter style, while the
        // headline above takes colour and style from PrimaryText.
        ApplyColor(_secondaryHeadline, schema.SecondaryText);
        ApplyReceiverData(_timerColorReceiver, schema.TimerColorData);
        // The beams and the repeating stripes share one colour. The effect is set without a
        // helper, so it needs the check that it exists.
        if (_repeatngStripesImage.IsAlive()) _repeatngStripesImage.Color = schema.StripedBackgroundColor;
    }
}

public sealed class ChallengeHeaderScoreWidgetColorSchemaReceiver : SchemaColorReceiver<ChallengeWidgetColorSchema>
{
    [Authored] private Label? _scoreText, _score;
    [Authored] private Image? _scoreBackground, _bottomBannerBackgroundTop, _bottomBannerBackgroundBottom;

    protected override void Paint(ChallengeWidgetColorSchema schema)
    {
        ApplyColor(_scoreText, schema.ScoreText);
        // Takes only the colour of PrimaryText, not its letter style. Without PrimaryText there is
        // no TextColor to read, and the score keeps the colour it has.
        if (schema.PrimaryText != null) ApplyColor(_score, schema.PrimaryText.TextColor);
        ApplyColor(_scoreBackground, schema.ScoreBg);
        ApplyColor(_bottomBannerBackgroundTop, schema.BottomBannerBgTop);
        ApplyColor(_bottomBannerBackgroundBottom, schema.BottomBannerBgBottom);
    }
}

public sealed class ChallengeTierColorSchemaReceiver : BlockColorReceiver<ChallengeTierColorData>
{
    [Authored] private Label? _claimText;
    [Authored] private Image? _progressBarFill, _progressBarOverlay;

    public override void ApplySchema(string? schemaId)
    {
        // An id without a schema changes nothing: claim text and progress bar keep their colours.
        if (GetSchema<ChallengeWidgetColorSchema>(schemaId) is not { } schema) return;
        // ChallengeTierColorData has no field for this label, so it is painted here. A direct call
        // of ApplyColorData leaves it alone.
        ApplyFontStyle(_claimText, schema.ClaimRewardText);
        ApplyColorData(schema.ChallengeTierColorData);
    }

    protected override void Paint(ChallengeTierColorData data)
    {
        ApplyColor(_progressBarFill, data.ProgressBarFillColor);
        ApplySprite(_progressBarOverlay, data.ProgressBarOverlaySprite);
        ApplyColor(_progressBarOverlay, data.ProgressBarOverlayColor);
    }
}

public sealed class CityTourWidgetColorReceiver : BlockColorReceiver<ChallengeEventWidgetColorData>
{
    [Authored] private TimerColorReceiver? _timerColorReceiver;
    [Authored] private StripedBackgroundColorReceiver? _widgetBgColorReceiver;
    [Authored] private Label? _headline, _secondaryHeadline;
    [Authored] private Image? _scoreTypeBg, _rewardsInfoBg, _lockedOverlay, _lockedInfoBg;

    public override void ApplySchema(string? schemaId)
    {
        // Stops before anything is painted, so an unknown id can't leave the widget half in new
        // colours.
        if (GetSchema<ChallengeWidgetColorSchema>(schemaId) is not { } schema) return;
        // The timer and the second headline get their colours from the schema, the rest from
        // EventListColorData in Paint. A caller that has only the block must colour these two
        // itself.
        _timerColorReceiver.OrNull()?.ApplyColorData(schema.TimerColorData);
        ApplyColor(_secondaryHeadline, schema.SecondaryText);
        ApplyColorData(schema.EventListColorData);
    }

    protected override void Paint(ChallengeEventWidgetColorData data)
    {
        ApplyColor(_scoreTypeBg, data.ScoreTypeBg);
        ApplyColor(_rewardsInfoBg, data.RewardsInfoBg);
        ApplyColor(_lockedOverlay, data.LockedOverlay);
        ApplyColor(_lockedInfoBg, data.LockedInfoBg);
        // The background is a block within the block. OrNull lets the call be skipped for a widget
        // that has no background receiver.
        _widgetBgColorReceiver.OrNull()?.ApplyColorData(data.WidgetBgColorData);
    }
}

/// <summary>
/// Uses the same receiver class twice, with a different block each: the ribbon at the top and the
/// overlay for a completed calendar. MegaReward and RegularReward are not painted here, because
/// their blocks depend on the state of a day.
/// </summary>
public sealed class CalendarWidgetColorReceiver : SchemaColorReceiver<CalendarWidgetColorSchema>
{
    [Authored] private BackgroundLabelColorReceiver? _backgroundLabelReceiver, _completedOverlayReceiver;
    [Authored] private Label? _bodyText;

    protected override void Paint(CalendarWidgetColorSchema schema)
    {
        ApplyReceiverData(_backgroundLabelReceiver, schema.TopRibbonHeader);
        ApplyColor(_bodyText, schema.BodyText);
        ApplyReceiverData(_completedOverlayReceiver, schema.CompletedOverlay);
    }
}

public sealed class ModularBackgroundColorReceiver : SchemaColorReceiver<ModularBackgroundColorSchema>
{
    [Authored] private Image? _background, _glow;
    [Authored] private SquareRepeatImageEffect? _rays, _rays_02;

    protected override string? Complaint => null;

    protected override void Paint(ModularBackgroundColorSchema schema)
    {
        ApplyColor(_background, schema.Background);
        ApplyColor(_glow, schema.Glow);
        // Colour and sprite of the glow are independent: a schema without a GlowSprite still
        // colours the sprite that the screen has.
        ApplySprite(_glow, schema.GlowSprite);
        // The rays are repeating effects and not images, but their colour goes through a helper
        // here, without a check in this method.
        ApplyColor(_rays, schema.Rays);
        ApplyColor(_rays_02, schema.Rays_02);
    }
}
