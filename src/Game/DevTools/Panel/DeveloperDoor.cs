using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Base.Files;
using MAVRO.Content;
using MAVRO.DevTools.Runs;
using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Events;
using MAVRO.Track.Themes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.DevTools.Panel;

/// <summary>The one way to the tools of those who make the game: a key opens and closes the panel, anywhere. A run pauses first.</summary>
public sealed class DeveloperDoor : Component
{
    private const string StudioView = "ui_animation_previewer_view";
    private const float Patience = 1;

    [Authored] private Key _key = Key.F1;

    /// <summary>What is copied into each street.</summary>
    [Authored] private SceneObject _runTools;
    private SceneObject? _toolsInStreet;
    private double _askedUntil;

    private static NavigationManager? Navigation => UIManager.Instance?.NavigationManager;

    /// <summary>Into a game that has just been started.</summary>
    public static void Build()
    {
        DebugPanelBridge.GameInfoProvider = Describe;
        GameContent.Library.Get<SceneObject>("devtools/door").Copy(Stage.Current.Root);
        Console.WriteLine("F1 opens the tools, 0 the courier studio, F12 takes a picture of the window.");
    }

    protected override void OnUpdate()
    {
        BringToolsIntoStreet();
        if (_toolsInStreet.OrNull()?.Get<Canvas>() is { } labels) labels.Enabled = AppManagers.CoreRunner.IsInActiveRun;
        var keys = Stage.Current.Part<InputEvents>().Keys;
        for (var i = 0; i < keys.Count; i++)
            if (keys[i] is { IsDown: true, IsRepeat: false } key && key.Key == _key) Knock();
        if (_askedUntil <= Stage.Current.Clock.UnscaledTime) return;
        if (Navigation is not { IsReadyForNavigation: true, HasCurrentView: true, CurrentView.BackHandling: not BackHandling.FirePauseEvent } navigation) return;
        _askedUntil = 0;
        navigation.QueueNavigation(ViewConfigIds.UiDebugSettingsView, null);
    }

    private void BringToolsIntoStreet()
    {
        if (_toolsInStreet.IsAlive() || AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is not { StateMachine: not null } street) return;
        _toolsInStreet = _runTools.Copy(street.SceneObject);
    }

    private void Knock()
    {
        if (Navigation is not { HasCurrentView: true, CurrentView: { } view } navigation) return;
        if (navigation.CurrentViewId is ViewConfigIds.UiDebugSettingsView or StudioView)
        {
            navigation.QueueGoBackNavigation();
            return;
        }
        if (view.BackHandling == BackHandling.FirePauseEvent) EventProvider.State_PlayerPausedRun.DispatchEvent();
        _askedUntil = Stage.Current.Clock.UnscaledTime + Patience;
    }

    private static IEnumerable<(string, string)> Describe() =>
    [
        ("Version", AppCore.Version),
        ("Progress", AppFolders.Persistent),
        ("City", ThemeSystem.Instance.GetFeaturedOrBuiltInCityID()),
        ("Runs", $"{FPSTracker.TotalRuns}"),
    ];
}
