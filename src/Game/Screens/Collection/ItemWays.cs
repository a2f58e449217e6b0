/*
 * Tells whether an item or skin is owned or can still be obtained. Sources with a screen of their
 * own count only if the content has that view; the rest need a price in a currency the player can
 * hold.
 */
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.UI.Navigation;

namespace MAVRO.Screens.Collection;

/// <summary>Whether the player can do anything to have something. What nobody can reach isn't shown.</summary>
public static class ItemWays
{
    /// <summary>
    /// An item that isn't owned is judged by its first skin.
    /// </summary>
    public static bool IsOpen(SkinnableItem item) => item.IsOwned || IsOpen(item, item.GetSkinId(0));

    /// <summary>
    /// Ownership settles it before the source is looked at. In the last case a missing cost, a
    /// real-money price or an advert doesn't count, and an expirable currency counts only while the
    /// season has an end set.
    /// </summary>
    public static bool IsOpen(SkinnableItem item, string? skin) => item.IsSkinOwned(skin) || item.GetPrioritizedSource(skin) switch
    {
        ItemSource.SeasonHunt => IsThere(ViewConfigIds.UiSeasonHuntView),
        ItemSource.Challenge => IsThere(ViewConfigIds.UiGenericChallengePopupView),
        ItemSource.Calendar => IsThere(ViewConfigIds.UiCalendarPopupView),
        ItemSource.FacebookLogin => IsThere(ViewConfigIds.UiFacebookConnectPopupView),
        _ => item.GetProduct(skin)?.Cost is { IsIAP: false, IsAdCost: false } cost && (!Currency.IsExpirable(cost.CurrencyType) || AppManagers.SeasonHunt.SeasonEnd != null)
    };

    private static bool IsThere(string view) => GameContent.Library.Has("views/" + view);
}
