namespace MAVRO.UI.Tabs;

/// <summary>One page of a tabbed screen. Its badge rests while it is open.</summary>
public class TabbedPanel : Component
{
    [Authored] private Badge? _ingameNotificationNode;
    [Authored] private bool _alwaysClearNotifications;

    private bool _isVisited;

    /// <summary>What reports call it.</summary>
    [Authored] public string AnalyticsName { get; set; } = "";

    public virtual void SetNotification(Badge node) => _ingameNotificationNode = node;

    public void ClearNotification()
    {
        if (_alwaysClearNotifications || _isVisited) _ingameNotificationNode?.ClearNotification(); // it may be gone already, where the whole screen goes
    }

    public virtual void UpdatePanel() { }
    public virtual void RefreshPanel() { }
    public virtual void UpdateContent() { }
    public virtual void ViewFullyShown() { }

    protected override void OnEnabled()
    {
        _isVisited = true;
        ShowBadge(false);
    }

    /// <summary>What was new has been seen.</summary>
    protected override void OnDisabled()
    {
        ClearNotification();
        ShowBadge(true);
    }

    private void ShowBadge(bool shown)
    {
        if (_ingameNotificationNode.IsAlive()) _ingameNotificationNode.SceneObject.Active = shown;
    }
}
