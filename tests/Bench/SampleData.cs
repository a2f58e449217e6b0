using MAVRO.Base.Json;

namespace MAVRO.Bench;

/// <summary>Has the shape of the game's data: many small objects with ids, numbers, lists and maps.</summary>
public sealed class SampleData
{
    public int Version = 1;
    public Dictionary<string, Product> Products = [];

    public enum Rarity { Common, Rare, Epic }

    public static string MakeText(int products)
    {
        var random = new Random(1);
        var data = new SampleData();
        for (var i = 0; i < products; i++)
        {
            var product = new Product
            {
                Id = $"board_{i}",
                TitleKey = $"shop.board_{i}.title",
                Price = random.Next(100, 90000),
                Weight = random.Next(1000) / 100f,
                IsVisible = i % 3 > 0,
                Rarity = (Rarity)(i % 3),
            };
            for (var j = 0; j < i % 5; j++) product.Rewards.Add(new() { Kind = "coins", Amount = random.Next(5000), Chance = random.NextDouble() });
            for (var j = 0; j < i % 4; j++) product.Upgrades[$"level_{j}"] = random.Next(100);
            product.Tags = [.. Enumerable.Range(0, i % 4).Select(tag => $"tag{tag}")];
            data.Products[product.Id] = product;
        }
        return JsonApi.Serialize(data)!;
    }

    public sealed class Product
    {
        public string Id = "";
        public string TitleKey = "";
        public int Price;
        public float Weight;
        public bool IsVisible;
        public Rarity Rarity;
        public List<Reward> Rewards = [];
        public Dictionary<string, int> Upgrades = [];
        public string[] Tags = [];
        public string? Icon;
        public int SortIndex;
        public long ValidFrom = 1_700_000_000;
    }

    public sealed class Reward
    {
        public string Kind = "";
        public int Amount;
        public double Chance;
    }
}
