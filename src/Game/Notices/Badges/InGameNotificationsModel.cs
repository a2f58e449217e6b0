/*
 * Keeps the player's badges in one flat list, where a badge is told from the others by its path
 * and type together; Remove and MarkAsSeen notify by themselves when something changed, while
 * AddNotification and RemoveAll leave that to the caller.
 */
using MAVRO.Profile;

namespace MAVRO.Notices.Badges;

/// <summary>The badges that say where something new is.</summary>
public sealed class InGameNotificationsModel : ModelBase
{
    public const string StaticIdentifier = "inGameNotifications", FilePath = "ingame_notifications.json";

    public List<InGameNotificationInstance> CurrentNotifications = [];

    public override string Identifier => StaticIdentifier;
    public override string FileName => FilePath;

    /// <summary>
    /// Compares the whole path, case included, unlike the manager's search, which ignores case and
    /// takes in places below.
    /// </summary>
    public InGameNotificationInstance? GetById(string? path, UINotificationType type) => CurrentNotifications.Find(known => known.Path == path && known.Type == type);

    /// <summary>Tells nobody: many come at once.</summary>
    public void AddNotification(InGameNotificationInstance notification) => CurrentNotifications.Add(notification);

    public void Remove(string path, UINotificationType type)
    {
        if (GetById(path, type) is not { } found) return;
        CurrentNotifications.Remove(found);
        NotifyChanges();
    }

    /// <inheritdoc cref="AddNotification"/>
    public void RemoveAll(Predicate<InGameNotificationInstance> match) => CurrentNotifications.RemoveAll(match);

    public void MarkAsSeen(InGameNotificationInstance notification)
    {
        // Marks the badge's own full path, not just a place above it.
        if (notification.MarkPathSeen(notification.Path ?? "")) NotifyChanges();
    }
}
