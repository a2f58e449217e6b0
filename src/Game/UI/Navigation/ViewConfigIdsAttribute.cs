using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;

namespace MAVRO.UI.Navigation;

/// <summary>The text is the id of a view of the UI.</summary>
public sealed class ViewConfigIdsAttribute : JsonPropertyValidationAttribute
{
    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "View config ID must be string: ", JsonSchema.Type.String).SetEnumValues(ViewConfigIds.ViewIdsArray);
}
