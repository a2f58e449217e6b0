/*
 * Checks how validation attributes on fields turn into JSON schema keywords, and how JsonSchema
 * guards those keywords. The theory takes a field of Data through JsonClassInfo, describes its
 * bare type with Describe, lets each validation attribute add its constraint, and compares the
 * serialized schema or the error message. The remaining tests work on JsonSchema directly and on
 * the view names offered as enum values.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Base.Json;

public class SchemaTests
{
    private enum Kind { None, Big }

    /// <summary>
    /// One const and one static readonly field, because both sorts must end up in the enum list.
    /// </summary>
    private static class Names
    {
        public const string First = "a";
        public static readonly string Second = "b";
    }

    /// <summary>
    /// Its fields carry the rules under test and are read by reflection only. Wrong and WrongToo
    /// put a rule on a type that cannot take it, to provoke the errors.
    /// </summary>
    private sealed class Data
    {
        [Required, MinimumValue(1), MaximumValue(2.5)] public int Number;
        [MinimumValue(1), ArrayMinItems(2), ArrayMaxItems(3)] public List<int> Numbers = [];
        [DictionaryMinItems(1), DictionaryMaxItems(2), TypedKeyReference(typeof(Data), true)] public Dictionary<string, int> Map = [];
        [EnumAsString, SerializedAs("kind")] public Kind Kind;
        [Required, RequiredIf(nameof(Kind), 1), HexColorString] public string Color = "";
        [EnumSchemaFrom(typeof(Names)), TypedKeyReference(typeof(Data))] public string Name = "";
        [ViewConfigIds] public string View = "";
        [MinimumValue(1)] public string Wrong = "";
        [HexColorString] public int WrongToo;
    }

    /// <summary>
    /// A rule may land below the property itself: the minimum of Numbers goes to the items, and the
    /// key reference of Map to propertyNames. RequiredIf names the C# field and the number 1, yet
    /// the schema speaks of "kind" and "Big", since Kind is serialized under that name and as text.
    /// </summary>
    [Theory]
    [InlineData(nameof(Data.Number), """{"properties":{"Number":{"type":"integer","minimum":1,"maximum":2.5}},"required":["Number"]}""")]
    [InlineData(nameof(Data.Numbers), """{"properties":{"Numbers":{"type":"array","items":{"type":"integer","minimum":1},"minItems":2,"maxItems":3}}}""")]
    [InlineData(nameof(Data.Map), """{"properties":{"Map":{"type":"object","propertyNames":{"type":"string","$mavroClassReference":"Data"},"additionalProperties":{"type":"integer"},"minProperties":1,"maxProperties":2}}}""")]
    [InlineData(nameof(Data.Color), """{"properties":{"Color":{"type":"string","pattern":"^#([0-9a-fA-F]{6})$"}},"required":["Color"],"allOf":[{"if":{"properties":{"kind":{"const":"Big"}}},"then":{"required":["Color"]}}]}""")]
    [InlineData(nameof(Data.Name), """{"properties":{"Name":{"type":"string","enum":["a","b"],"$mavroClassReference":"Data"}}}""")]
    [InlineData(nameof(Data.Wrong), "This schema does not allow the minimum keyword")]
    [InlineData(nameof(Data.WrongToo), "Color string not found: WrongToo")]
    public void RulesExpressThemselvesInTheSchema(string name, string expected)
    {
        var member = JsonClassInfo.GetJsonTypeReflection(typeof(Data)).CachedSerializedFields.Single(field => field.Field.Name == name);
        // The property has to exist before the rules run, as they narrow what is already described
        // there.
        var schema = new JsonSchema().AddProperty(member.SerializedName, Describe(member.Field.FieldType));
        string result;
        try
        {
            foreach (var rule in member.Field.GetCustomAttributes(true).OfType<JsonPropertyValidationAttribute>()) rule.AddConstraint(schema, member);
            // The reference holds the full name of the nested type. Serializing that name gives it
            // the same quotes and escapes as in the schema, so the replacement matches and the
            // expected texts can stay short.
            result = schema.Serialize()!.Replace(JsonApi.SerializeDom(typeof(Data).FullName)!, "\"Data\"");
        }
        catch (JsonSchemaGenerationException e)
        {
            // A refused rule is compared by its message, so good and bad fields share one theory.
            // Exceptions of other types still fail the test.
            result = e.Message;
        }
        Assert.Equal(expected, result);
    }

    [Fact]
    public void AViewIsOneThatTheGameCanOpen()
    {
        var member = JsonClassInfo.GetJsonTypeReflection(typeof(Data)).CachedSerializedFields.Single(field => field.Field.Name == nameof(Data.View));
        var own = new JsonSchema(JsonSchema.Type.String);
        // The rule has to change the very schema object stored as the property, which is why own
        // can be inspected afterwards.
        new ViewConfigIdsAttribute().AddConstraint(new JsonSchema().AddProperty(member.SerializedName, own), member);
        Assert.Contains(ViewConfigIds.UiTutorialView, own.GetEnumValuesOrNull()!);
    }

    [Fact]
    public void KeywordsNeedTheirType()
    {
        // A keyword is accepted if one of the schema's types allows it: minItems fails on an
        // integer alone and passes once array is added.
        var schema = JsonSchema.Create(JsonSchema.Type.Integer);
        Assert.Throws<JsonSchemaGenerationException>(() => schema.SetMinItems(1));
        schema.AddType(JsonSchema.Type.Array).SetMinItems(1);
        Assert.Equal((true, false), (schema.AllowsType(JsonSchema.Type.Array), schema.AllowsType(JsonSchema.Type.String)));

        // A schema without a type is open to all of these, so an array keyword and a string
        // keyword can stand side by side.
        var open = new JsonSchema().SetMinItems(1).SetPattern("a").AddDefinitionSchema(typeof(Data), schema).SetSchemaRef(typeof(Data));
        Assert.Equal((true, "#/definitions/" + typeof(Data).FullName), (open.HasDefinitionSchema(typeof(Data)), open.GetString(JsonSchema.RefKey)));
        Assert.Null(open.AddProperty("a", new()).GetPropertyOrNull("gone"));
        Assert.Empty(open.GetDict("properties").GetDict("gone"));
        // The second call must append to the allOf list and not replace it.
        Assert.Equal(2, open.AddAllOf(new JsonSchema()).AddAllOf(new JsonSchema()).GetList("allOf").Count);
    }

    private static JsonSchema Describe(Type type)
    {
        if (type == typeof(string)) return new(JsonSchema.Type.String);
        if (type == typeof(List<int>)) return new JsonSchema(JsonSchema.Type.Array).SetItemsSchema(Describe(typeof(int)));
        // Whatever is left apart from the dictionary is described as an integer, so a field of a
        // new type in Data needs a branch of its own here.
        if (type != typeof(Dictionary<string, int>)) return new(JsonSchema.Type.Integer);
        return new JsonSchema(JsonSchema.Type.Object).SetPropertyNamesSchema(Describe(typeof(string))).SetAdditionalPropertiesSchema(Describe(typeof(int)));
    }
}
