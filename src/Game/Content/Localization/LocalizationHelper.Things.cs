using System.Globalization;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Geometry;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Missions.Sets;
using MAVRO.Runner.Hoverboards;

namespace MAVRO.Content.Localization;

public static partial class LocalizationHelper
{
    private const string Name = "name";

    public static string GetCharacterName(string characterId) => Texts.GetString("characters", characterId, Name);

    /// <summary>As friends say it, where there is little room.</summary>
    public static string GetCharacterFirstName(string characterId) => GetCharacterName(characterId) is var name && name.IndexOfAny([' ', '・', '·']) is > 0 and var gap ? name[..gap] : name;

    public static string GetOutfitName(string characterId, string outfitId) => Texts.GetString("characters", characterId, outfitId);
    public static string GetBoardName(string boardId) => Texts.GetString("boards", boardId, Name);
    public static string GetBoardDescription(string boardId) => Texts.GetString("boards", boardId, "description");
    public static string GetBoardPowerName(HoverboardPowerType type) => Texts.GetString("boards", "defaultPowers", GetHoverboardPowerEntry(type));

    /// <summary>A variation may have a name of its own for its power.</summary>
    public static string GetBoardPowerName(BoardVariationData? variation) =>
        variation == null ? "" : !string.IsNullOrEmpty(variation.Name) ? Texts.GetString(variation.Name) : GetBoardPowerName(variation.PowerType);

    public static string GetBoardAndPowerFormatted(BoardUpgradeIdentifier id) => $"{GetBoardName(id.Board ?? "")} {GetBoardPowerName(AppManagers.Boards.GetBoardVariationData(id.Board, id.Upgrade))}";

    public static string GetHoverboardPowerEntry(HoverboardPowerType type) => type switch
    {
        HoverboardPowerType.SuperJump => "Jumper",
        HoverboardPowerType.StayLow => "Lowrider",
        HoverboardPowerType.SuperSpeed => "HighSpeed",
        HoverboardPowerType.Speed => "Speed",
        HoverboardPowerType.DoubleJump => "DoubleJump",
        HoverboardPowerType.SmoothDrift => "Glider",
        HoverboardPowerType.ZapSideways => "Teleport",
        HoverboardPowerType.Vanity => "Vanity",
        _ => "",
    };

    public static string GetCountryName(string countryID) => Texts.GetString("countries", countryID, Name);
    public static string GetCityName(string cityID) => Texts.GetString("cities", cityID.ToLowerInvariant(), Name);
    public static string GetTrophyName(string id) => Texts.GetString("trophies", id.Replace('.', '_'), Name);
    public static string GetLanguage(string languageId) => Texts.GetString("ui", "languages", languageId);

    public static string GetCurrencyValue(RewardItemData reward) => Format(RewardTextKey(reward), reward.Value.ToFormattedNumber());
    public static string GetShortenCurrencyValue(RewardItemData reward) => Format(RewardTextKey(reward), reward.Value.ToShortenNumber());
    public static string GetKeysValue(int value) => GetCurrencyRewardText(CurrencyType.Keys, value);
    public static string GetCoinsValue(int value) => GetCurrencyRewardText(CurrencyType.Coins, value);
    public static string GetCurrencyRewardText(CurrencyType type, int value) => GetCurrencyRewardText(type, value.ToFormattedNumber());
    public static string GetCurrencyRewardText(CurrencyType type, string value) => Format($"currencies.{type}.rewardText", value);
    public static string GetCurrencyRewardName(CurrencyType type) => Texts.GetString("currencies", type.ToString(), Name);

    /// <summary>To stand beside a number: one key, two keys.</summary>
    public static string GetCurrencyRewardName(CurrencyType type, int amount) => Texts.GetPluralForm($"currencies.{type}.counted", amount) ?? "";
    public static string GetCurrencyRewardSubtitle(CurrencyType type) => Texts.GetString("currencies", type.ToString(), "rewardSubtitle");
    public static string GetCurrencyName(CurrencyType type) => Texts.GetString(GetCurrencyNameKey(type));

    public static string GetCurrencyNameKey(CurrencyType type) => type switch
    {
        CurrencyType.Coins => "products.coins.name",
        CurrencyType.Keys => "products.keys.name",
        CurrencyType.Hoverboards => "products.hoverboards.name",
        CurrencyType.HeadStarts => "products.headStarts.name",
        CurrencyType.ScoreBoosters => "products.scoreBoosters.name",
        CurrencyType.EventCoins => "products.eventCoins.name",
        _ => Unknown("currency type", type),
    };

    public static string GetTokenCollectToUnlockText(CurrencyType type, int missingTokens, string characterId, string? outfitId) =>
        Format($"currencies.{type}.rewardSubtitle", missingTokens.ToFormattedNumber(), CharacterAndOutfit(characterId, outfitId));

    public static string GetCharacterOutfitFormat() => Texts.GetString("ui.rewardDetails.characterOutfitFormat");
    public static string GetCharacterOutfitUnlockedText(string characterId, string? outfitId) => Format("ui.rewardDetails.unlockCharacter", CharacterAndOutfit(characterId, outfitId));

    public static string GetReviveBonusName(RewardItemData item) => item.Type switch
    {
        RewardType.Powerup => Texts.GetString("products", item.ID ?? "", item.ID is "hoverboard" or "headstart" ? Name : "nameInGame"),
        RewardType.Currency when item.Value > 0 => Format($"currencies.{item.ID}.rewardText", item.Value.ToString(CultureInfo.InvariantCulture)),
        RewardType.Currency => Texts.GetString("currencies", item.ID ?? "", "rewardText"),
        RewardType.LootBox => Texts.GetString(item.ID switch
        {
            "super_mystery_box" => "ui.rewards.superMysteryBox",
            "mystery_box" => "ui.rewards.mysteryBox",
            "mini_mystery_box" => "ui.rewards.miniMysteryBox",
            "tokenBox" => "products.tokenBox.name",
            _ => "",
        }),
        _ => "",
    };

    /// <summary>Empty for a box that doesn't exist.</summary>
    public static string GetLootBoxDescription(string? id) => GameDataManager.Instance.LootBoxes?.GetLootBoxData(id) is { } box ? Texts.GetString(box.Name) : "";

    public static string GetReviveBonusTooltipHeader(RewardItemData reward) => $"products.{reward.ID}.tooltip_header";
    public static string GetReviveBonusTooltipBody(RewardItemData reward) => $"products.{reward.ID}.tooltip_body";

    /// <summary>What to do, with the goal in a colour of its own.</summary>
    public static string GetMissionDescription(MissionEntry mission, Color goalColor)
    {
        var key = $"missions.{mission.Target}_{mission.Condition}.description";
        var text = Texts.GetString(key);
        return text.Contains("{0}", StringComparison.Ordinal) ? Format(key, $"<color=#{ColorHelper.ConvertToHTMLColor(goalColor)}>{mission.Goal.ToFormattedNumber()}</color>") : text;
    }

    public static string GetAchievementTitle(string? titleId) => Texts.GetString("achievements", titleId ?? "", "title");
    public static string GetAchievementDescription(string descriptionId) => Texts.GetString("achievements", descriptionId, "description");
    public static string GetAchievementTierName(string tier) => Texts.GetString("ui", "achievements", tier);

    private static string RewardTextKey(RewardItemData reward) => $"currencies.{reward.GetCurrencyType()}.rewardText";

    private static string CharacterAndOutfit(string characterId, string? outfitId) => string.IsNullOrEmpty(outfitId)
        ? GetCharacterName(characterId)
        : Format("ui.rewardDetails.characterOutfitFormat", GetCharacterName(characterId), GetOutfitName(characterId, outfitId));
}
