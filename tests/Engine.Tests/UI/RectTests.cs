using System.Numerics;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Tests.UI;

public sealed class RectTests
{
    [Theory]
    [InlineData("""<Rect />""", -300, -200, 300, 200)]
    [InlineData("""<Rect Size="100 50" />""", -50, -25, 50, 25)]
    [InlineData("""<Rect Size="100 50" Anchors="TopLeft" Place="60 -30" />""", -290, 145, -190, 195)]
    [InlineData("""<Rect Size="0 50" Anchors="FillTop" Pivot="0.5 1" />""", -300, 150, 300, 200)]
    [InlineData("""<Rect Insets="10 20 30 40" />""", -290, -180, 270, 160)]
    [InlineData("""<Rect Insets="10 0 30 0" Anchors="FillBottom" Size="0 80" Pivot="0 0" />""", -290, -200, 270, -120)]
    [InlineData("""<Rect Anchors="0.5 0 1 0.5" />""", 0, -200, 300, 0)]
    public void Places_a_rectangle_by_its_anchors(string text, float left, float bottom, float right, float top)
    {
        using var stage = new Stage();
        var content = new ContentLibrary();
        content.Add("screen", () => $"""<Rect Size="600 400">{text}</Rect>""");

        var rect = (Rect)content.Get<SceneObject>("screen").Copy().Children[0].Transform;

        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        Assert.Equal([new(left, bottom, 0), new(left, top, 0), new(right, top, 0), new(right, bottom, 0)], corners);
    }

    [Fact]
    public void Keeps_its_offsets_when_the_parent_grows_and_its_place_when_the_anchors_move()
    {
        using var stage = new Stage();
        var parent = Rect.Make("Parent");
        parent.SizeDelta = new(200, 100);
        var rect = Rect.Make("Rect", parent.SceneObject);
        rect.SetOffsets(new(10, 10), new(-20, -30));

        parent.SizeDelta = new(400, 100);
        Assert.Equal(new Vector2(370, 60), rect.Size);

        rect.Width = 100;
        Assert.Equal(new Vector2(100, 60), rect.Size);

        rect.LocalPosition = new(5, 6, 7);
        Assert.Equal(new Vector3(5, 6, 7), rect.Position);
        Assert.Equal(new Vector2(5, 6), rect.AnchoredPosition);
        Assert.Equal(new Vector2(100, 60), rect.Size);
    }
}
