namespace MAVRO.Base.Json.Validation;

/// <summary>The member holds keys of a class of the game data.</summary>
/// <param name="referenceByKey">Of a map the names are the keys, not the values.</param>
public sealed class TypedKeyReferenceAttribute(Type referencedType, bool referenceByKey = false) : JsonPropertyValidationAttribute
{
    public Type ReferencedType { get; } = referencedType;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        var holder = referenceByKey && JsonClassInfo.IsMap(member.Field.FieldType) && !JsonClassInfo.IsList(member.Field.FieldType)
            ? Find(schema, member, "Property not found: ").GetPropertyNamesSchema()
            : FindValues(schema, member);
        (holder ?? throw new JsonSchemaGenerationException("Property not found: " + member.SerializedName)).SetMavroClassReference(ReferencedType);
    }
}

/// <summary>Others may refer to this member as if it were the key of a class.</summary>
public sealed class ReferenceableAsAttribute(Type referencedType) : JsonPropertyValidationAttribute
{
    public Type ReferencedType { get; } = referencedType;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "Property not found: ").SetMavroReferenceable(ReferencedType);
}

/// <summary>Others may refer to the values of this map by their names in it.</summary>
public sealed class ReferenceableDictionaryAttribute : JsonPropertyValidationAttribute
{
    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        var names = Find(schema, member, "Property not found: ").GetPropertyNamesSchema();
        (names ?? throw new JsonSchemaGenerationException("Property not found: " + member.SerializedName)).SetMavroReferenceable(member.ValueType);
    }
}
