/*
 * Lets the player request a copy or the deletion of their data and shows how far the request has
 * come. On opening the choice is shown at once, then the backend is asked for the state of an
 * earlier request, and UpdateVisuals draws the screen from _job. Requests go through a question
 * first and then through Ask, which covers the screen and turns failures into null. A finished
 * deletion is handed to DataProtectionManager. Each step of a deletion is also logged as a funnel.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Slices;
using static MAVRO.Analytics.Events.AccountDeletionDataEvent;

namespace MAVRO.Screens.Settings;

/// <summary>The player's data: a copy of it, or its end. What was asked for is shown until it is done.</summary>
public sealed class DataProtectionSlice : Slice
{
    /// <summary>
    /// The values of _jobRequestIndex, which says which toggle is chosen.
    /// </summary>
    private const int NothingChosen = -1, Copy = 0, Deletion = 1;

    [Authored] private MAVROButton _closeButton, _openReportButton, _requestButton;
    [Authored] private SceneObject _dataReadyContainer, _dataInProgressContainer, _deleteInProgressContainer, _grayedRequestButton;
    [Authored] private ToggleButton _requestDataCopyToggle, _deleteToggle;

    /// <summary>
    /// The last answer of the backend. Null means that there is no known request, because none was
    /// made or because asking failed, and the choice is offered.
    /// </summary>
    private DataProcessingJob? _job;
    private int _jobRequestIndex = NothingChosen;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;
    private static DataProtectionManager Protection => AppManagers.DataProtection;
    /// <summary>
    /// False also while there is no general game data.
    /// </summary>
    private static bool CanFetch => GameDataManager.Instance.General is { IsDataFetchSupported: true };

    public override void PrepareShow()
    {
        base.PrepareShow();
        _jobRequestIndex = NothingChosen;
        ListenWhileShown(_requestButton.OnClick, OnRequestAction);
        ListenWhileShown(_openReportButton.OnClick, OnOpenReport);
        ListenWhileShown(_closeButton.OnClick, OnClose);
        ListenForBack(OnClose);
        // Added at each showing, so PrepareHide has to take them off again, or a second showing
        // would call them twice.
        _requestDataCopyToggle.OnToggle += OnDownloadToggle;
        _deleteToggle.OnToggle += OnDeleteToggle;
        // ShowOnly hides the choice together with the states, so ShowChoice has to come after it.
        ShowOnly(null);
        ShowChoice();
        // Not waited for: the choice can be seen meanwhile, and UpdateVisuals draws again when the
        // status is known.
        RequestStatus().LetGo();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _requestDataCopyToggle.OnToggle -= OnDownloadToggle;
        _deleteToggle.OnToggle -= OnDeleteToggle;
    }

    private static void LogFunnel(string type, string subType, int step, int steps) => AppManagers.Analytics.LogEvent(new AccountDeletionDataEvent().Configure(type, subType, step, steps));

    private static void LogCancelFunnel(string type, string subType, int steps) => AppManagers.Analytics.LogEvent(new AccountDeletionDataEvent().Configure(type, subType, steps));

    /// <summary>
    /// The message has a single button and no corner, so the answer isn't looked at. That it was
    /// closed is the last of the four steps.
    /// </summary>
    private static void OnRequestConfirmation(UIDialogWindowResult answer) => LogFunnel(AccountDeletion, Confirmation, 4, 4);

    private static void Tell(string key, Action<UIDialogWindowResult>? callback = null) =>
        Navigation.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
            Text("title"), Text(key), UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, callback));

    private static string Text(string key) => AppManagers.Localization.GetString("ui.myData." + key);

    /// <summary>None where the backend can't be asked, or refuses.</summary>
    private static async Task<DataProcessingJob?> Ask(Func<Task<DataProcessingJob?>> request)
    {
        // While the overlay shows, OnClose does nothing, so a request can't be left halfway by the
        // close button. The finally takes it away after a failure too.
        ThinkingOverlay.Show();
        try { return await request(); }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("The backend could not be asked about the player's data", e);
            return null;
        }
        finally { ThinkingOverlay.Hide(); }
    }

    // Like a pair: the chosen one stays chosen when it is pressed again.
    private void OnDownloadToggle(bool _) => Choose(Copy);
    private void OnDeleteToggle(bool _) => Choose(Deletion);

    private void Choose(int request)
    {
        _jobRequestIndex = request;
        UpdateToggles();
    }

    private void UpdateToggles()
    {
        // Both are set from the index, whatever the press did to them. With Copy the first is on
        // and the second off, and with NothingChosen both are off.
        _requestDataCopyToggle.SilentToggle(_jobRequestIndex == Copy);
        _deleteToggle.SilentToggle(_jobRequestIndex == Deletion);
        // The real button is switched through its parent. It and the gray one take turns, so
        // exactly one of them is visible as long as there is a choice.
        _requestButton.SceneObject.Parent!.Active = _jobRequestIndex != NothingChosen;
        _grayedRequestButton.Active = _jobRequestIndex == NothingChosen;
    }

    private void ShowChoice()
    {
        _deleteToggle.SceneObject.Active = true;
        // A copy is offered only where fetching is supported; deletion doesn't depend on that.
        _requestDataCopyToggle.SceneObject.Active = CanFetch;
        UpdateToggles();
    }

    /// <summary>What became of the request, in place of the choice.</summary>
    private void ShowOnly(SceneObject? state)
    {
        _requestDataCopyToggle.SceneObject.Active = _deleteToggle.SceneObject.Active = _requestButton.SceneObject.Parent!.Active = _grayedRequestButton.Active = false;
        // With null no container matches and all three are hidden.
        foreach (var container in (SceneObject[])[_dataReadyContainer, _dataInProgressContainer, _deleteInProgressContainer]) container.Active = container == state;
    }

    private async Task RequestStatus()
    {
        var consent = AppManagers.Profiles.Current.DataConsent;
        // The backend is asked only if the profile remembers a request. Otherwise _job stays as it
        // is and the screen is drawn from that.
        var hasAsked = consent != null && (consent.HasJobStatus(DataProtectionJobStatus.AskForDownload) || consent.HasJobStatus(DataProtectionJobStatus.AskForDeletion));
        if (hasAsked) _job = await Ask(Protection.GetStatus);
        if (this.IsAlive()) UpdateVisuals();
    }

    private void UpdateVisuals()
    {
        // A finished deletion has no container: it falls to null here and is dealt with in the
        // switch below. A copy needs nothing beyond its container and has no case there.
        ShowOnly(_job switch
        {
            { Kind: DataProcessingJobKind.Assemble, State: DataProcessingJobState.Done } => _dataReadyContainer,
            { Kind: DataProcessingJobKind.Assemble, State: DataProcessingJobState.Queued } => _dataInProgressContainer,
            { Kind: DataProcessingJobKind.Delete, State: DataProcessingJobState.Queued } => _deleteInProgressContainer,
            _ => null
        });
        switch (_job)
        {
            case null:
                // The first of four steps is logged when the choice is offered, the first of two
                // when a deletion is already waiting.
                LogFunnel(AccountDeletion, AccountDeletionDataEvent.Settings, 1, 4);
                ShowChoice();
                break;
            case { Kind: DataProcessingJobKind.Delete, State: DataProcessingJobState.Queued }:
                LogFunnel(AccountDeletionPending, AccountDeletionDataEvent.Settings, 1, 2);
                break;
            case { Kind: DataProcessingJobKind.Delete, State: DataProcessingJobState.Done }:
                // The screen is left before the deletion is finished, since it has nothing more to
                // show.
                Navigation.GoBack();
                Protection.RequestFinishDeletionAction();
                break;
        }
    }

    /// <summary>The small button is the one that goes on.</summary>
    private void OnRequestAction()
    {
        if (_jobRequestIndex == NothingChosen) return;
        var isDeletion = _jobRequestIndex == Deletion;
        if (isDeletion) LogFunnel(AccountDeletion, Confirmation, 2, 4);
        // Cancel is passed as the first button and proceeding as the second, with Positive as the
        // result of the corner. So Positive means no here, and both handlers go on at any other
        // answer.
        Navigation.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
            Text("areYouSure"), Text(isDeletion ? "deleteDataConfirmation" : "requestCopyConfirmation"), UIDialogWindowHelper.DefaultCancelText, Text("proceed"),
            showCornerButton: false, UIDialogWindowResult.Positive, isDeletion ? OnExecuteDeleteRequest : OnExecuteDownloadRequest));
    }

    private void OnExecuteDownloadRequest(UIDialogWindowResult answer)
    {
        // The other way round than in SettingsSlice, where Positive is the yes. Whoever swaps the
        // buttons of the question has to turn this test too.
        if (answer != UIDialogWindowResult.Positive) RequestDownload().LetGo();
    }

    private async Task RequestDownload()
    {
        _job = await Ask(Protection.RequestDownload);
        if (!this.IsAlive()) return;
        // Null is a failure here. The screen is left first and the message is queued after it.
        if (_job == null)
        {
            Navigation.GoBack();
            Tell("dataError");
            return;
        }
        // A copy that is ready at once needs no word about waiting; UpdateVisuals shows the
        // container for it straight away.
        if (_job.State == DataProcessingJobState.Queued) Tell("requestMayTakeTime");
        UpdateVisuals();
    }

    private void OnExecuteDeleteRequest(UIDialogWindowResult answer)
    {
        if (answer != UIDialogWindowResult.Positive) RequestDeletion().LetGo();
    }

    private async Task RequestDeletion()
    {
        // Logged before the backend is asked, so step three counts those who agreed, also when the
        // request then fails.
        LogFunnel(AccountDeletion, ProceedConfirmation, 3, 4);
        _job = await Ask(Protection.RequestDeletion);
        // Tested before asking whether the slice is alive: Tell is static, so the player hears of
        // the failure even if this screen has gone.
        if (_job == null)
        {
            Tell("dataError");
            return;
        }
        // If the screen has gone already, going back would close another one.
        if (this.IsAlive()) Navigation.GoBack();
        // A pending deletion is finished at once. Otherwise the player is told to wait, and
        // closing that message logs step four.
        if (Protection.HasAnyDeletionJobPending) Protection.RequestFinishDeletionAction();
        else Tell("requestMayTakeTime", OnRequestConfirmation);
    }

    private void OnOpenReport()
    {
        // Without a job or an address the press does nothing.
        if (_job?.Url is not { Length: > 0 } address) return;
        Protection.CleanJobStatus();
        DataCopy.Open(address);
    }

    private void OnClose()
    {
        if (ThinkingOverlay.IsShowing) return;
        // A cancel is logged only where the choice was open. Leaving while a known job is shown
        // isn't giving up a request.
        if (_job == null) LogCancelFunnel(AccountDeletion, Cancel, 4);
        Navigation.GoBack();
    }
}

/// <summary>Hides the ways to the player's data where there is nobody to ask, and in the middle of a run.</summary>
public sealed class DataProtectionUIVisibility : Component
{
    /// <summary>
    /// Decided once, at creation. Without general game data it is hidden as well.
    /// </summary>
    protected override void OnCreated() => SceneObject.Active = GameDataManager.Instance.General is { IsDataProtectionSupported: true } && !AppManagers.CoreRunner.IsInActiveRun;
}
