/*
 * Checks where a singleton component comes from when it is first asked for: a template, a
 * construct method of its class, or nowhere. It also checks which of two scene objects survives.
 * The constructor fills the static GameContent.Library that the templates come from, and Dispose
 * empties it again before the stage goes.
 */
using MAVRO.Base.Singletons;
using MAVRO.Content;

namespace MAVRO.Game.Tests.Base;

public sealed class SingletonTests : IDisposable
{
    private readonly Stage _stage = new();

    public SingletonTests()
    {
        GameContent.Library = new([.. GameContent.Code, typeof(SingletonTests).Assembly]);
        // The component sits two objects deep, so the lookup has to search below the root of the
        // template.
        GameContent.Library.Add("conductor", () => "<Object> <Object> <Conductor Baton=\"ebony\" /> </Object> </Object>");
    }

    public void Dispose()
    {
        GameContent.Library = null!;
        _stage.Dispose();
    }

    [Fact]
    public void The_first_who_asks_gets_what_the_template_or_the_class_makes()
    {
        Assert.Equal("ebony", Conductor.Instance!.Baton);
        Assert.Same(Conductor.Instance, Conductor.Instance);
        Assert.Equal("made by hand", Soloist.Instance!.Name);
        Assert.Null(Ghost.Instance);
    }

    [Fact]
    public void Of_an_object_in_every_scene_the_first_one_stays()
    {
        var first = new SceneObject("Radio").Add<SingletonInScenes>();
        var second = new SceneObject("Radio").Add<SingletonInScenes>();
        _stage.RunFrame(0);
        Assert.Equal((true, false), (first.IsAlive(), second.SceneObject.IsAlive()));
    }

    [TemplatePath("conductor.TEMPLATE")]
    public sealed class Conductor : SingletonComponent<Conductor>
    {
        [Authored] public string Baton = "";
    }

    [TemplatePath("nowhere")]
    public sealed class Ghost : SingletonComponent<Ghost>;

    public sealed class Soloist : SingletonComponent<Soloist>
    {
        /// <summary>
        /// Private, so the base class can reach it by reflection alone: renaming it breaks no call
        /// that the compiler sees.
        /// </summary>
        private static new Soloist Construct(Type type) => new SceneObject("made by hand").Add<Soloist>();
    }
}
