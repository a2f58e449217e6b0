/*
 * Checks small UI parts one at a time: worded times, a feedback queue, saved looks, a filtered
 * list, fast numbers and shortcuts. Time texts come from the shared localization, so the
 * constructor installs its own before each test. Tests of a widget build a stage and dispose it at
 * their end, while those of plain logic need none. What is heard is collected in one list, whose
 * order is then compared; xUnit makes a new instance for each test, so it starts empty.
 */
using System.Globalization;
using System.Text;
using MAVRO.App;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;
using MAVRO.UI.Feedback;
using MAVRO.UI.Navigation;
using MAVRO.UI.Widgets;

namespace MAVRO.Game.Tests.UI;

public sealed class WidgetTests
{
    private readonly List<string> _heard = [];

    public WidgetTests() => AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), new Dictionary<string, string>
    {
        ["ui.timer.days"] = "{0}d",
        ["ui.timer.hours"] = "{0}h",
        ["ui.timer.minutes"] = "{0}m",
        ["ui.timer.seconds"] = "{0}s",
    });

    /// <summary>
    /// Units of zero are left out, so 3 hours and 20 seconds skip the minutes. Beyond two units the
    /// rest is dropped, as the 30 minutes after 2d 5h. Less than a second reads 0s, and a negative
    /// time gives no text.
    /// </summary>
    [Theory]
    [InlineData("2.05:30:00", "2d 5h ")]
    [InlineData("00:45:10", "45m ")]
    [InlineData("00:04:10", "4m 10s")]
    [InlineData("03:00:20", "3h 20s")]
    [InlineData("00:00:00.5", "0s")]
    [InlineData("-00:10:00", "")]
    public void Time_left_is_told_in_two_units(string span, string expected) =>
        Assert.Equal(expected, TimeFormatter.FormatTimeShowNumbers(TimeSpan.Parse(span, CultureInfo.InvariantCulture), 2));

    [Fact]
    public void A_time_is_written_anew_only_when_it_reads_differently()
    {
        // Both times read 5m 10s, so there is nothing to write.
        Assert.False(TimeFormatter.TryFormatTimeShowNumbers(TimeSpan.FromSeconds(310.7), TimeSpan.FromSeconds(310.2), out _, 2));
        // The smallest possible time stands for no earlier one, so the text must be written. Of
        // 1:05:07 this format shows only minutes and seconds.
        Assert.True(TimeFormatter.TryFormatTimeShowNumbersMinutesSeconds(TimeSpan.MinValue, new(1, 5, 7), out var text, 3));
        Assert.Equal("5:07", text);
        // Hours are not turned into days: 26 stays 26 instead of becoming one day and two hours.
        Assert.Equal("26h ", TimeFormatter.FormatTimeSimple(TimeSpan.FromHours(26), SimpleTimeFormat.HoursMinutes));
    }

    [Fact]
    public void A_countdown_speaks_the_language_that_came_while_nobody_saw_it()
    {
        using var ui = new UIStage();
        var time = ui.Show("""<Rect Name="Left"> <Label /> <UITimeIndicator TextField="#Left" /> </Rect>""").GetBelow<UITimeIndicator>()!;
        time.SetTimeSpan(new(2, 5, 30, 0));
        // The text is made while the label is visible, and the language changes while it is not.
        // No frame passes after it is shown again, so becoming active must itself write the text
        // anew.
        time.SceneObject.Active = false;
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), new Dictionary<string, string> { ["ui.timer.days"] = "{0}T", ["ui.timer.hours"] = "{0}St" });
        time.SceneObject.Active = true;
        Assert.Equal("2T 5St ", time.SceneObject.Get<Label>()!.Text);
    }

    [Fact]
    public void Steps_run_one_after_the_other_also_those_that_end_at_once()
    {
        var queue = new UIFeedbackQueue();
        queue.OnDone += () => _heard.Add("all");
        // This step does not end by itself, so the queue has to stop at it and c is not heard yet.
        var waiting = new Step("b", _heard, endsAtOnce: false);
        foreach (var step in new[] { new Step("a", _heard), waiting, new Step("c", _heard) }) queue.Enqueue(step);
        queue.Execute();
        Assert.Equal(["a", "b"], _heard);
        // Ending it from outside goes on within the same call: c runs and ends at once, and then
        // the queue reports that it is done.
        waiting.Terminate();
        Assert.Equal(["a", "b", "c", "all"], _heard);
    }

    [Fact]
    public void Looks_come_back_by_name()
    {
        using var ui = new UIStage();
        var shown = ui.Show("""<Rect Name="Box" Size="100 50"> <Image Color="#FF0000" /> <StateSwitcher /> </Rect>""");
        var (switcher, box, image) = (shown.GetBelow<StateSwitcher>()!, (Rect)shown.Children[0].Transform, shown.GetBelow<Image>()!);
        switcher.AddTarget(box.SceneObject);
        // A state stores how the targets look at this moment, so the target is added before and
        // the look is changed only afterwards.
        switcher.AddState("small");
        (box.Width, image.Color) = (400, new(0, 1, 0));
        switcher.AddState("large");

        switcher.SwitchState("small");
        Assert.Equal((100f, new Color(1, 0, 0)), (box.Width, image.Color));
        switcher.SwitchState("unknown");
        // The first state is small, the one last shown by a known name. Once it is deleted, the
        // box has the look of large, the state that remains.
        switcher.DeleteState(switcher.States[0]);
        Assert.Equal((400f, new Color(0, 1, 0)), (box.Width, image.Color));
    }

    [Fact]
    public void A_filter_narrows_the_options_but_never_to_none()
    {
        using var ui = new UIStage();
        var dropdown = ui.Show("""
            <Rect Name="All"> <FilteredDropdown Dropdown="#List" FilterInput="#Field" DefaultOption="All" />
              <Rect Name="Field"> <TextField Label="#Typed" /> <Rect Name="Typed"> <Label /> </Rect> </Rect>
              <Rect Name="List"> <DropdownList Caption="#Chosen" List="#Open" Row="#Row" />
                <Rect Name="Chosen"> <Label /> </Rect> <Rect Name="Open"> <Rect Name="Row"> <DropdownRow Label="#Words" /> <Rect Name="Words"> <Label /> </Rect> </Rect> </Rect>
              </Rect>
            </Rect>
            """).GetBelow<FilteredDropdown>()!;
        dropdown.OnSelectionChanged += _heard.Add;
        var (list, field) = (dropdown.SceneObject.GetBelow<Engine.UI.Controls.DropdownList>()!, dropdown.SceneObject.GetBelow<Engine.UI.Controls.TextField>()!);

        dropdown.Setup(["Denmark", "Germany", "Ireland"], "Ireland");
        // Of the three countries only Ireland contains land. The default option stays in the list
        // in front of it, so the choice now has index 1.
        field.Text = "land";
        Assert.Equal("All, Ireland: 1", $"{string.Join(", ", list.Options)}: {list.Value}");
        // Nothing matches, so the options of the last filter that found something stay.
        field.Text = "xyz";
        Assert.Equal(["All", "Ireland"], list.Options);
        // This leaves Germany and takes Ireland away, so the choice falls back to the default. The
        // list heard shows that the filters before, which kept Ireland, reported no change.
        field.Text = "Ger";
        Assert.Equal(["Ireland", "All"], _heard);
        Assert.True(dropdown.IsDefaultSelected());
    }

    [Fact]
    public void A_running_number_keeps_its_size_until_it_gets_longer()
    {
        using var ui = new UIStage();
        var helper = ui.Show("""<Rect Name="Score" Size="100 80"> <Label Size="60" MinSize="10" /> <RichTextAutoSizeHelper Text="#Score" /> </Rect>""").GetBelow<RichTextAutoSizeHelper>()!;
        var label = helper.SceneObject.Get<Label>()!;
        var sizes = new List<float>();
        // The second and third number have four digits and must share a size, though their digits
        // may differ in width. Six digits no longer fit at that size in a width of 100, so the
        // last one has to shrink.
        foreach (var number in (string[])["999", "1000", "1111", "100000"])
        {
            helper.SetRapidNumberText(new StringBuilder(number));
            Assert.Equal(number, label.Text);
            sizes.Add(label.Size);
        }
        Assert.Equal(sizes[1], sizes[2]);
        Assert.True(sizes[3] < sizes[1]);
    }

    [Fact]
    public void Shortcuts_lead_to_their_tab()
    {
        using var ui = new UIStage();
        // The view is added first because the second shortcut leads to it, and opening needs its
        // config.
        ui.AddView(ViewConfigIds.UiWordHuntView, slice: "hunt");
        // This location leads nowhere and must not get in the way of the next shortcut.
        GameShortcut.Open(ShortcutLocation.None, null);
        GameShortcut.Open(ShortcutLocation.DailyEvents, null);
        ui.Run(5);
        Assert.Equal(2, ui.Navigation.CurrentViewContext!.Get<TabbedSliceStateInfo>()!.SelectedIndex);
    }

    /// <summary>
    /// Notes its name and, unless told otherwise, terminates while Execute is still running. The
    /// queue therefore has to cope with a step that is over before its start has returned.
    /// </summary>
    private sealed class Step(string name, List<string> heard, bool endsAtOnce = true) : UIEnqueueFeedback
    {
        public override void Execute()
        {
            heard.Add(name);
            if (endsAtOnce) Terminate();
        }

        public override void Dismiss() { }
    }
}
