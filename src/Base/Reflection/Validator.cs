namespace MAVRO.Base.Reflection;

/// <summary>Judges a value, or mends it.</summary>
public abstract class Validator<T>
{
    public bool IsEnabled { get; set; } = true;

    public abstract bool IsValid(T value);

    /// <summary>The value itself where it is valid, else the nearest that is.</summary>
    public abstract T Validate(T value);
}
