using MAVRO.Content;
using MAVRO.UI.Root;

namespace MAVRO.UI.Navigation;

/// <summary>Makes what the screen of a place needs to know from a text, such as the id of a challenge.</summary>
public delegate StateInfo[]? GetInfosFunc(string? data);

/// <summary>Leads the player to another place: <c>GameShortcut.Open(ShortcutLocation.Offers, null)</c>. Areas whose places need more than a tab add how to make it.</summary>
public static class GameShortcut
{
    private static readonly Dictionary<ShortcutLocation, string> _locationToIdMap = [];
    private static readonly Dictionary<ShortcutLocation, GetInfosFunc> _locationToInfoMap = [];

    static GameShortcut()
    {
        Add(ShortcutLocation.SeasonHunt, ViewConfigIds.UiSeasonHuntView, null);
        Add(ShortcutLocation.WordHunt, ViewConfigIds.UiWordHuntView, GetTab1);
        Add(ShortcutLocation.DailyEvents, ViewConfigIds.UiWordHuntView, GetTab2);
        Add(ShortcutLocation.MiniStore, ViewConfigIds.UiMiniStoreView, null);
        Add(ShortcutLocation.CityTour, ViewConfigIds.UiCityTourView, null);
        Add(ShortcutLocation.ChallengePopup, ViewConfigIds.UiGenericChallengePopupView, null);
        Add(ShortcutLocation.ChallengePopup_NoAccess, ViewConfigIds.UiGenericChallengePopupView, null);
        Add(ShortcutLocation.Shop, ViewConfigIds.UiStoreView, GetTab1);
        Add(ShortcutLocation.Offers, ViewConfigIds.UiStoreView, GetTab0);
        Add(ShortcutLocation.MainMenu, ViewConfigIds.UiMainMenuView, null);
        Add(ShortcutLocation.Calendar, ViewConfigIds.UiCalendarPopupView, null);
        Add(ShortcutLocation.Missions, ViewConfigIds.UiMissionsView, null);
        Add(ShortcutLocation.Characters, ViewConfigIds.UiCharactersPopupView, GetTab0);
        Add(ShortcutLocation.Boards, ViewConfigIds.UiBoardsPopupView, GetTab1);
        Add(ShortcutLocation.TopRun, ViewConfigIds.UiTopRunAndLeaderboardsView, null);
        Add(ShortcutLocation.MailBox, ViewConfigIds.UiMailboxView, null);
    }

    public static void Open(ShortcutLocation location, string? data)
    {
        if (!_locationToIdMap.TryGetValue(location, out var id)) return;
        var context = new NavigationContext(id);
        foreach (var info in _locationToInfoMap.GetValueOrDefault(location)?.Invoke(data) ?? []) context.Set(info);
        UIManager.Instance?.NavigationManager.QueueNavigation(context);
    }

    /// <summary>Not every place is always there.</summary>
    public static bool LeadsSomewhere(ShortcutLocation location) => _locationToIdMap.TryGetValue(location, out var id) && GameContent.Library.Has("views/" + id);

    /// <summary>Puts a place in, or another way to it. Without a function the one before stays.</summary>
    public static void Add(ShortcutLocation location, string id, GetInfosFunc? infoGetter)
    {
        _locationToIdMap[location] = id;
        if (infoGetter != null) _locationToInfoMap[location] = infoGetter;
    }

    public static StateInfo[] GetTab0(string? data) => GetTab(0);
    public static StateInfo[] GetTab1(string? data) => GetTab(1);
    public static StateInfo[] GetTab2(string? data) => GetTab(2);

    private static StateInfo[] GetTab(int index) => [new TabbedSliceStateInfo { SelectedIndex = index }];
}
