using MAVRO.Ads.Interstitials;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Content;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Notices.Popups;
using MAVRO.Presentation.Characters;
using MAVRO.Run.GameModes;
using MAVRO.Run.Scoring;
using MAVRO.Runner.Character;
using MAVRO.Screens.Home;
using MAVRO.Screens.Popups;
using MAVRO.Screens.Rankings;
using MAVRO.Screens.Rewards;
using MAVRO.Screens.RoofRace;
using MAVRO.UI.Controls;
using MAVRO.UI.Feedback;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;

namespace MAVRO.Run.Results;

/// <summary>
/// The result of a run, how it stands beside those of others, and the way on. What there is to celebrate comes first, one thing after the other; nobody can leave meanwhile.
/// </summary>
public sealed partial class EndRunSlice : TabbedSlice
{
    private const float PageTime = 0.16f;

    [Authored] private EndRunSequence _endRunSequence;
    [Authored] private EndRunInterstitialsControl _interstitialControl;
    [Authored] private RunnerPicture _runner;
    [Authored] private EndRunBanner _lowerBanner;
    [Authored] private NextRivalWidget? _nextRival;

    /// <summary>Of the rival after the first runs, which have no offers above it.</summary>
    [Authored] private Vector2 _rivalPlace;

    /// <summary>Banner and rival. They move up where nothing stands between them and the season.</summary>
    [Authored] private Rect? _belowCoinOffer;
    [Authored] private TopRunPanel _topRunTab;
    [Authored] private LeaderboardsPanel _leaderboardsTab;

    /// <summary>All but the sky. It waits out of sight while a new best run has its moment.</summary>
    [Authored] private CanvasGroup? _page;

    /// <summary>Stamped beside the score once that is counted, after the best run so far.</summary>
    [Authored] private SceneObject? _newBest;

    /// <summary>What new players are told, one after a run.</summary>
    [Authored] private FTUEPopupItem[] _firstLetters = [];

    /// <summary>Lies over everything while there is something to celebrate.</summary>
    [Authored] private SceneObject _inputBlocker;
    [Authored] private MAVROButton _homeButton, _playButton, _boostsButton, _continueButton;
    private UIFeedbackQueue? _feedbackQueue;
    private CharacterGraphicsController? _awaitedRunner;
    private bool _isWaitingToTell;

    public bool CanLeave => !_inputBlocker.Active;
    public bool IsShowingFeedback => _inputBlocker.Active;

    /// <summary>Other ways to play keep none.</summary>
    private static bool IsNewBest => AppManagers.CoreRunner.RunSessionData.IsBest && AppManagers.Scenes.GetInfo<GameModeInfo>() is { LeaderboardsEnabled: true };

    private static bool HasOneWayOn => GameDataManager.Instance.General?.EndRunGroup == GeneralData.EndRunGroupContinue;

    public override void PrepareShow()
    {
        base.PrepareShow();
        LayOutControls();
        _runner.Show();
        _runner.ShowStars(AppManagers.ScoreMultiplier.GetSelectedCharacterMultiplier() > 0);
        RefreshOffers();
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, RefreshOffers);
        _endRunSequence.Init();
        _feedbackQueue = BuildFeedbackChain();
        _inputBlocker.Active = _feedbackQueue.HasData;
        TellUnlessCovered();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        RefreshOffers();
        _topRunTab.UpdateWhenEnabled();
        _leaderboardsTab.UpdateWhenEnabled();
        if (_isWaitingToTell) TellUnlessCovered();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        AdManager.Instance.OnAnyAdClosed.Remove(StartRun);
        _feedbackQueue?.Clear();
        _endRunSequence.KillSequence();
        StopWaiting();
    }

    /// <summary>A prize of the missions has this screen made anew below them: nobody would see the count.</summary>
    private void TellUnlessCovered()
    {
        _isWaitingToTell = UIManager.Instance?.NavigationManager is { } navigation && navigation.CurrentViewContext != NavigationContext;
        if (!_isWaitingToTell) _feedbackQueue!.Execute();
    }

    private void BoosterButton_OnClicked()
    {
        if (IsReadyToLeave()) UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiBoostsPopupView, null);
    }

    private void LayOutControls()
    {
        var challenge = Challenge;
        _homeButton.SceneObject.Active = _playButton.SceneObject.Active = !HasOneWayOn && challenge == null;
        _continueButton.SceneObject.Active = HasOneWayOn;
        if (challenge != null) LayOutChallengeControls(challenge);
        _boostsButton.SceneObject.Active = !HasOneWayOn && GameContent.Library.Has("views/" + ViewConfigIds.UiBoostsPopupView);
        ListenWhileShown(_homeButton.OnClick, QuitButton_OnClicked);
        ListenWhileShown(_continueButton.OnClick, challenge == null ? QuitButton_OnClicked : HandleTryToTravel);
        ListenWhileShown(_playButton.OnClick, PlayButton_OnClicked);
        ListenWhileShown(_boostsButton.OnClick, BoosterButton_OnClicked);
        if (challenge != null || !HasOneWayOn) ListenForBack(OnEscape); // the one way on is to be read
    }

    private void RefreshOffers()
    {
        _lowerBanner.Refresh();
        if (Challenge != null) ChooseOffer();
        else if (EndRunCoinWidget.HasOffers) _belowCoinOffer.OrNull()?.AnchoredPosition = new(0, _coinOffer.SceneObject.Get<EndRunCoinWidget>()!.FreeHeight);
        if (!_nextRival.IsAlive()) return;
        _nextRival.Refresh();
        if (!EndRunCoinWidget.HasOffers) ((Rect)_nextRival.Transform).AnchoredPosition = _rivalPlace;
    }

    private void OnEscape()
    {
        if (!CanLeave) return; // it may have been meant for the popup before
        if (Challenge != null) HandleTryToTravel();
        else QuitButton_OnClicked();
    }

    /// <summary>Nobody has to watch the count: a button ends it. What comes after it still comes, and may keep the player here.</summary>
    private bool IsReadyToLeave()
    {
        if (!_endRunSequence.IsCounting) return CanLeave;
        _endRunSequence.Finish();
        return CanLeave && IsOnTop;
    }

    private void QuitButton_OnClicked()
    {
        if (!IsReadyToLeave()) return;
        AppManagers.Profiles.ExecuteRemoteSavePoint();
        (AppManagers.Scenes.GetInfo<MainMenuViewInfo>() ?? MainMenuViewInfo.AsDefault()).Load();
    }

    /// <summary>Whoever was borrowed for this run may stay: that is asked first.</summary>
    private void PlayButton_OnClicked()
    {
        if (!IsReadyToLeave() || _awaitedRunner != null) return;
        if (AskForCrew()) return;
        var isAsked = AppManagers.Popups.TryShowSpecific(PopupType.BuyTrialItems, PopupPlacement.EndRun, new BuyTrialItemData(FindAndPlayAgain));
        if (!isAsked) StartWhenDressed();
    }

    /// <summary>After a purchase this screen may be another one.</summary>
    private static void FindAndPlayAgain() =>
        UIManager.Instance?.NavigationManager.SliceManager.ActiveSlices.OfType<EndRunSlice>().FirstOrDefault()?.StartWhenDressed();

    /// <summary>Waits until the runner is dressed.</summary>
    private void StartWhenDressed()
    {
        var runner = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Graphics;
        if (runner is not { LoadingStatus: AssetLoadingStatus.Loading })
        {
            RunAgain();
            return;
        }
        ThinkingOverlay.Show();
        _awaitedRunner = runner;
        runner.OnLoadingDone.Add(OnRunnerDressed);
    }

    private void OnRunnerDressed(bool _)
    {
        StopWaiting();
        RunAgain();
    }

    /// <summary>After a film, for those players who get one here.</summary>
    private void RunAgain()
    {
        _interstitialControl.SetRequestedReRun(true);
        var getsFilm = GameDataManager.Instance.General?.EndRunGroup == GeneralData.EndRunGroupReRunInterstitial;
        if (getsFilm && _interstitialControl.AttemptShowInterstitial()) AdManager.Instance.OnAnyAdClosed.Add(StartRun);
        else StartRun();
    }

    private void StartRun()
    {
        AdManager.Instance.OnAnyAdClosed.Remove(StartRun);
        EventProvider.State_PlayerStartedRun.DispatchEvent();
    }

    private void StopWaiting()
    {
        if (_awaitedRunner == null) return;
        _awaitedRunner.OnLoadingDone.Remove(OnRunnerDressed);
        _awaitedRunner = null;
        ThinkingOverlay.Hide();
    }

    private UIFeedbackQueue BuildFeedbackChain()
    {
        _feedbackQueue?.Clear();
        var (chain, runs, missions) = (new UIFeedbackQueue(), AppManagers.CoreRunner, AppManagers.Missions);
        chain.OnDone += OnFeedbackDone;
        _interstitialControl.SetRequestedReRun(false);
        chain.Enqueue(new InterstitialUIFeedback(_interstitialControl));
        if (runs.RunSessionData.IsNewHighScore)
        {
            runs.RunSessionData.ResetNewHighscore();
            if (IsNewBest)
            {
                var moment = new StateInfoWithCallbacks();
                moment.OnClose += ShowPage;
                if (_page.IsAlive()) (_page.Alpha, _runner.Enabled) = (0, false);
                chain.Enqueue(new ShowViewWithCallbackUIFeedback(moment, ViewConfigIds.UiNewHighScoreView));
            }
        }
        if (missions.IsActiveSetClaimable && GameContent.Library.Has("views/" + ViewConfigIds.UiMissionsOverlayView))
        {
            chain.Enqueue(new ShowViewWithCallbackUIFeedback(new(), ViewConfigIds.UiMissionsOverlayView));
            if (missions.CurrentMissionSetIndex < AppManagers.ScoreMultiplier.MaxMissionMultiplier - 1)
                chain.Enqueue(new FlyingScoreMultiplierUIFeedback(ScoreMultiplierType.PermanentMissionSetMultiplier, 1));
        }
        chain.Enqueue(new ShowLootboxViewUIFeedback());
        if (runs.HasSeenEndScreen) _endRunSequence.SkipToEnd();
        else chain.Enqueue(new EndRunSequenceUIFeedback(_endRunSequence));
        if (!AppManagers.Popups.HasOpenedSinceRun && Array.Find(_firstLetters, popup => popup.ShouldShow()) is { } popup)
        {
            chain.Enqueue(new ShowFTUEItemUIFeedback(popup, new() { OnOpen = AppManagers.Popups.NotePopup })); // a parcel before it has this screen made anew
        }
        return chain;
    }

    private void ShowPage()
    {
        _runner.Enabled = true;
        if (_page.IsAlive() && _page.Alpha < 1) Tween.To(_page, static page => page.Alpha, static (page, value) => page.Alpha = value, 1, PageTime).Unscaled();
    }

    private void OnFeedbackDone()
    {
        ShowPage();
        _inputBlocker.Active = false;
        if (IsNewBest) _newBest.OrNull()?.Active = true;
        if (!AppManagers.Popups.HasOpenedSinceRun) AppManagers.Popups.GetEligiblePopups(PopupPlacement.EndRun).TryOpenFirstOfPlacement(PopupPlacement.EndRun);
    }
}
