/*
 * Lets PadPlayer play in a child process without a display, in a temporary home that is deleted
 * even if the play fails, and checks that the coins paid equal the price.
 */
namespace MAVRO.Playthrough;

/// <summary>A real window, but no display: the pad needs none.</summary>
public sealed class PadTests
{
    [Fact]
    public void TheFirstEveningCanBePlayedByGamepadAlone()
    {
        var home = Directory.CreateTempSubdirectory("vantor-pad-").FullName;
        try
        {
            // Without the second setting, SDL holds back joystick input while its window has no
            // focus.
            var told = FirstTenMinutesTests.Play(nameof(PadPlayer), home, new() { ["SDL_VIDEO_DRIVER"] = "offscreen", ["SDL_JOYSTICK_ALLOW_BACKGROUND_EVENTS"] = "1" });
            Assert.Equal(told["Price"], told["Paid"]);
        }
        finally { Directory.Delete(home, recursive: true); }
    }
}
