namespace MAVRO.Events.Variables;

/// <summary>The global variables, each made once. They keep their values from run to run: whoever owns one sets it in time.</summary>
public sealed class VariableProvider
{
    public static readonly VariableProvider Instance = new();

    private readonly Dictionary<FloatVariableId, GlobalFloat> _floats = Make<FloatVariableId, GlobalFloat>(new FloatVariableIdComparer());
    private readonly Dictionary<IntVariableId, GlobalInt> _integers = Make<IntVariableId, GlobalInt>(new IntVariableIdComparer());
    private readonly Dictionary<BoolVariableId, GlobalBool> _bools = Make<BoolVariableId, GlobalBool>(new BoolVariableIdComparer());

    /// <summary>None for an id that names no variable.</summary>
    public GlobalInt? GetInt(IntVariableId id) => _integers.GetValueOrDefault(id);
    public GlobalFloat? GetFloat(FloatVariableId id) => _floats.GetValueOrDefault(id);
    public GlobalBool? GetBool(BoolVariableId id) => _bools.GetValueOrDefault(id);

    public void SetInt(IntVariableId id, int value) => GetInt(id).TrySetValue(value);
    public void SetFloat(FloatVariableId id, float value) => GetFloat(id).TrySetValue(value);
    public void SetBool(BoolVariableId id, bool value) => GetBool(id).TrySetValue(value);

    private static Dictionary<TId, TVariable> Make<TId, TVariable>(IEqualityComparer<TId> comparer) where TId : struct, Enum where TVariable : new() =>
        Enum.GetValues<TId>().Where(id => !id.Equals(default(TId))).ToDictionary(id => id, _ => new TVariable(), comparer);
}
