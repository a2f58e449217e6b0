using MAVRO.App.Scenes;
using MAVRO.Base.Pools;
using MAVRO.Content;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.World;
using MAVRO.Track.Routes;
using MAVRO.Track.Spawning;
using MAVRO.Track.Themes;

namespace MAVRO.DevTools.Preview;

/// <summary>Flies along a route, or through a city, as a runner would see it.</summary>
public sealed class RoutePreview : Component
{
    private const float HeartOfRunner = 5;

    private static readonly Vector3 _eye = new(0, 27, -38), _focus = new(0, 8, 30);
    private static int _latestSpawnsId;

    private readonly MainRouteGenerationSystem _system = new();
    private Camera _camera = null!;
    private float _at;
    private int _spawnsId;

    public static SceneObject Show(RouteConfig route) => Show(route, GameContent.Library.Get<ThemeConfig>(ThemeSystem.Instance.HomeContent));
    public static SceneObject Show(ThemeConfig city) => Show(GameContent.Library.Get<RouteConfig>("routes/" + RouteSystem.DefaultRoute), city);

    /// <summary>A drawn piece of track, again and again.</summary>
    public static SceneObject ShowPiece(string id)
    {
        const string Route = "preview/route", Sections = "preview/sections";
        GameContent.Library.Add(Sections, () => $"""
            <Sections Intro="piece" Tutorial="piece" Fallback="piece" JetpackLanding="piece" HeadstartLanding="piece" MinimumRepeatDistance="-1000" Edges="houses houses">
              <Sequence Name="piece" Weight="1">{id[(id.IndexOf('/') + 1)..]}</Sequence>
            </Sections>
            """);
        GameContent.Library.Add(Route, static () => $"""<RouteConfig Scheduler="{Sections}" />""");
        var shown = Show(GameContent.Library.Get<RouteConfig>(Route));
        shown.Get<RoutePreview>()!._at = shown.Get<MainRouteGenerationSystemData>()!.Origin.Z; // a route begins behind the runner
        return shown;
    }

    private static SceneObject Show(RouteConfig route, ThemeConfig city)
    {
        var preview = new SceneObject("Preview").Add<RoutePreview>();
        preview.Begin(route, city);
        return preview.SceneObject;
    }

    /// <summary>Units of the world a second.</summary>
    public float Speed { get; set; } = 110;

    protected override void OnUpdate()
    {
        _at += Speed * Stage.Current.Clock.Delta;
        _camera.Transform.Position = _eye with { Z = _eye.Z + _at };
        _camera.LookAt(_focus with { Z = _focus.Z + _at });
        Stage.Current.Part<WorldLook>().Set(ShaderConstants.PlayerPos, new Vector4(0, HeartOfRunner, _at, 0)); // what stands before a runner clears
        _system.Process(new(0, 0, _at));
    }

    protected override void OnDestroyed() => Release(_spawnsId);

    private static void Release(int systemId)
    {
        if (SystemProvider.Instance.GetSystemById(systemId) != null) SystemProvider.Instance.Unregister(systemId);
    }

    private void Begin(RouteConfig route, ThemeConfig city)
    {
        _camera = new SceneObject("Camera", SceneObject).Add<Camera>();
        _camera.IsMain = true;
        _camera.Bends = true;
        _camera.Fog = true;
        _camera.Clear = CameraClear.Sky;
        _camera.Near = 2;
        _camera.Far = 760;
        PoolRegistry.PoolBalancingBehaviour = this;
        SceneObject.Add<MainRouteGenerationSystemData>();
        GameContent.Library.Get<SceneObject>("spawning/systems").Copy(SceneObject);
        var (settings, spawns) = (SceneObject.Add<SystemDataContainer>(), new MainSpawnSystem());
        Release(_latestSpawnsId); // a preview that this one replaces hears of its end only when the frame is over
        _latestSpawnsId = _spawnsId = SystemProvider.Instance.Register(spawns);
        foreach (var system in (IGenericSystem[])[spawns, _system]) system.InitializeData(settings);
        _system.Setup();
        _system.PrepareTheme(city);
        _system.PrepareRoute(route);
    }
}
