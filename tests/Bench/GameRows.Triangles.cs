using MAVRO.App.Scenes;
using MAVRO.App.State;
using MAVRO.Content;
using MAVRO.Engine.Drawing;
using MAVRO.Events;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;

namespace MAVRO.Bench;

/// <summary>All triangles of a frame, shadows and user interface included, in windows of full size: a small one would get simpler models.</summary>
public sealed partial class GameRows
{
    private const int FramesBetweenFlights = 1200;

    public static IEnumerable<Row> MeasureTriangles() => MeasureTriangles("galewick");

    /// <summary>The same street, built by another city.</summary>
    public static IEnumerable<Row> MeasureTriangles(string city)
    {
        using var game = new GameRows();
        foreach (var _ in game.Start()) { }
        game.Travel(city);
        game.StartAtTopSpeed();
        foreach (var row in game.CountTriangles(540, 960).Concat(game.CountTriangles(1920, 1080))) yield return row;
        yield return new("  memory of its own", OwnMegabytes, "MB", 400);
    }

    private void Travel(string city)
    {
        bool? hasArrived = null;
        SceneLoadingDefault.Load(() => hasArrived = true, () => hasArrived = false, null, city);
        Until(() => hasArrived != null && State == RunnerStates.MainMenu);
        if (hasArrived != true) throw new InvalidOperationException($"There is no way to {city}.");
        Pass(Settling);
    }

    /// <summary>A minute on the street, on roofs and in the air. Wherever they can, warden and hound stay in the picture, as after a stumble.</summary>
    private IEnumerable<Row> CountTriangles(int width, int height)
    {
        _game.Stage.Part<Screen>().Resize(width, height);
        var bush = GameContent.Library.Get<EntityType>("entities/bush");
        var stumble = new DeathCause(DeathCauseType.Entity, bush, HorizontalImpactType.Frontal, VerticalImpactType.Center, null);
        var (most, calls) = (0, 0);
        for (var frame = 1; frame <= FramesAMinute; frame++)
        {
            if (frame == FramesBetweenFlights) EventProvider.Pickups_Jetpack.DispatchEvent();
            else if (frame % FramesBetweenFlights == 0) EventProvider.Pickups_PogoStick.DispatchEvent();
            if (frame % 60 == 0 && !Courier.Motor.IsFlying) EventProvider.Motor_Stumble.DispatchEvent(stumble);
            PassUnstopped();
            (most, calls) = (Math.Max(most, _window.DrawnTriangles), Math.Max(calls, _window.DrawCalls));
        }
        yield return new($"A run at {width} x {height}: triangles, most", most, "", 70_000);
        yield return new("  draw calls, most", calls, "", 150);
    }
}
