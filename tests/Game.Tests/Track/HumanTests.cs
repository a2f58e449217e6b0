using MAVRO.Backend.GameData;
using MAVRO.Base.Files;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Track.Humans;

namespace MAVRO.Game.Tests.Track;

/// <summary>How long people last. Whoever changes the track or the motor looks here whether it is still fun.</summary>
public sealed class HumanTests
{
    private const float Longest = 600;

    /// <summary>The median run in seconds, and that nobody dies of what came as a surprise.</summary>
    [Theory, Trait("Length", "Long")]
    [InlineData("beginner", 60, 40, 75)]
    [InlineData("average", 60, 80, 140)]
    [InlineData("strong", 40, 150, 400)]
    public void Runs_last_as_long_as_somebody_is_good(string name, int runs, float least, float most)
    {
        var all = Play(name, 1, runs).ToList();
        Assert.InRange(all.Select(human => human.Seconds).Order().ElementAt(runs / 2), least, most);
        var surprised = all.Where(human => human is { IsDead: true, Warning: < 0.95f }).ToList();
        Assert.True(surprised.Count <= runs / 30, string.Join('\n', surprised));
    }

    [Fact, Trait("Length", "Long")]
    public void Who_looks_away_is_caught_within_fifteen_seconds() =>
        Assert.All(Play("absent", 1, 60), human => Assert.True(human is { IsDead: true, Seconds: < 15 }, $"{human}"));

    /// <summary>Who only does what the street asks for answers something every 2.4 seconds at first, and every one and a half later. Flights are in it.</summary>
    [Fact, Trait("Length", "Long")]
    public void The_street_always_asks_for_something()
    {
        var all = Play("lazy", 1, 6).ToList();
        Assert.InRange(SecondsBetweenGroups(0, 60), 1.3f, 2.6f);
        Assert.InRange(SecondsBetweenGroups(120, 240), 0.9f, 1.7f);

        float SecondsBetweenGroups(float from, float to)
        {
            var seconds = all.Sum(human => Math.Clamp(human.Seconds - from, 0, to - from));
            return seconds / all.Sum(human => human.Presses.Where((press, i) => press >= from && press < to && BeginsGroup(human, i)).Count());
        }

        static bool BeginsGroup(Human human, int press) => press == 0 || human.Presses[press] - human.Presses[press - 1] > 0.45f;
    }

    /// <summary>Somebody clumsy can pay for a first level of a power-up after five runs, and for a second courier after ten minutes: results, menus and hesitation take half a minute a run.</summary>
    [Theory, Trait("Length", "Long"), InlineData(1), InlineData(101), InlineData(201)]
    public void The_first_evening_brings_something_real(int seed)
    {
        _ = GameContent.Library;
        var shipped = AssetReader.MakeScoped("gamedata");
        var all = JsonApi.Deserialize<ProductDataCollection>(shipped.ReadString("products.json"))!.Products.Values;
        var products = all.Where(product => product.Cost is { CurrencyType: CurrencyType.Coins }).ToList();
        var gifts = JsonApi.Deserialize<GeneralData>(shipped.ReadString("general.json"))!.NewProfileRewards!;
        var gift = gifts.First(reward => reward.GetCurrencyType() == CurrencyType.Coins).Value;
        int Cheapest(ProductType type) => products.Where(product => product.ProductType == type).Min(product => (int)product.Cost!.Value);
        var (coins, time, runs) = (gift, 0f, 0);
        foreach (var human in Play("clumsy", seed, 40))
        {
            (coins, time, runs) = (coins + human.Coins, time + human.Seconds + 30, runs + 1);
            if (runs == 5) Assert.True(coins >= Cheapest(ProductType.Powerup), $"{coins} coins after five runs");
            if (time >= 600) break;
        }
        Assert.True(coins >= Cheapest(ProductType.Character), $"{coins} coins after ten minutes and {runs} runs");
    }

    /// <summary>A line for each run: <c>dotnet MAVRO.Game.Tests.dll humans average 1 20 saffran</c> plays 20 seeds from the first on. A chunk named behind them is all that comes.</summary>
    internal static void Tell(string skill, int first, int count, string city, string? only)
    {
        var seed = first;
        foreach (var human in Play(skill, first, count, city, only)) Console.WriteLine($"{seed++}\t{human}");
    }

    private static IEnumerable<Human> Play(string name, int first, int count, string city = "galewick", string? only = null)
    {
        var skill = Array.Find(Skill.All, known => known.Name == name)!;
        for (var seed = first; seed < first + count; seed++)
        {
            using var street = new CityStreet(seed, only, city);
            var human = new Human(street, skill, seed);
            human.Play(Longest);
            yield return human;
        }
    }
}
