/*
 * Smooths X, Y and Z separately through SmoothStep, which takes the frame time from the clock of
 * the stage, so a second Update in a frame moves it twice.
 */
namespace MAVRO.Base.Numbers;

/// <summary>A place that follows its target, each axis at its own pace.</summary>
public sealed class SmoothVector3
{
    /// <summary>
    /// Carries each axis's speed from one Update to the next. Setting Value doesn't clear it, so a
    /// moved place keeps its momentum.
    /// </summary>
    private Vector3 _velocity;

    public Vector3 Value { get; set; }
    public Vector3 Target { get; set; }

    /// <inheritdoc cref="SmoothFloat.Duration"/>
    public Vector3 Duration { get; set; }

    public static implicit operator Vector3(SmoothVector3 smooth) => smooth.Value;
    public static implicit operator SmoothVector3(Vector3 value) => new() { Value = value, Target = value };

    public void Update() => Value = new(
        SmoothStep.Next(Value.X, Target.X, Duration.X, ref _velocity.X),
        SmoothStep.Next(Value.Y, Target.Y, Duration.Y, ref _velocity.Y),
        SmoothStep.Next(Value.Z, Target.Z, Duration.Z, ref _velocity.Z));
}
