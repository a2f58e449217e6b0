/*
 * Plays the result of a race week in steps that the player taps through. PrepareShow takes the
 * TopRunResult from the navigation context, fills in the words and copies the medal model.
 * DismissOverlay starts the celebration, which leads to NextStep after four seconds, or sooner
 * through SpeedUp; Close then hands the rewards to the reward views. _currentTime holds the start
 * of the present step, from which SpeedUp and Close measure their delays. How far the screen has
 * got is told by which objects are active, and GoOn and NextStep rely on that.
 */
using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Presentation.Menus;
using MAVRO.Run.Results;
using MAVRO.Screens.Backgrounds;
using MAVRO.Screens.Purchase;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Screens.RoofRace;

/// <summary>
/// Travels with the navigation context, so IsOver outlasts one showing of the slice and PrepareShow
/// can read it when the screen comes back.
/// </summary>
public sealed class GetResultStateInfo : StateInfo
{
    public TopRunResult? Result { get; init; }

    /// <summary>Seen to the end: what comes back between two prizes shows nothing but the sky.</summary>
    public bool IsOver { get; set; }
}

/// <summary>How a week of racing ended: a high five with the courier, then the medal turns to the front. Who won none gets a postmark.</summary>
public sealed class GetResultSlice : Slice
{
    public const string WeekKey = "ui.toprun.week", NoRewardsKey = "ui.toprun.topRunUnranked";

    /// <summary>In real seconds: the cheer, and the medal's turn.</summary>
    public const float ApproximateAnimationTime = 4, AnimationLength = 2.5f;
    public const float MedalTargetScale = 110, MedalVerticalOffset = 200, FlashMidPoint = 0.95f;

    /// <summary>How high the medal bobs, and how much of its curve it passes in a second.</summary>
    public const float MedalUndulateEvaluatorMultiplier = 100, MedalUndulateEvaluationSpeed = 0.3f;
    private const string CountryKey = "ui.toprun.countryWeek", FromKey = "ui.toprun.bronzeFrom";

    [Authored] private Label _score;
    [Authored] private RichTextLocalized _weekNumber, _rankingText, _countryText;
    [Authored] private MenuCharacter _character;
    [Authored] private RunnerPicture _characterPicture;
    [Authored] private SceneObject _characterGroup, _ground;

    /// <summary>Waits for the high five.</summary>
    [Authored] private SceneObject _overlay, _tapToHighFiveText;
    [Authored] private SceneObject _firstStepSpeedUpButton, _tapToCloseOverlay;
    [Authored] private SceneObject _textGroup, _objectFlairsGroup, _countryGroup, _checkMark, _stars;
    [Authored] private RichTextLocalized _encouragementLabel;
    [Authored] private Transform _medalRoot;
    [Authored] private TopRunBracketVisuals _bracketVisuals;
    [Authored] private ModularBackgroundWidget? _modularBackgroundWidget;
    [Authored] private KeyCurve _medalRotationCurve = KeyCurve.Linear, _medalUndulateCurve = KeyCurve.Linear;
    [Authored] private ImageLoader _countryFlagImageLoader;
    [Authored] private Color _alphaColor = Color.White;

    /// <summary>In real seconds, before a tap counts.</summary>
    [Authored] private float _dismissDelayTime = 1, _speedupDelayTime = 0.3f;

    /// <summary>
    /// _showMedal says whether a medal model was copied, and picks what NextStep reveals. _spedUp
    /// tells the waiting Celebrate that the step is done.
    /// </summary>
    private bool _showMedal, _spedUp;
    private float _medalUndulationEvaluator, _currentTime;
    private Vector3 _medalRotation;
    private Tween? _medalTween;
    private List<RewardItemData>? _pendingRewards;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public override void PrepareShow()
    {
        base.PrepareShow();
        // Without a result there is nothing to show, so the screen asks to go back before anything
        // is set up.
        if (NavigationContext?.TryGet<GetResultStateInfo>(out var info) != true || info?.Result is not { } result)
        {
            AppLegacyLoggers.Instance.UI.Warning("No State Info given to GetResultSlice. Closing immediately");
            Navigation.QueueGoBackNavigation();
            return;
        }
        _modularBackgroundWidget.OrNull()?.Initialize(NavigationContext);
        Set(false, _textGroup, _objectFlairsGroup, _tapToCloseOverlay, _stars);
        Set(!info.IsOver, _characterGroup, _ground, _overlay);
        // Coming back between prizes, the screen needs only its background. Stopping here also
        // keeps it from copying a second medal and from listening for the back key.
        if (info.IsOver) return;
        ListenForBack(GoOn);
        _pendingRewards = result.Rewards;
        ShowWords(result);
        // The bracket may have no config or the config no model; either way _showMedal is false
        // and NextStep shows the check mark and the encouragement.
        _showMedal = _bracketVisuals.FindBracketConfig(result.BracketId)?.MedalModelTemplate?.Copy(_medalRoot.SceneObject) != null;
        _characterPicture.Show();
    }

    public override void UpdateSlice()
    {
        base.UpdateSlice();
        // At 0.3 a second one pass of the curve takes about 3.3 seconds, then it starts again at
        // 0. Unscaled time keeps the medal bobbing while game time stands still.
        _medalUndulationEvaluator += MedalUndulateEvaluationSpeed * VantorTime.unscaledDeltaTime;
        if (_medalUndulationEvaluator >= 1) _medalUndulationEvaluator = 0;
        // A curve value of 0.5 puts the medal at 200 + 0.5 * 100 = 250.
        var height = MedalVerticalOffset + _medalUndulateCurve.At(_medalUndulationEvaluator) * MedalUndulateEvaluatorMultiplier;
        _medalRoot.LocalPosition = _medalRoot.LocalPosition with { Y = height };
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        // The tween keeps writing to the medal, so it must not run on once the slice hides.
        _medalTween?.Kill();
    }

    [Authored]
    public void DismissOverlay()
    {
        Set(false, _overlay, _tapToHighFiveText);
        Set(true, _firstStepSpeedUpButton, _stars);
        // The delay in SpeedUp counts from here, so a quick second tap on the high five doesn't
        // skip the celebration.
        _currentTime = VantorTime.unscaledTime;
        _character.TriggerTopRunCelebration();
        Run(Celebrate());
    }

    [Authored]
    public void SpeedUp()
    {
        if (VantorTime.unscaledTime - _currentTime < _speedupDelayTime) return;
        _firstStepSpeedUpButton.Active = false;
        NextStep();
        // Celebrate is still waiting and reads this when it wakes.
        _spedUp = true;
    }

    /// <summary>On to the prizes, which the player has got already.</summary>
    [Authored]
    public void Close()
    {
        // NextStep restarted the clock, so a tap meant to speed things up can't close the screen
        // before the result was seen.
        if (VantorTime.unscaledTime - _currentTime < _dismissDelayTime) return;
        _tapToCloseOverlay.Active = false; // one tap is enough
        _medalTween?.Kill();
        // Set before closing, because this screen may be uncovered between two prizes and
        // PrepareShow then has to find it.
        NavigationContext!.Get<GetResultStateInfo>()!.IsOver = true;
        if (_pendingRewards == null) PopupCloser.Close(NavigationContext);
        else PopupCloser.CloseAfterRewards(NavigationContext, views => views?.ShowMultipleRewardViews(_pendingRewards, RewardPlacement.TopRunResult));
    }

    private static void Set(bool active, params ReadOnlySpan<SceneObject> objects)
    {
        foreach (var one in objects) one.Active = active;
    }

    /// <summary>The back key does what a tap would.</summary>
    private void GoOn()
    {
        // What is active picks the step: the high five first, then closing, then speeding up. The
        // delays of SpeedUp and Close hold for the key too, and with none of the three active it
        // does nothing.
        if (_overlay.Active) DismissOverlay();
        else if (_tapToCloseOverlay.Active) Close();
        else if (_firstStepSpeedUpButton.Active) SpeedUp();
    }

    private void ShowWords(TopRunResult result)
    {
        var (texts, group) = (AppManagers.Localization, AppManagers.TopRun.ActiveTopRun);
        _score.Text = result.Score.ToFormattedNumber();
        _weekNumber.SetText(() => texts.FormatString(WeekKey, result.Week));
        // The bracket is named only when it brought rewards; a null or empty list reads as
        // unranked.
        var key = result.Rewards is { Count: > 0 } ? AppManagers.TopRun.GetBracketName(result.BracketId) : NoRewardsKey;
        _rankingText.SetText(() => texts.GetString(key));
        _countryText.SetText(() => texts.FormatString(CountryKey, LocalizationHelper.GetCountryName(result.CountryID ?? ""), result.Week));
        _countryFlagImageLoader.Request(CountryPicture.NameOf(result.CountryID), null);
        var first = group?.SortedBracketIds.FirstOrDefault(bracket => _bracketVisuals.FindBracketConfig(bracket)?.MedalModelTemplate != null);
        // first is the first bracket in sorted order that has a medal model. Without an active
        // race, or when the count of places is zero, the line stays empty.
        _encouragementLabel.SetText(() => group?.GetPlacesDownTo(first ?? "") is > 0 and var places ? texts.FormatString(FromKey, places) : "");
    }

    private IEnumerator<Wait> Celebrate()
    {
        yield return Wait.RealSeconds(ApproximateAnimationTime);
        if (!_spedUp) NextStep();
    }

    /// <summary>Once: the courier makes room.</summary>
    private void NextStep()
    {
        // The group is switched off below, so a second call stops here and can't restart the medal
        // or the delay for closing.
        if (_alphaColor.A <= FlashMidPoint || !_characterGroup.Active) return;
        _currentTime = VantorTime.unscaledTime;
        Set(false, _characterGroup, _ground, _firstStepSpeedUpButton);
        Set(true, _textGroup, _tapToCloseOverlay);
        // Without a medal the flairs and the country stay hidden, and the check mark and the
        // encouragement take their place.
        Set(_showMedal, _objectFlairsGroup, _countryGroup, _medalRoot.SceneObject);
        Set(!_showMedal, _checkMark, _encouragementLabel.SceneObject);
        if (_showMedal) BringMedalToFront();
    }

    private void BringMedalToFront()
    {
        _medalTween?.Kill();
        // Puts the medal at scale 0 before the tween's first step, so it can't appear for a moment
        // at the size it had.
        Turn(0);
        // The slice is passed in as the target, so both lambdas can be static and capture nothing.
        // Being unscaled, the turn takes 2.5 real seconds whatever the speed of the game.
        _medalTween = Tween.To(this, static _ => 0f, static (slice, value) => slice.Turn(value), 1f, AnimationLength).Unscaled();
    }

    /// <summary>
    /// With a linear curve, progress 0.5 gives scale 55 and an angle of 180 + 180 = 360; progress 1
    /// gives 110 and 540, a full turn from the start.
    /// </summary>
    private void Turn(float progress)
    {
        _medalRoot.LocalScale = new(MedalTargetScale * progress);
        _medalRoot.LocalAngles = _medalRotation with { Y = 180 + _medalRotationCurve.At(progress) * 360 };
    }
}
