namespace MAVRO.Events.Variables;

/// <summary>A bool chosen in content: a constant, or a link to a global variable. Keep it in a field: a copy looks its variable up anew.</summary>
public struct BoolReference
{
    [Authored] public bool Constant;
    [Authored] public BoolVariableId VariableId;
    private bool _initialized;
    private GlobalBool? _variable;

    public bool Value
    {
        get => Link()?.Value ?? Constant;
        set
        {
            if (Link() is { } variable) variable.Value = value;
            else Constant = value;
        }
    }

    public static implicit operator bool(BoolReference reference) => reference.Value;

    /// <summary>In content: the name of a variable, or a constant.</summary>
    public static BoolReference Parse(string text, IFormatProvider? format) => bool.TryParse(text, out var constant)
        ? new() { Constant = constant }
        : new() { VariableId = Enum.TryParse<BoolVariableId>(text, out var id) ? id : throw new FormatException($"'{text}' is neither a variable nor a bool") };

    private GlobalBool? Link()
    {
        if (_initialized) return _variable;
        _initialized = true;
        return _variable = VariableProvider.Instance.GetBool(VariableId);
    }
}

/// <summary>An int chosen in content: see <see cref="BoolReference"/>.</summary>
public struct IntReference
{
    [Authored] public int Constant;
    [Authored] public IntVariableId VariableId;
    private bool _initialized;
    private GlobalInt? _variable;

    public int Value
    {
        get => Link()?.Value ?? Constant;
        set
        {
            if (Link() is { } variable) variable.Value = value;
            else Constant = value;
        }
    }

    public static implicit operator int(IntReference reference) => reference.Value;

    /// <summary>In content: the name of a variable, or a constant.</summary>
    public static IntReference Parse(string text, IFormatProvider? format) => int.TryParse(text, format, out var constant)
        ? new() { Constant = constant }
        : new() { VariableId = Enum.TryParse<IntVariableId>(text, out var id) ? id : throw new FormatException($"'{text}' is neither a variable nor a int") };

    private GlobalInt? Link()
    {
        if (_initialized) return _variable;
        _initialized = true;
        return _variable = VariableProvider.Instance.GetInt(VariableId);
    }
}
