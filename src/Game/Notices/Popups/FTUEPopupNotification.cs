namespace MAVRO.Notices.Popups;

/// <summary>Leads to a first popup, and is there only while that may still come.</summary>
public sealed class FTUEPopupNotification : Component
{
    [Authored] private FTUEPopupItem _ftuePopupItem;

    public bool ShouldShow => _ftuePopupItem.ShouldShow();

    [Authored]
    public void ShowView()
    {
        _ftuePopupItem.ShowPopup();
        SceneObject.Active = false; // the screen behind the popup stays as it is
    }

    protected override void OnEnabled() => SceneObject.Active = ShouldShow;
}
