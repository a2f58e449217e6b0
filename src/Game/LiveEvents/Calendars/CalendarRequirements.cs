/*
 * Conditions on the active calendar, which CalendarManager registers with RequirementsFactory in
 * its constructor. Each asks the manager for that calendar anew when validated, and fails when
 * there is none.
 */
using MAVRO.App;
using MAVRO.Economy.Conditions;

namespace MAVRO.LiveEvents.Calendars;

/// <summary>So many days were opened and not taken.</summary>
public sealed class RequirementUnclaimedCalendarRewardStreak(RequirementData data) : RequirementIntArrayInstance(data)
{
    public override bool Validate() =>
        AppManagers.Calendars.GetActiveCalendar() is { } calendar && Compare(AppManagers.Calendars.UnclaimedRewardsStreak(calendar, includeDailyGift: true));
}

public sealed class RequirementUnclaimedCalendarMegaReward : AbstractRequirementInstance { public override bool Validate() => AppManagers.Calendars.GetActiveCalendar() is { CanCollectMegaReward: true }; }

public sealed class RequirementAnyUnclaimedCalendarReward : AbstractRequirementInstance
{
    /// <summary>
    /// The first test always succeeds and just gives the manager a name. One untaken day is enough,
    /// or else an unclaimed mega reward.
    /// </summary>
    public override bool Validate() => AppManagers.Calendars is var calendars && calendars.GetActiveCalendar() is { } calendar
        && (calendars.UnclaimedRewardsStreak(calendar, includeDailyGift: true) >= 1 || calendars.IsMegaRewardUnclaimed(calendar));
}
