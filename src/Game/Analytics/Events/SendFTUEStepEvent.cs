using MAVRO.App;

namespace MAVRO.Analytics.Events;

/// <summary>Tells from within content that a new player has come so far. For screens to call, triggers of the street, buttons.</summary>
public sealed class SendFTUEStepEvent : Component
{
    private readonly FTUEStepEvent _ftueStepAnalyticsEvent = new();

    [Authored] private FTUEStep _step;

    [Authored]
    public void SendAnalyticsEvent()
    {
        if (_step != FTUEStep.None) AppManagers.Analytics.LogEvent(_ftueStepAnalyticsEvent.Configure(_step));
    }
}
