/*
 * Shows one milestone at a time: title, missing amount, and a face or icon. Populate ties the
 * widget to a provider, whose events then rewrite the number and fade the widget, and CleanUp
 * unties it again. CleanUp has to come before the next Populate, or the earlier provider keeps its
 * handlers. The title is given as a function that reads the current provider, so _provider is set
 * before it is handed over.
 */
using System.Text;
using MAVRO.Base.Components;
using MAVRO.Base.Texts;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Screens.Rankings;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Run.Milestones;

/// <summary>Says how much is missing to a milestone. It pales while the run comes no closer to it.</summary>
public class MilestoneTickerWidget : CacheBehavior
{
    [Authored] private RichTextLocalized _titleText;
    [Authored] private RichTextAutoSizeHelper? _autoSizedScoreText;
    [Authored] private MilestoneColorReceiver? _colorReceiver;
    [Authored] private ImageLoader? _iconLoader;
    [Authored] private SceneObject? _iconRoot;
    [Authored] private ProfileImageLoaderWidget? _face;
    [Authored] private CanvasGroup? _canvasGroup;
    [Authored] private KeyCurve _fadeCurve = KeyCurve.Linear;
    [Authored] private float _fadeDuration = 0.3f, _fadeAlpha = 0.5f;
    private readonly StringBuilder _text = new(8);
    private RunVariableMilestoneProvider? _provider;
    /// <summary>
    /// Differences are zero or more, so -1 makes the first PopulateScore write its number even when
    /// it equals the previous milestone's.
    /// </summary>
    private long _lastDifference = -1;
    private ValueTween<float>? _fade;
    /// <summary>
    /// Kept as fields so that the very delegates added in Populate are removed in CleanUp, without
    /// new ones for each milestone.
    /// </summary>
    private readonly Func<string> _title;
    private readonly Action _populateScore;
    private readonly Action<bool> _toggle;

    public MilestoneTickerWidget() => (_title, _populateScore, _toggle) = (() => _provider?.GetLocalizedTitle() ?? "", PopulateScore, Toggle);

    /// <summary>Gets the letters of their titles ready.</summary>
    public void Expect(IEnumerable<MilestoneProvider> providers)
    {
        foreach (var title in providers.Select(provider => provider.GetLocalizedTitle()).Distinct()) _titleText.GetTextObject()?.Expect(title);
    }

    public virtual void Populate(RunVariableMilestoneProvider provider)
    {
        (_provider, _lastDifference) = (provider, -1);
        _titleText.SetText(_title);
        var showsScore = provider.ShouldShowScore();
        _autoSizedScoreText.OrNull()?.SetVisible(showsScore);
        // Without a score neither event is followed, so such a milestone doesn't pale either.
        if (showsScore)
        {
            provider.OnMilestoneUpdated += _populateScore;
            provider.OnToggle += _toggle;
            PopulateScore();
        }
        // Comes after the handlers are added, or they would miss the state that the variable
        // reports here.
        provider.Initialize();
        ShowImage(provider);
    }

    public void CleanUp()
    {
        _iconLoader.OrNull()?.Clear();
        _face.OrNull()?.ReleaseImageLoad();
        _titleText.SetText(static () => "");
        // CleanUp may run repeatedly and before any Populate: the controller calls it each time it
        // looks for a milestone.
        if (_provider == null) return;
        _provider.OnMilestoneUpdated -= _populateScore;
        _provider.OnToggle -= _toggle;
        _provider = null;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CleanUp();
    }

    /// <summary>A rival's face, or the sign of what is to be reached.</summary>
    private void ShowImage(MilestoneProvider provider)
    {
        // An image id wins over a player: the face is used just where no id is given.
        var rival = string.IsNullOrEmpty(provider.GetImageID()) ? provider.GetPlayer() : null;
        _iconRoot.OrNull()?.Active = rival == null;
        _face.OrNull()?.SceneObject.Active = rival != null;
        if (rival != null) _face.OrNull()?.SetData(rival);
        else if (_iconLoader.IsAlive() && !string.IsNullOrEmpty(provider.GetImageID())) _iconLoader.Request(provider.GetImageID(), null);
        _colorReceiver.OrNull()?.ApplySchema(provider.Data.DisplayData.SchemaId);
    }

    private void PopulateScore()
    {
        var difference = _provider!.GetDifference();
        if (difference == _lastDifference) return;
        _lastDifference = difference;
        _text.CleanAndConcat(difference);
        _autoSizedScoreText.OrNull()?.SetRapidNumberText(_text);
    }

    private void Toggle(bool isCounting)
    {
        if (!_canvasGroup.IsAlive())
        {
            SceneObject.Active = isCounting;
            return;
        }
        // The tween is made once and then restarted with a new goal, 1 while counting and
        // _fadeAlpha while not.
        _fade ??= _canvasGroup.FadeTo(1, _fadeDuration);
        _fade.With(_fadeCurve).Unscaled();
        _fade.Restart(isCounting ? 1 : _fadeAlpha, _fadeDuration);
    }
}
