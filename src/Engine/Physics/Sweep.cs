using System.Numerics;

namespace MAVRO.Engine.Physics;

/// <summary>Where a moving shape first touches another.</summary>
internal static class Sweep
{
    /// <summary>Nearer than this is touching.</summary>
    public const float Touch = 1e-4f;

    /// <summary>Moves an upright capsule from separating plane to separating plane until it touches.</summary>
    /// <param name="anyWay">Touching at the start counts also when the motion leads away.</param>
    /// <param name="time">The share of the motion done.</param>
    /// <param name="gap">From the core to the volume: less than the radius where they overlap already.</param>
    public static bool Capsule(in Volume volume, Vector3 foot, float length, float radius, Vector3 motion, float limit, bool anyWay, out float time, out float gap, out Vector3 normal, out Vector3 point)
    {
        var approach = -1e-6f - 2e-7f * motion.Length(); // the rounding of a motion along the plane is no approach
        time = 0;
        for (var i = 0; i < 32; i++)
        {
            gap = Separation.Of(volume, foot + motion * time, length, out normal, out point);
            var speed = Vector3.Dot(motion, normal);
            if (gap <= radius + Touch && (anyWay || speed < approach)) return true;
            if (speed >= approach) return false;
            time += MathF.Max((gap - radius) / -speed, 1e-6f);
            if (time > limit) return false;
        }
        (gap, normal, point) = (0, default, default);
        return false;
    }

    /// <summary>Whether a volume touches another one on its way. The motion ends where it stands now.</summary>
    public static bool Passes(in Volume moving, Vector3 motion, in Volume other, out float time)
    {
        if (moving.IsRound) return Capsule(other, moving.Foot - motion, moving.CoreLength, moving.Radius, motion, 1, true, out time, out _, out _, out _);
        if (other.IsRound) return Capsule(moving, other.Foot + motion, other.CoreLength, other.Radius, -motion, 1, true, out time, out _, out _, out _);
        return Boxes(moving, motion, other, out time);
    }

    public static bool Meets(in Volume one, in Volume other) => Passes(one, Vector3.Zero, other, out _);

    /// <summary>Two boxes are apart as long as they are apart along one of 15 axes: their faces' and the crossings of their edges.</summary>
    private static bool Boxes(in Volume moving, Vector3 motion, in Volume other, out float time)
    {
        time = 0;
        var end = 1f;
        var offset = other.Center - moving.Center + motion;
        for (var i = 0; i < 15; i++)
        {
            var axis = i < 3 ? moving.Axis(i) : i < 6 ? other.Axis(i - 3) : Vector3.Cross(moving.Axis((i - 6) / 3), other.Axis((i - 6) % 3));
            if (axis.LengthSquared() < 1e-6f) continue; // parallel edges
            var reach = Reach(moving, axis) + Reach(other, axis) + Touch;
            var (distance, speed) = (Vector3.Dot(offset, axis), Vector3.Dot(motion, axis));
            if (MathF.Abs(speed) < 1e-9f)
            {
                if (MathF.Abs(distance) > reach) return false;
                continue;
            }
            var (enter, leave) = ((distance - reach) / speed, (distance + reach) / speed);
            if (enter > leave) (enter, leave) = (leave, enter);
            (time, end) = (MathF.Max(time, enter), MathF.Min(end, leave));
            if (time > end) return false;
        }
        return true;
    }

    private static float Reach(in Volume box, Vector3 axis)
    {
        var along = Vector3.Abs(box.ToLocalDirection(axis));
        return Vector3.Dot(along, box.Half);
    }
}
