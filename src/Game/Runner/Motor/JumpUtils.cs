namespace MAVRO.Runner.Motor;

/// <summary>Jumps under a constant pull: g is the acceleration, below 0; h the height of the top above the start; t the time since the start.</summary>
public static class JumpUtils
{
    /// <summary>How long it takes to the top.</summary>
    public static float JumpApexTime(float h, float g) => MathF.Sqrt(-2 * h / g);

    public static float InitialJumpVelocity(float h, float g) => -g * JumpApexTime(h, g);

    public static float RelativeJumpY(float t, float h, float g) => g / 2 * t * t + InitialJumpVelocity(h, g) * t;

    public static float JumpVelocityAt(float t, float h, float g) => g * t + InitialJumpVelocity(h, g);

    /// <summary>When a jump from y0 comes down through y1. No number if it never gets there.</summary>
    public static float JumpTime(float y0, float y1, float h, float g)
    {
        var a = JumpApexTime(h, g) * g;
        return (a - MathF.Sqrt((y0 - y1) * (-2 * g) + a * a)) / g;
    }

    /// <summary>The height on the way from y0 to y1 that takes this long.</summary>
    public static float EvaluateJump(float y0, float y1, float g, float duration, float t) => y0 + EvalulateInitialJumpVelocity(y0, y1, g, duration) * t + g / 2 * t * t;

    public static float EvalulateInitialJumpVelocity(float y0, float y1, float g, float duration) => (y1 - y0 - g / 2 * duration * duration) / duration;

    public static float FallingFromRestY(float t, float g) => g / 2 * t * t;

    /// <param name="EndOffsetY">How much higher than the start it ends.</param>
    public readonly record struct JumpCurve(float Gravity, float Height, float EndOffsetY)
    {
        public float ComputeDuration()
        {
            var duration = JumpTime(0, EndOffsetY, Height, Gravity);
            return float.IsNaN(duration) ? 2 * JumpApexTime(Height, Gravity) : duration;
        }
    }
}

/// <summary>A jump that follows a drawn line in place of gravity.</summary>
/// <param name="HeightCurve">The share of the height over the share of the time.</param>
/// <param name="ApexTime">The share of the time after which it counts as falling.</param>
/// <param name="ClearsObstacles">The way down stays above what is in it.</param>
public readonly record struct CustomJumpSettings(
    KeyCurve HeightCurve, float Speed, float Height, float Distance, float ApexTime,
    bool DisableDoubleTapDuringJump = false, bool EnableFastDive = false, bool DisallowJump = false, bool IsUserTriggeredJump = false, bool ClearsObstacles = false);
