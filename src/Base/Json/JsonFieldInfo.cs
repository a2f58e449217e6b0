using System.Reflection;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Json;

/// <summary>One field that takes part in documents, with all that its attributes say. Built once, then only read.</summary>
public sealed class JsonFieldInfo
{
    public required FieldInfo Field { get; init; }

    /// <summary>Of a list the type of its elements, of a map that of its values, else the type of the field.</summary>
    public required Type ValueType { get; init; }

    /// <summary>The name of the member in the document.</summary>
    public required string SerializedName { get; set; }

    public string? SerializedFileName { get; set; }
    public bool IsKeyField { get; set; }
    public bool SerializeByKey { get; set; }
    public bool EnumAsString { get; set; }
    public bool IgnoreIfDefault { get; set; }

    /// <summary>The most characters of a written text; none where negative.</summary>
    public int SizeLimit { get; set; } = -1;
    public bool FailOnSizeLimit { get; set; }

    /// <summary>Without it the object is worth nothing.</summary>
    public bool IsRequired { get; init; }

    /// <summary>The numbers that make sense, also as elements.</summary>
    public double Least { get; init; }

    /// <inheritdoc cref="Least"/>
    public double Most { get; init; }

    /// <summary>How the value itself is read and written.</summary>
    public AdvancedTypeInfo Plan => field ??= AdvancedTypeInfo.Of(Field.FieldType);

    public object? GetValue(object? target) => Field.GetValue(target);
    public void SetValue(object? target, object? value) => Field.SetValue(target, value);

    public object? ReadValue(JsonDict json) => json.GetValueOrDefault(SerializedName);
    public void WriteValue(object? value, JsonDict json) => json[SerializedName] = value;

    /// <summary>The key by which this field refers to an object.</summary>
    public string? GetKey(object? target) => JsonClassInfo.GetJsonTypeReflection(ValueType).GetKey(target);

    /// <summary>The text as it may be written: whole, cut, or refused.</summary>
    public string? ToLimitedString(object? value)
    {
        var text = value?.ToString();
        if (text == null || SizeLimit < 0 || text.Length <= SizeLimit) return text;
        if (FailOnSizeLimit) throw new SizeLimitException($"JsonField {SerializedName} Failed on Size Limit\nSize: {text.Length}\nLimit: {SizeLimit}\nFull string: {text}");
        AppLegacyLoggers.Instance.Json.Error($"Json - Truncating field value due to limit ({SizeLimit})\n{text}");
        return text[..SizeLimit];
    }
}
