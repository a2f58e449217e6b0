using System.Diagnostics.CodeAnalysis;

namespace MAVRO.Base;

/// <summary>A switch met a value that it has no case for.</summary>
public sealed class SwitchDefaultException(string missing) : Exception($"Add case for '{missing}'.")
{
    [DoesNotReturn]
    public static void Throw<T>(T value) => throw new SwitchDefaultException($"{value}");
}
