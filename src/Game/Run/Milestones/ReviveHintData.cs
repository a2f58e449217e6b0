using MAVRO.Content.Localization;

namespace MAVRO.Run.Milestones;

/// <summary>What is said after a crash about a milestone: the keys of the texts.</summary>
public sealed record ReviveHintData(string HeadlineTextKey, string DescriptionTextKey, string MilestoneReachedHeadlineTextKey, string MilestoneReachedDescriptionTextKey)
{
    public static readonly ReviveHintData Default = new(
        LocalizationHelper.GetReviveCommunicationKey("header"), LocalizationHelper.GetReviveCommunicationKey("description"),
        LocalizationHelper.GetReviveCommunicationKey("milestone_01_header"), LocalizationHelper.GetReviveCommunicationKey("milestone_01_description"));
}
