namespace MAVRO.UI.Widgets;

/// <summary>Where an event stands for the player.</summary>
public enum EventState { Locked, InProgress, Completed, Elite, Ended, Gated, RefreshNeed }

/// <summary>What shows in a state only.</summary>
[Authored]
public sealed class StateVisualsMap
{
    public EventState State;
    public SceneObject? StateVisualsRoot;
}
