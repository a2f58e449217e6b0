using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.App.State;
using MAVRO.Events;

namespace MAVRO.Bench;

/// <summary>Long runs and what they allocate. Nothing hurts the runner, and since the scripted player goes after no power-up, it is handed one after the other.</summary>
public sealed partial class GameRows
{
    private const int FramesToAPowerup = 900;

    /// <summary>A banner falls in, stays a moment, and goes.</summary>
    private const int FramesOfABanner = 170;

    /// <summary>Frames in which the profile changes or is saved, a banner is there, or a parcel is put by for the end of the run. They make texts, files and records.</summary>
    private readonly HashSet<int> _news = new(Frames + FramesOfABanner);
    private VantorEvent[] _powerups = [];
    private VantorEvent? _powerup;

    internal static bool TellsSteps => Environment.GetEnvironmentVariable("BENCH_STEPS") == "1";
    private static RunnerStates? State => AppManagers.Scenes.GetScene<MainRunnerSceneContext>()?.StateMachine?.CurrentStateType;

    /// <summary>The first run meets everything for the first time, and the runtime too. The next one is another street, and has no excuse.</summary>
    private IEnumerable<Row> RunAgain()
    {
        End();
        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Until(() => State == RunnerStates.Playing);
        yield return new("The run after that one, from its first frame", Play().Count(), "");
        foreach (var row in Garbage(mostOthers: 0)) yield return row;
    }

    private IEnumerable<Row> Garbage(int? mostOthers)
    {
        var frames = _profile.AllocatingFrames.ToLookup(_news.Contains);
        yield return new("  frames that allocate", _profile.AllocatingFrames.Count(), "");
        yield return new("    for a save, a banner or a parcel", frames[true].Count(), "");
        yield return new("    all others", frames[false].Count(), "", mostOthers);
        yield return new("  allocated in all", _profile.AllocatedBytes / 1e3, "kB");
        yield return new("  memory a minute", _profile.AllocatedBytes / 1e6 / _profile.Frames * FramesAMinute, "MB", 1);
        if (!TellsSteps) yield break;
        _profile.Print();
        foreach (var frame in _profile.AllocatingFrames)
            Console.Error.WriteLine($"frame {frame} allocates {_profile.BytesOf(frame)} bytes{(_news.Contains(frame) ? " for a save, a banner or a parcel" : "")}");
    }

    /// <summary>Measures the run that has just begun, a frame a step.</summary>
    private IEnumerable<int> Play()
    {
        if (_powerups.Length == 0) Listen();
        _news.Clear();
        Ride();
        _profile.Begin();
        for (var frame = 0; frame < Frames; frame++)
        {
            if ((frame + 1) % FramesToAPowerup == 0) _powerup = _powerups[frame / FramesToAPowerup % _powerups.Length];
            PassUnstopped();
            if (State != RunnerStates.Playing) throw new InvalidOperationException($"The run was over in frame {frame}.");
            yield return frame;
        }
        _profile.End();
    }

    private void Listen()
    {
        _powerups =
        [
            EventProvider.Pickups_Magnet, EventProvider.Pickups_Jetpack, EventProvider.Pickups_SpringShoes,
            EventProvider.Pickups_PogoStick, EventProvider.Pickups_DoubleScore,
        ];
        AppManagers.Profiles.OnAnyModelChanged.Add(_ => NoteNews(frames: 2)); // its text is taken in this frame or the next
        AppManagers.Profiles.OnModelSaved.Add((_, _) => NoteNews(frames: 1));
        EventProvider.Audio_NormalDropdown.AddListener(NoteBanner);
        EventProvider.Audio_SpecialDropdown.AddListener(NoteBanner);
        EventProvider.Pickups_MysteryBox.AddListener(NoteParcel);
        EventProvider.Pickups_SuperMysteryBox.AddListener(NoteParcel);
    }

    private void NoteBanner() => NoteNews(FramesOfABanner, before: 1); // it was asked for in the frame before
    private void NoteParcel() => NoteNews(frames: 1);

    private void NoteNews(int frames, int before = 0)
    {
        for (var i = -before; i < frames; i++) _news.Add(_profile.Frames + i);
    }

    private void HandOver()
    {
        _powerup?.DispatchEvent();
        _powerup = null;
    }

    private void Ride()
    {
        Courier.Stumble.AddInvincibilityOwner(this);
        _player = new(_game.Stage, Courier.Motor, Press);
    }
}
