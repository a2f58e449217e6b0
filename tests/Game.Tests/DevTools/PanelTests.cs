/*
 * Drives the developer tools on a simulated stage: the mission panel, the animation previewer with
 * its picture capture and camera presets, and the frame rate tracker. The tests for missions and
 * pictures open a view with Open, find its parts with Get and let frames pass before they look,
 * since navigation and animation advance with the stage. Pictures go to a temporary folder.
 * Dispose closes the screens first, then renews the shared settings and deletes the folder.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Base.Configuration;
using MAVRO.Content;
using MAVRO.DevTools.Panel;
using MAVRO.DevTools.Runs;
using MAVRO.DevTools.Studio;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Window;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Missions.Sets;
using MAVRO.Presentation.Characters;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.DevTools;

/// <summary>The tools, as they stand on their screens.</summary>
public sealed class PanelTests : IDisposable
{
    private readonly ShippedScreens _screens = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-pictures-").FullName;

    /// <summary>
    /// The copy isn't kept: the tests reach the interface through UIManager.Instance and the stage.
    /// </summary>
    public PanelTests() => GameContent.Library.Get<SceneObject>("ui/root").Copy();

    [Fact]
    public void MissionsMoveOnInSteps()
    {
        AppManagers.Missions.InitializeMissions();
        Open(ViewConfigIds.UiDebugSettingsView);
        Get<DeveloperPanel>().HandleTabSelected(1);
        _screens.Run(2);
        // The mission lacks 500 of 5000, so that a single press has to finish it and progress has
        // to stop exactly at the goal.
        var mission = Household.Profile.Missions.ActiveMissions[0];
        (mission.Condition, mission.Goal, mission.Progress) = (MissionCondition.None, 5000, 4500);
        var row = Get<ActiveMissionDebugItem>();
        row.UpdateDisplay(mission);

        Press(row.SceneObject, "More");

        Assert.Equal((5000, true, MissionCompletion.Objective), (mission.Progress, mission.Completed, mission.CompletionType));
        Press(Get<DeveloperPanel>().SceneObject, "NextRound");
        Assert.Equal(1, AppManagers.Missions.CurrentMissionSetIndex);
        Press(Get<DeveloperPanel>().SceneObject, "LastRound");
        // The last round is bounded by the highest multiplier, not by a number of its own.
        Assert.Equal(AppManagers.ScoreMultiplier.MaxMissionMultiplier, AppManagers.Missions.CurrentMissionSetIndex);
    }

    [Fact]
    public void ACourierHoldsStillForAPicture()
    {
        // These settings are shared, so what is changed here lasts until Dispose fetches them
        // fresh.
        var wishes = Settings.Fetch<AnimationPreviewerSettings>();
        (wishes.Output, wishes.ResolutionWidth, wishes.ResolutionHeight) = (_folder, 96, 54);
        Open("ui_animation_previewer_view");
        var (player, camera) = (Get<AnimPreviewerPlayer>(), Get<ScreenCaptureController>());
        _screens.Until(() => player.IsPlayable);
        player.Init(_screens.Stage.Root.GetBelow<CharacterGraphics>()!, AnimPreviewerSelectorHelper.GetCharacterAnimationClip("pellor", "land")!); // a short one
        // An upright window, while the pictures are to be 96 by 54: their size must come from the
        // settings.
        _screens.Stage.Part<Screen>().Resize(90, 160);
        var frames = player.GetTotalFrames();
        player.SetAnimationToFrame(frames / 2);
        // Were the animation still playing, thirty frames would carry it away from the chosen one.
        _screens.Run(30);
        Assert.Equal(frames / 2, player.GetCurrentFrame());

        var ready = 0;
        camera.OnCaptureReady += () => ready++;
        camera.CaptureAnimation();
        // One pass more than there are frames. Each advances the stage and then draws it.
        for (var i = 0; i <= frames; i++)
        {
            _screens.Run(1);
            Snapshot.Take(_screens.Stage);
        }

        int Written() => Directory.GetFiles(_folder, "*.png").Length;
        // Files may still be on their way to the disk when the loop ends. Waiting for at least the
        // expected count lets the next check notice any surplus.
        Patience.Until(() => Written() >= frames, () => { });
        Assert.Equal((1, frames), (ready, Written()));
        // Numbers start at 0 and have four digits: of 12 frames the last would be 0011.
        var last = PictureFile.Read("", File.ReadAllBytes(Path.Combine(_folder, $"Default-Capture_Frame_{frames - 1:D4}.png")));
        Assert.Equal((96, 54), (last.Width, last.Height));
    }

    [Fact]
    public void APlaceOfTheCameraIsFoundAgain()
    {
        var (wishes, camera) = (new AnimationPreviewerSettings(), new SceneObject("eye").Add<Camera>());
        // Only the first call finds the settings empty; the second reports that it had nothing to
        // do.
        Assert.True(wishes.InitializeIfEmpty() && !wishes.InitializeIfEmpty());
        (camera.Transform.Position, camera.Transform.LocalAngles, camera.FieldOfView) = (new(1, 2, 3), new(20, 40, 10), 33);
        // Names are case-sensitive, so nose is new beside Nose. A name already taken and an empty
        // one are refused.
        Assert.Equal([true, true, false, false], ((string[])["Nose", "nose", "Nose", ""]).Select(name => wishes.AddCameraPreset(name, camera)));

        var other = new SceneObject("other eye").Add<Camera>();
        wishes.GetCameraPreset("Nose")!.ApplySettings(other);

        Assert.True(Vector3.Distance(camera.Transform.Position, other.Transform.Position) < 0.001f);
        // A quaternion and its negative describe the same rotation, hence the absolute value.
        Assert.True(MathF.Abs(Quaternion.Dot(camera.Transform.Rotation, other.Transform.Rotation)) > 0.9999f);
        Assert.Equal(33, other.FieldOfView);
    }

    /// <summary>In any language: a comma would begin another column.</summary>
    [Fact]
    public void FramesBecomeATable()
    {
        var spoken = CultureInfo.CurrentCulture;
        // German writes 0,40, which would split the number over two columns.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de");
        GameContent.Library.Add("tracker", static () => """<Object> <FrameRateMonitor /> <FPSTracker Monitor="#" TrackMode="Default" MaxTrackInterval="0.5" /> </Object>""");
        var tracker = GameContent.Library.Get<SceneObject>("tracker").Copy().Get<FPSTracker>()!;
        for (var tenth = 0; tenth < 8; tenth++)
        {
            // Counted before the seventh frame, so the row at 0.70 is the first of run 1.
            if (tenth == 6) Household.Profile.Stats.AddTotalRuns(1);
            _screens.Stage.RunFrame(0.1f);
        }
        var bar = new string('#', 23);

        // Frames of 0.1 seconds give 10 per second. Two bars part the runs, and the empty entry
        // comes from the line break at the end.
        string[] expected = ["Time,CurrentFPS,ChunkName,RunNumber", "0.40,10,,0", "0.50,10,,0", "0.60,10,,0", bar, bar, "0.70,10,,1", "0.80,10,,1", ""];
        Assert.Equal(expected, tracker.GetCsvReport().Split('\n'));
        CultureInfo.CurrentCulture = spoken;
    }

    public void Dispose()
    {
        _screens.Dispose();
        Settings.Fetch<AnimationPreviewerSettings>(fresh: true);
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Takes hidden objects into account too, such as parts of a tab that isn't shown.
    /// </summary>
    private T Get<T>() where T : class => _screens.Stage.Root.GetBelow<T>(inactive: true)!;

    private void Open(string view)
    {
        UIManager.Instance!.NavigationManager.QueueNavigation(view, null);
        // Navigation is only queued above and needs frames to be carried out.
        _screens.Run(60);
    }

    private static void Press(SceneObject where, string button) => where.GetAllBelow<MAVROButton>().Find(found => found.SceneObject.Name == button)!.FakeClick();
}
