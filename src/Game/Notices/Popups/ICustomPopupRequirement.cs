namespace MAVRO.Notices.Popups;

/// <summary>What must be true at the moment for a popup to come, beyond what the game data ask for.</summary>
public interface ICustomPopupRequirement
{
    bool Validate(PopupPlacement placement);
}
