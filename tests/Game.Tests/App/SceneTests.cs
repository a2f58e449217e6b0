/*
 * Loads a small scene through the real scene manager and checks in which order its parts come to
 * life and go. The constructor registers the scene's markup in a library that also knows this
 * assembly, so the tags can name the classes nested below. Those classes are created from the
 * markup or by the context, not by the test, so they report through the static _calls, which is
 * cleared before each test.
 */
using MAVRO.App;
using MAVRO.App.Bootstrap;
using MAVRO.App.Scenes;
using MAVRO.Content;

namespace MAVRO.Game.Tests.App;

public sealed class SceneTests : IDisposable
{
    private static readonly List<string> _calls = [];
    private readonly Stage _stage = new();

    public SceneTests()
    {
        _calls.Clear();
        GameContent.Library = new([.. GameContent.Code, typeof(SceneTests).Assembly]);
        // The content starts inactive, so Buoy can't wake until the bootstrap sequence activates
        // it. The 7 travels from the attribute into TideData, from there to Tide, and reaches the
        // log through Buoy.
        GameContent.Library.Add("scenes/mainrunner", () => """
            <Object>
              <HarbourContext Container="#Content" DataContainer="#Settings" SceneEnumType="MainRunner" />
              <Object Name="Settings"> <SystemDataContainer /> <TideData Height="7" /> </Object>
              <Object Name="Content" Active="false"> <Buoy /> </Object>
            </Object>
            """);
    }

    public void Dispose()
    {
        GameContent.Library = null!;
        _stage.Dispose();
    }

    [Fact]
    public void Systems_are_ready_before_the_content_of_their_scene_wakes_and_go_with_it()
    {
        var scenes = AppManagers.Scenes;
        using var source = new CancellationTokenSource();
        var start = scenes.LoadAndBootstrap(Scene.MainRunner, source, new SceneData().Add(new DefaultViewSceneInfo("ui_city_tour_view")));
        // The load is driven by frames and not awaited: it has ten of them to finish, and the next
        // line shows its exception if it failed.
        Frames(10);
        Assert.True(start.IsCompletedSuccessfully, start.Exception?.ToString());
        Assert.Equal(["data 7", "setup", "buoy floats at 7"], _calls);

        scenes.SetAsEngineActiveScene(Scene.MainRunner);
        Assert.Equal("ui_city_tour_view", scenes.GetInfo<DefaultViewSceneInfo>()!.ViewConfigId);
        Assert.Null(scenes.GetInfo<BaseRunnerSceneInfo>());
        Assert.Same(_stage.Scene.Get<HarbourContext>(), scenes.GetCurrentAs<HarbourContext>());

        var end = scenes.UnloadScene(Scene.MainRunner);
        Frames(5);
        Assert.True(end.IsCompletedSuccessfully, end.Exception?.ToString());
        Assert.Equal("destroyed", _calls[^1]);
        Assert.Null(SystemProvider.Instance.GetSystem<Tide>());
        Assert.Null(scenes.Current);
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) _stage.RunFrame(1 / 60f);
    }

    public sealed class HarbourContext : SceneContext
    {
        public override Type SceneClassType => typeof(HarbourContext);
        protected override void RegisterSystems() => RegisterSystem(new Tide());
        protected override BootstrapSequence CreateBootstrapSequence() => BootstrapBuilder.BuildSequential(AddSceneActivation);
    }

    public sealed class TideData : Component
    {
        [Authored] public int Height { get; set; }
    }

    public sealed class Tide : DataThemeSystem<TideData, Tide>
    {
        public int Height => _data!.Height;

        public override void InitializeData(SystemDataContainer container)
        {
            // The base call comes first, because Height reads _data, which this class doesn't set
            // itself.
            base.InitializeData(container);
            _calls.Add($"data {Height}");
        }

        public override void Setup() => _calls.Add("setup");
        public override void Destroy() => _calls.Add("destroyed");
    }

    public sealed class Buoy : Component
    {
        /// <summary>
        /// This works only if Tide is registered and has its data by now; a scene woken too early
        /// would fail here on a null system.
        /// </summary>
        protected override void OnCreated() => _calls.Add($"buoy floats at {SystemProvider.Instance.GetSystem<Tide>()!.Height}");
    }
}
