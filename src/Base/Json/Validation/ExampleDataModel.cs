/*
 * Sample classes that put validation rules on plain numbers, lists, maps, nested objects and
 * references. A rule takes effect only when its AddConstraint writes it into a schema, so a value
 * outside the limits can still be assigned to these fields.
 */
#pragma warning disable CS0169, IDE0051 // the fields are there to be read by people

namespace MAVRO.Base.Json.Validation;

/// <summary>Shows the rules together, for whoever writes a data class.</summary>
[ValidatableData, FailOnAdditionalProperties]
public sealed class ExampleDataModel
{
    public string? Title;
    /// <summary>
    /// Whole literals pick the long constructors, so the schema gets the bounds 1 and 10 as whole
    /// numbers; 0.5 on MyItemness picks the double one.
    /// </summary>
    [MaximumValue(10), MinimumValue(1)] public int Number;
    [Required] public SubModel? CompositeItemHolder;
    [JsonSerializeKeyOnly] public ReferencedClass? ItemReference;
    [DictionaryMinItems(1), DictionaryMaxItems(3)] public Dictionary<MyFancyEnum, DictionaryContents>? NamedThings;
}

/// <summary>Refers to objects that another document brings.</summary>
[FailOnAdditionalProperties, ValidatableData]
public sealed class ExternalReferenceExampleDataModel
{
    [Required, JsonSerializeKeyOnly] public ReferencedClass? ItemReference;
    public List<string>? ManyStrings;
}

public sealed class SubModel
{
    /// <summary>
    /// The limits count the list's elements, 1 to 5, and say nothing of what is in them.
    /// </summary>
    [ArrayMaxItems(5), Required, ArrayMinItems(1)] public List<ReferencedClass>? ManyItems;
}

public sealed class ReferencedClass
{
    [JsonKey] public string? ItemName;
    [MinimumValue(0.5), MaximumValue(1.5)] public float MyItemness;
}

public sealed class DictionaryContents
{
    [ForceSerialized, Required] private float _myFloat;
    [SerializedAs("aliased"), Required] public MyFancyEnum PublicEnumAliasedAndInt;
    [EnumAsString] public MyFancyEnum AsString;
}

public enum MyFancyEnum { None, Many, Something, Foo }
