using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Notices.Badges;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Notices.Popups;

/// <summary>Explains something once, when the player is ready for it. Until then a badge leads to the place that it is about.</summary>
public class FTUEPopupItem : DataAsset
{
    /// <summary>The place. Empty: no badge.</summary>
    [Authored] private string _notificationPath = "";
    [Authored] private ViewConfigId _targetViewId;
    [Authored] private string _id = "";

    /// <summary>After so many runs. One of them is enough.</summary>
    [Authored] private int[] _runTargets = [];
    [Authored] private bool _requiresSocialProvider, _requiresFacebook, _checkRewardsEnabled, _requiresInternetConnection;
    [Authored] private bool _showWhenConnectedToFacebook = true;

    /// <summary>Has the log say why it doesn't come.</summary>
    [Authored] private bool _debug;

    public string ID => _id;
    public string NotificationPath => _notificationPath;
    public static int TotalRuns => AppManagers.Profiles.Current.Stats.TotalRuns;

    private string BadgePath => InGameNotificationsHelper.NotificationFTUE(_notificationPath);

    public virtual bool ShouldShow()
    {
        if (FindObstacle() is not { } obstacle) return true;
        if (_debug) EngineLog.Info($"FTUE popup {Name} should not show because {obstacle}");
        return false;
    }

    public virtual bool ShouldShowNotification() => _notificationPath.Length > 0 && ShouldShow();

    /// <summary>Without asking whether it should.</summary>
    public void ShowPopup(StateInfo? stateInfo = null)
    {
        MarkAsSeen();
        UIManager.Instance?.NavigationManager.QueueNavigation(_targetViewId.value!, stateInfo);
    }

    public virtual void MarkAsSeen()
    {
        AppManagers.Profiles.Current.UISeen.AddFTUEPopup(_id);
        ClearBadge();
    }

    public void AddOrUpdateNotification()
    {
        if (!ShouldShowNotification()) return;
        AppManagers.InGameNotifications.AddOrUpdateNotification(BadgePath, UINotificationType.Generic, AppCore.Time.ClientToday.AddDays(1), canBeSeen: true);
    }

    protected void ClearBadge() => AppManagers.InGameNotifications.ClearNotifications(BadgePath);

    private string? FindObstacle()
    {
        var (profile, auth) = (AppManagers.Profiles.Current, AppManagers.Auth);
        return _requiresInternetConnection && !AppCore.Network.IsAvailable ? "is not connected to the internet"
            : profile.UISeen.HasBeenSeen(_id) ? "it's already seen"
            : _requiresSocialProvider && auth.SocialIntegration.GetAllowedProviders().Count == 0 ? "no social providers are allowed"
            : _requiresFacebook && !auth.IsSocialProviderAllowed(AuthProvider.Facebook) ? "facebook is not allowed"
            : !_showWhenConnectedToFacebook && auth.IsConnectedToProvider(AuthProvider.Facebook) ? "we are connected to facebook already"
            : _checkRewardsEnabled && !profile.AllowsSocialRewards ? "social rewards are disabled"
            : !Array.Exists(_runTargets, runs => TotalRuns >= runs) ? "it's the wrong run number" : null;
    }
}

/// <summary>Whoever found the missions alone, or has a round behind them, needs no popup.</summary>
public sealed class FTUEMissionsItem : FTUEPopupItem
{
    public override bool ShouldShow() => AppManagers.Profiles.Current.Missions is { HasVisitedMissionsScreen: false, CurrentMissionSet.Value: 0 } && base.ShouldShow();
}

/// <summary>Brings a gift, and comes again until that was taken: then its screen marks it as seen.</summary>
public sealed class FTUEGiftItem : FTUEPopupItem
{
    private const int RunsUntilNextTry = 20;

    public override bool ShouldShow() => TotalRuns >= AppManagers.Profiles.Current.UISeen.GiftsLaidAside.GetValueOrDefault(ID) && base.ShouldShow();

    public override void MarkAsSeen()
    {
        AppManagers.Profiles.Current.UISeen.LayGiftAside(ID, untilRun: TotalRuns + RunsUntilNextTry);
        ClearBadge();
    }
}

/// <summary>There is one free tin for everybody: here, or in the shop.</summary>
public sealed class FTUETokenBoxItem : FTUEPopupItem
{
    public override bool ShouldShow() => !AppManagers.Shop.HasCollectedFreeTokenBox && base.ShouldShow();
}
