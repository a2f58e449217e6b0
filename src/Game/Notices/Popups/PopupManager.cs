namespace MAVRO.Notices.Popups;

/// <summary>Decides which popup comes next. The game data has none yet.</summary>
public class PopupManager
{
    public void Initialize() { }

    public PopupCollection GetEligiblePopups(PopupPlacement placements) => new();
}
