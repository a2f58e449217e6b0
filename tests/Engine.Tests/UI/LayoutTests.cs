using System.Globalization;
using System.Numerics;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.Engine.Tests.UI;

public sealed class LayoutTests
{
    /// <summary>Each child of a box of 600 x 400 as left, bottom, width and height, counted from the lower left corner of the box.</summary>
    [Theory]
    [InlineData("""<Row Gap="10" /> <Rect Size="100 50" /> <Rect Size="200 0" /> <Rect Active="false" Size="90 90" /> <Rect Size="50 50" />""", "0 350 100 50 | 110 0 200 400 | 320 350 50 50")]
    [InlineData("""<Row Gap="10" Align="Center" Padding="20 0 0 0" /> <Rect Size="100 50" /> <Rect Size="200 50" />""", "155 175 100 50 | 265 175 200 50")]
    [InlineData("""<Row Gap="30" ShareEqually="true" /> <Rect Size="500 0" /> <Rect /> <Rect />""", "0 0 180 400 | 210 0 180 400 | 420 0 180 400")]
    [InlineData("""<Row /> <Rect Size="100 0" /> <Rect> <LayoutElement MinWidth="50" FlexibleWidth="1" /> </Rect> <Rect Size="200 0" />""", "0 0 100 400 | 100 0 300 400 | 400 0 200 400")]
    [InlineData("""<Row /> <Rect> <LayoutElement MinWidth="100" PreferredWidth="500" /> </Rect> <Rect Size="300 0" />""", "0 0 300 400 | 300 0 300 400")]
    [InlineData("""<Column Gap="10" Padding="20 0 20 30" /> <Rect Size="0 100" /> <Rect Size="100 50" />""", "20 270 560 100 | 20 210 100 50")]
    [InlineData("""<Column /> <Rect> <Column Gap="5" Padding="0 10 0 10" /> <Rect Size="0 40" /> <Rect Size="0 40" /> </Rect> <Rect Size="0 20" />""", "0 295 600 105 | 0 275 600 20")]
    [InlineData("""<Column /> <Rect Size="0 100"> <LayoutElement IgnoreLayout="true" /> </Rect> <Rect Size="0 20" />""", "300 150 0 100 | 0 380 600 20")]
    [InlineData("""<Grid Cell="180 100" Gap="20 10" /> <Rect /> <Rect /> <Rect /> <Rect />""", "0 300 180 100 | 200 300 180 100 | 400 300 180 100 | 0 190 180 100")]
    [InlineData("""<Grid Cell="0 100" Columns="2" /> <Rect /> <Rect /> <Rect />""", "0 300 300 100 | 300 300 300 100 | 0 200 300 100")]
    [InlineData("""<Shelves Gap="30 10" /> <Rect Size="0 50"> <LayoutElement FlexibleWidth="1" /> </Rect> <Rect Size="0 100" /> <Rect Size="0 80" /> <Rect Active="false" /> <Rect Size="0 90" /> <Rect Size="0 70" /> <Rect Size="0 70" />""", "0 350 600 50 | 0 240 180 100 | 210 240 180 100 | 420 240 180 100 | 0 160 285 70 | 315 160 285 70")]
    [InlineData("""<Shelves Columns="2" /> <Rect Size="0 90" /> <Rect Size="0 90" /> <Rect> <LayoutElement MinHeight="40" PreferredHeight="90" /> </Rect>""", "0 310 300 90 | 300 310 300 90 | 0 270 600 40")]
    [InlineData("""<Rect Size="100 0" Anchors="BottomLeft" Pivot="0 0"> <AspectRatio Ratio="2" /> </Rect> <Rect> <AspectRatio Ratio="1" Mode="FitInParent" /> </Rect>""", "0 0 100 50 | 100 0 400 400")]
    [InlineData("""<Rect Anchors="TopLeft" Pivot="0 1"> <Row Gap="5" /> <FitContent Width="true" /> <Rect Size="40 30" /> <Rect Size="40 60" /> </Rect>""", "0 340 85 60")]
    public void Places_children(string box, string expected)
    {
        using var stage = new Stage();
        var content = new ContentLibrary();
        content.Add("box", () => $"""<Rect Size="600 400" Pivot="0 0">{box}</Rect>""");
        var top = content.Get<SceneObject>("box").Copy();

        LayoutPass.RunNow(top);

        var places = new List<string>();
        foreach (var child in top.Children)
        {
            var rect = (Rect)child.Transform;
            var corner = rect.ToWorld(new(rect.Area.Min, 0));
            if (child.Active) places.Add(string.Create(CultureInfo.InvariantCulture, $"{corner.X:0.##} {corner.Y:0.##} {rect.Width:0.##} {rect.Height:0.##}"));
        }
        Assert.Equal(expected, string.Join(" | ", places));
    }

    [Fact]
    public void Children_come_and_go_and_can_be_moved_within_their_place()
    {
        using var stage = new Stage();
        var column = Rect.Make("Column", size: new(100, 300));
        column.SceneObject.Add<Column>();
        var (first, second) = (Rect.Make("First", column.SceneObject, new(100, 50)), Rect.Make("Second", column.SceneObject, new(100, 50)));
        LayoutPass.RunNow(column.SceneObject);
        Assert.Equal(new Vector3(0, 75, 0), second.Position);

        first.SceneObject.Destroy();
        LayoutPass.RunNow(column.SceneObject);
        Assert.Equal(new Vector3(0, 125, 0), second.Position);

        second.LocalPosition += new Vector3(30, 0, 0); // as a tween does
        LayoutPass.RunNow(column.SceneObject);
        Assert.Equal(new Vector3(30, 125, 0), second.Position);

        second.SceneObject.SetParent(null, keepWorld: false);
        Assert.Equal(new Vector3(30, 0, 0), second.Position);
        Assert.Equal(new Vector2(100, 50), second.Size);
    }
}
