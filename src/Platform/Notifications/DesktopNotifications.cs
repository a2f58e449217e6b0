using System.ComponentModel;
using System.Diagnostics;
using MAVRO.Engine;

namespace MAVRO.Platform.Notifications;

/// <summary>Shows reminders on the desktop while the program runs. A desktop keeps none for a program that has ended.</summary>
public sealed class DesktopNotifications : ILocalNotifications
{
    private readonly SortedDictionary<int, LocalNotification> _scheduled = [];
    private int _lastId;

    public DesktopNotifications(Stage stage) => stage.Join(FrameStep.Updates, Run);

    /// <summary>Shows one, or none if nobody does.</summary>
    public Action<LocalNotification>? Show { get; set; }

    /// <summary>Tells when reminders are due.</summary>
    public Func<DateTime> Now { get; set; } = static () => DateTime.Now;

    public Task<bool> RequestPermission() => Task.FromResult(true); // the desktop's settings decide
    public void RegisterChannel(NotificationChannel channel) { }

    public int Send(LocalNotification notification, string channel)
    {
        SendWithExplicitId(notification, channel, ++_lastId);
        return _lastId;
    }

    public void SendWithExplicitId(LocalNotification notification, string channel, int id) => _scheduled[id] = notification;
    public void CancelScheduled(int id) => _scheduled.Remove(id);
    public void CancelAllScheduled() => _scheduled.Clear();
    public void CancelDisplayed(int id) { } // they leave by themselves
    public void CancelAllDisplayed() { }

    private void Run()
    {
        if (_scheduled.Count == 0) return;
        var now = Now();
        foreach (var (id, notification) in _scheduled)
        {
            if (notification.FireTime > now) continue;
            _scheduled.Remove(id);
            Show?.Invoke(notification);
            return; // one a frame
        }
    }

    /// <summary>Asks the desktop's own tool.</summary>
    public static void ShowOnDesktop(LocalNotification notification)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            var tool = new ProcessStartInfo("notify-send") { RedirectStandardError = true, RedirectStandardOutput = true };
            foreach (var part in new[] { "--app-name", "Vantor", "--", notification.Title, notification.Text }) tool.ArgumentList.Add(part);
            Process.Start(tool)?.Dispose();
        }
        catch (Win32Exception)
        {
            // There is no such tool here: then there are no reminders.
        }
    }
}
