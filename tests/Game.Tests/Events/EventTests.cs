/*
 * Pins down how events treat their listeners: order, changes during a dispatch, failures,
 * components that are switched off or destroyed, and listeners that take no data. The listeners
 * write into the shared list _heard, and the tests compare it with the expected sequence. First
 * also runs _whenFirstIsCalled, through which a test acts in the middle of a dispatch. xUnit makes
 * a new instance for each case, so the list and the event start empty, but EventProvider.Instance
 * is shared and has to be tidied up.
 */
using MAVRO.Events;

namespace MAVRO.Game.Tests.Events;

public sealed class EventTests
{
    private readonly VantorEvent _event = new(EventId.RunStarted);
    private readonly List<string> _heard = [];
    /// <summary>
    /// Run by First after it has written its word, so "first" is on the list even if this removes
    /// First or throws.
    /// </summary>
    private Action _whenFirstIsCalled = () => { };

    /// <summary>
    /// Each row has a name for the failure message, an arrangement and the words expected. The
    /// arrangements take the test as a parameter, because this table is static and has no instance.
    /// Some act at once, like adding First a second time; the others only store what First is to do
    /// during the dispatch. If it removes Second, for instance, the dispatch already under way has
    /// to pass Second over, which leaves "first".
    /// </summary>
    public static TheoryData<string, Action<EventTests>, string> Rules => new()
    {
        { "Once each, in order", t => t._event.AddListener(t.First), "first second" },
        { "Gone at once", t => t._whenFirstIsCalled = () => t._event.RemoveListener(t.Second), "first" },
        { "New from the next dispatch on", t => t._whenFirstIsCalled = () => t._event.AddListener(t.Third), "first second" },
        { "Taken out and put back: not again this time", t => t._whenFirstIsCalled = () => { t._event.RemoveListener(t.Second); t._event.AddListener(t.Second); }, "first" },
        { "Not within itself", t => t._whenFirstIsCalled = t._event.DispatchEvent, "first second" },
        { "Who removes itself has been heard", t => t._whenFirstIsCalled = () => t._event.RemoveListener(t.First), "first second" },
    };

    [Theory, MemberData(nameof(Rules))]
    public void Listeners_may_come_and_go_while_they_are_called(string rule, Action<EventTests> arrange, string expected)
    {
        // Both are added before the arrangement runs, so each row changes a list that already
        // holds First and Second, in this order.
        _event.AddListener(First);
        _event.AddListener(Second);
        arrange(this);
        _event.DispatchEvent();
        Assert.True(expected == string.Join(' ', _heard), $"{rule}: {string.Join(' ', _heard)}");
    }

    [Fact]
    public void Who_fails_is_reported_and_the_others_still_hear()
    {
        // The stage hands over the exception a listener threw; its message goes on the same list,
        // which shows that the report comes between the two listeners.
        using var stage = new Stage { Failed = (_, e) => _heard.Add(e.Message) };
        _event.AddListener(First);
        _event.AddListener(Second);
        _whenFirstIsCalled = () => throw new InvalidOperationException("oh");
        _event.DispatchEvent();
        Assert.Equal(["first", "oh", "second"], _heard);

        // The same again through the wrapper. _whenFirstIsCalled still throws and the list isn't
        // cleared, so the second round is read from index 3 on.
        var dataLess = new DataLessEventWrapper();
        dataLess.AddListener(EventId.Gained_Coins, First);
        dataLess.AddListener(EventId.Gained_Coins, Second);
        dataLess.Dispatch(EventId.Gained_Coins);
        Assert.Equal(["first", "oh", "second"], _heard[3..]);
    }

    [Fact]
    public void A_component_hears_while_it_is_on_and_there()
    {
        using var stage = new Stage();
        var ear = new SceneObject("Ear").Add<Ear>();
        (ear.Event, ear.Heard) = (_event, _heard);
        // Begin ties WhileThere outside OnEnabled, and that listener outlasts being switched off.
        // WhileOn is tied in OnEnabled, which runs again when the component is switched back on;
        // from then on it is heard after WhileThere.
        ear.Begin();
        void Dispatch(string when)
        {
            _heard.Add(when);
            _event.DispatchEvent();
        }
        Dispatch("on");
        ear.Enabled = false;
        Dispatch("off");
        ear.Enabled = true;
        Dispatch("on again");
        ear.Destroy();
        stage.RunFrame(0);
        Dispatch("gone");
        Assert.Equal(["on", "there", "off", "there", "on again", "there", "on", "gone"], _heard);
        Assert.False(_event.HasListener(ear.WhileThere));
    }

    [Fact]
    public void Who_knows_only_the_id_hears_typed_events_too_and_before_the_others()
    {
        var bus = EventProvider.Instance;
        // Coins is added first and still heard second: listeners without data come before the
        // typed ones.
        bus.TryAddListener<int>(EventId.Gained_Coins, Coins);
        bus.TryAddListener(EventId.Gained_Coins, First);
        try
        {
            // Only a payload of the right type gets through. 7 and 8 each give "first" and the
            // number; the text, the call without data and the other event leave no trace, not even
            // with First.
            EventProvider.Gained_Coins.DispatchEvent(7);
            bus.TryDispatchEvent(EventId.Gained_Coins, 8);
            bus.TryDispatchEvent(EventId.Gained_Coins, "a text");
            bus.TryDispatchEvent(EventId.Gained_Coins);
            bus.TryDispatchEvent(EventId.BootstrapItemStart);
            Assert.Equal(["first", "7", "first", "8"], _heard);
        }
        finally
        {
            // The bus is shared, so both must go even if the check above fails. The dispatch of 9
            // then shows that they are gone, as the list stays at four.
            bus.TryRemoveListener<int>(EventId.Gained_Coins, Coins);
            bus.TryRemoveListener(EventId.Gained_Coins, First);
        }
        EventProvider.Gained_Coins.DispatchEvent(9);
        Assert.Equal(4, _heard.Count);
    }

    /// <summary>Content stores these numbers.</summary>
    [Theory]
    [InlineData(EventId.Pickups_TimeBooster, 1017)]
    [InlineData(EventId.Motor_AutoRevive, 6021)]
    [InlineData(EventId.ReviveChoiceMade, 8007)]
    [InlineData(EventId.State_PlayerGetCurrencyUnpause, 9017)]
    [InlineData(EventId.State_TLR_RunEndedDueToTime, 9024)]
    [InlineData(EventId.Audio_MysteryBoxOpen, 11012)]
    [InlineData(EventId.Audio_Revive, 11029)]
    public void Ids_keep_their_numbers(EventId id, int number) => Assert.Equal(number, (int)id);

    private void First()
    {
        _heard.Add("first");
        _whenFirstIsCalled();
    }

    private sealed class Ear : Component
    {
        public VantorEvent? Event;
        public List<string> Heard = [];

        public void Begin() => Listen(Event!, WhileThere);
        public void WhileThere() => Heard.Add("there");
        private void WhileOn() => Heard.Add("on");

        protected override void OnEnabled()
        {
            // Event is null until the test sets it after Add, so there is nothing to listen to
            // before that. WhileOn is therefore first heard after the component has been switched
            // off and on.
            if (Event != null) Listen(Event, WhileOn);
        }
    }

    private void Second() => _heard.Add("second");
    private void Third() => _heard.Add("third");
    private void Coins(int count) => _heard.Add($"{count}");
}
