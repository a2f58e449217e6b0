/*
 * Moves the bars and the counter on with each call of Change, and starts a countdown of 4 minutes
 * and 10 seconds.
 */
using MAVRO.App.Core;
using MAVRO.UI.Controls;
using MAVRO.UI.Widgets;

namespace MAVRO.DevTools.Gallery;

/// <summary>Gives bars and numbers something to move to.</summary>
public sealed class GalleryValues : Component
{
    private const float Step = 0.38f;
    private const int Points = 48250;

    [Authored] private List<ProgressBar> _bars = [];
    [Authored] private UIAnimatedCounting _count;
    [Authored] private UITimeUpdater _time;

    private int _changes;

    [Authored]
    public void Change()
    {
        foreach (var bar in _bars)
        {
            // The remainder keeps the value below 1: 0.76 goes to 1.14 and so to 0.14.
            bar.Value = (bar.Value + Step) % 1;
            bar.UpdateVisuals(updateImmediately: false);
        }
        // Raised before use, so the first call counts to 48250, the second to 96500.
        _count.DoUpdate(++_changes * Points, -1, animate: true, null);
    }

    protected override void OnStarted() => _time.Init(AppCore.Time.ClientTime.AddMinutes(4).AddSeconds(10), showBackground: true, null, updateTimer: true, usesLocalTime: false);
}
