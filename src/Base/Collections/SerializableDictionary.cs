/*
 * Keeps a dictionary and two parallel lists in step: entry i is _keys[i] with _values[i]. The
 * lists are filled before storing, and the entries are rebuilt from them after loading.
 */
using MAVRO.Engine.Authoring;

namespace MAVRO.Base.Collections;

/// <summary>A dictionary that content writes as two lists: <c>&lt;Prices Keys="kite, oar" Values="300, 450" /&gt;</c>.</summary>
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, IStoredRecord where TKey : notnull
{
    private const string ErrorMsgFormat = "There are {0} keys and {1} values after deserialization. Make surethat both key and value types are serializable.";

    [Authored] private List<TKey> _keys = [];
    [Authored] private List<TValue> _values = [];

    public void OnBeforeSerialize() => (_keys, _values) = ([.. Keys], [.. Values]);

    public void OnAfterDeserialize()
    {
        // Without this, a second load would meet its own keys, and Add throws on duplicates.
        Clear();
        if (_keys.Count != _values.Count) throw new VantorException(string.Format(ErrorMsgFormat, _keys.Count, _values.Count));
        for (var i = 0; i < _keys.Count; i++) Add(_keys[i], _values[i]);
    }
}
