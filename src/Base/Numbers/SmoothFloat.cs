namespace MAVRO.Base.Numbers;

/// <summary>A number that follows its target. Call <see cref="Update"/> once a frame.</summary>
public sealed class SmoothFloat
{
    private float _velocity;

    public float Value { get; set; }
    public float Target { get; set; }

    /// <summary>About how many seconds it takes.</summary>
    public float Duration { get; set; }

    public static implicit operator float(SmoothFloat smooth) => smooth.Value;
    public static implicit operator SmoothFloat(float value) => new() { Value = value, Target = value };

    /// <summary>Rests at a value, until it is moved again.</summary>
    public void Rest(float value) => (Value, _velocity) = (value, 0);

    public void Update() => Value = SmoothStep.Next(Value, Target, Duration, ref _velocity);
}
