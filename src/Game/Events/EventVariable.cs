namespace MAVRO.Events;

/// <summary>A value that lives in a data asset. Assets stay loaded here as long as the content library does.</summary>
public abstract class EventVariable : DataAsset;

public abstract class EventVariable<T> : EventVariable
{
    public abstract event Action<T>? OnChanged;
    public abstract T Value { get; set; }
    public abstract int Delta { get; }
}
