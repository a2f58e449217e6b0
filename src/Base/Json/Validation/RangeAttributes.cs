/*
 * Turns limits written on fields into schema keywords. AddConstraint runs once the object's schema
 * describes the member, since it looks that description up and throws if it is missing. Limits on
 * numbers go through FindValues and so reach the elements of a list or the values of a map, while
 * limits on counts go through Find and stay on the list or map itself.
 */
namespace MAVRO.Base.Json.Validation;

/// <summary>The smallest number allowed: of the member itself, or of each value in a list or map.</summary>
public sealed class MinimumValueAttribute : JsonPropertyValidationAttribute
{
    /// <summary>
    /// Tells which constructor ran: null means the limit is in _minFloating. Testing _minFloating
    /// instead would not do, as 0 is a valid limit.
    /// </summary>
    private readonly long? _minIntegral;
    private readonly double _minFloating;

    public MinimumValueAttribute(long minimum) => _minIntegral = minimum;
    public MinimumValueAttribute(double minimum) => _minFloating = minimum;

    /// <summary>
    /// For readers that need one type. A whole limit beyond 2 to the power of 53 may be rounded
    /// here: 9007199254740993 becomes 9007199254740992.
    /// </summary>
    public double Value => _minIntegral ?? _minFloating;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        var values = FindValues(schema, member);
        // Keeps whole limits out of double, so that large ones reach the schema exactly.
        if (_minIntegral is { } whole) values.SetMinimum(whole);
        else values.SetMinimum(_minFloating);
    }
}

/// <summary>The largest number allowed: of the member itself, or of each value in a list or map.</summary>
public sealed class MaximumValueAttribute : JsonPropertyValidationAttribute
{
    /// <summary>
    /// Null means that the limit was given as a double and is in _maxFloating.
    /// </summary>
    private readonly long? _maxIntegral;
    private readonly double _maxFloating;

    public MaximumValueAttribute(long maximum) => _maxIntegral = maximum;
    public MaximumValueAttribute(double maximum) => _maxFloating = maximum;

    public double Value => _maxIntegral ?? _maxFloating;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        var values = FindValues(schema, member);
        // Chooses the overload by how the limit was written: 10 is stored as a long, 1.5 as a
        // double.
        if (_maxIntegral is { } whole) values.SetMaximum(whole);
        else values.SetMaximum(_maxFloating);
    }
}

/// <summary>
/// The member's schema must allow arrays; on a text field, say, AddConstraint throws and names the
/// member.
/// </summary>
public sealed class ArrayMinItemsAttribute(int minItems) : JsonPropertyValidationAttribute
{
    public int Count => minItems;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "Array property not found: ", JsonSchema.Type.Array).SetMinItems(minItems);
}

public sealed class ArrayMaxItemsAttribute(int maxItems) : JsonPropertyValidationAttribute
{
    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "Array property not found: ", JsonSchema.Type.Array).SetMaxItems(maxItems);
}

/// <summary>
/// A map is an object in JSON, so its entries are counted as properties and the schema must allow
/// objects.
/// </summary>
public sealed class DictionaryMinItemsAttribute(int minItems) : JsonPropertyValidationAttribute
{
    public int Count => minItems;

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "Dictionary property not found: ", JsonSchema.Type.Object).SetMinProperties(minItems);
}

public sealed class DictionaryMaxItemsAttribute(int maxItems) : JsonPropertyValidationAttribute
{
    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member) =>
        Find(schema, member, "Dictionary property not found: ", JsonSchema.Type.Object).SetMaxProperties(maxItems);
}
