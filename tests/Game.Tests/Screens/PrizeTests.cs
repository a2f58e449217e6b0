using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.UI;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Game.Tests.Screens;

public sealed class PrizeTests : IDisposable
{
    private readonly ShippedScreens _screens = new();
    private readonly SharedUIItemVisualsSystem _visuals = new();

    public PrizeTests()
    {
        var scene = new SceneObject("Settings");
        var settings = scene.Add<SystemDataContainer>();
        GameContent.Library.Get<SceneObject>("menus/visuals").Copy(scene);
        _visuals.InitializeData(settings);
        _visuals.Setup();
    }

    public void Dispose() => _screens.Dispose();

    [Fact]
    public void Whatever_a_parcel_may_hold_has_a_picture_and_a_model()
    {
        foreach (var box in GameDataManager.Instance.LootBoxes!.LootBoxes.Values)
        {
            Assert.True(_visuals.GetLootBoxIcon(box.VisualId) != null && _visuals.GetLootBoxMenuModel(box.VisualId) != null, box.ID);
            foreach (var entry in box.LootTable!.Entries)
            {
                foreach (var (id, amount) in ((string, int)[])[.. Contents(entry)])
                {
                    var (icon, model) = entry.Type == LootTableEntryType.Trophy
                        ? (_visuals.GetTrophyIcon(id), _visuals.GetTrophyModel(id))
                        : (_visuals.GetCurrencyPackIcon(Currency.ToCurrency(id), amount), _visuals.GetCurrencyPackMenuModel(Currency.ToCurrency(id), amount));
                    Assert.True(icon != null && model != null, $"{box.ID}: {amount} {id}");
                }
            }
        }
    }

    private static IEnumerable<(string Id, int Amount)> Contents(LootTableEntryData entry) => entry.Type switch
    {
        LootTableEntryType.Trophy => GameDataManager.Instance.TrophySets!.GetDataById(entry.ID)!.Targets.Select(target => (target, 1)),
        LootTableEntryType.Token => GameDataManager.Instance.LootTables!.GetWeightedTokens().Select(token => (token.ID!, entry.Max)),
        _ => [(entry.ID!, entry.Min), (entry.ID!, entry.Max)]
    };
}
