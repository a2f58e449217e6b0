/*
 * Drives buttons, sliders, toggles, bars and lists with simulated keys and touches and checks what
 * they report. A test shows a piece of markup on a stage, attaches listeners, sends input, runs
 * frames so that the controls can react, and then compares. The frame counts matter, because
 * clicks that follow each other too quickly are dropped; the expected times fit 60 frames per
 * second. Rows and TestRow at the end supply the data and elements for the test of the recycling
 * list.
 */
using MAVRO.Engine.Input;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Controls;
using MAVRO.UI.Common;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.UI;

public sealed class ControlTests
{
    private const string Button = """<Rect Name="Button" Size="300 100"> <HitBox /> <MAVROButton /> </Rect>""";
    /// <summary>
    /// xUnit creates a new instance for each test case, so this list starts out empty every time.
    /// </summary>
    private readonly List<string> _heard = [];

    /// <summary>Enter presses the main button; arrows lead to the others, and a slider moves under them.</summary>
    [Fact]
    public void KeysWorkInMenus()
    {
        using var ui = new UIStage();
        var clicks = new List<string>();
        var page = ui.Show("""
            <Rect Name="Page">
              <Rect Name="Main" Size="400 200" Place="0 -600"> <HitBox /> <MAVROButton IsMain="true" /> </Rect>
              <Rect Name="Other" Size="200 200" Place="-400 -600"> <HitBox /> <MAVROButton /> </Rect>
              <Rect Name="Loud" Size="600 100" Place="0 200"> <HitBox /> <Slider Max="10" Value="5" WholeNumbers="true" /> </Rect>
            </Rect>
            """);
        foreach (var button in page.GetAllBelow<MAVROButton>()) button.OnClick.Add(() => clicks.Add(button.SceneObject.Name));
        // Enter presses Main although nothing was chosen before, Left goes to Other, which the
        // second Enter presses, Up reaches the slider, and two Rights take it from 5 to 7.
        foreach (var key in (Key[])[Key.Enter, Key.Left, Key.Enter, Key.Up, Key.Right, Key.Right])
        {
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
            // Long enough for the next press to count: a second click only 14 frames after the
            // first is dropped, as a test below shows.
            ui.Run(20);
        }
        Assert.Equal(["Main", "Other"], clicks);
        Assert.Equal(7, page.GetBelow<Slider>()!.Value);
    }

    /// <summary>Enter never buys by surprise, and a gamepad has no Enter: its button waits until the run is surely over.</summary>
    [Fact]
    public void Money_takes_a_second_press()
    {
        using var ui = new UIStage();
        var bought = 0;
        ui.Show("""<Rect Name="Page"> <Rect Name="Buy" Size="400 200"> <HitBox /> <MAVROButton IsMain="true" Spends="true" /> </Rect> <Rect Size="200 200" Place="0 500"> <HitBox /> <MAVROButton /> </Rect> </Rect>""")
            .GetAllBelow<MAVROButton>()[0].OnClick.Add(() => bought++);
        // Each wait follows its own press and so sets the distance to the next one. The second
        // press comes 60 frames after the first and the third 20 after the second, and neither
        // buys; only the fourth, 30 frames after the third, does. The expected number is the total
        // so far.
        foreach (var (expected, wait) in new[] { (0, 60), (0, 20), (0, 30), (1, 20) }) // the third comes before anybody has read the price
        {
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(Key.Space, IsDown: true, IsByPad: true));
            ui.Run(wait);
            Assert.Equal(expected, bought);
        }
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_key_that_is_held_presses_once(bool spends, int expected)
    {
        using var ui = new UIStage();
        var pressed = 0;
        ui.Show($"""<Rect Name="Page"> <Rect Size="400 200"> <HitBox /> <MAVROButton IsMain="true" Spends="{spends}" /> </Rect> <Rect Size="200 200" Place="0 500"> <HitBox /> <MAVROButton /> </Rect> </Rect>""")
            .GetBelow<MAVROButton>()!.OnClick.Add(() => pressed++);
        // The key is held for 120 frames, far longer than the time in which a second click is
        // dropped. A count of one therefore shows that the repeats themselves are ignored, not
        // just that they came too early.
        for (var i = 0; i < 60; i++)
        {
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(Key.Enter, IsDown: true, IsRepeat: i > 0));
            ui.Run(2);
        }
        Assert.Equal(expected, pressed);
    }

    /// <summary>Who taps on at a parcel that has closed would buy whatever lies below.</summary>
    [Fact]
    public void Nobody_pays_for_what_has_only_just_come()
    {
        using var ui = new UIStage();
        var bought = 0;
        ui.Show("""<Rect Size="400 200"> <HitBox /> <MAVROButton Spends="true" /> </Rect>""").GetBelow<MAVROButton>()!.OnClick.Add(() => bought++);
        ui.AddView("shop");
        ui.AddView("parcel");
        // The button remains the same object through all three moves, so its waiting time has to
        // start anew with each navigation, be it forwards or back.
        foreach (var move in (Action[])[() => ui.Open("shop"), () => ui.Open("parcel"), ui.Navigation.GoBack])
        {
            // Starts from zero for each move, so that the same two expectations hold in every
            // round: nothing right after the move, one purchase 30 frames later.
            bought = 0;
            move();
            ui.Click(540, 960);
            Assert.Equal(0, bought);
            ui.Run(30);
            ui.Click(540, 960);
            Assert.Equal(1, bought);
        }
    }

    /// <summary>Also where there is nothing else: an age is for the player to say.</summary>
    [Fact]
    public void Only_arrows_set_a_slider()
    {
        using var ui = new UIStage();
        var slider = ui.Show("""<Rect Size="600 100"> <HitBox /> <Slider Max="65" WholeNumbers="true" /> </Rect>""").GetBelow<Slider>()!;
        // Enter is sent twice, so the slider must keep its 0 on the first press as well as on the
        // next; only Right raises it, by one whole number.
        foreach (var (key, value) in new[] { (Key.Enter, 0), (Key.Enter, 0), (Key.Right, 1) })
        {
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
            ui.Run(20);
            Assert.Equal(value, slider.Value);
        }
    }

    /// <summary>Arrows go on to what a list hides, if anything, and past its end to what stands below.</summary>
    [Theory]
    [InlineData(9)]
    [InlineData(2)]
    public void Lists_follow_the_keys(int count)
    {
        using var ui = new UIStage();
        // Each row is named after its index, so the names heard can be compared with a plain
        // range. Nine rows of 150 need 1350 in a list 500 high and have to scroll, while two need
        // 300 and fit.
        var rows = string.Concat(Enumerable.Range(0, count).Select(row => $"""<Rect Name="{row}" Size="0 150"> <HitBox /> <MAVROButton /> </Rect>"""));
        ui.Show($"""
            <Rect Name="Page">
              <Rect Name="List" Size="800 500"> <HitBox /> <RectMask /> <ScrollView Content="#Rows" /> <Rect Name="Rows" Anchors="FillTop" Pivot="0.5 1"> <Column /> <FitContent Width="false" /> {rows} </Rect> </Rect>
              <Rect Name="Back" Size="200 200" Place="0 -600"> <HitBox /> <MAVROButton /> </Rect>
            </Rect>
            """);
        ui.Run(5);
        // One press more than there are rows: the first chooses row 0, and the last leaves the
        // list for Back.
        for (var i = 0; i <= count; i++)
        {
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(Key.Down, IsDown: true));
            ui.Run(20);
            _heard.Add(UIManager.Instance!.Keys.Chosen!.Name);
        }
        Assert.Equal([.. Enumerable.Range(0, count).Select(row => $"{row}"), "Back"], _heard);
    }

    /// <summary>A small button at the end of a heading, between two wide ones.</summary>
    [Fact]
    public void Arrows_step_over_nothing()
    {
        using var ui = new UIStage();
        // Help covers heights 20 to 80, between Above, which ends at 100, and Below, which begins
        // at 0. Sideways it reaches from 110 to 170 and so sticks out past the others, which end
        // at 150. A search that only looked straight down from the middle would miss it.
        ui.Show("""
            <Rect Name="Above" Size="300 100" Place="0 150"> <HitBox /> <MAVROButton /> </Rect>
            <Rect Name="Help" Size="60 60" Place="140 50"> <HitBox /> <MAVROButton /> </Rect>
            <Rect Name="Below" Size="300 100" Place="0 -50"> <HitBox /> <MAVROButton /> </Rect>
            """);
        // The first Down finds nothing chosen and settles on Above; the moves begin with the
        // second.
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Down, Key.Up])
        {
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
            ui.Run(5);
            _heard.Add(UIManager.Instance!.Keys.Chosen!.Name);
        }
        Assert.Equal(["Above", "Help", "Below", "Help"], _heard);
    }

    [Fact]
    public void Clicks_count_where_they_began_and_never_two_at_once()
    {
        using var ui = new UIStage();
        var button = ui.Show(Button).GetBelow<MAVROButton>()!;
        button.OnClick.Add(() => _heard.Add("click"));
        button.OnPressedStarted += () => _heard.Add("down");
        button.OnPressedEnded += () => _heard.Add("up");

        ui.Click(540, 960);
        ui.Run(12); // with the two frames of the next click 14 after the first
        ui.Click(540, 960);
        // A click is reported between the start and the end of its press. The second press still
        // gives its down and up, but no click.
        Assert.Equal(["down", "click", "up", "down", "up"], _heard);

        _heard.Clear();
        // Gives the button time to accept clicks again, as the next one has to count.
        ui.Run();
        ui.Click(540, 960);
        ui.Run(20);
        ui.Touch(PointerPhase.Down, 540, 960);
        ui.Touch(PointerPhase.Move, 540, 1300);
        // The finger lifts 340 away from the middle of a button that is 100 high, so the press
        // ends without a click.
        ui.Touch(PointerPhase.Up, 540, 1300);
        ui.Run(20);
        ui.Touch(PointerPhase.Down, 540, 960);
        // A cancelled touch ends the press just as a release does, but never clicks.
        ui.Touch(PointerPhase.Cancel, 540, 960);
        Assert.Equal(["down", "click", "up", "down", "up", "down", "up"], _heard);

        _heard.Clear();
        button.IsDisabled = true;
        ui.Run(20);
        ui.Click(540, 960);
        button.IsDisabled = false;
        InteractionBlocker.IsBlocking = true;
        button.FakeClick();
        // Neither the tap on the disabled button nor the fake click under the blocker yields a
        // click; the two together leave one down and one up.
        Assert.Equal(["down", "up"], _heard);
    }

    /// <summary>The next price has to be read first: two clicks once bought two levels.</summary>
    [Theory]
    [InlineData(60, false, 2)]
    [InlineData(240, false, 2)]
    [InlineData(60, true, 1)]
    public void A_double_click_counts_once_on_every_screen(int framesPerSecond, bool spends, int afterAThird)
    {
        using var ui = new UIStage();
        var clicks = 0;
        ui.Show($"""<Rect Size="400 200"> <HitBox /> <MAVROButton Spends="{spends}" /> </Rect>""").GetBelow<MAVROButton>()!.OnClick.Add(() => clicks++);
        // A button that spends refuses clicks right after it has come, so the first click has to
        // wait for that to pass.
        Wait(1);
        // The pause comes after the click and its check. The third click thus follows the second
        // by about 0.15 s, but the first by more than 0.3 s: 22 frames at 60 per second, 76 at
        // 240. A plain button accepts it, since the dropped click in between does not prolong the
        // wait; one that spends does not.
        foreach (var (pause, expected) in new[] { (0.15f, 1), (0.15f, 1), (0.3f, afterAThird) })
        {
            foreach (var phase in new[] { PointerPhase.Down, PointerPhase.Up })
            {
                ui.Stage.Part<InputEvents>().Send(new PointerEvent(1, phase, new(540, 960), 0));
                // Press and release each get a frame of their own, and the length of the frame is
                // passed in, so the same time is covered in more or fewer steps.
                ui.Stage.RunFrame(1f / framesPerSecond);
            }
            Assert.Equal(expected, clicks);
            Wait(pause);
        }

        void Wait(float seconds)
        {
            // Turns seconds into frames: 0.15 s are 9 frames at 60 per second and 36 at 240.
            for (var i = 0; i < seconds * framesPerSecond; i++) ui.Stage.RunFrame(1f / framesPerSecond);
        }
    }

    /// <summary>
    /// The limit lies between the two distances: a list that has moved by 49 still lets the button
    /// click, one that has moved by 51 does not.
    /// </summary>
    [Theory]
    [InlineData(49, "click")]
    [InlineData(51, "")]
    public void A_press_in_a_list_ends_when_the_list_has_moved(float distance, string expected)
    {
        using var ui = new UIStage();
        var shown = ui.Show($"""
            <Rect Name="List" Size="400 400"> <ScrollView Content="#Content" Braking="1" Elasticity="0" />
              <Rect Name="Content" Size="400 2000" Place="0 -800"> {Button} </Rect>
            </Rect>
            """);
        var button = shown.GetBelow<MAVROButton>()!;
        button.OnClick.Add(() => _heard.Add("click"));
        var content = shown.GetBelow<ScrollView>()!.Content!;
        // The button sits in the middle of its content, so with the content at zero it lies under
        // the point (540, 960) that is touched below.
        content.AnchoredPosition = default;
        ui.Run();

        ui.Touch(PointerPhase.Down, 540, 960);
        ui.Touch(PointerPhase.Move, 540, 980); // from here on it drags
        // The way is split in two, so that for 51 neither step of 25.5 passes the limit alone and
        // only their sum can end the press. The button travels with the finger, which stays 20
        // from its middle, so the release still falls on it.
        ui.Touch(PointerPhase.Move, 540, 980 + distance / 2);
        ui.Touch(PointerPhase.Move, 540, 980 + distance);
        // The first 20 only start the drag and do not move the content; otherwise it would stand
        // at the distance plus 20.
        Assert.Equal(distance, content.AnchoredPosition.Y, 0.01f);
        ui.Touch(PointerPhase.Up, 540, 980 + distance);

        Assert.Equal(expected, string.Join(' ', _heard));
    }

    [Fact]
    public void Of_a_group_exactly_one_is_on()
    {
        using var ui = new UIStage();
        ui.Add("look", """<AnimatorGraph Bools="IsPointerOnTop, IsPressed, ToggleState"> <Layers> <AnimatorLayer Name="Base"> <States> <AnimatorState Name="Rest" /> </States> </AnimatorLayer> </Layers> </AnimatorGraph>""");
        var group = ui.Show("""
            <Rect Name="Group"> <RadioGroup /> <Row ShareEqually="true" />
              <Rect Name="A"> <HitBox /> <ToggleButton Animator="#A" /> <Animator Controller="look" /> </Rect>
              <Rect Name="B"> <HitBox /> <ToggleButton Animator="#B" /> <Animator Controller="look" /> </Rect>
              <Rect Name="C"> <HitBox /> <ToggleButton Animator="#C" /> <Animator Controller="look" /> </Rect>
            </Rect>
            """).GetBelow<RadioGroup>()!;
        group.OnIndexChosen += index => _heard.Add($"{index}");
        // Not being silent, the start already reports index 1.
        group.Initialize(silent: false, startIndex: 1);
        // The three toggles share the canvas width of 1080, 360 each, so 900 falls on C.
        ui.Click(900, 960);
        ui.Run(20);
        // Pressing the toggle that is on neither turns it off nor reports it again; the 20 frames
        // before keep the tap from being taken for a double click.
        ui.Click(900, 960);

        Assert.Equal(["1", "2"], _heard);
        Assert.Equal([false, false, true], group.SceneObject.GetAllBelow<ToggleButton>().Select(toggle => toggle.ToggleState));
    }

    [Fact]
    public void Holding_an_arrow_steps_a_slider_faster_and_faster_up_to_its_end()
    {
        using var ui = new UIStage();
        var slider = ui.Show("""
            <Rect Name="Slider"> <MAVROSlider LeftArrow="#Less" RightArrow="#More" Slider="#Track" /> <Row ShareEqually="true" />
              <Rect Name="Less"> <HitBox /> <MAVROButton /> </Rect> <Rect Name="Track"> <Slider Max="8" /> </Rect> <Rect Name="More"> <HitBox /> <MAVROButton /> </Rect>
            </Rect>
            """).GetBelow<MAVROSlider>()!;
        slider.Value = 3;
        // Each of the three parts is 360 wide: 100 hits the left arrow, and 1000 further down hits
        // the right one.
        ui.Click(100, 960);
        Assert.Equal(2, slider.Value);

        ui.Touch(PointerPhase.Down, 1000, 960);
        // The first step is due after 1.1 s, which is 66 frames at 60 per second. After 64 the
        // value must still be 2, and after 68 it must be 3.
        ui.Run(64); // 0.8 s until it starts, 0.3 s to the first step
        Assert.Equal(2, slider.Value);
        ui.Run(4);
        Assert.Equal(3, slider.Value);
        // Five steps remain from 3 to 8. Even at 0.3 s each they would take only 90 frames, so the
        // arrow is held well beyond the end and the value must stop at the maximum.
        ui.Run(200);
        ui.Touch(PointerPhase.Up, 1000, 960);
        Assert.Equal(8, slider.Value);
    }

    [Fact]
    public void A_bar_moves_as_long_as_its_way_is_and_ends_with_what_was_set_last()
    {
        using var ui = new UIStage();
        var bar = ui.Show("""
            <Rect Name="Bar" Size="200 50"> <ProgressBar FillImage="#Fill" RectMask="#Fill" IsInitializeOnAwake="true" /> <Rect Name="Fill"> <Image /> <RectMask /> </Rect> </Rect>
            """).GetBelow<ProgressBar>()!;
        bar.OnDoneAnimating += () => _heard.Add("done");
        bar.Value = 1;
        bar.UpdateVisuals(updateImmediately: false);
        // Half of the way from 0 to 1 is done after 15 frames, so the whole of it would take about
        // 30.
        ui.Run(15);
        Assert.Equal(0.5f, bar.DisplayedValue, 0.05f);
        // Setting the value in mid-flight is enough to turn the bar round. The way back from 0.5
        // to 0.25 is short and fits into 20 frames, and the movement that was cut off does not
        // report itself done, hence a single "done".
        bar.Value = 0.25f;
        ui.Run(20);
        Assert.Equal((0.25f, "done"), (bar.DisplayedValue, string.Join(' ', _heard)));
        // The mask cuts off what is not filled: three quarters of a width of 200 are 150, on the
        // right.
        Assert.Equal(new Vector4(0, 0, 150, 0), bar.SceneObject.GetBelow<RectMask>()!.Padding);
    }

    [Fact]
    public void A_list_of_a_thousand_rows_has_elements_only_for_those_in_sight()
    {
        using var ui = new UIStage();
        var shown = ui.Show("""
            <Rect Name="List" Size="600 1000"> <ScrollView Content="#Content" /> <UIRecycleScrolling ScrollingSlotTemplate="#Slot" SafeZoneRectTransform="#List" DoSimpleSafeZoneCheck="false" />
              <Rect Name="Content" Anchors="FillTop" Pivot="0.5 1"> <Column /> <FitContent /> </Rect>
              <Rect Name="Slot" Active="false"> <UIRecycleScrollingSlot LayoutElement="#Slot" /> <LayoutElement /> </Rect>
              <Rect Name="Row" Active="false"> <TestRow LayoutElement="#Row" /> <LayoutElement PreferredHeight="100" /> </Rect>
            </Rect>
            """);
        var list = shown.GetBelow<UIRecycleScrolling>()!;
        var rows = new Rows(shown.GetBelow<ScrollView>()!.Content!, shown.GetBelow<TestRow>(inactive: true)!);
        list.SetProvider(rows);
        list.NotifyNewData(markDirty: true);
        // Every row has a slot from the start, but only those in sight have an element in it.
        Assert.Equal(1000, list.RecycleScrollingSlots.Count);
        ui.Run(2);
        // The list is 1000 high and a row 100, so ten rows fit.
        Assert.Equal(Enumerable.Range(0, 10), Visible());

        // Row 993 is among the last ten, so jumping to the end builds it, and its exception must
        // not keep the other nine from appearing.
        rows.Broken = 993;
        shown.GetBelow<ScrollView>()!.VerticalPosition = 0;
        ui.Run(2);
        Assert.Equal(Enumerable.Range(990, 10), Visible());
        Assert.Single(ui.Failures);
        ui.Failures.Clear();
        // The jump to the end shows ten other rows with the elements made before, with one spare
        // at most.
        Assert.InRange(TestRow.Made, 10, 11);

        // Reads the row number that BuildElement wrote into each element, so it shows which data
        // an element holds and not just which slot is filled.
        IEnumerable<int> Visible() => list.RecycleScrollingSlots.Index().Where(entry => entry.Item!.IsFilled).Select(entry => ((TestRow)entry.Item!.Element!).Item);
    }

    private sealed class Rows(Transform parent, UIRecycleScrollingElement row) : IRecycleScrollingProvider
    {
        /// <summary>
        /// No row has index -1, so nothing fails until a test sets this.
        /// </summary>
        public int Broken { get; set; } = -1;

        public int GetNumberOfChildren(UIRecycleScrolling list) => 1000;
        public Transform GetElementParent(UIRecycleScrolling list, int index) => parent;
        public UIRecycleScrollingElement GetElementTemplate(UIRecycleScrolling list, int index) => row;
        public void BuildElement(UIRecycleScrollingElement element, int index)
        {
            ((TestRow)element).Item = index;
            // Thrown only after the number is written, so the broken row still appears among the
            // visible ones.
            if (index == Broken) throw new InvalidOperationException("A row without its data.");
        }
    }
}

public sealed class TestRow : UIRecycleScrollingElement
{
    /// <summary>
    /// Static and never reset, so it counts over the whole test process: a second test that makes
    /// rows would upset the range checked above.
    /// </summary>
    public static int Made { get; private set; }
    public int Item { get; set; }

    public override void InitializeElement() => Made++;
}
