using System.Numerics;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Window;

namespace MAVRO.Engine.Tests.Drawing;

public sealed class WorldTests
{
    private static readonly Color _red = new(1, 0, 0), _green = new(0, 1, 0), _blue = new(0, 0, 1);
    private static readonly Mesh _wall = MakeWall();

    /// <summary>A camera at the origin looks along z: three walls in its view, and one that only another camera may see.</summary>
    [Fact]
    public void The_world_is_left_handed_and_the_nearer_thing_hides_the_farther()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        new SceneObject("Camera").Add<Camera>();
        Wall(_red, new(0, 0, 20), 40);
        Wall(_green, new(4, 4, 10), 4);
        Wall(_blue, new(-4, -4, 10), 4).Transform.LocalScale = new(-4, 4, 4); // mirrored, its front is still the front
        Wall(_blue, new(0, 0, 5), 40).Layer = new(1);
        stage.Scene.GetBelow<Camera>()!.LayerMask = 1;

        var seen = Snapshot.Take(stage);

        Assert.Equal(new(255, 0, 0), At(seen, 45, 45));
        Assert.Equal(new(0, 255, 0), At(seen, 75, 75));
        Assert.Equal(new(0, 0, 255), At(seen, 15, 15));
    }

    [Fact]
    public void A_finer_picture_shows_the_same()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        new SceneObject("Camera").Add<Camera>();
        Wall(_green, new(4, 4, 10), 4);
        Wall(_blue, new(-4, -4, 10), 4);

        var seen = Snapshot.Take(stage, fineness: 3);

        Assert.Equal((270, new(0, 255, 0), new(0, 0, 255)), (seen.Width, At(seen, 225, 225), At(seen, 45, 45)));
    }

    [Fact]
    public void What_is_drawn_once_is_gone_with_the_next_frame()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        new SceneObject("Camera").Add<Camera>();
        stage.Part<Scenery>().DrawOnce(_wall, 0, Matrix4x4.CreateScale(4) * Matrix4x4.CreateTranslation(4, 4, 10), new() { Shader = "unlit", Color = _red }, default);

        Assert.Equal(new(255, 0, 0), At(Snapshot.Take(stage), 75, 75));
        stage.RunFrame(1 / 60f);
        Assert.Equal(new(0, 0, 0), At(Snapshot.Take(stage), 75, 75));
    }

    [Fact]
    public void What_one_renderer_changes_stays_with_it_and_a_shared_change_reaches_all()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        new SceneObject("Camera").Add<Camera>();
        var shared = new Material { Shader = "unlit", Color = _red };
        var left = Wall(_red, new(-4, 0, 10), 4).Get<MeshRenderer>()!;
        var right = Wall(_red, new(4, 0, 10), 4).Get<MeshRenderer>()!;
        (left.SharedMaterial, right.SharedMaterial) = (shared, shared);

        left.Material!.Color = _green;
        shared.Color = _blue;

        var seen = Snapshot.Take(stage);
        Assert.Equal(new(0, 255, 0), At(seen, 15, 45));
        Assert.Equal(new(0, 0, 255), At(seen, 75, 45));
    }

    /// <summary>A red wall with its middle at the place of the player or 100 units from it; the left half of its map is pressed.</summary>
    [Theory]
    [InlineData("INDENT", 0, "#D00 #F00")]
    [InlineData("GROWS", 0, "#F00 #F00")]
    [InlineData("GROWS", 100, "#000 #000")]
    [InlineData("ALTERNATE_COLORS_ENABLED", 0, "#F00 #F00")]
    [InlineData("ALTERNATE_COLORS_ENABLED", 100, "#444 #444")]
    public void Keywords_change_a_surface(string keyword, float away, string expected)
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        new SceneObject("Camera").Add<Camera>();
        var look = stage.Part<WorldLook>();
        look.Set("_PlayerPos", new Vector4(away, 0, 10, 0));
        foreach (var zone in (string[])["_MeshSize", "_ColorSize"]) look.Set(zone, new Vector4(40, 60, 0, 0));
        var material = Wall(_red, new(0, 0, 10), 12).Get<MeshRenderer>()!.SharedMaterial!;
        var map = new Texture(2, 1, TextureFormat.Single) { Pixels = { [0] = 255 } };
        material.Set("_IndentTex", map);
        material.SetKeyword(keyword, true);

        var seen = Snapshot.Take(stage);

        var colors = new[] { At(seen, 15, 45), At(seen, 75, 45) };
        Assert.Equal(expected, string.Join(' ', colors.Select(color => $"#{color.R / 16:X}{color.G / 16:X}{color.B / 16:X}")));
    }

    [Fact]
    public void Models_on_one_spot_each_get_a_picture_of_their_own()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.LayerMask = 0;
        var canvas = new FlatPicture { Vertices = new FlatVertex[8], VertexCount = 8, Indices = [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7], IndexCount = 12 };
        for (var i = 0; i < 2; i++)
        {
            var card = new RenderTexture(32, 32);
            stage.Part<Scenery>().Add(new ModelPicture(camera, Wall(i == 0 ? _red : _green, new(0, 4, 10), 6), card, Aspect: 1)); // in the upper half of the picture
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = (corner is 2 or 3 ? 1 : 0, corner is 1 or 2 ? 1 : 0);
                canvas.Vertices[i * 4 + corner] = new() { Position = new(i * 45 + x * 45, y * 45), Uv = new(x, 1 - y), Color = new(255, 255, 255), Outline = FlatVertex.Picture };
            }
            canvas.Batches.Add(new(i * 6, 6, card, null, null, FlatClip.None));
        }
        stage.Part<Scenery>().Add(canvas);

        var seen = Snapshot.Take(stage);

        Assert.Equal(new(255, 0, 0), At(seen, 22, 35));
        Assert.Equal(new(0, 255, 0), At(seen, 67, 35));
        Assert.Equal(new(0, 0, 0), At(seen, 22, 8));
        Assert.Equal(new(0, 0, 0), At(seen, 45, 70));
    }

    [Fact]
    public void A_face_that_has_blinked_makes_way_for_another()
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(90, 90);
        new SceneObject("Camera").Add<Camera>();
        var head = new SceneObject("Head");
        head.Transform.Position = new(0, 0, 10);
        head.Add<Rig>().Skeleton = new([new("neck", -1, default, Quaternion.Identity, Vector3.One)]);
        var renderer = head.Add<SkinnedRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (MakeFace(-4), new() { Shader = "unlit", Color = _red });
        renderer.SetShape(0, 1);
        Assert.Equal(new(255, 0, 0), At(Snapshot.Take(stage), 15, 45));

        renderer.Mesh = MakeFace(4);

        var seen = Snapshot.Take(stage);
        Assert.Equal(new(0, 0, 0), At(seen, 15, 45));
        Assert.Equal(new(255, 0, 0), At(seen, 75, 45));
    }

    [Fact]
    public void A_frame_of_moving_things_makes_no_garbage()
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Width = 200, Height = 200, Offscreen = true, FixedClock = true });
        new SceneObject("Camera").Add<Camera>();
        new SceneObject("Dust").Add<ParticleSystem>().Transform.Position = new(0, 0, 20);
        var walls = Enumerable.Range(0, 50).Select(i => Wall(i % 2 == 0 ? _red : _blue, new(0, 0, 20 + i), 4)).ToArray();
        var trail = walls[0].Add<TrailRenderer>();

        while (!window.IsPrimed) window.RunFrame();
        var wasteful = 0;
        for (var frame = 0; frame < 600; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < walls.Length; i++) walls[i].Transform.Position = new(MathF.Sin(frame * 0.1f + i) * 30, 0, 20 + i); // in and out of view
            window.RunFrame();
            if (frame >= 500 && GC.GetAllocatedBytesForCurrentThread() > before) wasteful++;
        }
        Assert.InRange(wasteful, 0, 2); // a list may still grow to its full size
        Assert.True(trail.IsActiveAndEnabled && window.DrawCalls > 3);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_camera_finds_the_pixel_of_a_place_and_the_place_under_a_pixel(bool orthographic)
    {
        using var stage = new Stage();
        stage.Part<Screen>().Resize(540, 960);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = orthographic;
        camera.Transform.Position = new(3, 27, -38);
        camera.LookAt(new(0, 8, 30));

        var middle = camera.ToScreen(new(0, 8, 30));
        Assert.Equal((270, 480), (MathF.Round(middle.X), MathF.Round(middle.Y)));
        var place = new Vector3(5, 11, 40);
        Assert.True(Vector3.Distance(place, camera.FromScreen(camera.ToScreen(place))) < 0.01f);
        Assert.True(camera.ToScreen(place).X > middle.X);
    }

    private static SceneObject Wall(Color color, Vector3 at, float size)
    {
        var wall = new SceneObject("Wall");
        (wall.Transform.Position, wall.Transform.LocalScale) = (at, new(size));
        var renderer = wall.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (_wall, new() { Shader = "unlit", Color = color });
        return wall;
    }

    /// <summary>One unit wide and high, its front towards -z.</summary>
    private static Mesh MakeWall()
    {
        var mesh = new Mesh
        {
            Positions = [new(-0.5f, -0.5f, 0), new(0.5f, -0.5f, 0), new(0.5f, 0.5f, 0), new(-0.5f, 0.5f, 0)],
            Uvs = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
            Triangles = [[0, 1, 2, 0, 2, 3]],
        };
        mesh.FindBounds();
        return mesh;
    }

    /// <summary>Four units wide and high, on one bone, with one shape.</summary>
    private static Mesh MakeFace(float x)
    {
        var mesh = new Mesh
        {
            Positions = Array.ConvertAll(_wall.Positions, place => place * 4 + new Vector3(x, 0, 0)),
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            Triangles = _wall.Triangles,
            Skin = new(["neck"], [Matrix4x4.Identity], new byte[16], [255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0]),
            Shapes = [new("blink", [0], [default], [default])],
        };
        mesh.FindBounds();
        return mesh;
    }

    /// <summary>Counted from the bottom left.</summary>
    private static Color32 At(Texture picture, int x, int y)
    {
        var i = ((picture.Height - 1 - y) * picture.Width + x) * 4;
        return new(picture.Pixels[i], picture.Pixels[i + 1], picture.Pixels[i + 2], picture.Pixels[i + 3]);
    }
}
