namespace MAVRO.Base;

/// <summary>The machine or its settings are not as they have to be.</summary>
public sealed class EnvironmentException : Exception
{
    public EnvironmentException() { }
    public EnvironmentException(string message) : base(message) { }
}

public sealed class InvalidOverrideException : Exception
{
    public InvalidOverrideException() { }
    public InvalidOverrideException(string message) : base(message) { }
}
