using MAVRO.App;
using MAVRO.Content;
using MAVRO.Foundation.Bus;
using MAVRO.Foundation.Systems;
using MAVRO.Menus.Home;
using MAVRO.Presentation.Characters;
using MAVRO.Run.GameModes;
using MAVRO.Run.Scoring;
using MAVRO.Runner.Character;
using MAVRO.UI.Controls;
using MAVRO.UI.Feedback;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;

namespace MAVRO.Run.Results;

/// <summary>
/// The result of a run, and the way on. What there is to celebrate comes first, one thing after the other; nobody can leave meanwhile.
/// </summary>
public sealed class EndRunSlice : Slice
{
    [Authored] private EndRunSequence _endRunSequence;
    [Authored] private RunnerPicture _runner;
    [Authored] private EndRunBanner _lowerBanner;

    /// <summary>Stamped beside the score after the best run so far.</summary>
    [Authored] private SceneObject? _newBest;

    /// <summary>Lies over everything while there is something to celebrate.</summary>
    [Authored] private SceneObject _inputBlocker;
    [Authored] private MAVROButton _homeButton, _playButton;
    private UIFeedbackQueue? _feedbackQueue;
    private CharacterGraphicsController? _awaitedRunner;

    public bool CanLeave => !_inputBlocker.Active;
    public bool IsShowingFeedback => _inputBlocker.Active;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _homeButton.OnClick += QuitButton_OnClicked;
        _playButton.OnClick += PlayButton_OnClicked;
        EventProvider.Game_StateEscapeInput.AddListener(QuitButton_OnClicked);
        _runner.Show();
        _lowerBanner.Refresh();
        _endRunSequence.Init();
        _feedbackQueue = BuildFeedbackChain();
        _inputBlocker.Active = _feedbackQueue.HasData;
        _feedbackQueue.Execute();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        _lowerBanner.Refresh();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _homeButton.OnClick -= QuitButton_OnClicked;
        _playButton.OnClick -= PlayButton_OnClicked;
        EventProvider.Game_StateEscapeInput.RemoveListener(QuitButton_OnClicked);
        _feedbackQueue?.Clear();
        _endRunSequence.KillSequence();
        StopWaiting();
    }

    private void QuitButton_OnClicked()
    {
        if (!CanLeave) return;
        AppManagers.Profiles.ExecuteRemoteSavePoint();
        (AppManagers.Scenes.GetInfo<MainMenuViewInfo>() ?? MainMenuViewInfo.AsDefault()).Load();
    }

    /// <summary>Waits until the runner is dressed.</summary>
    private void PlayButton_OnClicked()
    {
        if (!CanLeave || _awaitedRunner != null) return;
        var runner = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Graphics;
        if (runner is not { LoadingStatus: AssetLoadingStatus.Loading })
        {
            EventProvider.State_PlayerStartedRun.DispatchEvent();
            return;
        }
        ThinkingOverlay.Show();
        _awaitedRunner = runner;
        runner.OnLoadingDone += OnRunnerDressed;
    }

    private void OnRunnerDressed(bool _)
    {
        StopWaiting();
        EventProvider.State_PlayerStartedRun.DispatchEvent();
    }

    private void StopWaiting()
    {
        if (_awaitedRunner == null) return;
        _awaitedRunner.OnLoadingDone -= OnRunnerDressed;
        _awaitedRunner = null;
        ThinkingOverlay.Hide();
    }

    private UIFeedbackQueue BuildFeedbackChain()
    {
        _feedbackQueue?.Clear();
        var (chain, runs, missions) = (new UIFeedbackQueue(), AppManagers.CoreRunner, AppManagers.Missions);
        chain.OnDone += OnFeedbackDone;
        if (runs.RunSessionData.IsNewHighScore)
        {
            runs.RunSessionData.ResetNewHighscore();
            _newBest.OrNull()?.Active = true;
            if (AppManagers.Scenes.GetInfo<GameModeInfo>() is { LeaderboardsEnabled: true }) chain.Enqueue(new ShowViewWithCallbackUIFeedback(new(), ViewConfigIds.UiNewHighScoreView));
        }
        if (missions.IsActiveSetClaimable && GameContent.Library.Has("views/" + ViewConfigIds.UiMissionsOverlayView))
        {
            chain.Enqueue(new ShowViewWithCallbackUIFeedback(new(), ViewConfigIds.UiMissionsOverlayView));
            if (missions.CurrentMissionSetIndex < AppManagers.ScoreMultiplier.MaxMissionMultiplier - 1) chain.Enqueue(new FlyingScoreMultiplierUIFeedback(ScoreMultiplierType.PermanentMissionSetMultiplier, 1));
        }
        chain.Enqueue(new ShowLootboxViewUIFeedback());
        if (runs.HasSeenEndScreen) _endRunSequence.SkipToEnd();
        else chain.Enqueue(new EndRunSequenceUIFeedback(_endRunSequence));
        runs.HasSeenEndScreen = true;
        return chain;
    }

    private void OnFeedbackDone() => _inputBlocker.Active = false;
}
