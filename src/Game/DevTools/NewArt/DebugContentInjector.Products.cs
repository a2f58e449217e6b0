/*
 * Puts characters and boards into the game data together with products that unlock them, and lists
 * those products in the shop. The entries come from the content folders or from the caller, and go
 * into the collections passed in or into those of the loaded game data. In both cases the
 * character or board is added first, then its missing products, and last the entries in the shop
 * group, which are looked up among the products. InjectPromotions is a path of its own: it gathers
 * products that exist already into one promotion and schedules it.
 */
using MAVRO.Backend.GameData;
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;
using MAVRO.DevTools.Options;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Shop;
using MAVRO.Economy.Wallet;

namespace MAVRO.DevTools.NewArt;

/// <summary>What was found can be bought for a coin, and put on offer.</summary>
public static partial class DebugContentInjector
{
    private const string CharactersNameKey = "Characters.", NameKey = ".name", DefaultEnding = "_default";
    private const string CharactersGroup = "characters", BoardsGroup = "boards", PromotionId = "injected_promotions";

    /// <summary>
    /// The overloads that take only a list write through this, so its collections must be loaded
    /// before they are called.
    /// </summary>
    private static GameDataManager Data => GameDataManager.Instance;

    /// <summary>All that lies in the content folders and not in these data. Known ones are replaced.</summary>
    public static void AddNewContentCharacters(CharacterDataCollection characters, ProductDataCollection products, ShopData shop)
    {
        // Must come before the adding: the search compares the folders with what the collection
        // holds now. It returns a finished list, so adding to the collection can't change what the
        // loop below goes through.
        var found = GetNewCharactersFromContent(characters);
        CharacterDataCollection.AddCharacters(found, characters);
        foreach (var character in found) AddProductsForCharacter(character, products, shop);
    }

    /// <summary>Into the loaded game data. Known ones get the outfits on top of their own.</summary>
    public static void AddNewContentCharacters(List<CharacterData> characters)
    {
        Data.Characters!.AddCharacters(characters);
        foreach (var character in characters) AddProductsForCharacter(character, Data.Products!, Data.Shop!);
    }

    /// <inheritdoc cref="AddNewContentCharacters(CharacterDataCollection, ProductDataCollection, ShopData)"/>
    public static void AddNewContentBoards(BoardDataCollection boards, ProductDataCollection products, ShopData shop)
    {
        // Searched before the adding for the same reason as with characters: boards already added
        // would no longer count as new.
        var found = GetNewBoardsFromContent(boards);
        BoardDataCollection.AddBoardsData(found, boards);
        foreach (var board in found) AddProductsForBoard(board, products, shop);
    }

    /// <inheritdoc cref="AddNewContentCharacters(List{CharacterData})"/>
    public static void AddNewContentBoards(List<BoardData> boards)
    {
        Data.Boards!.AddBoardsData(boards);
        foreach (var board in boards) AddProductsForBoard(board, Data.Products!, Data.Shop!);
    }

    /// <summary>Those that <see cref="DebugInGameSettings"/> names.</summary>
    public static void InjectPromotions(ProductDataCollection products, PromotionDataCollection promotions)
    {
        var wishes = Settings.Fetch<DebugInGameSettings>();
        // Both lists are copied into a new one, characters first, so the settings stay as they
        // are.
        InjectPromotions(products, promotions, [.. wishes.InjectedPromotionCharacters, .. wishes.InjectedPromotionBoards]);
    }

    /// <summary>One offer with all of these, for as long as the game runs.</summary>
    public static void InjectPromotions(ProductDataCollection products, PromotionDataCollection promotions, List<string> productIds)
    {
        var offered = new List<ProductData>();
        foreach (var id in productIds)
        {
            var product = products.GetProduct(id);
            // A default look may be sold under the bare name: if pellor_default has no product,
            // pellor is tried.
            if (product == null && id.EndsWith(DefaultEnding, StringComparison.Ordinal)) product = products.GetProduct(id.Replace(DefaultEnding, ""));
            // An unknown id is logged and left out, and the rest are still offered. The promotion
            // is made even if nothing was found.
            if (product != null) offered.Add(product);
            else EngineLog.Warning("can't find product for " + id);
        }
        var promotion = new PromotionData
        {
            ID = PromotionId,
            ProductSales = [.. offered.Select(product => new SalesData { ProductID = product.Id })],
            ProductsData = offered,
            ShopPromotionDisplayData = [new() { Widget = "widget_singleItemSlots", CallToActionType = nameof(CallToActionType.PurchaseOrView) }],
            CommonDisplayData = new() { DescriptionTextKey = "ui.promotion.rare_characters", ColorSchema = "schema_default_singleItem_debug" },
        };
        promotions.Promotions = [.. promotions.Promotions, promotion];
        var schedule = new ScheduledPromotionData { ID = PromotionId, TimeSlotId = "always", PromotionGroupID = "group_welcome_pack" };
        // The schedule carries the ID of the promotion and is also given the object itself, before
        // it joins the ad hoc ones.
        schedule.InitPromotionData(promotion);
        promotions.AdHocPromotions.Add(schedule);
    }

    private static void AddProductsForCharacter(CharacterData character, ProductDataCollection products, ShopData shop)
    {
        // Only outfits whose product is missing get one, so existing products keep their price.
        // ToList matters: the query reads the products that are changed below, and the very same
        // new objects must go to both the collection and the shop group.
        var added = character.Outfits.Where(outfit => products.GetProduct(outfit.UnlockProduct) == null).Select(outfit =>
        {
            var product = Sell(outfit.UnlockProduct!, ProductType.Character, RewardType.Character, outfit.ReferenceId!);
            // The default outfit of pellor gets the key Characters.pellor.name; for others the
            // outfit's ID takes the place of .name.
            product.Name = CharactersNameKey + character.ID + (outfit.ID == CharacterOutfitIdentifier.DefaultCharacterOutfit ? NameKey : outfit.ID);
            return product;
        }).ToList();
        products.AddProductsData(added);
        // The product of the first outfit is listed even if it existed before, and ahead of the
        // new ones. It is looked up after the adding, so that a new one is found as well; the next
        // line then skips it as already listed.
        if (products.GetProduct(character.Outfits.FirstOrDefault()?.UnlockProduct) is { } first) AddProductsToGroup(shop, [first], CharactersGroup);
        AddProductsToGroup(shop, added, CharactersGroup);
    }

    private static void AddProductsForBoard(BoardData board, ProductDataCollection products, ShopData shop)
    {
        var added = new List<ProductData>();
        // The default variation comes first, then those of the upgrades, if there are any. Empty
        // variations and those without an unlock product fail the pattern and are passed over.
        foreach (var variation in (BoardVariationData?[])[board.DefaultVariation, .. board.Upgrades?.Select(upgrade => upgrade.Variation) ?? []])
            if (variation is { UnlockProduct: { } id } && products.GetProduct(id) == null) added.Add(CreateBoardProduct(variation));
        products.AddProductsData(added);
        AddProductsToGroup(shop, added, BoardsGroup);
        // The board's own product may be an old one that isn't in added, so it is looked up and
        // listed separately.
        if (products.GetProduct(board.UnlockProduct) is { } itself) AddProductsToGroup(shop, [itself], BoardsGroup);
    }

    /// <summary>
    /// The product is filed under the variation's UnlockProduct, while the reward it grants points
    /// to the ReferenceId.
    /// </summary>
    private static ProductData CreateBoardProduct(BoardVariationData variation) =>
        Sell(variation.UnlockProduct!, ProductType.Hoverboard, RewardType.Hoverboard, variation.ReferenceId!);

    /// <summary>A product that can be bought once, for a coin.</summary>
    private static ProductData Sell(string id, ProductType kind, RewardType reward, string reference) => new()
    {
        Id = id,
        ProductType = kind,
        CanOnlyBeBoughtOnce = true,
        Cost = new() { CurrencyType = CurrencyType.Coins, Value = 1 },
        Items = [new() { Type = reward, ID = reference, Value = 1 }],
    };

    private static void AddProductsToGroup(ShopData shop, List<ProductData> products, string groupId)
    {
        // Without such a group nothing is listed, though the products stay in their collection.
        if (Array.Find(shop.GetProductGroups(), group => group.Id == groupId) is not { } group) return;
        foreach (var product in products)
        {
            // Keeps a product from being listed twice, which lets callers pass ones that are in
            // the group already.
            if (group.ContainsProduct(product)) continue;
            group.Products.Add(product);
            group.ProductIds = [.. group.ProductIds, product.Id]; // the shop makes its groups anew from these
        }
    }
}
