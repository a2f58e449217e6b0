/*
 * Checks LaunchOptions.Parse on a full command line and on mistaken ones, where the exact message
 * of the FormatException is compared.
 */
using MAVRO.App.Launch;

namespace MAVRO.Game.Tests.App;

public class LaunchOptionsTests
{
    [Fact]
    public void Options_are_read_in_any_order()
    {
        // Each value belongs to the option right before it: 360x640 becomes the pair (360, 640),
        // and 1.5 is read with a point.
        var options = LaunchOptions.Parse(["--offscreen", "--size", "360x640", "--open", "ui/button", "--after", "1.5", "--frames", "12"]);

        Assert.Equal((true, (360, 640), "ui/button", 1.5f, 12), (options.Offscreen, options.Size!.Value, options.Open, options.After, options.Frames));
    }

    /// <summary>
    /// An empty value counts as none, as the --data row shows, and --picture is refused when --open
    /// is not given with it.
    /// </summary>
    [Theory]
    [InlineData("There is no --sise. --help lists what there is.", "--sise", "1x1")]
    [InlineData("--open needs a value after it.", "--open")]
    [InlineData("--data needs a value after it.", "--data", "")]
    [InlineData("--size needs two numbers like 540x960, not '540'.", "--size", "540")]
    [InlineData("--frames: '0' should be a whole number from 1 to 60.", "--frames", "0")]
    [InlineData("--picture shows what --open names, like --open slices/slice_pause.", "--picture", "x.png")]
    public void Mistakes_are_answered_in_plain_words(string answer, params string[] typed) =>
        Assert.Equal(answer, Assert.Throws<FormatException>(() => LaunchOptions.Parse(typed)).Message);
}
