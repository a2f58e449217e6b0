namespace MAVRO.Base.Numbers;

/// <summary>One frame of critically damped smoothing: quick at first, gentle at the end, never beyond the target.</summary>
public static class SmoothStep
{
    private const float ShortestDuration = 0.0001f;

    /// <summary>What can't be worked out leaves the value where it is, at rest.</summary>
    public static float Next(float current, float target, float duration, ref float velocity)
    {
        var (dt, w) = (Stage.Current.Clock.Delta, 2 / Math.Max(duration, ShortestDuration));
        var x = w * dt;
        var e = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = current - target;
        var m = (velocity + w * change) * dt;
        var result = target + (change + m) * e;
        velocity = (velocity - w * m) * e;
        if (float.IsNaN(result))
        {
            velocity = 0;
            return current;
        }
        if (target > current != result > target) return result;
        velocity = 0;
        return target;
    }
}
