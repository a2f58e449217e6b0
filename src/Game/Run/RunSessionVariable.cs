using MAVRO.Foundation.Numbers;

namespace MAVRO.Run;

/// <summary>An amount that grows during a run.</summary>
public sealed class RunSessionVariable
{
    private SafeFloat _value;
    private bool _isActive;

    public event Action? OnChanged;

    /// <summary>Whether it is this one that counts now: on a board, or running.</summary>
    public event Action<bool>? OnToggle;

    /// <summary>The fraction is kept, but not told.</summary>
    public int Value => (int)MathF.Floor(_value);

    public void Add(float value)
    {
        _value += value;
        OnChanged.Raise();
    }

    public void Reset()
    {
        _value = 0;
        OnChanged.Raise();
    }

    public void Toggle(bool active)
    {
        _isActive = active;
        OnToggle.Raise(active);
    }

    /// <summary>Tells again, for who has just come.</summary>
    public void Activate() => OnToggle.Raise(_isActive);
}
