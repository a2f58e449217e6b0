/*
 * Holds the rules on a product's items and store type in two tables and applies them in two ways.
 * AddConstraint writes them into the JSON schema as conditions on the product type, and
 * FindMistakes checks one parsed product and yields a sentence for each breach. The two repeat the
 * same logic, so a rule changed in one has to be changed in the other.
 */
using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>What must be in a product of each type, and how it may be sold. For authored data: the game itself bears anything.</summary>
public sealed class ProductRulesAttribute : JsonPropertyValidationAttribute
{
    private const string Items = "items", Cost = "cost", ItemType = "type", Currency = "currencyType", StoreType = "iapType";

    /// <summary>Each sells one thing of its own kind.</summary>
    private static readonly ProductType[] _ofOneKind = [ProductType.Character, ProductType.Hoverboard, ProductType.LootBox, ProductType.Upgrade];

    /// <summary>What a store is told of those that cost real money.</summary>
    private static readonly (IAPType Kind, ProductType[] Types)[] _soldAs =
    [
        (IAPType.NonConsumable, [ProductType.Character, ProductType.Hoverboard, ProductType.Upgrade]),
        (IAPType.Consumable, [ProductType.CurrencyPack, ProductType.LootBox]),
    ];

    /// <summary>The same rules, in words for who writes the data.</summary>
    public static IEnumerable<string> FindMistakes(JsonDict product)
    {
        // An unknown type ends the check without a message, as no rule can be chosen.
        if (!Enum.TryParse<ProductType>(product.GetString("productType"), out var type)) yield break;
        var (items, cost) = (product.GetList(Items), product.GetDict(Cost));
        if (type != ProductType.Bundle && items.Count > 1) yield return $"{Items}: only a {ProductType.Bundle} has more than one";
        // Type names are compared as text, so a CurrencyPack can't join this list: its items are
        // called Currency.
        if (_ofOneKind.Contains(type))
            foreach (var item in items.Cast<JsonDict>())
                if (item.GetString(ItemType) != type.ToString()) yield return $"{Items}: a product of the type {type} can't sell '{item.GetString(ItemType)}'";
        if (cost.GetString(Currency) != nameof(CurrencyType.IAP)) yield break;
        // A Hoverboard for IAP marked Consumable breaks the first row; a Bundle is in neither, so
        // its store type goes unchecked.
        foreach (var (kind, types) in _soldAs)
            if (types.Contains(type) && cost.GetString(StoreType) != kind.ToString()) yield return $"{Cost}.{StoreType}: a product of the type {type} is {kind}";
    }

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        var single = new JsonSchema(JsonSchema.Type.Array).SetMaxItems(1);
        // Each rule is its own allOf entry, so that all of them hold side by side.
        schema.AddAllOf(new JsonSchema().If(member.SerializedName, new JsonSchema().Not(Is(ProductType.Bundle))).Then(Items, single));
        foreach (var type in _ofOneKind)
        {
            var alike = new JsonSchema(JsonSchema.Type.Array).SetItemsSchema(new JsonSchema().AddProperty(ItemType, Is(type)));
            schema.AddAllOf(new JsonSchema().If(member.SerializedName, Is(type)).Then(Items, alike));
        }
        // Both conditions must hold: a listed type, and a cost in IAP.
        foreach (var (kind, types) in _soldAs)
            schema.AddAllOf(new JsonSchema()
                .If(member.SerializedName, new JsonSchema().SetEnumValues(types.Select(type => type.ToString())))
                .If(Cost, new JsonSchema().AddProperty(Currency, Is(CurrencyType.IAP)))
                .Then(Cost, new JsonSchema().AddProperty(StoreType, Is(kind))));
    }

    private static JsonSchema Is(Enum value) => new JsonSchema().SetConstValue(value.ToString());
}
