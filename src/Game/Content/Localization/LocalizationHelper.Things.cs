/*
 * Names and describes characters, boards, places, currencies, rewards, missions and achievements
 * by putting their ids or enum names into keys. Those ids and names are thus part of the keys, and
 * renaming one means renaming its table rows, except where a switch maps a value to a word of its
 * own. Amounts handed to Format are already strings, made by ToFormattedNumber, ToShortenNumber
 * or, in GetReviveBonusName, as invariant digits. RewardTextKey and CharacterAndOutfit hold steps
 * that several methods share.
 */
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
    public static string GetCharacterName(string characterId) => Texts.GetString(NAMESPACE_CHARACTERS, characterId, FIELD_NAME);

    /// <summary>As friends say it, where there is little room.</summary>
    public static string GetCharacterFirstName(string characterId)
    {
        var name = GetCharacterName(characterId);
        var gap = name.IndexOfAny([' ', '・', '·']);
        // A gap at 0 would leave an empty name and -1 means that there is none, so both keep the
        // whole name. "Ann Lee" has its gap at 3 and gives "Ann".
        return gap > 0 ? name[..gap] : name;
    }

    public static string GetOutfitName(string characterId, string outfitId) => Texts.GetString(NAMESPACE_CHARACTERS, characterId, outfitId);
    public static string GetBoardName(string boardId) => Texts.GetString(NAMESPACE_BOARDS, boardId, FIELD_NAME);
    public static string GetBoardDescription(string boardId) => Texts.GetString(NAMESPACE_BOARDS, boardId, FIELD_DESCRIPTION);
    public static string GetBoardPowerName(HoverboardPowerType type) => Texts.GetString(NAMESPACE_BOARDS, ENTRY_BOARDS_POWERS, GetHoverboardPowerEntry(type));

    /// <summary>A variation may have a name of its own for its power.</summary>
    public static string GetBoardPowerName(BoardVariationData? variation) =>
        variation == null ? "" : !string.IsNullOrEmpty(variation.Name) ? Texts.GetString(variation.Name) : GetBoardPowerName(variation.PowerType);

    /// <summary>
    /// The variation, found by board and upgrade, decides the name of the power: its own Name is a
    /// whole key if set, else the default for its PowerType is used. No variation gives an empty
    /// power name.
    /// </summary>
    public static string GetBoardAndPowerFormatted(BoardUpgradeIdentifier id) =>
        $"{GetBoardName(id.Board ?? "")} {GetBoardPowerName(AppManagers.Boards.GetBoardVariationData(id.Board, id.Upgrade))}";

    /// <summary>
    /// The entries are words of their own, not the enum names: SuperJump gives "Jumper" and so the
    /// key "boards.defaultPowers.Jumper". A new power type needs an arm here, else its entry is
    /// empty.
    /// </summary>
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

    public static string GetCountryName(string countryID) => Texts.GetString(NAMESPACE_COUNTRIES, countryID, FIELD_NAME);
    /// <summary>
    /// Rows for cities need lower-case ids, since the id is lowered here; country ids go in as they
    /// come.
    /// </summary>
    public static string GetCityName(string cityID) => Texts.GetString(NAMESPACE_CITIES, cityID.ToLowerInvariant(), FIELD_NAME);
    /// <summary>
    /// A dot in the id would read as one more part of the key, so "a.b" becomes
    /// "trophies.a_b.name".
    /// </summary>
    public static string GetTrophyName(string id) => Texts.GetString(NAMESPACE_TROPHIES, id.Replace('.', '_'), FIELD_NAME);
    public static string GetLanguage(string languageId) => Texts.GetString(NAMESPACE_UI, ENTRY_LANGUAGE, languageId);

    public static string GetCurrencyValue(RewardItemData reward) => Format(RewardTextKey(reward), reward.Value.ToFormattedNumber());
    public static string GetShortenCurrencyValue(RewardItemData reward) => Format(RewardTextKey(reward), reward.Value.ToShortenNumber());
    public static string GetKeysValue(int value) => Format(KeysValue, value.ToFormattedNumber());
    public static string GetCoinsValue(int value) => Format(CoinsValue, value.ToFormattedNumber());
    public static string GetCurrencyRewardText(CurrencyType type, int value) => GetCurrencyRewardText(type, value.ToFormattedNumber());
    public static string GetCurrencyRewardText(CurrencyType type, string value) => Format($"{NAMESPACE_CURRENCIES}.{type}.{FIELD_REWARD_TEXT}", value);
    public static string GetCurrencyRewardName(CurrencyType type) => Texts.GetString(NAMESPACE_CURRENCIES, type.ToString(), FIELD_NAME);

    /// <summary>To stand beside a number: one key, two keys.</summary>
    public static string GetCurrencyRewardName(CurrencyType type, int amount) => Texts.GetPluralForm($"{NAMESPACE_CURRENCIES}.{type}.counted", amount) ?? "";
    public static string GetCurrencyRewardSubtitle(CurrencyType type) => Texts.GetString(NAMESPACE_CURRENCIES, type.ToString(), FIELD_REWARD_SUBTITLE);
    public static string GetCurrencyName(CurrencyType type) => Texts.GetString(GetCurrencyNameKey(type));

    /// <summary>
    /// These names come from "products", while GetCurrencyRewardName reads "currencies". A type
    /// without an arm here logs a warning through Unknown and gives an empty key.
    /// </summary>
    public static string GetCurrencyNameKey(CurrencyType type) => type switch
    {
        CurrencyType.Coins => $"{NAMESPACE_PRODUCTS}.{ENTRY_COINS}.{FIELD_NAME}",
        CurrencyType.Keys => $"{NAMESPACE_PRODUCTS}.{ENTRY_KEYS}.{FIELD_NAME}",
        CurrencyType.Hoverboards => $"{NAMESPACE_PRODUCTS}.{ENTRY_HOVERBOARDS}.{FIELD_NAME}",
        CurrencyType.HeadStarts => $"{NAMESPACE_PRODUCTS}.{ENTRY_HEADSTARTS}.{FIELD_NAME}",
        CurrencyType.ScoreBoosters => $"{NAMESPACE_PRODUCTS}.{ENTRY_SCOREBOOSTERS}.{FIELD_NAME}",
        CurrencyType.EventCoins => $"{NAMESPACE_PRODUCTS}.{ENTRY_EVENTCOINS}.{FIELD_NAME}",
        _ => Unknown("currency type", type),
    };

    /// <summary>
    /// {0} is the formatted count of missing tokens, {1} the character, with the outfit if there is
    /// one. GetCurrencyRewardSubtitle reads the same row without filling it.
    /// </summary>
    public static string GetTokenCollectToUnlockText(CurrencyType type, int missingTokens, string characterId, string? outfitId) =>
        Format($"{NAMESPACE_CURRENCIES}.{type}.{FIELD_REWARD_SUBTITLE}", missingTokens.ToFormattedNumber(), CharacterAndOutfit(characterId, outfitId));

    public static string GetCharacterOutfitFormat() => Texts.GetString(NAMESPACE_UI, ENTRY_UI_REWARD_DETAILS, FIELD_CHARACTER_OUTFIT_FORMAT);

    public static string GetCharacterOutfitUnlockedText(string characterId, string? outfitId) =>
        Format($"{NAMESPACE_UI}.{ENTRY_UI_REWARD_DETAILS}.{FIELD_UNLOCK_CHARACTER}", CharacterAndOutfit(characterId, outfitId));

    /// <summary>
    /// Arms are tried in order, so the guarded currency arm must stay before the plain one: amounts
    /// above zero fill the text, others return it as it stands in the table. Currency keys use
    /// item.ID here, where RewardTextKey uses GetCurrencyType. Of the power-ups, "hoverboard" and
    /// "headstart" read the field "name" and the others "nameInGame".
    /// </summary>
    public static string GetReviveBonusName(RewardItemData item) => item.Type switch
    {
        RewardType.Powerup => Texts.GetString(NAMESPACE_PRODUCTS, item.ID ?? "", item.ID is "hoverboard" or "headstart" ? FIELD_NAME : FIELD_NAME_IN_GAME),
        RewardType.Currency when item.Value > 0 => Format($"{NAMESPACE_CURRENCIES}.{item.ID}.{FIELD_REWARD_TEXT}", item.Value.ToString(CultureInfo.InvariantCulture)),
        RewardType.Currency => Texts.GetString(NAMESPACE_CURRENCIES, item.ID ?? "", FIELD_REWARD_TEXT),
        RewardType.LootBox => Texts.GetString(item.ID switch
        {
            "super_mystery_box" => $"{NAMESPACE_UI}.{ENTRY_REWARDS}.superMysteryBox",
            "mystery_box" => $"{NAMESPACE_UI}.{ENTRY_REWARDS}.mysteryBox",
            "mini_mystery_box" => $"{NAMESPACE_UI}.{ENTRY_REWARDS}.miniMysteryBox",
            "tokenBox" or "token_box" => $"{NAMESPACE_PRODUCTS}.{ENTRY_TOKEN_BOX}.{FIELD_NAME}",
            _ => "",
        }),
        _ => "",
    };

    /// <summary>Empty for a box that doesn't exist.</summary>
    public static string GetLootBoxDescription(string? id) => GameDataManager.Instance.LootBoxes?.GetLootBoxData(id) is { } box ? Texts.GetString(box.Name) : "";

    public static string GetReviveBonusTooltipHeader(RewardItemData reward) => $"{NAMESPACE_PRODUCTS}.{reward.ID}.{FIELD_TOOLTIP_HEADER}";
    public static string GetReviveBonusTooltipBody(RewardItemData reward) => $"{NAMESPACE_PRODUCTS}.{reward.ID}.{FIELD_TOOLTIP_BODY}";

    /// <summary>What to do, with the goal in a colour of its own.</summary>
    public static string GetMissionDescription(MissionEntry mission, Color goalColor)
    {
        // Target and condition share one entry, joined by an underscore, so each pair in use needs
        // a row of its own.
        var key = $"{NAMESPACE_MISSIONS}.{mission.Target}_{mission.Condition}.{FIELD_DESCRIPTION}";
        var text = Texts.GetString(key);
        // Missions whose text names no number end here. Only the exact characters "{0}" count; a
        // placeholder with a format inside, such as "{0:N0}", is not recognised.
        if (!text.Contains("{0}", StringComparison.Ordinal)) return text;
        // Format looks the key up once more, now to fill in the goal, which is written in the
        // player's number format and then wrapped in a colour tag.
        return Format(key, $"<color=#{ColorHelper.ConvertToHTMLColor(goalColor)}>{mission.Goal.ToFormattedNumber()}</color>");
    }

    public static string GetAchievementTitle(string? titleId) => Texts.GetString(NAMESPACE_ACHIEVEMENTS, titleId ?? "", FIELD_TITLE);
    public static string GetAchievementDescription(string descriptionId) => Texts.GetString(NAMESPACE_ACHIEVEMENTS, descriptionId, FIELD_DESCRIPTION);
    public static string GetAchievementTierName(string tier) => Texts.GetString(NAMESPACE_UI, ENTRY_ACHIEVEMENTS, tier);

    private static string RewardTextKey(RewardItemData reward) => $"{NAMESPACE_CURRENCIES}.{reward.GetCurrencyType()}.{FIELD_REWARD_TEXT}";

    /// <summary>
    /// A null or empty outfit leaves the character's name alone. Otherwise a format from the table
    /// joins the two, {0} the character and {1} the outfit, so each language can choose their
    /// order.
    /// </summary>
    private static string CharacterAndOutfit(string characterId, string? outfitId) => string.IsNullOrEmpty(outfitId)
        ? GetCharacterName(characterId)
        : Format($"{NAMESPACE_UI}.{ENTRY_UI_REWARD_DETAILS}.{FIELD_CHARACTER_OUTFIT_FORMAT}", GetCharacterName(characterId), GetOutfitName(characterId, outfitId));
}
