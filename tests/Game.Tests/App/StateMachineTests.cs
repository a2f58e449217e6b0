/*
 * Drives a small state machine with dispatched events, one frame at a time, and compares the calls
 * its states and extensions receive. The states and the extension write to the static _calls,
 * where "+" stands for entering, "." for an update and "-" for leaving. The constructor leaves the
 * machine in Menu after one frame, so the log already holds "+Menu .Menu" when a test begins.
 */
using MAVRO.App.State;
using MAVRO.Events;

namespace MAVRO.Game.Tests.App;

public sealed class StateMachineTests : IDisposable
{
    private static readonly List<string> _calls = [];
    private readonly Stage _stage = new();
    private readonly Machine _machine;

    public StateMachineTests()
    {
        _calls.Clear();
        // The holder stays inactive while the parts are added, so that Link can set the start
        // state and both containers before the machine wakes.
        var holder = new SceneObject("machine") { Active = false };
        _machine = holder.Add<Machine>();
        _machine.Link(holder.Add<Events>(), holder.Add<StateMachineVariablesContainer>());
        holder.Active = true;
        Frame();
    }

    public void Dispose()
    {
        _machine.SceneObject.Destroy();
        Frame();
        _stage.Dispose();
    }

    [Fact]
    public void Counted_events_move_it_in_the_order_of_its_connections()
    {
        EventProvider.State_PlayerPausedRun.DispatchEvent(); // no connection here waits for it: it stays counted
        Frame();
        Assert.Equal(State.Menu, _machine.CurrentStateType);

        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Frame();
        Assert.Equal(State.Paused, _machine.CurrentStateType); // through Play in the same frame

        EventProvider.State_PlayerQuitRun.DispatchEvent();
        EventProvider.State_PlayerUnpausedRun.DispatchEvent();
        Frame();
        Assert.Equal(State.Play, _machine.CurrentStateType); // the connection added first wins, the other event is settled with it
        Frame();
        Assert.Equal(State.Play, _machine.CurrentStateType);
        // One update for each of the five frames, made before the frame's transitions. The third
        // frame updates Menu, then goes through Play to Paused on the start event and the pause
        // kept from before, so Play is entered and left without an update. The fourth updates
        // Paused and moves to Play, which has its first update in the fifth.
        Assert.Equal("+Menu .Menu .Menu .Menu -Menu +Play -Play +Paused .Paused -Paused +Play .Play", string.Join(' ', _calls));
    }

    [Fact]
    public void Extensions_frame_the_calls_of_a_state()
    {
        var extension = new Extension();
        _machine.AddStateExtension(State.Play, extension);
        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Frame();
        Frame();
        _machine.RemoveStateExtension(State.Play, extension, destroy: true);
        Frame();

        // The calls of Menu are skipped up to the first "enter". The extension wraps entering on
        // both sides and comes before the state's own update; once removed it is destroyed, and
        // the last frame updates Play alone.
        Assert.Equal("enter +Play entered update .Play destroy .Play", string.Join(' ', _calls.SkipWhile(call => call != "enter")));
    }

    private void Frame() => _stage.RunFrame(1 / 60f);

    private enum State { None, Menu, Play, Paused }

    private readonly struct Comparer : IEqualityComparer<State>
    {
        public bool Equals(State a, State b) => a == b;
        public int GetHashCode(State state) => (int)state;
    }

    private sealed class Events : StateMachineEventContainer
    {
        protected override EventId[] GetEvents() =>
            [EventId.State_PlayerStartedRun, EventId.State_PlayerPausedRun, EventId.State_PlayerUnpausedRun, EventId.State_PlayerQuitRun];
    }

    private sealed class Machine : StateMachine<State, Base, StateMachineVariablesContainer, Comparer>
    {
        public void Link(StateMachineEventContainer events, StateMachineVariablesContainer variables) =>
            (_startState, _eventContainer, _variablesContainer) = (State.Menu, events, variables);

        /// <summary>
        /// The order of the connections matters: both of the last two leave Paused, and when both
        /// events are waiting the earlier one wins, whichever was dispatched first.
        /// </summary>
        protected override void AddStates()
        {
            AddState<Menu>(State.Menu);
            AddState<Play>(State.Play);
            AddState<Paused>(State.Paused);
            AddConnection(EventId.State_PlayerStartedRun, State.Menu, State.Play);
            AddConnection(EventId.State_PlayerPausedRun, State.Play, State.Paused);
            AddConnection(EventId.State_PlayerUnpausedRun, State.Paused, State.Play);
            AddConnection(EventId.State_PlayerQuitRun, State.Paused, State.Menu);
        }
    }

    /// <summary>
    /// The log uses the class names, so renaming Menu, Play or Paused changes the strings the tests
    /// expect.
    /// </summary>
    private abstract class Base : StateMachineState<StateMachineVariablesContainer>
    {
        protected override void OnEnterState() => _calls.Add("+" + GetType().Name);
        protected override void OnStateUpdate() => _calls.Add("." + GetType().Name);
        protected override void OnExitState() => _calls.Add("-" + GetType().Name);
    }

    private sealed class Menu : Base;
    private sealed class Play : Base;
    private sealed class Paused : Base;

    private sealed class Extension : StateExtension
    {
        public override void EnterState() => _calls.Add("enter");
        public override void PostEnterState() => _calls.Add("entered");
        public override void UpdateState() => _calls.Add("update");
        public override void Destroy() => _calls.Add("destroy");
    }
}
