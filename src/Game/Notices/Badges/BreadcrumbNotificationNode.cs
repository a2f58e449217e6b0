using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Notices.Popups;
using MAVRO.UI.Tabs;

namespace MAVRO.Notices.Badges;

/// <summary>The badge that leads the player to something new: it shows while there is news at its path or below.</summary>
public class BreadcrumbNotificationNode : Badge
{
    [Authored] private NotificationIndicatorWidget? _indicator;

    /// <summary>First popups about the place that it leads to.</summary>
    [Authored] private FTUEPopupItem[] _ftuePopupItems = [];
    [Authored] private string _nodePath = "";

    /// <summary>The badge always looks like this. None: like the first news.</summary>
    [Authored] private UINotificationType _forceType;
    [Authored] private UINotificationType[] _priorityOrder = [];
    [Authored] private bool _includeSeen, _checkOnStart = true, _applyPriority;

    public string NodePath => _nodePath;

    /// <summary>The one that gives the badge its look.</summary>
    public InGameNotificationInstance? DisplayedNotificationInstance { get; set; }

    private static InGameNotificationsManager Notifications => AppManagers.InGameNotifications;

    public void SetPath(string path) => _nodePath = path;

    /// <returns>Whether there is a badge.</returns>
    public bool CheckForNotifications()
    {
        foreach (var item in _ftuePopupItems) item.AddOrUpdateNotification();
        if (_nodePath.Length == 0) return false;
        var found = Notifications.GetNotifications(_nodePath, _includeSeen);
        var isRanked = found.Count > 1 && _applyPriority && _priorityOrder.Length > 0;
        DisplayedNotificationInstance = isRanked ? InGameNotificationsManager.ApplyPriority(found, _priorityOrder) : found.FirstOrDefault();
        Show(found.Count);
        return found.Count > 0;
    }

    public override void ClearNotification() => Notifications.ClearNotifications(Notifications.GetNotifications(_nodePath, _includeSeen));

    /// <summary>Looks like the badge of another control, which led here.</summary>
    public void SyncToNode(BreadcrumbNotificationNode other)
    {
        DisplayedNotificationInstance = other.DisplayedNotificationInstance;
        Show(1);
    }

    protected override void OnCreated() => Listen(Notifications.OnChange, Check);

    protected override void OnStarted()
    {
        if (_checkOnStart) CheckForNotifications();
    }

    private void Check() => CheckForNotifications();

    private void Show(int count)
    {
        if (!_indicator.IsAlive()) AppLegacyLoggers.Instance.UI.Warning($"The badge for '{_nodePath}' has no indicator");
        else if (DisplayedNotificationInstance == null) _indicator.HideNotification();
        else _indicator.ShowNotification(_forceType != UINotificationType.None ? _forceType : DisplayedNotificationInstance.Type, count);
    }
}
