using MAVRO.Base.Json;

namespace MAVRO.Run.Milestones;

/// <summary>How a milestone is shown. Part of a challenge's game data, or made for the run.</summary>
public sealed class MilestoneDisplayData
{
    public const string DefaultMilestoneGroupId = "default";

    [SerializedAs("titleTextKey")] public string? TitleTextKey;
    [SerializedAs("imageId")] public string? ImageId;

    /// <summary>Of each group only the next milestone is shown.</summary>
    [SerializedAs("groupId")] public string GroupId = DefaultMilestoneGroupId;
    [SerializedAs("dropdownTextKey")] public string? DropdownTextKey;

    /// <summary>The colours, known once the challenge is.</summary>
    public string? SchemaId { get; set; }
    public Type? SchemaType { get; set; }
}
