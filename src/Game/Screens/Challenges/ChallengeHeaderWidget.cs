/*
 * Shows the head of a challenge, from just its picture up to title, time, points and a bar to the
 * next prize. Initialize stores the challenge and passes it to the score widget, then
 * UpdateVisuals fills what is to be seen, so they have to be called in that order. GetIconId and
 * GetScore are the points where a subclass differs: the revive head reads its score from the
 * milestones of the running scene. The score widget keeps its own reference to the challenge and
 * may open the rules as early as Initialize.
 */
using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Run.Milestones;
using MAVRO.Screens.ItemVisuals;
using MAVRO.UI.Controls;
using MAVRO.UI.Schemas;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Challenges;

/// <summary>The head of a challenge: its city, its name, the time that is left and the points so far.</summary>
public class ChallengeHeaderWidget : Component
{
    [Authored] private ImageLoader _iconLoader;
    [Authored] private SceneObject _headlineParent;
    [Authored] private RichTextLocalized _headline;
    [Authored] private RichTextLocalized? _subTitleText;
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] private ChallengeHeaderScoreWidget? _scoreWidget;
    [Authored] private ChallengeHeaderWidgetColorSchemaReceiver? _colorSchemaReceiver;

    /// <summary>For a head that also tells the way to the next prize.</summary>
    [Authored] private ProgressBar? _bar;
    [Authored] private Label? _barText;
    [Authored] private ModularRewardWidget? _nextReward;

    private ChallengeInstanceData? _challengeInstance;

    /// <param name="challenge">Without one, only the last picture is left.</param>
    public virtual void Initialize(ChallengeInstanceData? challenge)
    {
        _challengeInstance = challenge;
        _scoreWidget.OrNull()?.Initialize(challenge);
        ChallengeUIHelper.Paint(_colorSchemaReceiver, challenge);
    }

    /// <param name="showElements">Off: only the picture.</param>
    public void UpdateVisuals(bool showElements)
    {
        var challenge = _challengeInstance;
        // The &= also turns showElements off when there is no challenge, so the lines below need
        // only the one flag, and IsRunning is never asked about null.
        _headlineParent.Active = showElements &= challenge != null;
        _scoreWidget.OrNull()?.ShowPlayerScore(showElements);
        _timeIndicator.OrNull()?.SceneObject.Active = showElements && AppManagers.Challenges.IsRunning(challenge!);
        if (challenge == null) return;
        // End time and picture are set even with the elements off, because the picture is what
        // remains then.
        _timeIndicator.OrNull()?.SetTargetTime(challenge.EndDate);
        _iconLoader.Request(GetIconId(challenge));
        if (!showElements) return;
        // The function holds the local challenge, not the field, so a later Initialize doesn't
        // change this text until UpdateVisuals runs again.
        _headline.SetText(() => ChallengeUIHelper.GetChallengeTitle(challenge));
        _subTitleText.OrNull()?.SetText(() => ChallengeUIHelper.GetChallengeSubTitle(challenge));
        if (_bar.IsAlive()) ShowNextPrize(challenge);
    }

    /// <summary>Other words in place of the challenge's own.</summary>
    public void SetWords(string headlineKey, string subTitleKey)
    {
        // UpdateVisuals writes the same two texts when it shows the elements, so call this after
        // it or the words are lost.
        _headline.SetText(() => AppManagers.Localization.GetString(headlineKey));
        _subTitleText.OrNull()?.SetText(() => AppManagers.Localization.GetString(subTitleKey));
    }

    protected override void OnUpdate()
    {
        // Reads the end date anew on each update, so a change to it reaches the clock without
        // another UpdateVisuals.
        if (_challengeInstance != null) _timeIndicator.OrNull()?.SetTargetTime(_challengeInstance.EndDate);
    }

    protected virtual string GetIconId(ChallengeInstanceData challenge) => ChallengeUIHelper.GetHeaderIconId(challenge);
    /// <summary>
    /// Feeds the bar and its text only; the points in the score widget come straight from
    /// CurrentScore.
    /// </summary>
    protected virtual long GetScore(ChallengeInstanceData challenge) => challenge.CurrentScore.Value;

    /// <summary>The last one where nothing is left to reach.</summary>
    private void ShowNextPrize(ChallengeInstanceData challenge)
    {
        var (tiers, score) = (challenge.GetCurrentRewards(), GetScore(challenge));
        // Takes the first tier strictly above the score, which relies on tiers in rising order.
        // With tiers at 100, 300 and 600, a score of 100 leads to 300, and 700 finds none and
        // falls back on 600. Without tiers the bar stays as it was.
        if ((tiers.Find(tier => tier.RequiredScore > score) ?? tiers.LastOrDefault()) is not { } next) return;
        // The cast avoids whole-number division, the inner Max a division by zero, and Min stops
        // the bar at full: 150 of 300 gives 0.5, 700 of 600 gives 1.
        _bar!.SetValueNormalized(Math.Min(1, score / (float)Math.Max(1, next.RequiredScore)), updateImmediately: true);
        _bar.UpdateVisualsImmediate();
        _barText.OrNull()?.Text = ChallengeUIHelper.GetProgressText(score, next.RequiredScore);
        // A tier without rewards leaves the widget with the prize it showed before.
        if (next.Rewards is [var reward, ..]) _nextReward.OrNull()?.SetData(AppManagers.Rewards.GetAvailableReward(reward));
    }
}

/// <summary>After a crash: what this run has brought so far.</summary>
public sealed class ChallengeReviveHeaderWidget : ChallengeHeaderWidget
{
    /// <summary>
    /// Prefers the challenge's own icon and takes the header picture only where there is no UI data
    /// or its icon is null.
    /// </summary>
    protected override string GetIconId(ChallengeInstanceData challenge) => AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID)?.Icon ?? base.GetIconId(challenge);

    protected override long GetScore(ChallengeInstanceData challenge)
    {
        var milestones = (AppManagers.Scenes.Current as IMilestoneSource)?.MilestoneProviders;
        // Looks for the first milestone of this very challenge that the run hasn't reached yet.
        var ahead = milestones?.FirstOrDefault(provider => provider.Data.ChallengeID == challenge.ChallengeID && !provider.IsReached);
        // The milestone tells how much is missing, so the score is worked back from it: a target
        // of 500 with 120 to go gives 380.
        if (ahead != null) return ahead.Data.Target - ahead.GetDifference();
        // With no milestone ahead, the score is at least that of the last tier. ShowNextPrize then
        // finds no higher tier, falls back on the last one and draws a full bar.
        return Math.Max(challenge.CurrentScore.Value, challenge.GetCurrentRewards().LastOrDefault()?.RequiredScore ?? 0);
    }
}

/// <summary>The player's points, and the way to the rules. Those open by themselves the first time that a challenge is seen.</summary>
public sealed class ChallengeHeaderScoreWidget : Component
{
    private const string TotalKey = "ui.challenge.totalScore", BestKey = "ui.run.highScore";

    [Authored] private RichTextLocalized? _scoreTypeText;
    [Authored] private NumberLocalized _playerScore;
    [Authored] private MAVROButton? _infoButton;
    [Authored] private UIElementColorReceiver? _colorSchema;

    private ChallengeInstanceData? _challengeInstance;

    public void Initialize(ChallengeInstanceData? challenge)
    {
        // Has to be set before ShowInfo below, which reads the field and does nothing while it is
        // null.
        _challengeInstance = challenge;
        _infoButton.OrNull()?.SceneObject.Active = challenge != null;
        ChallengeUIHelper.Paint(_colorSchema, challenge);
        if (challenge == null || !AppManagers.Challenges.ShouldShowChallengeFTUE(challenge)) return;
        ShowInfo();
        AppManagers.Challenges.MarkChallengeFTUEAsSeen(challenge);
    }

    public void ShowPlayerScore(bool showElements)
    {
        SceneObject.Active = showElements;
        if (!showElements || _challengeInstance is not { } challenge) return;
        _playerScore.SetValue(challenge.CurrentScore.Value);
        // A challenge won in a single run shows its points as a best score; other kinds show them
        // as a total.
        _scoreTypeText.OrNull()?.SetText(() => AppManagers.Localization.GetString(challenge.SuccessBehaviour == ChallengeSuccessBehaviour.SingleRun ? BestKey : TotalKey));
    }

    protected override void OnCreated()
    {
        // Added once at creation. ShowInfo looks up the challenge at the click, so a new
        // Initialize needs no new listener.
        if (_infoButton.IsAlive()) _infoButton.OnClick.Add(ShowInfo);
    }

    private void ShowInfo()
    {
        if (_challengeInstance != null) ChallengeUIHelper.ShowHowToPlay(_challengeInstance);
    }
}
