using MAVRO.Content;
using MAVRO.Engine.Drawing;
using MAVRO.Foundation.Bus;
using MAVRO.Runner.Motor;
using MAVRO.Runner.Stumble;
using MAVRO.Track.Entities;

namespace MAVRO.Bench;

/// <summary>All triangles of a frame, shadows and user interface included, in windows of full size: a small one would get simpler models.</summary>
public sealed partial class GameRows
{
    private const int FramesBetweenFlights = 1200;

    public static IEnumerable<Row> MeasureTriangles()
    {
        using var game = new GameRows();
        foreach (var _ in game.Start()) { }
        game.StartAtTopSpeed();
        yield return game.CountTriangles(540, 960);
        yield return game.CountTriangles(1920, 1080);
    }

    /// <summary>A minute on the street, on roofs and in the air. Wherever they can, warden and hound stay in the picture, as after a stumble.</summary>
    private Row CountTriangles(int width, int height)
    {
        _game.Stage.Part<Screen>().Resize(width, height);
        var (most, stumble) = (0, new DeathCause(DeathCauseType.Entity, GameContent.Library.Get<EntityType>("entities/bush"), HorizontalImpactType.Frontal, VerticalImpactType.Center, null));
        for (var frame = 1; frame <= FramesAMinute; frame++)
        {
            if (frame % FramesBetweenFlights == 0) (frame == FramesBetweenFlights ? EventProvider.Pickups_Jetpack : EventProvider.Pickups_PogoStick).DispatchEvent();
            if (frame % 60 == 0 && !Courier.Motor.IsFlying) EventProvider.Motor_Stumble.DispatchEvent(stumble);
            PassUnstopped();
            most = Math.Max(most, _window.DrawnTriangles);
        }
        return new($"A run at {width} x {height}: triangles, most", most, "", 70_000);
    }
}
