using System.Reflection;

namespace MAVRO.Core.Json;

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

    public object? GetValue(object? target) => Field.GetValue(target);
    public void SetValue(object? target, object? value) => Field.SetValue(target, value);
}
