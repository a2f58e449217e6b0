using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.Notices.Popups;

/// <summary>Decides which popup comes next. The game data has none yet.</summary>
public class PopupManager
{
    public PopupManager() => RequirementsFactory.Add(RequirementType.ShouldAskForRating, () =>
        AppManagers.Profiles.Current is { RateApp: { HasRated: false, NeverAskForRating: false } rating, Stats.TotalRuns: var runs } && runs >= rating.AskAfterRunNumber);

    public void Initialize() { }

    public PopupCollection GetEligiblePopups(PopupPlacement placements) => new();
}
