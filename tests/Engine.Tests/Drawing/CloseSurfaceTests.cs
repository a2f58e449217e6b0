using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Window;

namespace MAVRO.Engine.Tests.Drawing;

/// <summary>What lies close to another surface is still seen in front of it, and doesn't take turns with it.</summary>
public sealed class CloseSurfaceTests
{
    private static readonly Color32 _wall = new(200, 20, 20), _panel = new(20, 20, 200);

    [Fact]
    public void A_sheet_before_a_wall_hides_it_far_from_the_middle_of_the_world()
    {
        const int Pairs = 12;
        const float Apart = 0.03f;
        using var stage = new Stage();
        using var window = Open(new(0, 27, 4900));
        for (var i = 0; i < Pairs; i++)
            foreach (var (color, gap) in ((Color32, float)[])[(_wall, 0), (_panel, Apart)])
            {
                var sheet = new Shape();
                sheet.Add(color, new(-8, 0, 0), new(8, 0, 0), new(8, 40, 0), new(-8, 40, 0));
                Show(sheet).Position = new((i - Pairs / 2) * 17, 0, 5080 + i * 14.3f - gap);
            }

        var (wall, panel) = Count(window);

        Assert.InRange(panel, 2000, int.MaxValue);
        Assert.Equal(0, wall);
    }

    /// <summary>Its rim is left out there, and must not take it back to the wall.</summary>
    [Fact]
    public void A_panel_on_a_wall_is_seen_from_afar()
    {
        using var stage = new Stage();
        using var window = Open(new(0, 35, -78));
        var shape = new Shape();
        shape.Add(_wall, new(-30, 0, 0), new(30, 0, 0), new(30, 40, 0), new(-30, 40, 0));
        for (var x = -25; x <= 25; x += 5)
        {
            var rings = Array.ConvertAll([(0f, 0f), (0, 0.05f), (0.35f, 0.4f)], ring => Ring(x, ring.Item1, ring.Item2));
            shape.Add(_panel, rings[2]);
            for (var i = 7; i >= 0; i--) shape.Add(_panel, rings[i / 4][i % 4], rings[i / 4][(i + 1) % 4], rings[i / 4 + 1][(i + 1) % 4], rings[i / 4 + 1][i % 4]);
        }
        var mesh = Show(shape).SceneObject.Get<MeshRenderer>()!.Mesh!;

        var simple = Count(window);
        mesh.Touch(); // from now on it is drawn whole
        var whole = Count(window);

        Assert.InRange(whole.Panel, 300, int.MaxValue);
        Assert.InRange(simple.Panel, whole.Panel * 0.95, whole.Panel * 1.05);

        static Vector3[] Ring(float x, float inset, float height)
        {
            var (left, right, bottom, top) = (x - 0.85f + inset, x + 0.85f - inset, 5 + inset, 35 - inset);
            return [new(left, bottom, -height), new(right, bottom, -height), new(right, top, -height), new(left, top, -height)];
        }
    }

    private static GameWindow Open(Vector3 eye)
    {
        var window = new GameWindow(Stage.Current, new() { Width = 200, Height = 200, Offscreen = true, FixedClock = true });
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Far, camera.Transform.Position, camera.Transform.LocalAngles) = (1100, eye, new(12, 0, 0));
        return window;
    }

    private static Transform Show(Shape shape)
    {
        var renderer = new SceneObject("Shape").Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (shape.ToMesh(), new() { Shader = "unlit" });
        return renderer.Transform;
    }

    private static (int Wall, int Panel) Count(GameWindow window)
    {
        var file = Path.GetTempFileName();
        window.TakePicture(file);
        var pixels = PictureFile.Read("picture", File.ReadAllBytes(file)).Pixels;
        File.Delete(file);
        var (wall, panel) = (0, 0);
        for (var i = 0; i < pixels.Length; i += 4)
        {
            if (pixels[i] > pixels[i + 2] + 60) wall++;
            if (pixels[i + 2] > pixels[i] + 60) panel++;
        }
        return (wall, panel);
    }

    /// <summary>Flat faces, each with corners of its own, that look away from the side on which their places run against the clock.</summary>
    private sealed class Shape
    {
        private readonly List<Vector3> _places = [], _normals = [];
        private readonly List<Color32> _colors = [];
        private readonly List<int> _triangles = [];

        public void Add(Color32 color, params Vector3[] face)
        {
            var (first, normal) = (_places.Count, Vector3.Normalize(Vector3.Cross(face[2] - face[0], face[1] - face[0])));
            _places.AddRange(face);
            _triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            foreach (var _ in face)
            {
                _normals.Add(normal);
                _colors.Add(color);
            }
        }

        public Mesh ToMesh()
        {
            var mesh = new Mesh { Positions = [.. _places], Normals = [.. _normals], Colors = [.. _colors], Triangles = [[.. _triangles]] };
            mesh.FindBounds();
            return mesh;
        }
    }
}
