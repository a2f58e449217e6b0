using MAVRO.App;
using MAVRO.Notices.Popups;

namespace MAVRO.Notices.Badges;

/// <summary>A place that a badge watches.</summary>
[Authored]
public sealed class NotificationPathSet
{
    public string Path = "";
    public bool IncludeSeen;
}

/// <summary>One badge for news at several places.</summary>
public sealed class BreadcrumbNotificationNodeMultiplePaths : Component
{
    [Authored] private NotificationIndicatorWidget _indicator;
    [Authored] private UINotificationType _forceType;
    [Authored] private bool _checkOnStart = true;
    [Authored] private NotificationPathSet[] _nodePaths = [];

    /// <summary>First popups about the places that it leads to.</summary>
    [Authored] private FTUEPopupItem[] _ftuePopupItems = [];

    /// <summary>The first news that any of the paths has.</summary>
    public InGameNotificationInstance? DisplayedNotificationInstance { get; private set; }

    /// <returns>Whether there is a badge.</returns>
    public bool CheckForNotifications()
    {
        foreach (var item in _ftuePopupItems) item.AddOrUpdateNotification();
        var count = 0;
        DisplayedNotificationInstance = null;
        foreach (var place in _nodePaths)
        {
            var found = AppManagers.InGameNotifications.GetNotifications(place.Path, place.IncludeSeen);
            DisplayedNotificationInstance ??= found.FirstOrDefault();
            count += found.Count;
        }
        if (DisplayedNotificationInstance == null) _indicator.HideNotification();
        else _indicator.ShowNotification(_forceType != UINotificationType.None ? _forceType : DisplayedNotificationInstance.Type, count);
        return count > 0;
    }

    protected override void OnCreated() => Listen(AppManagers.InGameNotifications.OnChange, Check);

    protected override void OnStarted()
    {
        if (_checkOnStart) CheckForNotifications();
    }

    private void Check() => CheckForNotifications();
}
