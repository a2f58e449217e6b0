namespace MAVRO.Base.Json;

/// <summary>A JSON array. The getters forgive any kind of value, but not an index outside the list.</summary>
public class JsonList : List<object?>
{
    public JsonList() { }
    public JsonList(int capacity) : base(capacity) { }
    public JsonList(IEnumerable<object?> values) : base(values) { }

    /// <summary>A new one at every call: fill it as you like.</summary>
    public static JsonList EmptyList => [];

    /// <summary>Null for anything that is not the text of an array.</summary>
    public static JsonList? ParseString(string? json) => JsonApi.DeserializeDom(json) as JsonList;

    /// <summary>The element, or a new empty object that is not stored.</summary>
    public JsonDict GetDict(int index) => this[index] as JsonDict ?? [];

    /// <summary>The element, or a new empty list that is not stored.</summary>
    public JsonList GetList(int index) => this[index] as JsonList ?? [];

    public int GetInt(int index, int @default = 0) => JsonNumber.Read(this[index], @default);
    public long GetInt64(int index, long @default = 0) => JsonNumber.Read(this[index], @default);
    public float GetFloat(int index, float @default = 0) => JsonNumber.Read(this[index], @default);
    public double GetDouble(int index, double @default = 0) => JsonNumber.Read(this[index], @default);
    public bool GetBool(int index, bool @default = false) => this[index] as bool? ?? @default;
    public string? GetString(int index, string? @default = "") => this[index] as string ?? @default;
}
