namespace MAVRO.Base.Toggles;

/// <summary>A value that content may set in place of the usual one: it counts only while the toggle is on.</summary>
[Authored]
public class ToggleValue<T>
{
    public bool On;
    public T? Value;

    /// <summary>The value, on or off.</summary>
    public static explicit operator T?(ToggleValue<T> toggle) => toggle.Value;
}

[Authored] public sealed class ToggleBool : ToggleValue<bool>;

[Authored] public sealed class ToggleInt : ToggleValue<int>;

[Authored] public sealed class ToggleFloat : ToggleValue<float>;

[Authored] public sealed class ToggleAnimationCurve : ToggleValue<KeyCurve>;
