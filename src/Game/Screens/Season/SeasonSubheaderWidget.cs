/*
 * Sums the score bonuses that belong to the widget's shop data and shows the owned part and the
 * total as two texts. The shop manager supplies the entries both for the decision to show the
 * widget and for each refresh, and a change of the score multiplier triggers a refresh too.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Shop;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Screens.Shop;

namespace MAVRO.Screens.Season;

/// <summary>In the shop: what the couriers and boards on offer add to the multiplier while this season lasts, owned of all.</summary>
public sealed class SeasonSubheaderWidget : ShopWidget
{
    [Authored] private SceneObject _subBannerRoot;
    [Authored] private RichTextLocalized _ownedBonusText, _totalBonusText;

    public override bool ShouldShowWidget(ShopWidgetData? data) => data != null && AppManagers.Shop.BonusEntriesForWidgetData(data).Count > 0;

    public override void RefreshWidget()
    {
        if (ShopWidgetData == null) return;
        var entries = AppManagers.Shop.BonusEntriesForWidgetData(ShopWidgetData);
        _subBannerRoot.Active = entries.Count > 0;
        // Both sums are worked out inside the text functions, over the entries fetched above, so
        // ownership is checked when the text is asked for.
        _totalBonusText.SetText(() => "/" + entries.Sum(entry => entry.Bonus).ToFormattedNumber());
        _ownedBonusText.SetText(() => "+" + entries.Where(IsOwned).Sum(entry => entry.Bonus).ToFormattedNumber());
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(AppManagers.ScoreMultiplier.OnScoreMultiplierUpdated, RefreshWidget);
    }

    /// <summary>
    /// The one crew id is tried as a character outfit and as a board upgrade, and owning either
    /// counts.
    /// </summary>
    private static bool IsOwned(CrewBonusEntryData entry) =>
        AppManagers.Characters.IsOwned(CharacterOutfitIdentifier.FromID(entry.CrewId)) || AppManagers.Boards.IsOwned(BoardUpgradeIdentifier.FromID(entry.CrewId));
}
