using MAVRO.Engine.Authoring;

namespace MAVRO.Base.Toggles;

public interface IChangeable
{
    void OnChanged();
}

/// <summary>A number with a switch and a remark. It remembers how it was made.</summary>
public abstract class NumericToggle : IChangeable
{
    public const string DefaultMessage = "(Default)";
    public const int UnsetInt = -1;

    [Authored] public bool IsEnabled { get; set; }
    public bool IsEnabledOriginal { get; set; }
    [Authored] public string InspectorMessage { get; protected set; } = "";
    public string InspectorMessageOriginal { get; protected set; } = "";

    /// <summary>The remark holds only for the value it was made with.</summary>
    public bool ShowInspectorMessage { get; private set; }

    public virtual void OnChanged() => ShowInspectorMessage = IsOriginalValue();

    protected abstract bool IsOriginalValue();
}

/// <inheritdoc/>
public abstract class NumericToggle<T> : NumericToggle, IStoredRecord where T : struct
{
    private T _valueOriginal;
    [Authored] private T _value;

    protected NumericToggle(T value, bool isEnabled, string inspectorMessage)
    {
        _value = _valueOriginal = value;
        IsEnabled = IsEnabledOriginal = isEnabled;
        InspectorMessage = InspectorMessageOriginal = inspectorMessage;
    }

    public T Value
    {
        get => _value;
        set
        {
            _value = value;
            OnChanged();
        }
    }

    public void Reset() => (_value, IsEnabled, InspectorMessage) = (_valueOriginal, IsEnabledOriginal, InspectorMessageOriginal);
    public void SoftReset() => Reset();

    void IStoredRecord.OnAfterDeserialize() => (_valueOriginal, IsEnabledOriginal, InspectorMessageOriginal) = (_value, IsEnabled, InspectorMessage);

    protected override bool IsOriginalValue() => EqualityComparer<T>.Default.Equals(_value, _valueOriginal);
}

[Authored]
public sealed class NumericIntToggle(int value, bool isEnabled, string inspectorMessage) : NumericToggle<int>(value, isEnabled, inspectorMessage)
{
    public NumericIntToggle() : this(UnsetInt, false, DefaultMessage) { }
}

[Authored]
public sealed class NumericFloatToggle(float value, bool isEnabled, string inspectorMessage) : NumericToggle<float>(value, isEnabled, inspectorMessage)
{
    public NumericFloatToggle() : this(UnsetInt, false, DefaultMessage) { }
}
