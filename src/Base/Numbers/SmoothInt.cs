namespace MAVRO.Base.Numbers;

/// <summary>A whole number that follows its target: for counters that run up or down.</summary>
public sealed class SmoothInt
{
    private float _velocity;

    public int Value { get; set; }
    public int Target { get; set; }

    /// <inheritdoc cref="SmoothFloat.Duration"/>
    public float Duration { get; set; }

    public static implicit operator int(SmoothInt smooth) => smooth.Value;
    public static implicit operator SmoothInt(int value) => new() { Value = value, Target = value };

    /// <summary>Rounds toward the target, so that it arrives from either side.</summary>
    /// <returns>By how much it changed.</returns>
    public int Update()
    {
        if (Value == Target) return 0;
        var before = Value;
        var left = SmoothStep.Next((float)((double)Value - Target), 0, Duration, ref _velocity); // of a large number itself a float would drop the last digits
        Value = (int)(Target + (long)left);
        return Value - before;
    }
}
