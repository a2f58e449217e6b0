/*
 * Takes one game through five runs and reports the memory after each, and the highest on the way.
 * For each city Travel, Visit and End lead from menu to menu, while LookAtMemory, joined to the
 * end of the frame, raises _mostMemory.
 */
using MAVRO.App.State;
using MAVRO.Events;

namespace MAVRO.Bench;

/// <summary>An evening: runs in all four cities, and home again.</summary>
public sealed partial class GameRows
{
    private const int FramesBetweenLooks = 60, FramesOfAVisit = 1500;

    private double _mostMemory;

    public static IEnumerable<Row> MeasureTour()
    {
        using var game = new GameRows();
        foreach (var _ in game.Start()) { }
        game._game.Stage.Join(FrameStep.EndOfFrame, game.LookAtMemory);
        // The same city comes first and last, so its two rows show what the visits between have
        // left behind.
        foreach (var city in (string[])["galewick", "hollowpine", "lumenquay", "saffran", "galewick"])
        {
            // Set back before Travel, so that the peak includes loading the city.
            game._mostMemory = 0;
            game.Travel(city);
            game.Visit();
            MemoryShares.Print($"after a run in {city}");
            yield return new($"A run in {city}: memory of its own", OwnMegabytes, "MB", 400);
            yield return new("  at most, with the way there", game._mostMemory, "MB");
        }
    }

    private void Visit()
    {
        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Until(() => State == RunnerStates.Playing);
        // Play yields after a frame has passed, so 1501 frames have run at the break.
        foreach (var frame in Play())
            if (frame == FramesOfAVisit) break;
        End();
    }

    /// <summary>Back to the menu, by way of the result.</summary>
    private void End()
    {
        // Takes back what Ride set up for the run.
        Courier.Stumble.RemoveInvincibilityOwner(this);
        _player = null;
        EventProvider.State_PlayerPausedRun.DispatchEvent();
        // Each event waits for the state that the one before it leads to.
        Until(() => State == RunnerStates.PauseScreen);
        EventProvider.State_PlayerQuitRun.DispatchEvent();
        Until(() => State == RunnerStates.MainMenu);
        Pass(300); // a look at the result
    }

    private void LookAtMemory()
    {
        // Once in 60 frames, because each look reads the memory anew from the system; a peak
        // between two looks goes unseen.
        if (_game.Stage.Clock.Frame % FramesBetweenLooks == 0) _mostMemory = Math.Max(_mostMemory, OwnMegabytes);
    }
}
