/*
 * Lets a player leave at many moments of a year and checks the reminders that would follow. For
 * each moment the scheduler fills the list of the notification manager, and the test reads that
 * same list. The English texts and the calendars have to be in place first, as the reminders are
 * checked as finished sentences.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Promotions;
using MAVRO.Game.Tests.Economy;
using MAVRO.Notices.Reminders;

namespace MAVRO.Game.Tests.Notices;

/// <summary>What is left with the device when the player turns away.</summary>
public sealed class ReminderTests : IDisposable
{
    private readonly WallClock _clock = new("2027-01-14 19:30", "Europe/Berlin");
    private readonly Household _household = new();

    public void Dispose()
    {
        _clock.Dispose();
        _household.Dispose();
    }

    /// <summary>At whatever hour of the year somebody leaves, for a week they hear little, by day, and in words.</summary>
    [Fact]
    public void Nobody_is_pestered()
    {
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), new LanguageTables(GameContent.Library).Read("en")!);
        AppManagers.Calendars.Initialize();
        var manager = new DeviceNotificationsManager();
        var (scheduler, reminders) = (new NotificationsScheduler(manager), manager.EnqueuedNotifications);
        // 53 hours are two days and five hours, so the hour of leaving moves on by five each time
        // and has met all 24 hours after 24 steps. The clock must move by the same step as the
        // counter.
        for (var hours = 0; hours < 366 * 24; hours += 53, _clock.Now = _clock.Now.AddHours(53))
        {
            DataProcessor.ProcessData();
            AppManagers.SeasonHunt.ForceRefresh();
            // Without this, reminders of an earlier departure would be counted with those of this
            // one.
            reminders.Clear();
            scheduler.ScheduleNotifications();
            Assert.NotEmpty(reminders);
            Assert.All(reminders, reminder =>
            {
                Assert.InRange(reminder.FireTime, _clock.Now, _clock.Now.AddDays(7).AddHours(1)); // those of an hour share it
                Assert.InRange(reminder.FireTime.TimeOfDay.TotalHours, 9, 21);
                Assert.False(string.IsNullOrWhiteSpace(reminder.Text) || string.IsNullOrWhiteSpace(reminder.Title));
                // A key in the text means that a translation is missing, and a brace that a
                // placeholder was not filled.
                Assert.DoesNotContain("notifications.", reminder.Text);
                Assert.DoesNotContain("{", reminder.Text);
                Assert.InRange(reminder.Text.Length, 1, 110);
            });
            // Days without reminders form no group, so the upper limit of 4 is what counts here.
            Assert.All(reminders.GroupBy(reminder => reminder.FireTime.Date), day => Assert.InRange(day.Count(), 1, 4));
            // No two reminders may go off at the same moment.
            Assert.Equal(reminders.Count, reminders.DistinctBy(reminder => reminder.FireTime).Count());
        }
    }
}
