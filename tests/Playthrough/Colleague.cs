/*
 * Plays one scripted session: it answers the opening questions, opens a panel with F1, picks a
 * courier and a board, starts the takes and waits for the last picture. It then tells the clip and
 * the number of frames, which the test compares with the files on disk, and closes the window
 * itself.
 */
using System.Globalization;
using MAVRO.Engine.Input;
using MAVRO.UI.Navigation;

namespace MAVRO.Playthrough;

/// <summary>Works on the game since this morning, and wants to see a courier on a board.</summary>
internal sealed class Colleague : Player
{
    protected override async Task Play()
    {
        await Slide("Years", 0.5f);
        await Tap("AgeOk");
        await Tap("NoticeOk");
        await Tap("Agree");
        await Until(() => View == ViewConfigIds.UiMainMenuFtueView, "the first home");

        Hand.Type(Key.F1);
        await Tap("Studio");
        await Tap("Courier/Next");
        await Tap("Board/Next");
        await Tap("Board/Next");
        await Slide("Turn", 0.8f);
        await Tap("Take");
        await Tap("All");
        await Until(() => Shows("Complete"), "the last picture");
        Tell("Clip", Read("Clip/Chosen"));
        // The label reads like "12/48", of which the part behind the slash is told, here 48.
        // Without a slash this throws, and the play ends as lost.
        Tell("Frames", int.Parse(Read("Frames")!.Split('/')[1], CultureInfo.InvariantCulture));
        await Seconds(3);
        Hand.Type(Key.F1);
        await Until(() => View == ViewConfigIds.UiDebugSettingsView, "the panel again");
        await Seconds(1);
        Hand.Type(Key.F1);
        await Until(() => View == ViewConfigIds.UiMainMenuFtueView, "home again");
        Window.Close();
    }
}
