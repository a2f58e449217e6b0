using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Window;

namespace MAVRO.Engine.Tests.Drawing;

/// <summary>What is left out is not missed. A mesh that was written into is drawn whole, and serves for comparison.</summary>
public sealed class FarMeshTests
{
    private const int Side = 200, Rings = 60, Around = 40;

    [Theory]
    [InlineData("beside the camera, half behind it", 14, 4, 0, 1, 0.4, 0)]
    [InlineData("turned and mirrored", 3, 30, 50, -1, 0.8, 0)]
    [InlineData("far ahead, where the world bends", 0, 150, 80, 1, 0.2, 0.002)]
    public void A_large_model_looks_the_same_with_fewer_triangles(string where, float x, float z, float turn, float mirror, double mostTriangles, double mostPixels)
    {
        using var stage = new Stage();
        using var window = new GameWindow(stage, new() { Width = Side, Height = Side, Offscreen = true, FixedClock = true });
        new SceneObject("Camera").Add<Camera>().Bends = true;
        var pipe = new SceneObject("Pipe").Add<MeshRenderer>();
        (pipe.Mesh, pipe.SharedMaterial) = (MakePipe(), new() { Shader = "unlit" });
        (pipe.Transform.Position, pipe.Transform.LocalAngles, pipe.Transform.LocalScale) = (new(x, 0, z), new(0, turn, 0), new(mirror, 1, 1));

        var (saved, few) = Draw(window);
        pipe.Mesh.Touch();
        var (whole, all) = Draw(window);

        Assert.Contains(whole, value => value is > 50 and < 255);
        Assert.InRange(few, 1, all * mostTriangles);
        Assert.True(saved.Zip(whole).Count(pair => Math.Abs(pair.First - pair.Second) > 70) <= whole.Length * mostPixels, where);
    }

    private static (byte[] Pixels, int Triangles) Draw(GameWindow window)
    {
        var file = Path.GetTempFileName();
        window.TakePicture(file);
        var pixels = PictureFile.Read("picture", File.ReadAllBytes(file)).Pixels;
        File.Delete(file);
        return (pixels, window.DrawnTriangles);
    }

    /// <summary>Sixty units long, with a waist and stripes.</summary>
    private static Mesh MakePipe()
    {
        var corners = Enumerable.Range(0, Rings * Around).Select(i => (Ring: i / Around, Angle: i % Around * MathF.Tau / Around)).ToArray();
        var mesh = new Mesh
        {
            Positions = Array.ConvertAll(corners, at => new Vector3(new Vector2(MathF.Cos(at.Angle), MathF.Sin(at.Angle)) * (7 - 2 * MathF.Cos((at.Ring - 30) / 8f)), at.Ring - 30)),
            Colors = Array.ConvertAll(corners, at => at.Ring / 12 % 2 == 0 ? new Color32(200, 20, 20) : new Color32(20, 200, 200)),
            Triangles = [[.. Enumerable.Range(0, (Rings - 1) * Around).SelectMany(Quad)]],
        };
        mesh.FindBounds();
        return mesh;

        static int[] Quad(int a)
        {
            var b = a / Around * Around + (a + 1) % Around;
            return [a, a + Around, b + Around, a, b + Around, b];
        }
    }
}
