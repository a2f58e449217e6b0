using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Run.Milestones;
using MAVRO.UI.Schemas;

namespace MAVRO.Screens.Challenges;

/// <summary>When the run begins: what the next prize of the challenge takes. Then its sign shrinks, and the goals of the run take its place.</summary>
public sealed class ChallengeObjectiveBanner : Component
{
    private const string ForNextPrize = "ui.challenge.forNextPrize";

    [Authored] private RichTextLocalized _tipText, _forWhatText;
    [Authored] private CanvasGroup _canvasGroup, _textCanvasGroup;
    [Authored] private ImageLoader _iconLoader;
    [Authored] private Transform _icon;
    [Authored] private MilestoneColorReceiver? _colorReceiver;

    /// <summary>For a challenge without a text of its own.</summary>
    [Authored] private string _scoreKey = "ui.challenge.objective";

    /// <summary>Stands in the same place.</summary>
    [Authored] private MilestoneWidgetController? _ticker;
    [Authored] private float _fadeInDuration = 0.5f, _fadeOutDuration = 0.4f, _fromScale = 1.3f, _waitSeconds = 2, _waitToShowTickerSeconds = 0.2f, _iconScaleDuration = 0.3f;
    [Authored] private KeyCurve? _iconScaleCurve;

    private Tween? _course;

    /// <summary>Nothing happens where all prizes are reached.</summary>
    public void Show(ChallengeInstanceData challenge)
    {
        if (challenge.GetNextLockedRewardTier() is not { } next) return;
        var (ui, texts) = (AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID), AppManagers.Localization);
        var arguments = (AppManagers.Scenes.GetInfo<ChallengeInfo>()?.ChallengeUIDataProvider ?? new(challenge)).GetObjectiveBannerArguments(next.RequiredScore);
        _tipText.SetText(() => texts.FormatString(string.IsNullOrEmpty(ui?.ObjectiveBannerKey) ? _scoreKey : ui.ObjectiveBannerKey, [.. arguments]));
        _forWhatText.SetText(() => texts.FormatString(ForNextPrize, ChallengeUIHelper.GetChallengeTitle(challenge)));
        if (!string.IsNullOrEmpty(ui?.Icon)) _iconLoader.Request(ui.Icon);
        _colorReceiver.OrNull()?.ApplySchema(ui?.HeaderColorSchema);
        SceneObject.Active = true;
        Play();
    }

    /// <summary>At once, when the run is held up or has gone on without it.</summary>
    public void Hide()
    {
        if (!SceneObject.Active) return;
        _course?.Kill();
        _ticker.OrNull()?.Show();
        SceneObject.Active = false;
    }

    private void Play()
    {
        _ticker.OrNull()?.Hide();
        _canvasGroup.Alpha = 0;
        _textCanvasGroup.Alpha = 1;
        Transform.LocalScale = new(_fromScale);
        _icon.LocalScale = Vector3.One;
        _course = new Sequence(this)
            .Append(Transform.ScaleTo(1, _fadeInDuration)).Join(_canvasGroup.FadeTo(1, _fadeInDuration))
            .Interval(_waitSeconds)
            .Append(_icon.ScaleTo(0, _iconScaleDuration).With(_iconScaleCurve)).Join(_canvasGroup.FadeTo(0, _fadeOutDuration))
            .Join(new Sequence().Interval(_waitToShowTickerSeconds).Call(() => _ticker.OrNull()?.Show()))
            .Call(() => SceneObject.Active = false).Unscaled();
    }
}
