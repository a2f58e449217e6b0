using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Challenges.Data;
using MAVRO.Content.Localization;
using MAVRO.Economy.Purchases;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>Between two stages: when the next one opens, and the way round waiting. Or that all are done.</summary>
public sealed class NextStageWidget : Component
{
    private const string StageKey = "ui.challenge.stage", StageReadyKey = "ui.challengeCity.stage_ready";

    [Authored] private SceneObject _completed, _gated, _nextStageIndicator;
    [Authored] private RichTextLocalized _nextStageIndicatorLabel, _label, _stageLabel;
    [Authored] private StageKites _stages;
    [Authored] private MAVROButton _skipButton;
    [Authored] private PriceDisplay _priceDisplay;
    [Authored] private UITimeIndicator _timeIndicator;
    [Authored] private Transform _animationTarget;
    [Authored] private float _animationLength = 0.7f, _animationDelay = 0.8f;
    [Authored] private KeyCurve? _moveAnimationCurve, _fadeAnimationCurve;

    private ChallengeInstanceData _challengeInstance = null!;
    private Action? _onSkipStage;
    private Currency _price = new();
    private DateTime _endTime;
    private bool _animating;

    private int NextStage => _challengeInstance.LastSeenGroupId + 2;

    /// <param name="onSkipStage">The next stage is open.</param>
    public void Initialize(ChallengeInstanceData challenge, Action onSkipStage)
    {
        (_challengeInstance, _onSkipStage) = (challenge, onSkipStage);
        var (isComplete, now) = (challenge.IsCompleteAndClaimed(), AppCore.Time.ClientLocalTime);
        var left = challenge.GetNextGroupRemainingTime(now);
        (_completed.Active, _gated.Active) = (isComplete, !isComplete && left > TimeSpan.Zero);
        if (_gated.Active) ShowWait(now, left);
        else if (!isComplete) ProceedToNextStage();
    }

    /// <summary>While the next stage flies in, only its own end hides it.</summary>
    public void Deactivate(bool fromAnimation)
    {
        if (_animating && !fromAnimation) return;
        _animating = SceneObject.Active = false;
    }

    protected override void OnCreated() => _skipButton.OnClick.Add(Skip);

    protected override void OnUpdate()
    {
        _timeIndicator.SetTargetTime(_endTime);
        if (_gated.Active && AppCore.Time.ClientLocalTime >= _endTime) ProceedToNextStage();
    }

    /// <summary>The price stays as it was when the player came.</summary>
    private void ShowWait(DateTime now, TimeSpan left)
    {
        var (stage, all) = (NextStage, _challengeInstance.GetHighestGroupId() + 1);
        _endTime = now + left;
        _stages.Show(stage, all);
        _stageLabel.SetText(() => AppManagers.Localization.FormatString(StageKey, stage));
        _label.SetText(() => AppManagers.Localization.FormatString(StageReadyKey, stage, all));
        var common = GameDataManager.Instance.Challenges?.Common;
        _price = new()
        {
            CurrencyType = common?.SkipStageCurrency?.CurrencyType ?? CurrencyType.Keys,
            Value = common?.SkipStageConfiguration?.Convert((float)left.TotalSeconds) ?? 1
        };
        _priceDisplay.SetPrice(_price);
    }

    private void Skip()
    {
        if (_gated.Active) AppManagers.Challenges.SkipStage(_price, OnSkipResult);
    }

    private void OnSkipResult(PurchaseEventData result)
    {
        if (result.Status == PurchaseStatus.Success) ProceedToNextStage();
        else if (result.MissingCurrency is { } missing) Purse.OfferMissing(missing);
    }

    private void ProceedToNextStage()
    {
        var stage = NextStage;
        _gated.Active = false;
        _nextStageIndicatorLabel.SetText(() => AppManagers.Localization.FormatString(StageKey, stage));
        _animating = _nextStageIndicator.Active = true;
        var canvas = _nextStageIndicator.Get<CanvasGroup>()!;
        (canvas.Alpha, _nextStageIndicator.Transform.LocalPosition) = (1, default);
        new Sequence(this).Append(_nextStageIndicator.Transform.MoveTo(_animationTarget.Position, _animationLength).After(_animationDelay).With(_moveAnimationCurve))
            .Join(canvas.FadeTo(0, _animationLength).After(_animationDelay).With(_fadeAnimationCurve)).Unscaled().OnComplete(() =>
            {
                _nextStageIndicator.Active = false;
                Deactivate(fromAnimation: true);
            });
        if (AppManagers.Challenges.IncreaseChallengeGroup(_challengeInstance)) _onSkipStage.Raise();
    }
}
