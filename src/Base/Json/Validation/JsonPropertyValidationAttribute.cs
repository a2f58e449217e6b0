namespace MAVRO.Base.Json.Validation;

/// <summary>
/// A rule for one field of a data class. Reading doesn't look at these rules: they go into the schema with which authored data is checked, and <see cref="CommonSense"/> asks for the simplest.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class JsonPropertyValidationAttribute : Attribute
{
    /// <param name="schema">That of the object; its properties hold the schema of the member already.</param>
    public abstract void AddConstraint(JsonSchema schema, JsonFieldInfo member);

    protected static JsonSchema Find(JsonSchema schema, JsonFieldInfo member, string complaint, JsonSchema.Type? mustAllow = null)
    {
        var found = schema.GetPropertyOrNull(member.SerializedName);
        return found != null && (mustAllow == null || found.AllowsType(mustAllow.Value)) ? found : throw new JsonSchemaGenerationException(complaint + member.SerializedName);
    }

    /// <summary>Where a rule for single values goes: to the elements of a list, to the values of a map, else to the member itself.</summary>
    private protected static JsonSchema FindValues(JsonSchema schema, JsonFieldInfo member)
    {
        var own = Find(schema, member, "Property not found: ");
        var values = JsonClassInfo.IsList(member.Field.FieldType) ? own.GetItemsSchemaOrNull()
            : JsonClassInfo.IsMap(member.Field.FieldType) ? own.GetAdditionalPropertiesSchema()
            : own;
        return values ?? throw new JsonSchemaGenerationException("Property not found: " + member.SerializedName);
    }
}

/// <summary>Marks a data class whose documents are validated.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ValidatableDataAttribute : Attribute;

/// <summary>Marks a data class whose documents may hold nothing but its own members.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FailOnAdditionalPropertiesAttribute : Attribute;
