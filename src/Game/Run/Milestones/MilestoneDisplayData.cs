namespace MAVRO.Run.Milestones;

/// <summary>How a milestone is shown. Part of a challenge's game data, or made for the run.</summary>
public sealed class MilestoneDisplayData
{
    public const string DefaultMilestoneGroupId = "default";

    public string? TitleTextKey;
    public string? ImageId;

    /// <summary>Of each group only the next milestone is shown.</summary>
    public string GroupId = DefaultMilestoneGroupId;
    public string? DropdownTextKey;

    /// <summary>The colours, known once the challenge is.</summary>
    public string? SchemaId { get; set; }
    public Type? SchemaType { get; set; }
}
