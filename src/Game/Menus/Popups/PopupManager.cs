namespace MAVRO.Menus.Popups;

/// <summary>Decides which popup comes next.</summary>
public class PopupManager
{
    public void Initialize() { }
}
