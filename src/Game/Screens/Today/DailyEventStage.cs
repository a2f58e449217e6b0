using MAVRO.App.Core;
using MAVRO.Engine.Drawing;
using MAVRO.Events;
using MAVRO.LiveEvents;
using MAVRO.UI.Tabs;

namespace MAVRO.Screens.Today;

/// <summary>Which panel shows an event.</summary>
[Authored]
public sealed class DailyEventPanelMapping
{
    public string EventId = "";

    /// <summary>What reports call it.</summary>
    public string AnalyticsName = "";
    public DailyEventPanel Panel = null!;
}

/// <summary>Where the panel of an event stands, and counts down to its end.</summary>
public sealed class DailyEventStage : Component
{
    [Authored] private DailyEventPanelMapping[] _panels = [];
    [Authored] private SceneObject _panelRoot;

    /// <summary>Looks at those who are shown alive, on their own ground. Both belong to the screen.</summary>
    [Authored] private Camera? _renderCamera;
    [Authored] private SceneObject? _modelsRoot;

    private DailyEventPanel? _panel;
    private DateTime _end;

    /// <summary>Empty while none is shown.</summary>
    public string EventId { get; private set; } = "";

    /// <summary>One that has no panel shows nothing.</summary>
    /// <param name="viewId">For reports.</param>
    public void Show(LiveEventInstance live, string? viewId)
    {
        Clear();
        (EventId, _end) = (live.EventId, live.TimeSlot.EndTime);
        if (Array.Find(_panels, entry => entry.EventId == EventId) is not { } found) return;
        _panel = found.Panel.Copy(_panelRoot);
        if (_renderCamera.IsAlive() && _modelsRoot.IsAlive()) _panel.SetRenderElements(_renderCamera, _modelsRoot);
        _panel.SetData(EventId);
        OnUpdate();
        EventProvider.Ui_ChannelTabNavigation.DispatchEvent(new TabNavigation { Name = found.AnalyticsName, ViewConfigId = viewId });
    }

    public void Clear()
    {
        Cleanup();
        _panel.OrNull()?.SceneObject.Destroy();
        (_panel, EventId) = (null, "");
    }

    public void Cleanup() => _panel.OrNull()?.Cleanup();

    protected override void OnUpdate() => _panel.OrNull()?.TimeIndicator.OrNull()?.SetTimeSpan(_end - AppCore.Time.ClientTime is { Ticks: > 0 } left ? left : TimeSpan.Zero);
}
