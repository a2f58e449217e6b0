/*
 * Adds conditions, negation and combinations to a JsonSchema through chained calls. If and Then
 * build up nested schemas that GetOrCreateSchema keeps under their keywords, while the allOf,
 * oneOf and anyOf methods append to a list under theirs. RequiredIfAttribute shows the usual path:
 * it makes a fresh schema with If and Then and hands it to AddAllOf of the object's schema. None
 * of these methods checks the type of the schema it is called on.
 */
namespace MAVRO.Base.Json.Validation;

public enum JsonSchemaCombinationMethod { AllOf, OneOf, AnyOf }

/// <summary>Keywords that combine schemas or make one depend on another.</summary>
public static class JsonSchemaExtensions
{
    public const string AllOfKey = "allOf";
    public const string OneOfKey = "oneOf";
    public const string AnyOfKey = "anyOf";
    public const string NotKey = "not";
    public const string ConstKey = "const";
    public const string IfKey = "if";
    public const string ThenKey = "then";

    extension(JsonSchema schema)
    {
        // A null is stored as a value too, and then demands null of the document.
        public JsonSchema SetConstValue(object? value) => schema.With(ConstKey, value);
        public JsonSchema Not(JsonSchema refused) => schema.With(NotKey, refused);

        /// <summary>What follows in <see cref="ThenKey"/> counts where the property fits its schema.</summary>
        public JsonSchema If(string property, JsonSchema propertySchema)
        {
            // Further calls add to the same condition, so with two properties given both must fit
            // before the consequence counts.
            schema.GetOrCreateSchema(IfKey).AddProperty(property, propertySchema);
            return schema;
        }

        // Adds to a consequence that is there already, so several properties can be gathered call
        // by call.
        public JsonSchema Then(string property, JsonSchema propertySchema)
        {
            schema.GetOrCreateSchema(ThenKey).AddProperty(property, propertySchema);
            return schema;
        }

        // Replaces the whole consequence, including properties gathered by the other overload.
        public JsonSchema Then(JsonSchema consequence) => schema.With(ThenKey, consequence);

        public JsonSchema AddAllOf(params IEnumerable<JsonSchema> schemas) => schema.AddSchemaCombination(JsonSchemaCombinationMethod.AllOf, schemas);
        public JsonSchema AddOneOf(params IEnumerable<JsonSchema> schemas) => schema.AddSchemaCombination(JsonSchemaCombinationMethod.OneOf, schemas);
        public JsonSchema AddAnyOf(params IEnumerable<JsonSchema> schemas) => schema.AddSchemaCombination(JsonSchemaCombinationMethod.AnyOf, schemas);

        // Appends instead of replacing: two RequiredIf rules on one class end as two entries of a
        // single allOf list.
        public JsonSchema AddSchemaCombination(JsonSchemaCombinationMethod method, IEnumerable<object?> schemas)
        {
            schema.GetOrCreateList(GetCombinationMethodKey(method)).AddRange(schemas);
            return schema;
        }

        // A new schema is stored before it is returned, so what the caller adds to it becomes part
        // of this one.
        public JsonSchema GetOrCreateSchema(string name)
        {
            if (schema.GetValueOrDefault(name) is JsonSchema known) return known;
            var made = new JsonSchema();
            schema.Add(name, made);
            return made;
        }

        // Null when the names have no schema; the reference attributes turn that into an
        // exception.
        public JsonSchema? GetPropertyNamesSchema() => schema.GetValueOrDefault(JsonSchema.PropertyNamesKey) as JsonSchema;

        // JsonSchema has a method like this, but a private one, which extensions can't reach.
        private JsonSchema With(string keyword, object? value)
        {
            schema[keyword] = value;
            return schema;
        }
    }

    /// <summary>
    /// A value outside the enumeration ends as anyOf too, not as an exception.
    /// </summary>
    public static string GetCombinationMethodKey(JsonSchemaCombinationMethod method) => method switch
    {
        JsonSchemaCombinationMethod.AllOf => AllOfKey,
        JsonSchemaCombinationMethod.OneOf => OneOfKey,
        _ => AnyOfKey,
    };
}
