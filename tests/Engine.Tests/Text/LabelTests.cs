using System.Numerics;
using System.Text;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;

namespace MAVRO.Engine.Tests.Text;

public sealed class LabelTests : IDisposable
{
    private readonly Stage _stage = new();

    public LabelTests() => _stage.Part<Fonts>().Default = TextLayoutTests.Load("RunnerText");

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Keeps_the_size_that_was_found_once_it_no_longer_looks_for_one()
    {
        var label = Make(new(200, 60));
        label.SceneObject.Active = false;

        float Fit(string text)
        {
            label.Text = text;
            label.AutoSize = true;
            label.FitNow();
            label.AutoSize = false;
            return label.Size;
        }

        Assert.Equal(40, Fit("Run"), 0.01);
        Assert.InRange(Fit("Überraschungskiste"), 15, 30);
        Assert.Equal(40, Fit("Run"), 0.01);
    }

    [Fact]
    public void Wants_the_room_that_its_text_takes()
    {
        var label = Make(new(240, 60));
        label.Text = "Sammle alle Briefmarken ein";
        var wide = label.GetPreferredSize(0);
        var line = label.GetPreferredSize(1);

        label.Wrap = true;

        Assert.Equal(wide, label.GetPreferredSize(0), 0.01);
        Assert.Equal(line * 3, label.GetPreferredSize(1), 0.01);

        (label.Text, label.AutoSize) = ("Sammle alles", true);
        Assert.InRange(label.GetPreferredSize(1), line * 0.8f, line); // hardly smaller, and on one line
    }

    [Fact]
    public void Shows_a_number_that_changes_every_frame_without_garbage()
    {
        var label = Make(new(400, 60));
        var number = new StringBuilder();
        long before = 0;
        for (var i = 0; i < 1200; i++)
        {
            if (i == 1000) before = GC.GetAllocatedBytesForCurrentThread();
            number.Clear().Append(1234567 + i);
            label.SetText(number);
            label.GetPreferredSize(0);
            label.FindLink(Vector2.Zero);
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal("1235766", label.Text);
    }

    [Fact]
    public void Finds_the_link_under_a_point()
    {
        var label = Make(new(400, 60));
        label.Align = TextAlign.Left;
        label.Text = "ab <link=terms>cd</link> <link=https://example.org>ef</link>";

        var found = Enumerable.Range(0, 20).Select(i => label.FindLink(new(-195 + i * 10, 0))).Distinct();

        Assert.Equal([-1, 0, 1], found.Order());
        Assert.Equal("https://example.org", label.GetLink(1));
        Assert.Equal(-1, label.FindLink(new(-150, 50)));
    }

    private static Label Make(Vector2 size)
    {
        var rect = Rect.Make("Label");
        rect.Anchors = Engine.UI.Anchors.Center;
        rect.SizeDelta = size;
        var label = rect.SceneObject.Add<Label>();
        label.Size = 40;
        return label;
    }
}
