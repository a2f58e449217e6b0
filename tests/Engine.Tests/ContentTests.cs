using System.Xml.Linq;
using System.Xml.Schema;

namespace MAVRO.Engine.Tests;

public sealed class ContentTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly ContentLibrary _content = new(typeof(ContentTests).Assembly);

    public ContentTests()
    {
        _content.Notations["Chunk"] = new ChunkDrawing(_content).Expand;
        _content.AddFolder(Path.Combine(AppContext.BaseDirectory, "content"));
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void All_content_is_sound_and_the_schema_for_editors_agrees()
    {
        var schema = new XmlSchemaSet();
        schema.Add(null, _content.Schema().CreateReader());
        var complaints = _content.Check().ToList();
        foreach (var path in Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content"), "*.xml", SearchOption.AllDirectories))
            XDocument.Load(path).Validate(schema, (_, e) => complaints.Add($"{path}: {e.Message}"));
        Assert.Empty(complaints);
        Assert.Throws<XmlSchemaValidationException>(() => XDocument.Parse("<Pane> <Pictrue /> </Pane>").Validate(schema, null));
    }

    [Fact]
    public void A_template_answers_without_waking_and_its_copy_is_wired_in_itself()
    {
        var template = _content.Get<PauseSlice>("screens/slice_Pause");
        Assert.Equal(3, template.Missions.MaxRows);

        var slice = template.Copy();
        var other = slice.Copy();
        slice.SceneObject.GetAllBelow<Knob>()[0].Click();

        Assert.Equal(["resume"], slice.Calls);
        Assert.Empty(template.Calls.Concat(other.Calls));
        Assert.Same(slice, slice.Missions.SceneObject.GetAbove<PauseSlice>());
        Assert.Same(slice.Missions, slice.SceneObject.GetBelow<MissionPanel>());
        Assert.Equal(["ui.pause.title", "ui.pause.missions", "ui.pause.resume", "ui.pause.quit"], slice.SceneObject.GetAllBelow<Words>().Select(label => label.Text));
        Assert.NotSame(template.CameraList, slice.CameraList);
    }

    /// <summary>What is copied more than once is doubled, not read again.</summary>
    [Fact]
    public void Many_copies_of_a_template_are_as_good_as_one()
    {
        const string slice = """<Object> <PauseSlice Missions="#Missions" /> <Knob OnClick="#.Resume" /> <Object Name="Missions"> <MissionPanel MaxRows="{0}" /> </Object> </Object>""";
        _content.Add("slice", () => string.Format(slice, 5));
        _content.Add("row", () => """<Object> <Copy Of="slice" Name="A" /> <Copy Of="slice" Name="B" Missions.MaxRows="3" /> <Copy Of="slice" Name="C" /> </Object>""");
        _content.Add("page", () => """<Object> <Copy Of="row" Name="Upper" /> <Copy Of="row" Name="Lower" B.Missions.MaxRows="7" /> </Object>""");

        var slices = _content.Get<SceneObject>("page").Copy().GetAllBelow<PauseSlice>();
        slices[1].SceneObject.Get<Knob>()!.Click();
        Assert.Equal([5, 3, 5, 5, 7, 5], slices.Select(one => one.Missions.MaxRows));
        Assert.Equal([0, 1, 0, 0, 0, 0], slices.Select(one => one.Calls.Count));
        Assert.All(slices, one => Assert.Same(one, one.Missions.SceneObject.GetAbove<PauseSlice>()));

        _content.Add("slice", () => string.Format(slice, 9));
        _content.Reload("slice");
        Assert.Equal([9, 3, 9, 9, 7, 9], _content.Get<SceneObject>("page").GetAllBelow<PauseSlice>().Select(one => one.Missions.MaxRows));
    }

    [Theory]
    [InlineData("#.Show(3)", "page 3")]
    [InlineData("#.Point(#Missions)", "at its own")]
    [InlineData("#.Shine", "shine True")]
    [InlineData("#.Shine(false), #Missions.PauseSlice.Resume", "shine False, resume")]
    public void An_event_brings_its_own_value_or_a_fixed_one(string calls, string expected)
    {
        _content.Add("test", () => $"""<Object> <PauseSlice Missions="#Missions" /> <Knob OnHover="{calls}" /> <Object Name="Missions"> <MissionPanel /> <PauseSlice Missions="#Missions" /> </Object> </Object>""");
        var slice = _content.Get<PauseSlice>("test").Copy();
        slice.SceneObject.Get<Knob>()!.Hover(true);
        Assert.Equal(expected, string.Join(", ", slice.SceneObject.GetAllBelow<PauseSlice>().SelectMany(s => s.Calls)));
    }

    [Fact]
    public void A_chunk_is_what_was_drawn()
    {
        var chunk = _content.Get<VantorChunk>("track/trams_ramp");
        var lanes = chunk.SceneObject.Get<Transform>()!.SceneObject.Children[0];
        Assert.Equal(new Cells(0, 0, 16), chunk.Info.ExitAnchorOffset);
        Assert.Equal(["Left 0 ", "Left 8 P", "Left 12 ", "Right 0 ", "Right 4 ", "Right 8 ", "Right 12 "], chunk.Info.BoundarySlots.Select(slot => $"{slot.Side} {slot.Offset.Z} {slot.Constraint}"));
        Assert.Equal([new(-20, 0, 0), new(0, 0, 45)], lanes.GetAllBelow<Transform>().Where(t => t.Name == "tram").Select(t => t.LocalPosition));
        Assert.Equal([1, 2], lanes.GetAllBelow<SpawnLocation>().Select(place => place.Difficulty));
    }

    [Fact]
    public void A_level_is_a_copy_of_another_with_changes()
    {
        var levels = _content.Get<PowerConfigSet>("powers/jetpack").PowerLevels;
        Assert.Equal([8, 9.5f, 11, 13], levels.Select(level => level.BaseDuration));
        Assert.Equal("jetpack_gold", levels[3].EffectTemplates[0].Name);
        Assert.Same(levels[1], _content.Get<PowerConfig>("powers/jetpack#Level1"));
        Assert.Equal(13, _content.Get<PowerConfigSet>("powers/jetpack").LongestDuration);
        Assert.Equal(1.3f, ((PowerConfigJetpack)levels[2]).Thrust.At(0.2f), 5);
    }

    [Fact]
    public void A_saved_file_is_taken_up_and_a_broken_one_is_not()
    {
        var slice = _content.Get<SceneObject>("screens/slice_Pause");
        var level = _content.Get<PowerConfig>("powers/jetpack#Level1");

        _content.Add("ui/button", () => """<Pane> <Knob /> <Picture /> <Pane Name="Caption"> <Words Color="#FF0000" /> </Pane> </Pane>""");
        _content.Reload("ui/button");
        _content.Add("powers/jetpack", () => """<PowerConfigSet> <PowerLevels> <PowerConfigJetpack Name="Level0" /> <Copy Of="#Level0" Name="Level1" BaseDuration="99" /> <Copy Of="#Level0" Name="Level2" /> <Copy Of="#Level0" Name="Level3" /> </PowerLevels> </PowerConfigSet>""");
        _content.Reload("powers/jetpack");
        _content.Add("ui/title", () => "<Pane>");
        Assert.Throws<ContentException>(() => _content.Reload("ui/title"));

        Assert.Equal(new Color(1, 0, 0), slice.Copy().GetAllBelow<Words>()[^1].Color);
        Assert.Equal(99, level.BaseDuration);
        Assert.Same(level, _content.Get<PowerConfigSet>("powers/jetpack").PowerLevels[1]);
    }

    /// <summary>A wrong file, and what its author reads.</summary>
    public static TheoryData<string, string> Mistakes => new()
    {
        { "<Pane> <Pictrue /> </Pane>", "there is no class 'Pictrue': did you mean Picture?" },
        { "<Pane> <Picture Colour='#FFFFFF' /> </Pane>", "Picture has no field 'Colour': did you mean Color?" },
        { "<Pane> <Picture Color='red' /> </Pane>", "Color: 'red' is no colour: write #FFCC00, or #FFCC0080 for half transparent" },
        { "<Pane Anchors='Left' />", "Anchors: there is no Anchors 'Left': choose from Bottom, Centre, Fill, Top" },
        { "<Pane Size='520' />", "Size: '520' should be 2 numbers with spaces between, like 0 12" },
        { "<Copy Of='ui/buton' />", "there is no content 'ui/buton': did you mean ui/button?" },
        { "<Copy Of='ui/button' Captoin.Text='ui.ok' />", "button holds no object 'Captoin': did you mean Caption?" },
        { "<Copy Of='ui/both' Color='#FF0000' />", "both has 2 of these: write Words.Color or Picture.Color" },
        { "<Copy Of='powers/jetpack' />", "powers/jetpack is no template" },
        { "<Copy Of='test' />", "test would hold itself: test > test" },
        { "<Pane> <PauseSlice /> </Pane>", "PauseSlice needs its Missions, a MissionPanel: write Missions=\"...\"" },
        { "<Pane> <PauseSlice Missions='Box' /> <Object Name='Box' /> </Pane>", "Missions: Box is in this file: write #Box" },
        { "<Pane> <PauseSlice Missions='#Box' /> <Object Name='Box' /> </Pane>", "Missions: #Box has no MissionPanel on it" },
        { "<Pane> <Knob OnClick='#.Click' /> </Pane>", "OnClick: test has no 'Click': in Knob it is not marked [Authored]" },
        { "<Pane> <Words> ui.ok </Words> </Pane>", "'ui.ok' stands between the elements: make it a field" },
        { "<Object> <Label /> </Object>", "Label lies flat, but test is an Object: make that a Rect, or put a Rect around the Label" },
        { "<Pane> <Picture /> </Rec>", "The 'Pane' start tag on line 1 position 2 does not match the end tag of 'Rec'." },
        { "<Chunk><Lanes>left TTTTTTT.</Lanes></Chunk>", "track/tram is 8 cells long, but only 7 are drawn" },
        { "<PowerConfig />", "PowerConfig can't stand here: choose from PowerConfigJetpack" },
    };

    [Theory, MemberData(nameof(Mistakes))]
    public void A_mistake_says_what_to_type(string file, string advice)
    {
        _content.Add("ui/both", () => "<Object> <Words /> <Picture /> </Object>");
        _content.Add("test", () => file);
        Assert.Equal($"test.xml:1: {advice}", Assert.Throws<ContentException>(() => _content.Get<EngineObject>("test")).Message);
    }
}
