using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Launch;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Accounts.Privacy;

/// <summary>After the backend has deleted the player's data, the device follows.</summary>
public partial class DataProtectionManager
{
    /// <summary>Says so first. There is nothing to choose any more: however the game ends now, the next start begins anew.</summary>
    public void RequestFinishDeletionAction()
    {
        try { PlayersFolder.ForgetAtNextStart(AppFolders.Persistent); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            CrashReportWrapper.LogVantorException("The deletion could not be prepared on this device", e); // asked again at the next start
        }
        AppManagers.Analytics.LogEvent(new AccountDeletionDataEvent().Configure(AccountDeletionDataEvent.AccountDeletionComplete, AccountDeletionDataEvent.Confirmation, 1, 1));
        UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsMessage(
            AppManagers.Localization.GetString("ui.myData.title"),
            AppManagers.Localization.GetString("ui.myData.deletionComplete"),
            UIDialogWindowHelper.DefaultOKText, showCornerButton: false, UIDialogWindowResult.Positive, OnFinishDeletionAction));
    }

    /// <summary>The device gets a new account, with no links to any other.</summary>
    public async Task FinishDeletion()
    {
        SetConsent(ConsentStatus.Refused);
        AppManagers.Friends.Clear();
        Model?.ClearJobStatus();
        AppManagers.Profiles.Current.Identity.ClearNameAndProfilePicture();
        await AppManagers.Auth.DisconnectFromAllProviders(CancellationToken.None);
        await AppManagers.Auth.Delete(CancellationToken.None);
        await AppManagers.Auth.InitializeUser();
        await AppManagers.TopRun.FetchAndSetTournamentAsync(forceUpdate: true);
        _lastJobFound = null;
    }

    private void OnFinishDeletionAction(UIDialogWindowResult _) => ForgetAndRestart().LetGo();

    private async Task ForgetAndRestart()
    {
        ThinkingOverlay.Show();
        try { await FinishDeletion(); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("The player could not be signed out everywhere", e); } // and is forgotten here all the same
        finally { ThinkingOverlay.Hide(); }
        AppLifeCycle.Restart?.Invoke();
    }
}
