using MAVRO.App;
using MAVRO.Foundation.Bus;
using MAVRO.Foundation.Systems;
using MAVRO.Runner.Character;

namespace MAVRO.Bench;

/// <summary>Ten minutes at the highest speed, while chunks are laid and trams pass. Nothing hurts this runner.</summary>
public sealed partial class GameRows
{
    private const int Minutes = 10, MinuteOfTopSpeed = 3, FramesAMinute = 3600;

    public static IEnumerable<Row> MeasureMarathon()
    {
        using var game = new GameRows();
        foreach (var _ in game.Start()) { }
        foreach (var row in game.RunMarathon()) yield return row;
    }

    private static double LiveMegabytes => GC.GetTotalMemory(forceFullCollection: true) / 1e6;

    private IEnumerable<Row> RunMarathon()
    {
        EventProvider.State_PlayerStartedRun.DispatchEvent();
        Until(() => AppManagers.CoreRunner.IsInActiveRun);
        Pass(Settling);
        var (character, times) = (SystemProvider.Instance.GetSystem<MainCharacterSystem>()!.MainCharacter!, new List<double>(Minutes * FramesAMinute));
        character.Stumble.AddInvincibilityOwner(this);
        character.Motor.StartMotor(60 * MinuteOfTopSpeed);
        _player = new(_game.Stage, character.Motor, Press);
        _profile.Begin();
        var (early, last) = (0d, 0f);
        for (var frame = 0; frame < Minutes * FramesAMinute; frame++)
        {
            if (frame == 2 * FramesAMinute) early = LiveMegabytes;
            Pass(1);
            var at = AppManagers.CoreRunner.RunSessionData.Distance;
            if (at == last && !character.Motor.IsFlying) character.Motor.Teleport(character.Motor.WorldPlacerPosition + new Vector3(0, 15, 0)); // over what it ran into
            last = at;
        }
        _profile.End();
        yield return new("Units run in ten minutes", last, "");
        yield return new("  a frame without drawing, 99.9th percentile", _profile.Work(0.999), "ms", 8);
        yield return new("  a frame without drawing, longest", _profile.Work(1), "ms");
        yield return new("  a frame with its drawing, 99.9th percentile", _profile.Whole(0.999), "ms");
        yield return new("  live memory, grown since the second minute", LiveMegabytes - early, "MB", 2);
        if (Environment.GetEnvironmentVariable("BENCH_STEPS") == "1") _profile.Print();
    }
}
