using MAVRO.Base.Json;
using MAVRO.Base.Json.Validation;
using MAVRO.Economy.Wallet;

namespace MAVRO.Economy.Shop;

/// <summary>What must be in a product of each type, and how it may be sold. For authored data: the game itself bears anything.</summary>
public sealed class ProductRulesAttribute : JsonPropertyValidationAttribute
{
    private const string Items = "items", Cost = "cost";

    public override void AddConstraint(JsonSchema schema, JsonFieldInfo member)
    {
        schema.AddAllOf(new JsonSchema().If(member.SerializedName, new JsonSchema().Not(Is(ProductType.Bundle))).Then(Items, new JsonSchema(JsonSchema.Type.Array).SetMaxItems(1)));
        foreach (var type in (ReadOnlySpan<ProductType>)[ProductType.Character, ProductType.Hoverboard, ProductType.LootBox, ProductType.Upgrade])
            schema.AddAllOf(new JsonSchema().If(member.SerializedName, Is(type)).Then(Items, new JsonSchema(JsonSchema.Type.Array).SetItemsSchema(new JsonSchema().AddProperty("type", Is(type)))));
        SellAs(IAPType.NonConsumable, ProductType.Character, ProductType.Hoverboard, ProductType.Upgrade);
        SellAs(IAPType.Consumable, ProductType.CurrencyPack, ProductType.LootBox);

        void SellAs(IAPType kind, params ProductType[] types) => schema.AddAllOf(new JsonSchema()
            .If(member.SerializedName, new JsonSchema().SetEnumValues(types.Select(type => type.ToString())))
            .If(Cost, new JsonSchema().AddProperty("currencyType", Is(CurrencyType.IAP)))
            .Then(Cost, new JsonSchema().AddProperty("iapType", Is(kind))));
    }

    private static JsonSchema Is(Enum value) => new JsonSchema().SetConstValue(value.ToString());
}
