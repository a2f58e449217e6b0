using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Notices.Popups;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Popups;

/// <summary>What a popup with a gift is given.</summary>
public sealed class RewardedPopupStateInfo : StateInfo
{
    public required RewardedPopupData RewardedPopupData { get; init; }

    /// <summary>The view that it came over.</summary>
    public ViewConfig? ParentViewConfig { get; init; }

    /// <summary>The player was on the way somewhere, and goes on when it has closed.</summary>
    public Action? ResultCallback { get; init; }
}

/// <summary>Opens the popups with gifts.</summary>
public static class RewardedPopupHelper
{
    private static RewardedPopupModel Model => AppManagers.Profiles.Current.RewardedPopups;

    public static bool HasFilm(RewardedPopupData data) => string.IsNullOrEmpty(data.AdPlacementID) || !AppManagers.AdPlacements.IsAdPlacementCapped(data.AdPlacementID);

    public static bool TryShowRewardedPopup(RewardedPopupData? data)
    {
        if (data is not { ViewId: { Length: > 0 } view } || UIManager.Instance?.NavigationManager is not { } navigation) return false;
        var parent = navigation.HasCurrentView ? navigation.CurrentView : null;
        navigation.QueueNavigation(view, new RewardedPopupStateInfo { RewardedPopupData = data, ParentViewConfig = parent });
        AppManagers.Analytics.LogEvent(new PopupDisplayedEvent().Configure(data.ID, parent));
        return true;
    }

    /// <summary>What came since the last time. A clock that was set back brings nothing.</summary>
    public static int GetOfflineEarnings(OfflineEarningsRewardedPopupData data) => Math.Max(0, data.GetCoinsEarned(GetHoursAway()));

    public static int GetHoursAway() => (int)(AppCore.Time.ClientTime - Model.LastTimeOfflineEarningsGiven).TotalHours;
}
