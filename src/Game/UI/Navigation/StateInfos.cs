namespace MAVRO.UI.Navigation;

/// <summary>A text that the report of the shown screen takes along.</summary>
public sealed class AnalyticsStateInfo(string trackingData) : StateInfo
{
    public string TrackingData { get; } = trackingData;
}

public sealed class SimpleCallbackStateInfo : StateInfo
{
    public Action? Callback { get; set; }
}

/// <summary>Hears when the screen opens and closes.</summary>
public class StateInfoWithCallbacks : StateInfo
{
    public Action? OnClose { get; set; }
    public Action? OnOpen { get; set; }
}

/// <summary>Its presence makes a screen appear without a transition.</summary>
public sealed class InstantTransitionState : StateInfo
{
    public static readonly InstantTransitionState Instance = new();
}

/// <summary>The tab that a screen opens on. The screen writes back which one the player chose, so that going back finds it again.</summary>
public sealed class TabbedSliceStateInfo : StateInfo
{
    public int SelectedIndex { get; set; }
}
