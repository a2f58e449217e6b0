/*
 * Holds a schema as nested dictionaries and lists, so that building one means filling in keywords.
 * A caller makes a schema with a type or without one, then chains setters, which return the schema
 * itself. Setters for keywords that belong to certain types go through AssertType before they
 * write, so the type has to be settled first. Validation attributes come later: they fetch a
 * member's schema from its object with GetPropertyOrNull and add limits to it. Definitions and the
 * references to them meet only through the full name of the type.
 */
namespace MAVRO.Base.Json.Validation;

/// <summary>
/// A JSON Schema (draft 7), built in memory as the JSON object that it is. Setters refuse keywords that the declared type does not allow;
/// a schema without a type allows all.
/// </summary>
public sealed class JsonSchema : JsonDict
{
    public const string TypeKey = "type";
    public const string EnumKey = "enum";
    public const string ItemsKey = "items";
    public const string PropertiesKey = "properties";
    public const string AdditionalPropertiesKey = "additionalProperties";
    public const string PropertyNamesKey = "propertyNames";
    public const string RequiredKey = "required";
    public const string FormatKey = "format";
    public const string MinItemsKey = "minItems";
    public const string MaxItemsKey = "maxItems";
    public const string MinPropertiesKey = "minProperties";
    public const string MaxPropertiesKey = "maxProperties";
    public const string MinimumKey = "minimum";
    public const string MaximumKey = "maximum";
    public const string DefinitionsKey = "definitions";
    public const string RefKey = "$ref";

    /// <summary>Our own keyword: the member holds a key of this class of the game data.</summary>
    public const string MavroClassReferenceKey = "$mavroClassReference";

    /// <summary>Our own keyword: others may refer to this key as one of this class.</summary>
    public const string MavroReferenceableKey = "$mavroReferenceable";

    /// <summary>
    /// GetTypeString uses the number of a Type as the index here, so both must keep the same order:
    /// Type.Array is 3 and finds "array".
    /// </summary>
    private static readonly string[] _typeNames = ["null", "boolean", "object", "array", "number", "integer", "string"];

    /// <summary>
    /// Indexed by StringFormatType in the same way: 18 entries for 18 members, with null in the
    /// place of Default. A new format goes to the same position in both.
    /// </summary>
    private static readonly string?[] _formatNames =
    [
        null, "date-time", "time", "date", "email", "idn-email", "hostname", "idn-hostname", "ipv4", "ipv6",
        "uri", "uri-reference", "iri", "iri-reference", "uri-template", "json-pointer", "relative-json-pointer", "regex",
    ];

    /// <summary>
    /// Leaves the type keyword out, so AllowsType agrees to whatever it is asked and no setter on
    /// this schema is refused for its type.
    /// </summary>
    public JsonSchema() { }
    public JsonSchema(Type type) => OverrideType(type);

    public enum Type { Null, Boolean, Object, Array, Number, Integer, String }

    public enum StringFormatType
    {
        Default, DateTime, Time, Date, Email, IdnEmail, Hostname, IdnHostname, Ipv4, Ipv6,
        Uri, UriReference, Iri, IriReference, UriTemplate, JsonPointer, RelativeJsonPointer, Regex,
    }

    public static JsonSchema Create(Type type) => new(type);

    /// <summary>
    /// The cast to uint turns a negative number into a huge one, so that a single comparison
    /// catches values below and above the range.
    /// </summary>
    public static string GetTypeString(Type type) =>
        (uint)type < _typeNames.Length ? _typeNames[(int)type] : throw new JsonSchemaGenerationException("Invalid schema type.");

    /// <summary>Replaces whatever types were allowed.</summary>
    public JsonSchema OverrideType(Type type) => With(TypeKey, GetTypeString(type));

    /// <summary>Allows one more type. A schema that allows all is left as it is.</summary>
    public JsonSchema AddType(Type type)
    {
        // Writing a type here would narrow the schema from everything to that one type.
        if (!TryGetValue(TypeKey, out var known)) return this;
        // A single name becomes a list at the first addition: "string" with Type.Null added ends
        // as ["string", "null"]. Later additions find the list and append to it.
        if (known is not JsonList types) this[TypeKey] = types = [known];
        types.Add(GetTypeString(type));
        return this;
    }

    /// <summary>
    /// Compares names only, so a schema of type "integer" does not allow Type.Number, although
    /// whole numbers are numbers in JSON Schema. Callers that accept both must ask for both.
    /// </summary>
    public bool AllowsType(Type type) => !TryGetValue(TypeKey, out var allowed) || allowed switch
    {
        string name => name == GetTypeString(type),
        JsonList names => names.Contains(GetTypeString(type)),
        _ => false,
    };

    /// <summary>
    /// One allowed type among those given is enough. With no types given it throws, even for a
    /// schema that has no type itself.
    /// </summary>
    public void AssertType(string reason, params ReadOnlySpan<Type> types)
    {
        foreach (var type in types)
            if (AllowsType(type)) return;
        throw new JsonSchemaGenerationException("This schema does not allow " + reason);
    }

    public JsonSchema AddProperty(string name, JsonSchema schema)
    {
        AssertType("object properties", Type.Object);
        GetOrCreateDict(PropertiesKey).Add(name, schema);
        return this;
    }

    /// <summary>Asking for a missing property leaves an empty entry behind, which allows anything.</summary>
    public JsonSchema? GetPropertyOrNull(string name) =>
        TryGetValue(PropertiesKey, out var known) && known is JsonDict properties ? properties.GetOrCreateDict(name) as JsonSchema : null;

    /// <summary>
    /// Only the name is recorded; whether a property of that name has been described is not looked
    /// at.
    /// </summary>
    public JsonSchema AddRequired(string name)
    {
        AssertType("object property requirements", Type.Object);
        GetOrCreateList(RequiredKey).Add(name);
        return this;
    }

    /// <summary>
    /// Skips the type check because an enumeration may stand beside any type. Nor are the values
    /// compared with the declared type, so the caller must see that they fit it.
    /// </summary>
    public JsonSchema SetEnumValues(IEnumerable<object?> values) => With(EnumKey, new JsonList(values));
    public JsonList? GetEnumValuesOrNull() => this.GetValueOrDefault(EnumKey) as JsonList;

    public JsonSchema SetMinItems(int count) => With(MinItemsKey, count, "array length constraint", Type.Array);
    public JsonSchema SetMaxItems(int count) => With(MaxItemsKey, count, "array length constraint", Type.Array);
    public JsonSchema SetMinProperties(int count) => With(MinPropertiesKey, count, "dictionary length constraint", Type.Object);
    public JsonSchema SetMaxProperties(int count) => With(MaxPropertiesKey, count, "dictionary length constraint", Type.Object);
    /// <summary>
    /// Integer and Number are both named because AllowsType keeps them apart. The long overload
    /// stores the whole number as it is, without a detour through double.
    /// </summary>
    public JsonSchema SetMinimum(long number) => With(MinimumKey, number, "the minimum keyword", Type.Integer, Type.Number);
    public JsonSchema SetMinimum(double number) => With(MinimumKey, number, "the minimum keyword", Type.Integer, Type.Number);
    public JsonSchema SetMaximum(long number) => With(MaximumKey, number, "the maximum keyword", Type.Integer, Type.Number);
    public JsonSchema SetMaximum(double number) => With(MaximumKey, number, "the maximum keyword", Type.Integer, Type.Number);

    public JsonSchema SetItemsSchema(JsonSchema schema) => With(ItemsKey, schema, "array elements", Type.Array);
    public JsonSchema? GetItemsSchemaOrNull() => this.GetValueOrDefault(ItemsKey) as JsonSchema;

    /// <summary>
    /// Shares its keyword with the overload that takes a bool, so the later call replaces the
    /// earlier one.
    /// </summary>
    public JsonSchema SetAdditionalPropertiesSchema(JsonSchema schema) => With(AdditionalPropertiesKey, schema, "object property schemas", Type.Object);
    public JsonSchema SetAdditionalPropertiesSchema(bool allowed) => With(AdditionalPropertiesKey, allowed, "object property schemas", Type.Object);
    /// <summary>
    /// Gives null when the keyword is missing and also when it holds true or false. FindValues
    /// relies on this to throw for a map whose values have no schema.
    /// </summary>
    public JsonSchema? GetAdditionalPropertiesSchema() => this.GetValueOrDefault(AdditionalPropertiesKey) as JsonSchema;

    public JsonSchema SetPropertyNamesSchema(JsonSchema schema)
    {
        AssertType("property names schemas", Type.Object);
        // Stricter than AllowsType: the type must be the single name "string". A schema without a
        // type, or with a list of types, is refused even if strings would pass.
        if (schema.GetValueOrDefault(TypeKey) as string != GetTypeString(Type.String))
            throw new JsonSchemaGenerationException("propertyNames schemas MUST be 'string' type schemas");
        return With(PropertyNamesKey, schema);
    }

    /// <summary>
    /// Looks among the definitions of this schema alone, not in schemas nested within it.
    /// </summary>
    public bool HasDefinitionSchema(System.Type type) =>
        this.GetValueOrDefault(DefinitionsKey) is JsonDict definitions && definitions.ContainsKey(type.FullName!);

    public JsonSchema AddDefinitionSchema(System.Type type, JsonSchema schema)
    {
        // The indexer lets a second definition of the same type replace the first.
        GetOrCreateDict(DefinitionsKey)[type.FullName!] = schema;
        return this;
    }

    /// <summary>
    /// The pointer starts at the root of the document, as in
    /// #/definitions/MAVRO.Base.Json.Validation.SubModel. The definition must therefore be added to
    /// the outermost schema, under the same full name that AddDefinitionSchema uses.
    /// </summary>
    public JsonSchema SetSchemaRef(System.Type type) => With(RefKey, $"#/{DefinitionsKey}/{type.FullName}");
    public JsonSchema SetMavroClassReference(System.Type type) => With(MavroClassReferenceKey, type.FullName);
    public JsonSchema SetMavroReferenceable(System.Type type) => With(MavroReferenceableKey, type.FullName);
    public JsonSchema SetJsonSchema7() => With("$schema", "http://json-schema.org/draft-07/schema#");

    public JsonSchema SetStringFormat(StringFormatType format) => With(FormatKey, _formatNames[(int)format], "setting string format", Type.String);
    public JsonSchema SetPattern(string expression) => With("pattern", expression, "setting string pattern", Type.String);

    /// <summary>
    /// Checks before it writes, so a refused keyword leaves the schema unchanged.
    /// </summary>
    private JsonSchema With(string keyword, object? value, string reason, params ReadOnlySpan<Type> types)
    {
        AssertType(reason, types);
        return With(keyword, value);
    }

    /// <summary>
    /// Overwrites what the keyword held. Keywords that gather several entries go through
    /// GetOrCreateDict or GetOrCreateList instead.
    /// </summary>
    private JsonSchema With(string keyword, object? value)
    {
        this[keyword] = value;
        return this;
    }
}
