/*
 * Fills an existing settings object from JSON in two passes. The first parses the text and
 * converts each value that matches a public field or property by name; the second assigns them.
 * Text that can't be parsed or a value of the wrong type therefore throws while the object is
 * still untouched.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MAVRO.Base.Configuration;

/// <summary>Reads settings with the library of the platform: people write these files, so comments, spare commas and names of enumerations are welcome.</summary>
public sealed class SettingsSerializerJson : ISettingsSerializer
{
    /// <summary>
    /// Comments and spare commas are dealt with here alone, since the values are later converted
    /// from the parsed document and not from the text.
    /// </summary>
    private static readonly JsonDocumentOptions _text = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private static readonly JsonSerializerOptions _values = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new JsonStringEnumConverter() },
    };

    public void Deserialize<T>(Stream text, T settings) where T : class
    {
        using var document = JsonDocument.Parse(text, _text);
        var values = new List<(MemberInfo Member, object Value)>();
        foreach (var member in typeof(T).GetMembers(BindingFlags.Instance | BindingFlags.Public))
        {
            // A property without both getter and setter yields null here and is skipped, as are
            // methods and other members.
            var type = member switch
            {
                FieldInfo field => field.FieldType,
                PropertyInfo { CanRead: true, CanWrite: true } property => property.PropertyType,
                _ => null,
            };
            if (type == null) continue;
            // A JSON null is passed over, so the member keeps its value. If a name occurs twice,
            // in whatever letter case, both are collected and the later one wins.
            foreach (var property in document.RootElement.EnumerateObject())
                if (property.Name.Equals(member.Name, StringComparison.OrdinalIgnoreCase) && property.Value.Deserialize(type, _values) is { } value)
                    values.Add((member, value));
        }

        foreach (var (member, value) in values)
        {
            if (member is FieldInfo field) field.SetValue(settings, value);
            else ((PropertyInfo)member).SetValue(settings, value);
        }
    }
}
