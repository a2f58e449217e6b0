using MAVRO.Engine.Input;
using MAVRO.Engine.Physics;
using MAVRO.Runner.Motor;
using MAVRO.Track.Blocks;
using MAVRO.Track.World;

namespace MAVRO.DevTools.TestLab;

/// <summary>Plays by looking a little ahead in each lane: jumps what is low, rolls under what hangs, and goes where it is free for longest.</summary>
public sealed class ScriptedPlayer(Stage stage, CharacterMotor motor, Action<Key> press)
{
    private const float Sight = 330, Body = 10.4f, HighestJump = 9.6f, LowestRoll = 6.5f;

    private readonly List<Collider> _found = [];
    private readonly CollisionWorld _world = stage.Part<CollisionWorld>();
    private float _restless;

    /// <summary>What stands before it, for who has to find out why it fell.</summary>
    public string View => First(Lane, -10) is { } obstacle ? $"{obstacle.SceneObject.Name} {obstacle.Min}-{obstacle.Max}" : "nothing";

    /// <summary>For as far as it looks.</summary>
    public bool IsFree => First(Lane, -10) == null;

    public int Lane => WorldConstants.GetLanePosition(At.X);
    private Vector3 At => motor.WorldPlacerPosition;
    private float Speed => motor.ForwardSpeedTarget;

    /// <summary>Looks ahead and does what the street asks for. Called every frame.</summary>
    public void Look(float seconds)
    {
        _restless -= seconds;
        if (_restless > 0 || motor.IsChangingLane || !motor.Grounded) return;
        var (lane, next) = (Lane, First(Lane, 0));
        var wall = WallIn(lane);
        if (wall < Sight && Best(lane, wall) is not 0 and var way)
        {
            Press(way < 0 ? Key.Left : Key.Right);
            return;
        }
        if (next is not { } obstacle) return;
        var (away, feet) = (obstacle.Min.Z - At.Z, At.Y);
        if (obstacle.Max.Y - feet <= HighestJump && away < 0.28f * Speed) Press(Key.Up);
        else if (obstacle.Min.Y - feet >= LowestRoll && away < 0.2f * Speed) Press(Key.Down);
    }

    private void Press(Key key)
    {
        press(key);
        _restless = 0.1f;
    }

    /// <summary>-1, 0 or 1: to which side it is free for longer, or will be one lane further on.</summary>
    private int Best(int lane, float wall)
    {
        var (best, way) = (wall + 20, 0);
        for (var side = -1; side <= 1; side += 2)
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
            var (feet, away) = (At.Y, obstacle.Min.Z - At.Z);
            if (obstacle.Max.Y - feet > HighestJump && obstacle.Min.Y - feet < LowestRoll) return away;
            from = obstacle.Max.Z - At.Z + 0.1f;
        }
        return Sight;
    }

    private bool IsFreeBeside(int lane) => IsFar(First(lane, -6)) && IsFar(Ramp());

    private bool IsFar(Collider? solid) => solid == null || solid.Min.Z - At.Z > 0.33f * Speed;

    /// <summary>The first among what was found last.</summary>
    private Collider? Ramp()
    {
        Collider? first = null;
        foreach (var solid in _found)
            if (solid.SceneObject.Tag == BlockCollider.RampTag && (first == null || solid.Min.Z < first.Min.Z)) first = solid;
        return first;
    }

    /// <summary>The nearest solid in the way of somebody running in a lane, at the height of the feet.</summary>
    private Collider? First(int lane, float from)
    {
        var (at, length) = (At, Sight - from);
        _found.Clear();
        if (length <= 0) return null;
        _world.OverlapBox(new(lane * WorldConstants.CellWidth, at.Y + 1 + Body / 2, at.Z + from + length / 2), new(5, Body / 2 - 0.5f, length / 2), Layers.Environment.Mask, _found);
        Collider? first = null;
        var ramp = Ramp();
        foreach (var solid in _found)
        {
            if (solid.IsTrigger || solid.SceneObject.Tag == BlockCollider.RampTag || first != null && solid.Min.Z >= first.Min.Z) continue;
            if (ramp != null && solid.Min.Z > ramp.Min.Z && solid.Max.Y <= ramp.Max.Y + 1) continue; // it will be a roof to run on
            first = solid;
        }
        return first;
    }
}
