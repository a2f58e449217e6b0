using MAVRO.Base.Numbers;

namespace MAVRO.Run;

/// <summary>An amount that grows during a run.</summary>
public sealed class RunSessionVariable
{
    private SafeFloat _value;

    /// <summary>What rounding has kept back: in a long run it would come to whole points.</summary>
    private float _rest;
    private bool _isActive;

    public ListenerList<Action> OnChanged { get; } = new();

    /// <summary>Whether it is this one that counts now: on a board, or running.</summary>
    public ListenerList<Action<bool>> OnToggle { get; } = new();

    /// <summary>The fraction is kept, but not told.</summary>
    public int Value => (int)MathF.Floor(_value);

    public void Add(float value)
    {
        var (before, added) = (_value.Value, value + _rest);
        _value = before + added;
        _rest = added - (_value.Value - before);
        OnChanged.Raise();
    }

    public void Reset()
    {
        (_value, _rest) = (0, 0);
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
