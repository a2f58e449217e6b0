using MAVRO.App;
using MAVRO.Base.Clocks;
using MAVRO.Economy.Conditions;
using MAVRO.Notices.Popups;

namespace MAVRO.LiveEvents.SeasonHunt;

public sealed class RequirementSeasonStarted : AbstractRequirementInstance { public override bool Validate() => AppManagers.SeasonHunt.ShouldShowNewFeaturedCityPopup(); }

/// <summary>Holds from the start of a season on, also before its ladder is built: offers ask early.</summary>
public sealed class RequirementHasActiveSeasonHunt : AbstractRequirementInstance { public override bool Validate() => AppManagers.SeasonHunt.IsWithinActiveSeason; }

/// <summary>How many hours the season still lasts.</summary>
public sealed class RequirementHoursFromSeasonEnd(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    public override bool Validate() => AppManagers.SeasonHunt.CurrentSeasonHunt is { } hunt && Compare(-Since(hunt.TimeSlot.EndTime).TotalHours);
}

/// <summary>A prize of the ladder has waited for so many hours.</summary>
public sealed class RequirementHasUnlockedHuntTierOlderThan(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    public override bool Validate()
    {
        if (AppManagers.SeasonHunt.CurrentSeasonHunt == null) return false;
        var unlocked = Profile.SeasonHunt.UnlockedRewardTime;
        return !unlocked.IsNever() && Compare(Since(unlocked).TotalHours);
    }
}

public sealed class RequirementHoursSinceSeasonStartPopup(RequirementData data) : RequirementWithOperatorDoubleInstance(data)
{
    public override bool Validate() => Profile.UISeen.PopupSeenInfo.GetValueOrDefault(PopupType.SeasonStarted) is { } seen && Compare(Since(seen.LastSeenTime).TotalHours);
}
