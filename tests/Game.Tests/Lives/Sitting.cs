using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Launch;
using MAVRO.App.Scenes;
using MAVRO.Base.Chance;
using MAVRO.Base.Clocks;
using MAVRO.Base.Files;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Input;
using MAVRO.Engine.Window;
using MAVRO.Screens.Consent;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Lives;

/// <summary>
/// One start of the real program, without a window, and what somebody does with it until they close it: perhaps on several days, for it may stay open overnight.
/// It tells line by line what it does, what the player owns and what went wrong; whoever started it may kill it at any of them.
/// </summary>
/// <remarks>
/// Screens, managers, files and services are the game's own. Only three things are spared: nothing is drawn; a run is played for some seconds,
/// and what lies on the rest of its way is found at once, through the same events as if it were picked up; and hours in which nobody plays are skipped.
/// </remarks>
internal sealed partial class Sitting : IDisposable
{
    /// <summary>Menus pass in fewer frames than runs.</summary>
    private const float FrameTime = 1 / 30f, RunFrameTime = 1 / 60f;
    private const float LongestWait = 60, LongestWayHome = 120;

    private readonly Person _person;
    private readonly Random _chance;
    private readonly PlayersClock _clock;
    private readonly GameStart _game;
    private readonly Estate _estate;
    private readonly HashSet<string> _faults = [];
    private Ledger? _ledger;
    private int _round;
    private string _view = "";
    private double _time;

    public Sitting(string home, Person person, DateTime start, int seed)
    {
        AppFolders.Persistent = home;
        (_person, _chance, _clock) = (person, new(seed), new(start));
        AppCore.Time.Client.Clock = _clock;
        EngineRandomGen.Reseed(seed);
        _game = new(LaunchOptions.Parse(["--size", "540x960"]));
        _game.Stage.Failed = (owner, e) => Fault($"{owner}: {e}");
        _estate = new();
    }

    private static NavigationManager? Navigation => UIManager.Instance?.NavigationManager;
    private static string View => Navigation is { HasCurrentView: true } navigation ? navigation.CurrentViewId! : "";

    /// <summary>Nothing moves, and nothing lies over the screen: a hand could press something.</summary>
    private static bool IsFree =>
        Navigation is { IsReadyForNavigation: true, HasNavigationQueued: false }
        && !InteractionBlocker.IsBlocking && !ThinkingOverlay.IsShowing && !AndroidBackHandler.Covers.Exists(static covers => covers());

    private static bool IsStreetReady => AppManagers.Scenes.GetScene<MainRunnerSceneContext>() is { StateMachine: not null, IsActivated: true };
    private static bool IsHome => IsFree && Navigation is { HasCurrentView: true, CurrentView.BackHandling: BackHandling.QuitApplication };

    private DateTime Now => _clock.Now;

    public void Dispose() => _game.Dispose();

    /// <param name="until">So long the program may stay open. It is closed after a visit.</param>
    public void Play(int visits, DateTime until)
    {
        Until("home", () => ConsentAnswers.Give(_game.Stage.Root) && IsStreetReady);
        Tell("started", $"{GC.GetTotalAllocatedBytes() / 1000} kB"); // what a start makes; how long that takes depends on the machine
        (_ledger, _round) = (new(), AppManagers.Missions.CurrentMissionSetIndex);
        AppManagers.TopRun.OnCollectTopRunReward.Add(bracket =>
        {
            var rewards = AppManagers.TopRun.TopRunData.Rules.Brackets.First(known => known.Bracket == bracket).Rewards;
            _ledger.Promise($"a {bracket} medal", rewards.Select(AppManagers.Rewards.GetAvailableReward));
        });
        try
        {
            for (; visits > 0; visits--)
            {
                Visit();
                TellEvening();
                if (visits == 1 || !StayAway(until)) break;
            }
            if (_chance.Next(5) == 0) BeginRun(); // and closes the window in the middle of it
            TellEvening();
        }
        catch (StuckException e) { Fault(e.Message); }
        _game.Stage.Focus(false);
        _game.Stage.Quit(); // as the window does it
        _estate.Note();
        Tell("closed", "");
    }

    /// <summary>The window stays open, and nobody looks.</summary>
    private bool StayAway(DateTime until)
    {
        var next = _person.NextVisit(Now, _chance);
        if (next >= until) return false;
        _game.Stage.Focus(false);
        Pass(0.2f);
        _clock.Now = next;
        _game.Stage.Focus(true);
        Pass(1);
        return true;
    }

    private void TellEvening()
    {
        var profile = AppManagers.Profiles.Current;
        Tell("evening", $"{Now:s} {profile.WordHunt.CurrentStreak}");
        Tell("purses", string.Join(' ', Enum.GetValues<CurrencyType>().Select(type => $"{type}:{profile.Wallet.GetCurrency(type)}")));
        Tell("popups", string.Join(' ', profile.UISeen.PopupSeenInfo.Select(popup => $"{popup.Key}:{popup.Value.TotalTimesSeen}")));
    }

    private static void Tell(string what, string detail) => Console.WriteLine($"{what} {detail}");

    /// <summary>Each once. Where <c>FAULTS</c> names a folder, it gets a picture of the moment.</summary>
    private void Fault(string what)
    {
        if (!_faults.Add(what)) return;
        Tell("fault", $"{Now:s} on '{View}' after somebody {_deed}: {what.ReplaceLineEndings(" / ")}");
        if (Environment.GetEnvironmentVariable("FAULTS") is { } folder)
            Snapshot.Write(Snapshot.Take(_game.Stage), Path.Combine(folder, $"{_person.Name}-{Now:yyyyMMddHHmmss}.png"));
    }

    private void Open(string view, params StateInfo[] infos)
    {
        if (!IsFree) ComeHome(); // a popup came
        if (View != view)
        {
            var context = new NavigationContext(view);
            context.ApplyDefaults();
            foreach (var info in infos) context.Set(info);
            Navigation!.QueueNavigation(context);
        }
        Until(view, () => View == view && Navigation!.IsReadyForNavigation && !InteractionBlocker.IsBlocking);
        Pass(0.5f);
    }

    /// <summary>A popup may lie over a screen that has a button of the same name.</summary>
    private SceneObject Top => Navigation is { HistoryStack: [.., { SliceInstance: { } slice }] } && slice.IsAlive() ? slice.SceneObject : _game.Stage.Root;

    private bool Sees(string button) => Top.GetAllBelow<MAVROButton>().Exists(known => known.SceneObject.Name == button && !known.IsDisabled);

    /// <returns>Whether there is such a button, to be seen and pressed.</returns>
    private bool Press(string name)
    {
        if (Top.GetAllBelow<MAVROButton>().Find(button => button.SceneObject.Name == name && !button.IsDisabled) is { } button) button.FakeClick();
        else if (Top.GetAllBelow<ToggleButton>().Find(toggle => toggle.SceneObject.Name == name) is { } toggle) toggle.Toggle();
        else return false;
        Pass(FrameTime);
        return true;
    }

    private void Press(Key key)
    {
        var input = _game.Stage.Part<InputEvents>();
        input.Send(new KeyEvent(key, IsDown: true));
        Pass(FrameTime * 3);
        input.Send(new KeyEvent(key, IsDown: false));
        Pass(FrameTime);
    }

    private void Until(string what, Func<bool> reached)
    {
        for (var end = _time + LongestWait; !reached();)
        {
            if (_time > end) throw new StuckException($"never got to '{what}'");
            Step(FrameTime);
            Thread.Sleep(1); // files and services take their own time
        }
    }

    private void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= FrameTime)
        {
            Step(FrameTime);
            if (View.Length == 0 || ThinkingOverlay.IsShowing || InteractionBlocker.IsBlocking) Thread.Sleep(1);
        }
    }

    private void Step(float seconds)
    {
        _clock.Now = _clock.Now.AddSeconds(seconds);
        _time += seconds;
        _game.Stage.RunFrame(seconds);
        if (View is { Length: > 0 } view && view != _view) Tell("sees", _view = view);
        _estate.Note();
    }

    private sealed class StuckException(string message) : Exception(message);

    /// <summary>Goes with the frames, not with the machine.</summary>
    private sealed class PlayersClock(DateTime start) : IDateTimeClock
    {
        public DateTime Now { get; set; } = DateTime.SpecifyKind(start, DateTimeKind.Local);

        public bool Compare(IDateTimeClock other) => other == this;
    }
}
