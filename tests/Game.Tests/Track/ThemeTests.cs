/*
 * Checks travelling between cities, the completeness of the shipped ones, legendary sights and the
 * skins a city gives to things on the track. ThemeSystem reports the start and the end of a load
 * through two callbacks, which write "to id" and "in id" into _story. Loads are started without
 * awaiting them; Frames then runs the stage and the asset manager, after which the task and the
 * story are compared. Dispose removes the callbacks and unloads the city, because ThemeSystem is a
 * shared instance.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Challenges.Cities;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Engine.Drawing;
using MAVRO.Track.Chunks;
using MAVRO.Track.Legendaries;
using MAVRO.Track.Themes;

namespace MAVRO.Game.Tests.Track;

public sealed class ThemeTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly List<string> _story = [];

    public ThemeTests()
    {
        ThemeSystem.Instance.OnSequenceStarted.Add(NoteStart);
        ThemeSystem.Instance.OnThemeLoaded.Add(NoteCity);
    }

    public void Dispose()
    {
        ThemeSystem.Instance.OnSequenceStarted.Remove(NoteStart);
        ThemeSystem.Instance.OnThemeLoaded.Remove(NoteCity);
        ThemeSystem.Instance.UnloadCity();
        _stage.Dispose();
    }

    [Fact]
    public void A_city_that_cannot_be_had_gives_way_to_the_one_at_home()
    {
        // The target can't be loaded, so the built-in city is entered. The story has "nowhere" in
        // lower case and no line for the featured city, which isn't tried as a destination.
        var loading = ThemeSystem.Instance.LoadCityAsync(new ThemeLoadedInfo { TargetCityId = "Nowhere", FeaturedCityId = "elsewhere", BuiltInCityId = "galewick" });
        Frames();
        Assert.True(loading.IsCompletedSuccessfully);
        Assert.Equal(["to nowhere", "in galewick"], _story);
        Assert.True(ThemeSystem.Instance.IsInCity("Galewick"));
        Assert.False(ThemeSystem.Instance.HasTravelled);
        Assert.Equal("icon_city_galewick_01", ThemeSystem.Instance.GetCityIconId("default"));
    }

    /// <summary>What the game data lists must be there to arrive in, and know what leaves with it.</summary>
    [Theory, InlineData("galewick"), InlineData("hollowpine"), InlineData("lumenquay"), InlineData("saffran")]
    public void A_city_is_complete(string id)
    {
        var content = GameContent.Library;
        // The list comes from the shipped folder, while the pictures, sounds and configs are
        // looked up in the library; a city must be in both.
        var listed = JsonApi.Deserialize<CityDataCollection>(File.ReadAllText(Path.Combine(AppFolders.Shipped, "gamedata", "cities.json")))!;
        Assert.Contains(id, listed.Cities.Keys);
        Assert.Equal((id, "galewick"), (ThemeSystem.Instance.GetCityId(id), ThemeSystem.Instance.GetCityId("default")));
        var city = content.Get<ThemeConfig>($"city/{id}_config");
        Assert.Equal(id, city.CityId);
        string[] files = [$"sounds/music_{id}.ogg", $"pictures/icons/icon_city_{id}_01.png", $"pictures/scenes/{id}.png"];
        Assert.All(files, file => Assert.True(content.Has(file), file));
        // Files holds beginnings of ids, not whole ids, and each must match at least one entry.
        Assert.All(city.Theme.Files, start => Assert.Contains(content.Ids, file => file.StartsWith(start)));
    }

    [Fact]
    public void A_failure_is_told_and_a_newer_wish_ends_the_older_one()
    {
        var lost = ThemeSystem.Instance.LoadCityAsync("nowhere");
        Frames();
        // A task wraps its failure in an AggregateException, so the message is found on the inner
        // one.
        Assert.Equal("Failed to Load Assets", lost.Exception!.InnerException!.Message);

        var first = ThemeSystem.Instance.LoadCityAsync("galewick");
        // Started before any frame has run, so the first load is still open and gets cancelled,
        // even though both want the same city. Hence the story has two starts but a single
        // arrival.
        var second = ThemeSystem.Instance.LoadCityAsync("galewick");
        Frames();
        Assert.Equal((true, true), (first.IsCanceled, second.IsCompletedSuccessfully));
        Assert.Equal(["to nowhere", "to galewick", "to galewick", "in galewick"], _story);
    }

    /// <summary>One stands 1,000 ahead, moves from 200 before, is gone 50 behind, and comes back 5 seconds later.</summary>
    [Fact]
    public void A_legendary_waits_plays_goes_and_comes_again()
    {
        GameContent.Library.Add("test/whale", () => """<Object> <LegendaryTemplateBehaviour DisableWhileNotTriggered="true" /> </Object>""");
        var config = new LegendaryTemplateConfig
        {
            Template = GameContent.Library.Get<SceneObject>("test/whale"),
            TriggerDistance = 200,
            SeenDistance = 50,
            MinimumTimeSec = 5,
            MaximumTimeSec = 5,
        };
        var sight = new LegendaryTemplateInstance(_stage.Root, config);
        // The sight adds its object to the root when it is constructed, which makes it the last
        // child.
        var shown = _stage.Root.Children[^1];
        var story = new List<string>();
        // Traced: at 790 the sight at 1000 is 210 away and hidden, at 810 it is 190 away and
        // plays. At 1040 it is 40 behind and still shown, at 1060 it is 60 behind and gone. After
        // 4 seconds it still waits; 2 more exceed the 5, and it is set 1,000 ahead of 2000, at
        // 3000.
        foreach (var (z, seconds) in (IEnumerable<(float, float)>)[(790, 1), (810, 1), (1040, 1), (1060, 1), (1500, 4), (2000, 2), (2790, 1), (2810, 1)])
        {
            sight.UpdateTime(seconds, z);
            story.Add($"{shown.Transform.Position.Z}{(shown.Active ? "!" : "")}");
        }
        Assert.Equal("1000 1000! 1000! 1000 1000 3000 3000 3000!", string.Join(' ', story));

        sight.MoveInstanceFrom(0); // the run ends while it plays
        sight.UpdateTime(1, 0);
        Assert.False(shown.Active);
        // Playing again at 810 shows that the sight was set back to 1000, within 200 of the
        // runner.
        sight.UpdateTime(1, 810);
        Assert.True(shown.Active);
    }

    /// <summary>A chunk outlives its city: it must not keep that one's looks.</summary>
    [Fact]
    public void Things_on_the_track_look_as_the_city_wants()
    {
        GameContent.Library.Add("test/wrapped", () => """<ThemeConfig Theme="city/galewick"> <Skins> <ThemeSkin Of="models/hurdle.glb" Look="models/parcel.glb" /> </Skins> </ThemeConfig>""");
        var chunk = (VantorChunk)GameContent.Library.Get<Chunk>("track/jump_once").Copy();
        var hurdle = GameContent.Library.Get<Mesh>("models/hurdle.glb");
        // Collected before the first Prepare, while they still have the hurdle's mesh; afterwards
        // they couldn't be found by it. Inactive ones are included.
        var things = chunk.SceneObject.GetAllBelow<Renderer>(inactive: true).FindAll(thing => thing.Mesh == hurdle);
        Assert.NotEmpty(things);
        // The order matters: the second city names no skin, so the same chunk has to return to the
        // original mesh.
        foreach (var (city, look) in (IEnumerable<(string, string)>)[("test/wrapped", "models/parcel.glb"), ("city/galewick_config", "models/hurdle.glb")])
        {
            chunk.Prepare(new(1u), GameContent.Library.Get<ThemeConfig>(city), null!);
            Assert.All(things, thing => Assert.Same(GameContent.Library.Get<Mesh>(look), thing.Mesh));
        }
    }

    private void NoteStart(string id) => _story.Add("to " + id);
    private void NoteCity(string id) => _story.Add("in " + id);

    private void Frames()
    {
        // Loading advances only as frames pass, and 20 are enough for the loads here; the asset
        // manager is updated after each stage frame.
        for (var i = 0; i < 20; i++)
        {
            _stage.RunFrame(1 / 60f);
            AssetManager.Instance.Update();
        }
    }
}
