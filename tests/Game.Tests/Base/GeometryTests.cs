using MAVRO.Base.Geometry;

namespace MAVRO.Game.Tests.Base;

public sealed class GeometryTests
{
    private static readonly Waypoint[] _path = [new(Vector3.Zero, 0), new(new(0, 0, 10), 1), new(new(0, 10, 10), 3), new(new(10, 10, 10), 4)];

    [Theory]
    [InlineData(-1, 0, 0, 0)]
    [InlineData(0.5f, 0, 0, 5)]
    [InlineData(2, 0, 5, 10)]
    [InlineData(9, 10, 10, 10)]
    public void A_path_is_walked_by_time(float t, float x, float y, float z)
    {
        Vector3 position = default, tangent = default;
        MathUtils.LinearInterpolate(t, _path, ref position, ref tangent);
        Assert.Equal(new Vector3(x, y, z), position);
        Assert.Equal(t is < 0 or > 4, tangent == Vector3.Zero);
    }

    [Fact]
    public void A_smooth_path_goes_through_its_nodes_without_a_corner()
    {
        Vector3 position = default, before = default, after = default;
        foreach (var node in _path)
        {
            MathUtils.CatmulRomInterpolate(node.t, _path, ref position, ref before);
            Assert.Equal(node.p, position);
        }
        MathUtils.CatmulRomInterpolate(1, _path, ref position, ref before);
        MathUtils.CatmulRomInterpolate(1.0001f, _path, ref position, ref after);
        Assert.True(Vector3.Dot(Vector3.Normalize(before), Vector3.Normalize(after)) > 0.99f);

        var points = new List<Vector3>();
        MathUtils.CatmulRomSubdivide([.. _path.Select(node => node.p)], 10, points);
        Assert.Equal((30, _path[0].p, _path[1].p), (points.Count, points[0], points[10]));
    }

    [Theory]
    [InlineData(-5, true, 4)]
    [InlineData(0.5f, true, 0.5f)]
    [InlineData(5, false, 0)]
    public void A_ray_meets_a_sphere_ahead_of_it(float z, bool meets, float expected)
    {
        Assert.Equal(meets, MathUtils.RaySphereIntersect(new(0, 0, z), Vector3.UnitZ, Vector3.Zero, 1, out var distance));
        Assert.Equal(expected, distance, 1e-5f);
    }

    [Theory, InlineData(0, 2, 1), InlineData(3, 4, 4), InlineData(5, 4, 8), InlineData(6, 8, 8), InlineData(12, 16, 16)]
    public void Powers_of_two(int x, int nearest, int next) => Assert.Equal((nearest, next), (MathUtils.NearestPowerOf2(x), MathUtils.NextPowOfTwo(x)));

    [Fact]
    public void Colours_go_to_text_and_back()
    {
        var color = ColorHelper.ParseHTMLColor("#FF8000C0");
        Assert.Equal("FF8000C0", ColorHelper.ConvertToHTMLColor(color));
        Assert.Equal(Color.White, ColorHelper.ParseHTMLColor("bluish"));
    }
}
