using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Base.Ads;
using MAVRO.Base.Logging;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;

namespace MAVRO.UI.Root;

/// <summary>Does what the current view says when the back key, on a keyboard Escape, goes down.</summary>
public sealed class AndroidBackHandler(NavigationManager navigationManager, InteractionBlocker interactionBlocker)
{
    private static readonly Log _logger = new(LogChannels.Engine("AndroidBackHandler", LogLevel.Error | LogLevel.Warning)); // settings may let it tell more

    /// <summary>Whoever covers the whole window asks here not to be gone back from, as adverts and the screens of the start and of journeys do.</summary>
    public static List<Func<bool>> Covers { get; } =
    [
        static () => AdManager.Instance.IsAdPlaying,
        static () => Stage.Current.IsLoading,
        static () => SceneLoading.Instance.Loading,
    ];

    /// <summary>Ends the program in good order. Set by the application shell.</summary>
    public static Action Quit { get; set; } = static () => Stage.Current.Quit();

    public void Update()
    {
        if (!IsBackKeyDown(navigationManager.HistoryStack is [.., { View.BackHandling: BackHandling.FirePauseEvent }])) return;
        if (!navigationManager.IsReadyForNavigation || interactionBlocker.ActiveState) return;
        if (ThinkingOverlay.IsShowing || Covers.Exists(static covers => covers())) return;
        if (navigationManager.CurrentView is not { } view) return;

        _logger.Info("AndroidBackHandler - Pressed");
        switch (view.BackHandling)
        {
            case BackHandling.FirePauseEvent: EventProvider.State_PlayerPausedRun.DispatchEvent(); break;
            case BackHandling.QuitApplication: ShowQuitDialog(); break;
            case BackHandling.FireAndroidBackEvent: EventProvider.Game_StateEscapeInput.DispatchEvent(); break;
            case BackHandling.NavigationGoBack: navigationManager.GoBack(); break;
        }
    }

    /// <summary>A gamepad's start button stops a run, too. Elsewhere it leads on.</summary>
    private static bool IsBackKeyDown(bool isInRun)
    {
        var keys = Stage.Current.Part<InputEvents>().Keys;
        for (var i = 0; i < keys.Count; i++)
        {
            if (keys[i] is { Key: Key.Back, IsDown: true, IsRepeat: false }) return true;
            if (isInRun && keys[i] is { Key: Key.Enter, IsDown: true, IsByPad: true }) return true;
        }
        return false;
    }

    private static void OnQuitDialogResult(UIDialogWindowResult result)
    {
        if (result == UIDialogWindowResult.Negative) Quit();
    }

    private void ShowQuitDialog()
    {
        var texts = AppManagers.Localization;
        navigationManager.QueueNavigation(ViewConfigIds.UiDialogWindowPopupView, UIDialogWindowStateInfo.AsChoice(
            texts.GetString("ui.common.quit"), texts.GetString("ui.shortTexts.quit"), texts.GetString("ui.common.stay"), texts.GetString("ui.common.quit"),
            showCornerButton: true, UIDialogWindowResult.Positive, OnQuitDialogResult));
    }
}
