/*
 * Tries out the injector that turns art found on disk into characters, boards, products and
 * promotions the game data doesn't know yet. One test shows that it finds nothing new among
 * shipped content. The other writes empty files into a temporary folder, points AppCore.DataPath
 * there, runs the injector and reads the results from the shared game data. Household fills that
 * data beforehand and clears it afterwards.
 */
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.DevTools.NewArt;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;

namespace MAVRO.Game.Tests.DevTools;

public sealed class NewArtTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-art-").FullName;
    private readonly Household _household = new();

    private static GameDataManager Data => GameDataManager.Instance;

    [Fact]
    public void TheGameDataKnowAllThatIsShipped()
    {
        Assert.Equal([], DebugContentInjector.GetNewCharactersFromContent(Data.Characters!).Select(courier => courier.ID));
        Assert.Equal([], DebugContentInjector.GetNewBoardsFromContent(Data.Boards!).Select(board => board.ID));
    }

    [Fact]
    public void WhatIsNewCostsACoinAndCanBeOffered()
    {
        // Two files for Street still make one outfit, and the text file makes none.
        Put("Art/Characters/Rosa/Outfits", "Rosa_Default_Run.xml", "Rosa_Street_Run.xml", "Rosa_Street_Menu.xml", "Rosa_Notes.txt");
        Put("Art/Characters/Old_Rosa/Outfits", "Old_Default_Run.xml");
        Put("Art/Characters/Empty");
        Put("Art/Boards/Plank/Templates", "Board_Plank_Run.xml");
        // Just gold counts: one of the others lacks the extension, the other the Upgrade prefix.
        Put("Art/Boards/Plank/Upgrades", "Upgrade_Plank_Gold.xml", "Upgrade_Plank_Nothing", "Notes_Plank_Gold.txt");
        Put("outfits", "pellor_default_run.xml", "pellor_default.xml", "silhouette_default_run.xml");
        AppCore.DataPath = _folder;

        DebugContentInjector.AddNewContentCharacters(Data.Characters!, Data.Products!, Data.Shop!);
        DebugContentInjector.AddNewContentBoards(Data.Boards!, Data.Products!, Data.Shop!);
        // Runs last because sales refer to products made above: rosa_default becomes the product
        // rosa, and ghost, which has none, is dropped.
        DebugContentInjector.InjectPromotions(Data.Products!, Data.Promotions!, ["rosa_default", "ghost"]);

        Assert.Equal(["default", "street"], Data.Characters!.GetCharacter("rosa")!.Outfits.Select(outfit => outfit.ID));
        Assert.Null(Data.Characters.GetCharacter("old"));
        Assert.Equal(["gold"], Data.Boards!.GetBoard("plank")!.GetAllUpgradeIds());
        // A character's default outfit is sold under the bare character id, a board's under
        // plank_default. Board products get no name.
        foreach (var (id, name) in new[] { ("rosa", "Characters.rosa.name"), ("rosa_street", "Characters.rosastreet"), ("plank_default", null), ("plank_gold", null) })
        {
            var product = Data.Products!.GetProduct(id)!;
            Assert.Equal((name, true, CurrencyType.Coins, 1), (product.Name, product.CanOnlyBeBoughtOnce, product.Cost!.CurrencyType, product.Cost.Value));
        }
        var couriers = Data.Shop!.GetProductGroups().First(group => group.Id == CharactersManager.CharactersProductGroupId);
        // New products go to the end of the group, after the shipped ones.
        Assert.Equal(["rosa", "rosa_street"], couriers.ProductIds[^2..]);
        Assert.Equal(["rosa"], Data.Promotions!.Promotions[^1].ProductSales!.Select(sale => sale.ProductID));
    }

    public void Dispose()
    {
        // The path is static and would otherwise lead later tests to a deleted folder.
        AppCore.DataPath = null!;
        _household.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void Put(string folder, params string[] files)
    {
        var place = Directory.CreateDirectory(Path.Combine(_folder, folder)).FullName;
        // Empty files will do, as the names alone carry the information.
        foreach (var file in files) File.WriteAllText(Path.Combine(place, file), "");
    }
}
