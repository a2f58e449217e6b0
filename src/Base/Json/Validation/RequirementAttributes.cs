using System.Reflection;

namespace MAVRO.Base.Json.Validation;

/// <summary>The member must be there.</summary>
public sealed class RequiredAttribute : JsonPropertyValidationAttribute
{
    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) => schema.AddRequired(member.SerializedName);
}

/// <summary>The member must be there when another one has a certain value.</summary>
/// <param name="conditionFieldPath">The name of the other field, of the same class.</param>
public sealed class RequiredIfAttribute(string conditionFieldPath, object? referenceValue) : JsonPropertyValidationAttribute
{
    public RequiredIfAttribute(string conditionFieldPath) : this(conditionFieldPath, true) { }

    public string ConditionFieldPath { get; } = conditionFieldPath;
    public object? ReferenceValue { get; } = referenceValue;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        var condition = member.Field.DeclaringType!.GetField(ConditionFieldPath);
        var name = condition?.GetCustomAttribute<SerializedAsAttribute>(false)?.SerializedAsName ?? ConditionFieldPath;
        var value = condition is { FieldType.IsEnum: true } && condition.IsDefined(typeof(EnumAsStringAttribute))
            ? Enum.GetName(condition.FieldType, ReferenceValue!)
            : ReferenceValue;

        schema.AddAllOf(new JsonSchema()
            .If(name, new JsonSchema().SetConstValue(value))
            .Then(new JsonSchema().AddRequired(member.SerializedName)));
    }
}
