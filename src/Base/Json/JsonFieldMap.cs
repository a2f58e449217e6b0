using System.Runtime.CompilerServices;

namespace MAVRO.Base.Json;

/// <summary>The fields of a class by the names of their members.</summary>
internal sealed class JsonFieldMap
{
    private readonly Dictionary<string, int> _byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly int[] _namesakes;

    public JsonFieldMap(IEnumerable<JsonFieldInfo> fields)
    {
        Fields = [.. fields];
        _namesakes = new int[Fields.Length];
        for (var i = 0; i < Fields.Length; i++)
        {
            _byName.TryAdd(Fields[i].SerializedName, i);
            _namesakes[i] = _byName[Fields[i].SerializedName];
            JsonParser.RegisterCommonString(Fields[i].SerializedName);
        }
    }

    public JsonFieldInfo[] Fields { get; }

    /// <summary>Two fields have the same member.</summary>
    public bool HasNamesakes => _byName.Count < Fields.Length;

    /// <summary>Finds for each field where its member stands; 0 where the object has none. Of several members of a name the last one counts.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Locate(JsonPlace json, Span<int> places)
    {
        places.Clear();
        var next = 0; // most documents keep the order of the fields
        var member = json.First;
        for (var i = json.Count; i > 0; i--)
        {
            var name = member.Name;
            if (next < Fields.Length && Fields[next].SerializedName == name) places[_namesakes[next++]] = member.Index;
            else if (_byName.TryGetValue(name, out var found))
            {
                places[found] = member.Index;
                next = found + 1;
            }
            member = member.Next;
        }
        for (var i = 0; i < _namesakes.Length; i++) places[i] = places[_namesakes[i]];
    }
}
