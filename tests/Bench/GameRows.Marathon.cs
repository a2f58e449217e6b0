/*
 * Runs 36,000 frames at top speed and reports the distance, the frame times and how far live
 * memory has grown. MeasureMarathon starts the game and drops the rows of that start; RunMarathon
 * then has StartAtTopSpeed bring the runner up to speed before the profile begins, so neither is
 * in the numbers. PassUnstopped passes each frame and lifts the runner when it gets stuck.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Events;
using MAVRO.Runner.Character;

namespace MAVRO.Bench;

/// <summary>Ten minutes at the highest speed, while chunks are laid and trams pass. Nothing hurts this runner.</summary>
public sealed partial class GameRows
{
    private const int Minutes = 10, MinuteOfTopSpeed = 3, FramesAMinute = 3600;

    public static IEnumerable<Row> MeasureMarathon()
    {
        using var game = new GameRows();
        // The rows are not wanted, but the game starts only while they are being taken.
        foreach (var _ in game.Start()) { }
        foreach (var row in game.RunMarathon()) yield return row;
    }

    private static double LiveMegabytes => GC.GetTotalMemory(forceFullCollection: true) / 1e6;
    private static CharacterInfo Courier => SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!;
    private static float Distance => AppManagers.CoreRunner.RunSessionData.Distance;

    private IEnumerable<Row> RunMarathon()
    {
        StartAtTopSpeed();
        _profile.Begin();
        var early = 0d;
        for (var frame = 0; frame < Minutes * FramesAMinute; frame++)
        {
            // Frame 7200, after two minutes. The forced collection comes before PassUnstopped,
            // whose BeginFrame leaves its cost out of the profile.
            if (frame == 2 * FramesAMinute) early = LiveMegabytes;
            PassUnstopped();
        }
        _profile.End();
        yield return new("Units run in ten minutes", Distance, "");
        yield return new("  a frame without drawing, 99.9th percentile", _profile.Work(0.999), "ms", 8);
        yield return new("  a frame without drawing, longest", _profile.Work(1), "ms");
        yield return new("  a frame with its drawing, 99.9th percentile", _profile.Whole(0.999), "ms");
        yield return new("  live memory, grown since the second minute", LiveMegabytes - early, "MB", 2);
        if (Environment.GetEnvironmentVariable("BENCH_STEPS") == "1") _profile.Print();
    }

    private void StartAtTopSpeed()
    {
        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Until(() => AppManagers.CoreRunner.IsInActiveRun);
        Ride();
        Pass(Settling);
        Courier.Motor.StartMotor(60 * MinuteOfTopSpeed);
    }

    /// <summary>One frame, and over what the runner ran into.</summary>
    private void PassUnstopped()
    {
        var before = Distance;
        Pass(1);
        // A frame that adds no distance means that something stopped the runner. It is put 15
        // units higher and runs on from there; in flight it is left alone.
        if (Distance == before && Courier.Motor is { IsFlying: false } motor) motor.Teleport(motor.WorldPlacerPosition + new Vector3(0, 15, 0));
    }
}
