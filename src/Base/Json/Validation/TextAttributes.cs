using MAVRO.Base.Logging;

namespace MAVRO.Base.Json.Validation;

/// <summary>The text is the id of an asset of one of these groups.</summary>
public sealed class AssetGroupIdsAttribute(params string[] groupNames) : JsonPropertyValidationAttribute
{
    public IReadOnlySet<string> GroupNames { get; } = groupNames.ToHashSet();

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) => Find(schema, member, "Asset ID must be string: ", JsonSchema.Type.String);
}

/// <summary>The text is a colour like #00A0FF.</summary>
public sealed class HexColorStringAttribute : JsonPropertyValidationAttribute
{
    public const string HexPattern = "^#([0-9a-fA-F]{6})$";

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "Color string not found: ", JsonSchema.Type.String).SetPattern(HexPattern);
}

/// <summary>The text is one of the constants of a class.</summary>
public sealed class EnumSchemaFromAttribute(Type enumSchemaProvider) : JsonPropertyValidationAttribute
{
    public Type EnumSchemaProvider { get; } = enumSchemaProvider;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        if (schema.GetPropertyOrNull(member.SerializedName) is not { } own || !own.AllowsType(JsonSchema.Type.String))
        {
            EngineLog.Error($"Can't add enum values for {member.SerializedName}. EnumSchemaFromAttribute has to be used with a string field!");
            return;
        }

        var values = EnumSchemaHelper.GetEnumValues(EnumSchemaProvider);
        if (values.Count > 0) own.SetEnumValues(values);
        else EngineLog.Error($"No enum values found for type {EnumSchemaProvider.Name}. It needs static or const string fields.");
    }
}

/// <summary>Lets a class of text constants serve as an enumeration.</summary>
public static class EnumSchemaHelper
{
    public static List<object?> GetEnumValues(Type provider) =>
        [.. provider.GetFields()
            .Where(field => field.FieldType == typeof(string) && field.IsStatic)
            .OrderBy(field => field.MetadataToken)
            .Select(field => field.GetValue(null))];
}
