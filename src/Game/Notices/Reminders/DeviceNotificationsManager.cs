/*
 * Plans the reminders anew when the game loses focus and withdraws them when focus comes or goes.
 * Initialize has to run first: it registers the channel and waits for a profile, and only a loaded
 * profile starts the listening for focus. On loss of focus the scheduler calls back into Create,
 * which fills EnqueuedNotifications; that list is then trimmed, sorted, numbered and sent.
 * Permission is asked for separately, and until HasAuthorization is true nothing is planned or
 * sent.
 */
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Content.Localization;
using MAVRO.Platform;
using MAVRO.Platform.Notifications;
using MAVRO.Profile;

namespace MAVRO.Notices.Reminders;

/// <summary>Whether the device may remind the player, and why not.</summary>
public enum NotificationsInitializationState { None, Initialized, InProgress, Granted, Rejected, Failed, SkippedCoppa, SkippedNumberOfSessions }

/// <summary>Leaves reminders with the device while the player is elsewhere, and takes them back on return.</summary>
public class DeviceNotificationsManager
{
    private const string Channel = "Default";

    /// <summary>At this start of the game players are first asked.</summary>
    private const int DisableForLaunches = 10;

    /// <summary>
    /// Serves twice: GetDeliveryTime moves a time this close to the next day, and
    /// RegisterNotifications drops what is still less than this ahead.
    /// </summary>
    private static readonly TimeSpan _minimumNotificationTime = TimeSpan.FromSeconds(2);
    private readonly Log _logger = new(LogChannels.Engine(nameof(DeviceNotificationsManager), LogLevel.Error | LogLevel.Info));
    private readonly NotificationsScheduler _scheduler;

    public DeviceNotificationsManager() => _scheduler = new(this);

    /// <summary>What the device was given last, the next one first.</summary>
    public List<LocalNotification> EnqueuedNotifications { get; } = [];

    /// <summary>The player has allowed them since the program started.</summary>
    public bool HasAuthorization { get; private set; }
    public NotificationsInitializationState State { get; private set; }

    private static ILocalNotifications Device => Stage.Current.Part<PlatformServices>().Notifications;

    public void Initialize()
    {
        Device.RegisterChannel(new(Channel, "Vantor", "")
        {
            Importance = Importance.High,
            CanShowBadge = true,
            EnableVibration = true,
            LockScreenVisibility = LockScreenVisibility.Public
        });
        State = NotificationsInitializationState.Initialized;
        CancelAndClear();
        AppManagers.Profiles.OnProfileLoaded.Add(OnProfileLoaded);
    }

    /// <summary>Asks once the player knows the game.</summary>
    public async Task TryRequestAuthorization()
    {
        // Gives control back to the caller first, so the checks run later even when they end in a
        // skip.
        await Task.Yield();
        // With NumSessions at 8 the sum is 9, which is below 10 and skips; at 9 the player is
        // asked. A skip leaves HasAuthorization untouched, so without an earlier grant
        // FindObstacle goes on holding reminders back.
        if (!AppManagers.DataProtection.IsOfSafeAge)
            Skip(NotificationsInitializationState.SkippedCoppa, "age check");
        else if (AppManagers.Profiles.Current.Stats.NumSessions + 1 < DisableForLaunches)
            Skip(NotificationsInitializationState.SkippedNumberOfSessions, "minimum launches");
        else
            await RequestAuthorization();
    }

    public async Task RequestAuthorization()
    {
        HasAuthorization = await Device.RequestPermission();
        State = HasAuthorization ? NotificationsInitializationState.Granted : NotificationsInitializationState.Rejected;
    }

    /// <summary>A day later, if that is about to pass.</summary>
    public static DateTime GetDeliveryTime(DateTime time) => time - _minimumNotificationTime <= AppCore.Time.ClientTime ? time.AddDays(1) : time;

    public void Create(string body, DateTime deliveryTime) =>
        EnqueuedNotifications.Add(new() { Title = LocalizationHelper.GetNotificationTitle(), Text = body, FireTime = deliveryTime });

    private void Skip(NotificationsInitializationState state, string reason)
    {
        State = state;
        _logger.Info($"Skipping notifications authorization because of {reason}");
    }

    private void OnProfileLoaded(ProfileModel profile)
    {
        // Taken off at the first profile, since another load would add OnFocus again and one
        // change of focus would be handled twice.
        AppManagers.Profiles.OnProfileLoaded.Remove(OnProfileLoaded);
        if (AppCore.Instance.LifeCycle is { } lifeCycle) lifeCycle.OnApplicationFocusEvent.Add(OnFocus);
    }

    private void OnFocus(bool hasFocus)
    {
        // Needed in both directions: on return the old reminders go, and on leaving the new plan
        // replaces the former one instead of being added to it.
        CancelAndClear();
        if (!hasFocus) RegisterNotifications();
    }

    private void CancelAndClear()
    {
        Device.CancelAllDisplayed();
        Device.CancelAllScheduled();
        EnqueuedNotifications.Clear();
    }

    private void RegisterNotifications()
    {
        if (FindObstacle() is { } obstacle)
        {
            _logger.Info($"Skipping notifications registration because {obstacle}");
            return;
        }
        _scheduler.ScheduleNotifications();
        var now = AppCore.Time.ClientTime;
        // Done before the numbering, so that what is dropped leaves no gap: 1.9 seconds ahead
        // goes, exactly 2 stays.
        EnqueuedNotifications.RemoveAll(notification => notification.FireTime - now < _minimumNotificationTime);
        EnqueuedNotifications.Sort(static (a, b) => a.FireTime.CompareTo(b.FireTime));
        for (var i = 0; i < EnqueuedNotifications.Count; i++)
        {
            EnqueuedNotifications[i].Number = i + 1;
            Device.Send(EnqueuedNotifications[i], Channel);
        }
    }

    /// <summary>
    /// Gives the first reason that applies, or null if reminders may go out. A missing profile
    /// fails the pattern too and so counts as reminders being disabled.
    /// </summary>
    private string? FindObstacle() =>
        !HasAuthorization ? "authorization"
        : AppManagers.Profiles.Current is not { Settings.RemindersEnabled: true } ? "reminders being disabled"
        : !AppManagers.DataProtection.IsOfSafeAge ? "age check" : null;
}
