namespace MAVRO.UI.Tabs;

/// <summary>A tab that the player has turned to, or one that is worth reporting.</summary>
[Authored]
public sealed record TabNavigation
{
    public string? ViewConfigId { get; init; }
    public string? Name { get; init; }
}
