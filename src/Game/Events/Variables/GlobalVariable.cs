/*
 * Typed values shared through one object, which tells its listeners when a write differs from what
 * it holds. The setter compares through IsEquals, which each subclass supplies, stores, then calls
 * the listeners. The extension methods let callers such as VariableProvider read and write a
 * variable that may be null.
 */
namespace MAVRO.Events.Variables;

public delegate void GlobalValueChanged<in T>(T value);

/// <summary>A value that many parts of the game share. It tells of real changes only.</summary>
public abstract class GlobalVariable<T> : IListenable<GlobalValueChanged<T>> where T : struct
{
    private T _value;

    /// <summary>Listeners read the new value here as well.</summary>
    public event GlobalValueChanged<T>? OnChanged;

    public T Value
    {
        get => _value;
        set
        {
            // Setting 5 over 5 ends here, so listeners hear nothing.
            if (IsEquals(value, _value)) return;
            _value = value;
            OnChanged?.Invoke(value);
        }
    }

    void IListenable<GlobalValueChanged<T>>.Add(GlobalValueChanged<T> listener) => OnChanged += listener;
    /// <summary>
    /// A delegate of another type throws at the cast; one that was not added is ignored.
    /// </summary>
    void IListenable.Remove(Delegate listener) => OnChanged -= (GlobalValueChanged<T>)listener;

    protected abstract bool IsEquals(T a, T b);
}

public sealed class GlobalInt : GlobalVariable<int>
{
    public static implicit operator int(GlobalInt variable) => variable.Value;
    protected override bool IsEquals(int a, int b) => a == b;
}

public sealed class GlobalFloat : GlobalVariable<float>
{
    public static implicit operator float(GlobalFloat variable) => variable.Value;
    /// <summary>
    /// Compares exactly: the smallest difference is told, and NaN, equal to nothing, is told at
    /// every write.
    /// </summary>
    protected override bool IsEquals(float a, float b) => a == b;
}

public sealed class GlobalBool : GlobalVariable<bool>
{
    public static implicit operator bool(GlobalBool variable) => variable.Value;
    protected override bool IsEquals(bool a, bool b) => a == b;
}

/// <summary>For variables that may not be there.</summary>
public static class GlobalVariableExtensionMethods
{
    /// <summary>
    /// Null reads as 0 or false, the same as a variable that was never set.
    /// </summary>
    public static T TryGetValue<T>(this GlobalVariable<T>? variable) where T : struct => variable?.Value ?? default;

    public static void TrySetValue<T>(this GlobalVariable<T>? variable, T value) where T : struct
    {
        if (variable != null) variable.Value = value;
    }
}
