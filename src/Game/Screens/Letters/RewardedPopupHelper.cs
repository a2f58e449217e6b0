using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Notices.Popups;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Letters;

/// <summary>What a letter with a gift is given.</summary>
public sealed class RewardedPopupStateInfo : StateInfo
{
    public required RewardedPopupData RewardedPopupData { get; init; }

    /// <summary>The view that it came over.</summary>
    public ViewConfig? ParentViewConfig { get; init; }

    /// <summary>The player was on the way somewhere, and goes on when it has closed.</summary>
    public Action? ResultCallback { get; init; }
}

/// <summary>Opens the letters with gifts, and knows when there is one.</summary>
public static class RewardedPopupHelper
{
    private static RewardedPopupDataCollection? Data => GameDataManager.Instance.RewardedPopups;
    private static RewardedPopupModel Model => AppManagers.Profiles.Current.RewardedPopups;

    public static void AddTo(PopupManager popups)
    {
        Add(PopupType.Rewarded_OfflineEarnings, static () => Data?.OfflineEarningsPopup, static data => HasOfflineEarnings((OfflineEarningsRewardedPopupData)data));
        Add(PopupType.Rewarded_SurpriseGift, static () => Data?.SurpriseGiftPopup, static _ => true);
        Add(PopupType.Rewarded_TimedRiches, static () => Data?.TimedRichesPopup, static _ => true);

        void Add(PopupType type, Func<RewardedPopupData?> find, Predicate<RewardedPopupData> isThere) => popups.Add(type,
            _ => find() is { } data && HasFilm(data) && isThere(data),
            _ => TryShowRewardedPopup(find()));
    }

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

    /// <summary>The first look only starts the clock.</summary>
    private static bool HasOfflineEarnings(OfflineEarningsRewardedPopupData data)
    {
        if (Model.LastTimeOfflineEarningsGiven != default) return GetOfflineEarnings(data) > 0;
        Model.ResetOfflineEarningsDate(AppCore.Time.ClientTime);
        return false;
    }
}
