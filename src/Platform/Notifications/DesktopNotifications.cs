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

    /// <summary>Asks the desktop's own tool. Where there is none, there are no reminders.</summary>
    public static void ShowOnDesktop(LocalNotification notification)
    {
        var tool = OperatingSystem.IsWindows() ? AskWindows(notification) : OperatingSystem.IsMacOS() ? AskMac(notification) : AskLinux(notification);
        (tool.RedirectStandardError, tool.RedirectStandardOutput, tool.CreateNoWindow) = (true, true, true);
        try { Process.Start(tool)?.Dispose(); }
        catch (Win32Exception) { }
    }

    public static ProcessStartInfo AskLinux(LocalNotification notification) => new("notify-send", ["--app-name", "Vantor", "--", notification.Title, notification.Text]);

    /// <summary>The script is always the same: words are handed to it, and never become a part of it.</summary>
    public static ProcessStartInfo AskMac(LocalNotification notification) =>
        new("/usr/bin/osascript", ["-e", "on run argv", "-e", "display notification (item 2 of argv) with title (item 1 of argv)", "-e", "end run", "--", notification.Title, notification.Text]);

    /// <inheritdoc cref="AskMac"/>
    public static ProcessStartInfo AskWindows(LocalNotification notification)
    {
        const string Balloon = "Add-Type -AssemblyName System.Windows.Forms; $sign = New-Object System.Windows.Forms.NotifyIcon; "
            + "$sign.Icon = [System.Drawing.Icon]::ExtractAssociatedIcon($env:VANTOR_PROGRAM); $sign.Visible = $true; "
            + "$sign.ShowBalloonTip(10000, $env:VANTOR_TITLE, $env:VANTOR_TEXT, 'None'); Start-Sleep 10; $sign.Dispose()";
        var shell = Path.Combine(Environment.SystemDirectory, "WindowsPowerShell", "v1.0", "powershell.exe");
        var tool = new ProcessStartInfo(shell, ["-NoProfile", "-NonInteractive", "-Command", Balloon]);
        (tool.Environment["VANTOR_PROGRAM"], tool.Environment["VANTOR_TITLE"], tool.Environment["VANTOR_TEXT"]) = (Environment.ProcessPath, notification.Title, notification.Text);
        return tool;
    }
}
