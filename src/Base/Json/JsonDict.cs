namespace MAVRO.Base.Json;

/// <summary>A JSON object. Names count without regard to case, and the getters never fail: they answer with a default, so that loosely structured data needs no checks.</summary>
public class JsonDict : Dictionary<string, object?>
{
    public JsonDict() : base(StringComparer.OrdinalIgnoreCase) { }
    public JsonDict(IEqualityComparer<string> comparer) : base(comparer) { }
    public JsonDict(int capacity) : base(capacity, StringComparer.OrdinalIgnoreCase) { }
    public JsonDict(int capacity, IEqualityComparer<string> comparer) : base(capacity, comparer) { }

    /// <summary>A new one at every call: fill it as you like.</summary>
    public static JsonDict EmptyDict => [];

    /// <summary>Empty for anything that is not the text of an object.</summary>
    public static JsonDict Deserialize(string? json) => JsonApi.DeserializeDom(json) as JsonDict ?? [];

    public string? Serialize() => JsonApi.SerializeDom(this);

    /// <summary>The member, or a new empty object that is not stored.</summary>
    public JsonDict GetDict(string name) => Get(name) as JsonDict ?? [];

    /// <summary>The member, or a new empty list that is not stored.</summary>
    public JsonList GetList(string name) => Get(name) as JsonList ?? [];

    /// <summary>Fails where the name holds something that is no object: it is never replaced.</summary>
    public JsonDict GetOrCreateDict(string name) => GetOrCreate<JsonDict>(name);

    /// <summary>Fails where the name holds something that is no list: it is never replaced.</summary>
    public JsonList GetOrCreateList(string name) => GetOrCreate<JsonList>(name);

    public int GetInt(string name, int @default = 0) => TryGetValue(name, out var value) ? JsonNumber.Read(value, @default) : @default;
    public long GetInt64(string name, long @default = 0) => TryGetValue(name, out var value) ? JsonNumber.Read(value, @default) : @default;
    public float GetFloat(string name, float @default = 0) => TryGetValue(name, out var value) ? JsonNumber.Read(value, @default) : @default;
    public double GetDouble(string name, double @default = 0) => TryGetValue(name, out var value) ? JsonNumber.Read(value, @default) : @default;
    public bool GetBool(string name, bool @default = false) => Get(name) as bool? ?? @default;

    /// <summary>Null where the member is null; the default where it is missing or no text.</summary>
    public string? GetString(string name, string? @default = "") =>
        TryGetValue(name, out var value) && value is null or string ? (string?)value : @default;

    private object? Get(string name) => TryGetValue(name, out var value) ? value : null;

    private T GetOrCreate<T>(string name) where T : new()
    {
        if (Get(name) is T known) return known;
        var made = new T();
        Add(name, made);
        return made;
    }
}
