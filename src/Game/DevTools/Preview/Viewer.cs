using System.Globalization;
using MAVRO.App;
using MAVRO.App.Launch;
using MAVRO.Base.Clocks;
using MAVRO.Content;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Authoring;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.UI;
using MAVRO.Engine.Window;
using MAVRO.Presentation.Characters;
using MAVRO.Presentation.Menus;
using MAVRO.Track.Chunks;
using MAVRO.Track.Routes;
using MAVRO.Track.Themes;
using MAVRO.UI.Slices;

namespace MAVRO.DevTools.Preview;

/// <summary>Opens one thing of content alone, in a window or as a picture. What brings no camera gets one that shows all of it.</summary>
public sealed class Viewer(ContentLibrary content, LaunchOptions options)
{
    private const float BetweenFrames = 1 / 12f, FrameTime = 1 / 60f;

    private readonly Stage _stage = new();

    public void Run()
    {
        _stage.Join(FrameStep.Clock, () => VantorTime.Read(_stage.Clock));
        _stage.Join(FrameStep.Posted, AssetManager.Instance.Update);
        var (width, height) = options.Size ?? (540, 960);
        _stage.Part<Screen>().Resize(width, height);
        GameContent.AddFonts(_stage);
        ReadTexts(options.Language ?? "en");
        Show(options.Open!);
        if (options.Picture is { } path)
        {
            TakePictures(path);
            return;
        }
        using var authors = GameContent.Watch(_stage);
        var isNew = false;
        if (authors != null) authors.Renewed += () => isNew = true;
        using var window = new GameWindow(_stage, new() { Title = options.Open!, Width = width, Height = height, Offscreen = options.Offscreen });
        while (window.RunFrame())
        {
            if (isNew) ShowAgain();
            isNew = false;
        }
    }

    /// <summary>Whoever saves a file sees what became of it.</summary>
    private void ShowAgain()
    {
        _stage.Root.Clear();
        try { Show(options.Open!); }
        catch (ContentException mistakes) { content.Warn(mistakes.Message); }
    }

    private static void ReadTexts(string language)
    {
        var culture = CultureInfo.GetCultureInfo(language);
        AppManagers.Localization.Install(culture, new LanguageTables(GameContent.Library).Read(language) ?? throw new FormatException($"The game has no texts for '{language}'."));
    }

    private void Show(string id)
    {
        ScreenPreview.Play();
        var shown = id.Split('/', '_') is ["outfits", var courier, var outfit, ..] ? ShowCourier(courier, outfit) : content.Get<EngineObject>(id) switch
        {
            ModelFile model => ShowModel(id, model),
            SceneObject template when template.Get<Slice>() is { } screen => ScreenPreview.Show(screen),
            SceneObject template when template.Get<VantorChunk>() != null => RoutePreview.ShowPiece(id),
            SceneObject { Transform: Rect } control when control.GetBelow<Canvas>(inactive: true) == null => ShowControl(control),
            SceneObject template => template.Copy(),
            Component part => part.SceneObject.Copy(),
            RouteConfig route => RoutePreview.Show(route),
            ThemeConfig city => RoutePreview.Show(city),
            var other => throw new ContentException([$"{id} is a {other.GetType().Name}: alone one can see screens, templates, models, outfits, pieces of track, routes and cities"]),
        };
        foreach (var randomizer in shown.GetAllBelow<ChunkRandomizer>(inactive: true))
        {
            randomizer.Initialize();
            randomizer.ApplyRandomizer(new(1u));
        }
        _stage.RunFrame(FrameTime);
        foreach (var graphic in shown.GetAllBelow<Graphic>())
        {
            if (graphic.SceneObject.GetAbove<Canvas>() != null) continue;
            content.Warn($"{id}: nobody sees {graphic}, because no Canvas is above it. Write <Canvas /> into the outermost Rect.");
            break;
        }
        if (shown.GetBelow<Camera>() != null) return;
        if (shown.GetAllBelow<Renderer>() is { Count: > 0 } renderers) Frame(renderers);
        else if (shown.GetBelow<FacingRenderer>() != null) FrameEffect();
    }

    /// <summary>Effects are about as big as a runner, and mostly bright.</summary>
    private static void FrameEffect()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 34;
        camera.IsMain = true;
        camera.Clear = CameraClear.Color;
        camera.ClearColor = new(0.37f, 0.51f, 0.62f);
        camera.Transform.Position = new(0, 16, -52);
        camera.LookAt(new(0, 7, 0));
    }

    /// <summary>In the middle of a plain canvas.</summary>
    private SceneObject ShowControl(SceneObject control)
    {
        var table = content.Get<SceneObject>("ui/table").Copy();
        control.Copy(table.GetBelow<Canvas>()!.SceneObject);
        return table;
    }

    private SceneObject ShowModel(string id, ModelFile model)
    {
        var shown = new SceneObject(model.Name);
        if (model.Part("skeleton") is Skeleton skeleton) shown.Add<Rig>().Skeleton = skeleton;
        var look = new Material { Texture = AtlasOf(id) };
        foreach (var mesh in model.PartNames.Select(model.Part).OfType<Mesh>())
        {
            var part = new SceneObject(mesh.Name, shown);
            Renderer renderer = mesh.Skin != null ? part.Add<SkinnedRenderer>() : part.Add<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (mesh, look);
        }
        return shown;
    }

    private SceneObject ShowCourier(string courier, string outfit)
    {
        var shown = content.Get<SceneObject>("characters/on_screen").Copy();
        var character = shown.Get<MenuCharacter>()!;
        character.LoadAndShowCharacter(courier, outfit, OutfitVisualMode.Menu, useOutfitPoseAnimator: true);
        while (character.LoadingStatus == AssetLoadingStatus.Loading) _stage.RunFrame(FrameTime);
        if (character.LoadingStatus == AssetLoadingStatus.Done) return shown;
        var missing = OutfitBaseConfig.IdToOutfitConfig(courier, outfit, OutfitVisualMode.Menu).ToLowerInvariant();
        throw new ContentException([$"there is no outfits/{missing}"]);
    }

    /// <summary>A model's colours lie beside it: its own atlas, or the one of all.</summary>
    private Texture? AtlasOf(string id)
    {
        var folder = id[..(id.LastIndexOf('/') + 1)];
        var own = $"{folder}atlas_{Path.GetFileNameWithoutExtension(id)}.png";
        var atlas = content.Has(own) ? own : folder + "atlas.png";
        return content.Find<Texture>(atlas);
    }

    /// <summary>
    /// From the front and a little to the side and above, as close as shows everything.
    /// Characters look ahead, things on the track look at who comes running.
    /// </summary>
    private void Frame(List<Renderer> renderers)
    {
        var (min, max) = renderers.Select(renderer => renderer.Bounds).Aggregate((a, b) => (Vector3.Min(a.Min, b.Min), Vector3.Max(a.Max, b.Max)));
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 30;
        camera.IsMain = true;
        camera.HasLamp = true;
        camera.Clear = CameraClear.Color;
        camera.ClearColor = new(0.86f, 0.90f, 0.95f);
        var side = Vector3.Normalize(new(-0.5f, 0.35f, renderers.Any(renderer => renderer is SkinnedRenderer) ? 1 : -1));
        var distance = Math.Max((max - min).Length() * 3, 0.1f);
        for (var i = 0; i < 4; i++) // perspective: closer in steps until it fits
        {
            camera.Transform.Position = (min + max) / 2 + side * distance;
            camera.LookAt((min + max) / 2);
            distance *= Corners(min, max).Max(corner => Reach(camera.ToViewport(corner))) / 0.94f;
        }
        (camera.Near, camera.Far) = (distance / 50, distance * 4);
    }

    private static IEnumerable<Vector3> Corners(Vector3 min, Vector3 max) =>
        from x in (float[])[min.X, max.X] from y in (float[])[min.Y, max.Y] from z in (float[])[min.Z, max.Z] select new Vector3(x, y, z);

    private static float Reach(Vector3 viewport) => 2 * Math.Max(Math.Abs(viewport.X - 0.5f), Math.Abs(viewport.Y - 0.5f));

    private void TakePictures(string path)
    {
        Wait(options.After);
        var pictures = new List<Texture>();
        for (var i = 0; i < options.Frames; i++)
        {
            if (i > 0) Wait(BetweenFrames);
            pictures.Add(Snapshot.Take(_stage));
        }
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Snapshot.Write(SideBySide(pictures), path);
    }

    private void Wait(float seconds)
    {
        for (var time = 0f; time < seconds; time += FrameTime) _stage.RunFrame(FrameTime);
    }

    private static Texture SideBySide(List<Texture> pictures)
    {
        var (width, height) = (pictures[0].Width, pictures[0].Height);
        var strip = new Texture(width * pictures.Count, height);
        for (var i = 0; i < pictures.Count; i++)
            for (var y = 0; y < height; y++)
                pictures[i].Pixels.AsSpan(y * width * 4, width * 4).CopyTo(strip.Pixels.AsSpan((y * strip.Width + i * width) * 4));
        return strip;
    }
}
