using MAVRO.App;
using MAVRO.App.Core;

namespace MAVRO.Notices.Badges;

/// <summary>Knows where something new waits for the player. Most badges follow from how things stand; an area adds what only it can know.</summary>
public partial class InGameNotificationsManager
{
    /// <summary>Until all badges have been looked up once, nobody is told.</summary>
    private bool _isSuspended = true;

    /// <summary>Badges came, went or were seen.</summary>
    public ListenerList<Action> OnChange { get; } = new();

    private static InGameNotificationsModel Model => AppManagers.Profiles.GetCurrentOrDebugDummy().InGameNotifications;
    private static DateTime Now => AppCore.Time.ClientTime;
    private static DateTime Tomorrow => AppCore.Time.ClientToday.AddDays(1);

    /// <summary>Whether a path is the filter itself, or goes on from it.</summary>
    public static bool FilterMatchesPath(string filter, string path) =>
        path.StartsWith(filter, StringComparison.OrdinalIgnoreCase)
        && (path.Length == filter.Length || path[filter.Length] == InGameNotificationsHelper.Separator);

    /// <summary>At a place and below it.</summary>
    public List<InGameNotificationInstance> GetNotifications(string? filter, bool includeSeen)
    {
        return string.IsNullOrEmpty(filter) ? [] : Model.CurrentNotifications.FindAll(IsMatch);

        bool IsMatch(InGameNotificationInstance known) =>
            FilterMatchesPath(filter, known.Path ?? "") && (includeSeen || !known.SeenPath.Contains(filter, StringComparison.Ordinal));
    }

    public InGameNotificationInstance? GetNotification(string? id, UINotificationType type) => GetNotifications(id, includeSeen: true).Find(known => known.Type == type);
    public bool IsNotificationActive(string? nodePath, bool includeSeen) => GetNotifications(nodePath, includeSeen).Count > 0;

    public bool AreStoreNotifications() => IsNotificationActive(InGameNotificationsHelper.CategoryShop, includeSeen: false);
    public bool AreOfferNotifications() => IsNotificationActive(InGameNotificationsHelper.CategoryOffers, includeSeen: false);
    public bool AreMissionsNotifications() => IsNotificationActive(InGameNotificationsHelper.CategoryMissions, includeSeen: false);
    public bool AreAchievementsNotifications() => IsNotificationActive(InGameNotificationsHelper.CategoryAchievements, includeSeen: false);

    /// <summary>The one whose look counts.</summary>
    public static InGameNotificationInstance? ApplyPriority(List<InGameNotificationInstance> notifications, IReadOnlyList<UINotificationType>? priorities)
    {
        if (priorities == null || notifications.Count == 0) return null;
        foreach (var type in priorities)
            if (notifications.Find(known => known.Type == type) is { } found) return found;
        return notifications[0];
    }

    /// <summary>One that is still there keeps what was seen of it.</summary>
    /// <param name="canBeSeen">Off: it stays until its cause goes.</param>
    public void AddOrUpdateNotification(string id, UINotificationType type, DateTime expiration, bool canBeSeen)
    {
        var known = GetNotification(id, type);
        var isNews = known == null || known.IsExpired(Now);
        if (known == null) Model.AddNotification(known = new() { Path = id, Type = type, CreationTime = Now, CanBeSeen = canBeSeen });
        else if (isNews) known.SeenPath = "";
        known.Expiration = expiration; // before anybody hears of it, and asks for the same
        if (isNews) Broadcast();
    }

    /// <summary>What it led to has been taken.</summary>
    public void RemoveNotification(string path, UINotificationType type)
    {
        Model.Remove(path, type);
        Broadcast();
    }

    /// <summary>There while there is a reason.</summary>
    public void RefreshPermanentNotification(string id, UINotificationType type, bool visible, bool canBeSeen)
    {
        if (visible) AddOrUpdateNotification(id, type, Tomorrow, canBeSeen);
        else RemoveNotification(id, type);
    }

    public void ClearNotification(InGameNotificationInstance notification, bool notify)
    {
        Model.MarkAsSeen(notification);
        if (notify) Broadcast();
    }

    /// <summary>The player has come to this place. What is new further down still calls from there.</summary>
    public void SeeFrom(string nodePath)
    {
        var isNew = false;
        foreach (var notification in GetNotifications(nodePath, includeSeen: false)) isNew |= notification.MarkPathSeen(nodePath);
        if (isNew) Broadcast();
    }

    /// <summary>The player has seen all that is there.</summary>
    public void ClearNotifications(string nodePath) => ClearNotifications(GetNotifications(nodePath, includeSeen: false));

    /// <inheritdoc cref="ClearNotifications(string)"/>
    public void ClearNotifications(List<InGameNotificationInstance>? notifications)
    {
        if (notifications == null) return;
        foreach (var notification in notifications) ClearNotification(notification, notify: false);
        Broadcast();
    }

    /// <summary>To who shows them, and to who saves them.</summary>
    private void Broadcast()
    {
        if (_isSuspended) return;
        Model.NotifyChanges();
        OnChange.Raise();
    }
}
