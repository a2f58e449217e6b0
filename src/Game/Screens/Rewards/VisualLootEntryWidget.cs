/*
 * Fills one row of a lootbox's contents from a LootTableVisualEntry: amount, chance, name, picture
 * and colour. Populate does the whole job, with GetName and GetPicture choosing by the entry's
 * type. Where no icon or colour is found, the row keeps the one it has.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Screens.ItemVisuals;

namespace MAVRO.Screens.Rewards;

/// <summary>One thing that may be in a box: how much of it, and how often.</summary>
public sealed class VisualLootEntryWidget : Component
{
    private const string LootboxTokenGenericTitleKey = "ui.openLootbox.tokens", LootboxTrophyGenericTitleKey = "ui.openLootbox.trophies";
    private const string LootboxSeasonTokenGenericTitleKey = "ui.seasonHunt.seasonTokens";

    [Authored] private RichTextLocalized _nameText;
    [Authored] private Label _amountText, _chanceText;
    [Authored] private Image _entryImage;

    /// <summary>Coloured by how rare it is: common, uncommon, rare.</summary>
    [Authored] private Image? _field;
    [Authored] private Color[] _fieldColors = [];

    public void Populate(LootTableVisualEntry entry)
    {
        // One number when the bounds agree, such as 5, otherwise a range such as 5-10.
        _amountText.Text = entry.Min == entry.Max ? entry.Max.ToFormattedNumber() : $"{entry.Min.ToFormattedNumber()}-{entry.Max.ToFormattedNumber()}";
        // Chance is a fraction: 0.125 reads 12.5% and 0.5 reads 50%, without empty decimals. The
        // invariant culture keeps the decimal point the same in every language.
        _chanceText.Text = string.Format(CultureInfo.InvariantCulture, "{0:0.##}%", entry.Chance * 100);
        _nameText.SetText(() => GetName(entry));
        _entryImage.Sprite = GetPicture(entry) ?? _entryImage.Sprite;
        // The category's number is the index into the colours, so their order must follow the
        // enum. A category past the end leaves the field as it is.
        if (_field.IsAlive() && (int)entry.Category < _fieldColors.Length) _field.Color = _fieldColors[(int)entry.Category];
    }

    /// <summary>
    /// For a type not named here the ID itself is the localization key, and null is looked up as an
    /// empty one.
    /// </summary>
    private static string GetName(LootTableVisualEntry entry) => entry.Type switch
    {
        LootTableEntryType.Currency => LocalizationHelper.GetCurrencyRewardName(Currency.ToCurrency(entry.ID)),
        LootTableEntryType.Token => AppManagers.Localization.GetString(LootboxTokenGenericTitleKey),
        LootTableEntryType.Trophy => AppManagers.Localization.GetString(LootboxTrophyGenericTitleKey),
        LootTableEntryType.SeasonHuntToken => AppManagers.Localization.GetString(LootboxSeasonTokenGenericTitleKey),
        _ => AppManagers.Localization.GetString(entry.ID ?? "")
    };

    /// <summary>
    /// Null means no picture, which is also the result when the visuals system is missing. A
    /// currency's icon goes by the middle of its range: 100 to 300 asks for the pack of 200.
    /// </summary>
    private static Engine.Drawing.Sprite? GetPicture(LootTableVisualEntry entry)
    {
        var visuals = SystemProvider.Instance.GetSystem<UIItemVisualsSystem>();
        return entry.Type switch
        {
            LootTableEntryType.Currency => visuals?.GetCurrencyPackIcon(Currency.ToCurrency(entry.ID), (entry.Min + entry.Max) / 2),
            LootTableEntryType.Token or LootTableEntryType.Trophy => visuals?.GetGenericLootableEntry(entry.Type),
            LootTableEntryType.SeasonHuntToken => visuals?.GetRewardIcon(RewardType.SeasonHuntToken),
            _ => null
        };
    }
}
