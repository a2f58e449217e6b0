/*
 * Checks the scrolling background layers and the cycle of hours in a city theme. Layer builds a
 * controller under a common root and prepares it for a range, Piece makes templates of a known
 * width, and Places and Names read the root's children back. Layers are disposed by the test that
 * made them, the stage after each test.
 */
using MAVRO.Content;
using MAVRO.Engine.Drawing;
using MAVRO.Presentation.World;
using MAVRO.Track.Themes;

namespace MAVRO.Game.Tests.Presentation;

public sealed class BackdropTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly SceneObject _root;

    public BackdropTests() => _root = new("Backdrop");

    private IEnumerable<SceneObject> Pieces => Enumerable.Range(0, _root.Children.Count).Select(i => _root.Children[i]);

    [Fact]
    public void ARowFillsItsRangeAndComesRound()
    {
        // Six pieces of 100 fill the 600 wide range, the first centred at -300 + 50. Update(120)
        // at speed 0.5 shifts them by 60, and the last, now at 310, comes back 600 lower at -290.
        // It keeps its place among the children, hence the order of the list.
        using var layer = Layer(new() { Templates = [Piece("a", 100)], Speed = 0.5f, Offset = new(0, 7, 3) }, new(-300, 300));
        Assert.Equal([-250, -150, -50, 50, 150, 250], Places());
        layer.Update(120);
        Assert.Equal([-190, -90, 10, 110, 210, -290], Places());
        Assert.All(Pieces, piece => Assert.Equal(new(piece.Transform.LocalPosition.X, 7, 3), piece.Transform.LocalPosition));
    }

    [Fact]
    public void PiecesComeInOrderOrByChanceWithTheLastToSpare()
    {
        using (Layer(new() { Templates = [Piece("a", 50), Piece("b", 50), Piece("c", 50)], Style = BgLayerStyle.FillSequential }, new(0, 200)))
            Assert.Equal("abca", Names());
        // Gives the stage a frame to let go of the first layer's pieces, which Names would
        // otherwise read along with the new ones.
        _stage.RunFrame(0);
        // With no style set, the draw leaves out the last template, so of two only "a" can come
        // and the result is certain.
        using (Layer(new() { Templates = [Piece("a", 50), Piece("b", 50)] }, new(0, 200)))
            Assert.Equal("aaaa", Names());
    }

    [Fact]
    public void ASinglePieceMakesRoomForTheNextOne()
    {
        using var layer = Layer(new() { Templates = [Piece("a", 50), Piece("b", 50)], Style = BgLayerStyle.SingleSequential, Speed = 1 }, new(-100, 100));
        layer.ForceSkylineToBack(new() { Shader = "depth" }, 2);
        Assert.Equal("aa", Names());
        // A step of 101 at speed 1 is enough to retire "a", and "b" enters at the left limit of
        // -100.
        layer.Update(101);
        Assert.Equal("bb", Names());
        Assert.All(Pieces.Where(piece => piece.Active), piece => Assert.Equal(-100, piece.Transform.LocalPosition.X));
        Assert.Equal(1902, _root.Children[0].Get<Renderer>()!.SharedMaterial!.Queue);
    }

    [Fact]
    public void TheDayGoesOnFromRunToRun()
    {
        var (city, look) = (GameContent.Library.Get<ThemeConfig>("city/galewick_config"), _stage.Part<WorldLook>());
        // With four hours, runs 0 to 5 go past the end and start over. ToList takes each look
        // right after its ApplyHour; left lazy, every later query would apply the hours again.
        var skies = Enumerable.Range(0, city.Hours.Length + 2).Select(run =>
        {
            city.ApplyHour(run);
            return (look.FogColor, look.Sky.Color, look.GetVector("_LightDirection"));
        }).ToList();
        Assert.Equal(4, skies.Distinct().Count());
        Assert.Equal(skies[0], skies[4]);
    }

    public void Dispose() => _stage.Dispose();

    private BackgroundLayerController Layer(BackgroundLayer config, Vector2 limits)
    {
        var layer = BackgroundLayerController.CreateLayerController(_root.Transform, config, new())!;
        layer.Prepare(limits);
        return layer;
    }

    /// <summary>
    /// Works on a copy, so the library's own piece keeps its name and mesh. The layer spaces pieces
    /// by the mesh bounds, which is how width takes effect, and Names reads only the first letter
    /// of the name.
    /// </summary>
    private static BackgroundLayerObject Piece(string name, float width)
    {
        var piece = GameContent.Library.Get<SceneObject>("city/galewick_far#clouds_0").Copy();
        piece.Name = name;
        piece.Get<MeshRenderer>()!.Mesh = new() { Bounds = (new(-width / 2, 0, 0), new(width / 2, 1, 1)) };
        return piece.Get<BackgroundLayerObject>()!;
    }

    private float[] Places() => [.. Pieces.Select(piece => piece.Transform.LocalPosition.X)];
    private string Names() => string.Concat(Pieces.Where(piece => piece.Active).Select(piece => piece.Name[0]));
}
