using MAVRO.App;
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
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

    private ChallengeInstanceData? _challengeInstance;

    public virtual void Initialize(ChallengeInstanceData challenge)
    {
        _challengeInstance = challenge;
        _scoreWidget.OrNull()?.Initialize(challenge);
    }

    /// <param name="showElements">Off: only the picture.</param>
    public void UpdateVisuals(bool showElements)
    {
        if (_challengeInstance is not { } challenge) return;
        _iconLoader.Request(ChallengeUIHelper.GetHeaderIconId(challenge));
        _headlineParent.Active = showElements;
        _scoreWidget.OrNull()?.ShowPlayerScore(showElements);
        _timeIndicator.OrNull()?.SceneObject.Active = showElements && AppManagers.Challenges.IsRunning(challenge);
        if (!showElements) return;
        _headline.SetText(() => ChallengeUIHelper.GetChallengeTitle(challenge));
        _subTitleText?.SetText(() => ChallengeUIHelper.GetChallengeSubTitle(challenge));
    }

    protected override void OnUpdate()
    {
        if (_challengeInstance != null) _timeIndicator.OrNull()?.SetTargetTime(_challengeInstance.EndDate);
    }
}

/// <summary>The player's points, and the way to the rules. Those open by themselves the first time that a challenge is seen.</summary>
public sealed class ChallengeHeaderScoreWidget : Component
{
    private const string ChallengeHowToPlay = "ui.event_info_popup.how_to_play", TotalKey = "ui.challenge.totalScore", BestKey = "ui.run.highScore";

    [Authored] private RichTextLocalized? _scoreTypeText;
    [Authored] private NumberLocalized _playerScore;
    [Authored] private MAVROButton? _infoButton;

    private ChallengeInstanceData? _challengeInstance;

    public void Initialize(ChallengeInstanceData challenge)
    {
        _challengeInstance = challenge;
        if (!AppManagers.Challenges.ShouldShowChallengeFTUE(challenge)) return;
        ShowInfo();
        AppManagers.Challenges.MarkChallengeFTUEAsSeen(challenge);
    }

    public void ShowPlayerScore(bool showElements)
    {
        SceneObject.Active = showElements;
        if (!showElements || _challengeInstance is not { } challenge) return;
        _playerScore.SetValue(challenge.CurrentScore.Value);
        _scoreTypeText?.SetText(() => AppManagers.Localization.GetString(challenge.SuccessBehaviour == ChallengeSuccessBehaviour.SingleRun ? BestKey : TotalKey));
    }

    protected override void OnCreated()
    {
        if (_infoButton.IsAlive()) _infoButton.OnClick += ShowInfo;
    }

    private void ShowInfo()
    {
        if (_challengeInstance is not { } challenge) return;
        var rows = AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID)?.InfoPopupItems ?? [];
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiInfoStandardPopupView,
            InfoPopupStateInfo.Build(ChallengeHowToPlay, ChallengeUIHelper.GetHeaderIconId(challenge), null, [.. rows.Select(row => new UI.Dialogs.InfoPopupItemData { TitleKey = row.TitleKey, TextKey = row.TextKey, Icon = row.Icon })]));
    }
}
