using MAVRO.Engine.Input;
using MAVRO.Engine.Physics;
using MAVRO.Foundation.Bus;
using MAVRO.Track.Blocks;
using MAVRO.Track.World;

namespace MAVRO.Game.Tests.Track;

/// <summary>Plays by looking a little ahead in each lane: jumps what is low, rolls under what hangs, and goes where it is free for longest.</summary>
internal sealed class QuickRunner(CityStreet street)
{
    private const float Sight = 330, Body = 10.4f, HighestJump = 9.6f, LowestRoll = 6.5f;

    private readonly List<Collider> _found = [];
    private float _restless;

    public float Seconds { get; private set; }
    public float Way => street.Ground.At.Z - street.RouteStart;
    public int Coins { get; private set; }
    public bool IsAsleep { get; init; }

    /// <summary>What stopped it, for who has to find out why.</summary>
    public string End => $"ended after {Way:0} units in lane {Lane} at {street.Ground.At}, before it {Describe(Lane)}";

    public void Run(float seconds)
    {
        EventProvider.Pickups_Coin.AddListener(Count);
        for (; Seconds < seconds && !street.Ground.Log.Contains("dead"); Seconds += 1 / 60f)
        {
            if (!IsAsleep) Look();
            street.Ground.Step();
            if (street.Lay(street.Ground.At.Z) is > 0 and var back) street.Ground.Motor.WorldReposition(back);
        }
        EventProvider.Pickups_Coin.RemoveListener(Count);
    }

    private int Lane => WorldConstants.GetLanePosition(street.Ground.At.X);
    private float Speed => street.Ground.Motor.ForwardSpeedTarget;

    private void Count() => Coins++;

    private void Look()
    {
        _restless -= 1 / 60f;
        var motor = street.Ground.Motor;
        if (_restless > 0 || motor.IsChangingLane || !motor.Grounded) return;
        var (lane, next) = (Lane, First(Lane, 0));
        var wall = WallIn(lane);
        if (wall < Sight && Best(lane, wall) is not 0 and var way)
        {
            Press(way < 0 ? Key.Left : Key.Right);
            return;
        }
        if (next is not { } obstacle) return;
        var (away, feet) = (obstacle.Min.Z - street.Ground.At.Z, street.Ground.At.Y);
        if (obstacle.Max.Y - feet <= HighestJump && away < 0.28f * Speed) Press(Key.Up);
        else if (obstacle.Min.Y - feet >= LowestRoll && away < 0.2f * Speed) Press(Key.Down);
    }

    private void Press(Key key)
    {
        street.Ground.Press(key);
        _restless = 0.1f;
    }

    /// <summary>-1, 0 or 1: to which side it is free for longer, or will be one lane further on.</summary>
    private int Best(int lane, float wall)
    {
        var (best, way) = (wall + 20, 0);
        foreach (var side in (int[])[-1, 1])
        {
            if (Math.Abs(lane + side) > 1 || !IsFreeBeside(lane + side)) continue;
            var value = WallIn(lane + side);
            if (Math.Abs(lane + 2 * side) <= 1 && value > 0.6f * Speed) value = MathF.Max(value, WallIn(lane + 2 * side) - 30);
            if (value > best) (best, way) = (value, side);
        }
        return way;
    }

    /// <summary>Where nothing but another lane helps.</summary>
    private float WallIn(int lane)
    {
        for (var from = 0f; First(lane, from) is { } obstacle;)
        {
            var (feet, away) = (street.Ground.At.Y, obstacle.Min.Z - street.Ground.At.Z);
            if (obstacle.Max.Y - feet > HighestJump && obstacle.Min.Y - feet < LowestRoll) return away;
            from = obstacle.Max.Z - street.Ground.At.Z + 0.1f;
        }
        return Sight;
    }

    private bool IsFreeBeside(int lane) => First(lane, -6) is not { } obstacle || obstacle.Min.Z - street.Ground.At.Z > 0.33f * Speed;

    /// <summary>The nearest solid in the way of somebody running in a lane, at the height of the feet.</summary>
    private Collider? First(int lane, float from)
    {
        var (at, length) = (street.Ground.At, Sight - from);
        _found.Clear();
        if (length <= 0) return null;
        street.Ground.Stage.Part<CollisionWorld>().OverlapBox(new(lane * WorldConstants.CellWidth, at.Y + 1 + Body / 2, at.Z + from + length / 2), new(5, Body / 2 - 0.5f, length / 2), Layers.Environment.Mask, _found);
        Collider? first = null;
        foreach (var solid in _found)
            if (!solid.IsTrigger && solid.SceneObject.Tag != BlockCollider.RampTag && (first == null || solid.Min.Z < first.Min.Z)) first = solid;
        return first;
    }

    private string Describe(int lane) => First(lane, -10) is { } obstacle ? $"{obstacle.SceneObject.Name} {obstacle.Min}-{obstacle.Max}" : "nothing";
}
