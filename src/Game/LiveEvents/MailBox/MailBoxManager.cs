/*
 * Fills Mailbox from the backend and from the entries in the game data, and marks, claims and
 * removes its letters. Initialize ties a merged profile and new game data to FetchAnew. FetchMail
 * then empties the list, adds the remote letters, merges the local ones, sorts them and raises
 * OnMailUpdated. MailSourceType decides where reading is remembered: at the backend for remote
 * letters, in UISeen of the profile for local ones. ClaimMail gives the rewards first and tells
 * the backend once the profile is saved.
 */
using MAVRO.Analytics.Events;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Schedule;

namespace MAVRO.LiveEvents.MailBox;

/// <summary>The player's letters: those that the backend has for them, and those that the game writes to everybody.</summary>
public partial class MailBoxManager
{
    /// <summary>
    /// LongestLine counts the characters of one field, MostLetters the letters taken from one
    /// answer of the backend.
    /// </summary>
    private const int LongestLine = 1000, MostLetters = 200;

    private static readonly TimeSpan _cooldown = TimeSpan.FromMinutes(5);

    private readonly Log _logger = new(LogChannels.Engine("MailBoxManager", LogLevel.Error));
    private readonly MailBoxService _service = new();
    private DateTime _lastFetch = DateTime.MinValue;

    public MailBoxManager()
    {
        RequirementsFactory.Add<RequirementHasAnyMail>(RequirementType.HasAnyMail);
        RequirementsFactory.Add(RequirementType.HasReadMailId, static data => new RequirementHasReadMailId(data));
    }

    /// <summary>Letters came, went or were read.</summary>
    public ListenerList<Action> OnMailUpdated { get; } = new();

    /// <summary>As they are shown. Empty while they are fetched.</summary>
    public List<Mail> Mailbox { get; } = [];
    public bool IsFetching { get; private set; }

    /// <summary>The next fetch doesn't wait.</summary>
    public bool NeedsRefresh { get; private set; }

    private static DateTime Now => AppCore.Time.ClientTime;

    /// <summary>Only listens: there is no profile yet.</summary>
    public void Initialize()
    {
        AppManagers.Profiles.OnProfileMerged.Add(_ => FetchAnew());
        GameDataManager.Instance.OnGameDataProcessed.Add(FetchAnew);
    }

    public int GetUnreadCount() => Mailbox.Count(mail => !mail.IsRead);
    public Mail? GetFirstUnreadWithIcon() => Mailbox.Find(mail => !mail.IsRead && !string.IsNullOrEmpty(mail.InboxIcon));
    public Mail? Get(string? id) => string.IsNullOrEmpty(id) ? null : Mailbox.Find(mail => mail.ID == id);

    /// <summary>Nobody waits for it. Whenever the player comes home.</summary>
    public void FetchMail() => FetchMail(CancellationToken.None).LetGo();

    /// <summary>Asks every few minutes at most.</summary>
    public async Task FetchMail(CancellationToken cancellation)
    {
        // A running fetch is never doubled, not even when NeedsRefresh is set. Otherwise a call
        // three minutes after the last fetch ends here, unless NeedsRefresh lets it through.
        // Listeners hear nothing in either case.
        if (IsFetching || (Now - _lastFetch < _cooldown && !NeedsRefresh))
        {
            await Task.Yield();
            return;
        }
        (IsFetching, _lastFetch) = (true, Now);
        // A letter that is open on screen drops out of the list here and may come back as another
        // object with the same ID. MarkHere has to reckon with that.
        Mailbox.Clear();
        try
        {
            // This catches its own exceptions, so the local letters are merged even when the
            // backend can't be reached.
            await FetchRemoteMail(cancellation);
            if (AppManagers.Profiles.Current != null) MergeLocalMails();
        }
        catch (Exception e) { CrashReportWrapper.LogVantorException("The letters could not be sorted", e); }
        finally { IsFetching = false; }
        // Also reached after a failure, with IsFetching already false, so listeners can show what
        // there is.
        Mailbox.Sort(SortByDate);
        OnMailUpdated.Raise();
    }

    public async Task MarkRead(Mail mail)
    {
        // The caller gets its task back before the letter is marked and listeners are called.
        await Task.Yield();
        MarkHere(mail);
        if (mail.MailSourceType == MailSourceType.Remote) await _service.ReadMail(mail);
    }

    /// <returns>What the player got, without what waits for a newer version. None if that failed: then the mail waits as before.</returns>
    public async Task<List<RewardItemData>?> ClaimMail(Mail mail)
    {
        var (rewards, isRemote) = (mail.Attachments ?? [], mail.MailSourceType == MailSourceType.Remote);
        if (isRemote)
        {
            try
            {
                var response = await _service.ClaimMail(mail);
                if (!response.IsSuccess)
                {
                    _logger.Error($" Error claiming mail. Status Code: {response.StatusCode}");
                    return null;
                }
                // Nothing has been given or marked yet, so the letter stays as it was.
                if (!RewardsManager.IsPlausible(response.Attachments, "the mail box")) return null;
                rewards = response.Attachments ?? [];
            }
            catch (Exception e)
            {
                _logger.Exception(e);
                return null;
            }
            // The empty list still goes on to be marked and confirmed, and the caller gets it
            // instead of null, which would mean failure.
            if (!AppManagers.Profiles.Current.Wallet.TryReceive("mail " + mail.ID)) rewards = []; // it had arrived, only the backend never heard so
        }
        else if (IsSeen(mail.ID)) return null;
        foreach (var reward in rewards) AppManagers.Rewards.AddReward(reward, RewardOrigin.Mailbox);
        // Only shortens what is reported to the caller: every reward went to AddReward before.
        rewards = rewards.FindAll(reward => reward.IsKnown);
        MarkHere(mail);
        AppManagers.ScoreMultiplier.ForceMultiplierRecalculate();
        // Asked for after the rewards and the marks, so that the save it waits for comes after
        // them.
        var saved = AppManagers.Profiles.WhenSaved();
        // Not awaited, so the player needn't wait for the save or the backend. Confirm logs its
        // own exceptions.
        if (isRemote) _ = Confirm(mail, saved);
        return rewards;
    }

    /// <summary>One that the game writes while it runs.</summary>
    public void AddMailManually(Mail mail)
    {
        mail.Process();
        Mailbox.Add(mail);
        Mailbox.Sort(SortByDate);
        var (now, profile) = (Now, AppManagers.Profiles.Current);
        // The letter is in the box already, whatever its times; they only decide what the
        // scheduler observes. One that ends at 12:00:00 gets the slot from 12:00:00 to 12:00:10,
        // one still to come the slot from Sent to Expires. Either needs an ID.
        if (SchedulerManager.TimeFrameHappening(now, mail.Sent, mail.Expires))
        {
            if (mail.HasExpiration)
                AppManagers.Scheduler.ObserveTimeSlot(mail.ID!, now, mail.Expires, mail.Expires.AddSeconds(10), profile, isGameDataTime: true);
        }
        else if (mail.Sent > now) AppManagers.Scheduler.ObserveTimeSlot(mail.ID!, now, mail.Sent, mail.Expires, profile, isGameDataTime: true);
        OnMailUpdated.Raise();
    }

    /// <summary>Letters without an end first, the oldest of them on top.</summary>
    private static int SortByDate(Mail one, Mail other) => (one.HasExpiration, other.HasExpiration) switch
    {
        (false, false) => one.Sent.CompareTo(other.Sent),
        (true, true) => one.Expires.CompareTo(other.Expires),
        var (expires, _) => expires ? 1 : -1
    };

    private static bool IsSeen(string? id) => id != null && AppManagers.Profiles.Current.UISeen.LocalMailsSeen.GetValueOrDefault(id);

    /// <summary>
    /// If a fetch is running, no second one starts. But _lastFetch then stays at its minimum, so
    /// the next call of FetchMail isn't held back by the cooldown, even if the running one has
    /// cleared NeedsRefresh.
    /// </summary>
    private void FetchAnew()
    {
        (_lastFetch, NeedsRefresh) = (DateTime.MinValue, true);
        FetchMail();
    }

    private async Task FetchRemoteMail(CancellationToken cancellation)
    {
        try
        {
            var response = await _service.GetMail(cancellation);
            cancellation.ThrowIfCancellationRequested();
            // Any answer clears this, also one without success, which then waits out the cooldown.
            // An exception or a cancellation skips it and resets _lastFetch instead.
            NeedsRefresh = false;
            // Filtered before it is counted, so refused letters don't use up the 200 places.
            if (response.IsSuccess) Mailbox.AddRange((response.Mailbox ?? []).Where(IsPlausible).Take(MostLetters));
            else _logger.Error($" Error fetching mail. Status Code: {response.StatusCode}");
        }
        catch (Exception) { _lastFetch = DateTime.MinValue; } // the next one tries again
    }

    /// <summary>What would take the game's breath away is no letter.</summary>
    private bool IsPlausible(Mail? mail)
    {
        if (mail == null || !RewardsManager.IsPlausible(mail.Attachments, "a letter")) return false;
        string?[] lines = [mail.ID, mail.Header, mail.Link, mail.LinkLabel, mail.ShortcutData, mail.InboxIcon, mail.BodyImageReference?.URL, mail.BodyImageReference?.Key];
        // A missing line passes, and so does one of exactly 1000 characters.
        if (Array.TrueForAll(lines, line => line is not { Length: > LongestLine })) return true;
        _logger.Error("A letter with endless lines was refused.");
        return false;
    }

    private void MarkHere(Mail mail)
    {
        AppManagers.Analytics.LogEvent(new MailReadEvent().Configure(mail.ID, mail.Header, mail.HasAttachments));
        mail.MarkAsRead();
        var here = Get(mail.ID) ?? mail; // all may have been fetched anew while it was open
        if (here != mail) here.MarkAsRead();
        var isGone = mail.ReadStrategy == MailReadStrategy.DeleteAfterRead || mail is { ReadStrategy: MailReadStrategy.KeepUntilExpired, HasExpiration: false };
        // Removal goes by reference, so it must be the object in the list and not the one that the
        // caller holds.
        if (isGone) Mailbox.Remove(here);
        // MergeLocalMails asks for this mark through IsSeen; without it the letter would come back
        // unread with the next fetch.
        if (mail.MailSourceType == MailSourceType.Local) AppManagers.Profiles.Current.UISeen.AddSeenLocalMail(mail.ID!);
        OnMailUpdated.Raise();
    }

    /// <summary>Until then the backend gives the same again: whoever was interrupted loses nothing.</summary>
    private async Task Confirm(Mail mail, Task<bool> saved)
    {
        try
        {
            if (await saved) await _service.ReadMail(mail);
        }
        catch (Exception e) { _logger.Exception(e); }
    }

    private void MergeLocalMails()
    {
        var (now, profile) = (Now, AppManagers.Profiles.Current);
        foreach (var (key, entry) in GameDataManager.Instance.MailBox?.Entries ?? [])
        {
            // Key and ID of an entry may differ. MarkHere stores the ID, but a mark under the key
            // counts as well.
            var (isRead, hasEnd) = (IsSeen(key) || IsSeen(entry.ID), !entry.EndTime.IsEndless());
            if (entry.ReadStrategy == MailReadStrategy.DeleteAfterRead && isRead) continue;
            if (entry.ReadStrategy == MailReadStrategy.KeepUntilExpired && !hasEnd) continue;
            // An entry before its start is only observed, and its requirements aren't asked yet.
            // At exactly StartTime it counts as begun, at exactly EndTime as over.
            if (now < entry.StartTime) AppManagers.Scheduler.ObserveTimeSlot(entry.ID, now, entry.StartTime, entry.EndTime, profile, isGameDataTime: false);
            else if ((!hasEnd || now < entry.EndTime) && RequirementsFactory.Validate(entry.ReceiverRequirements, defaultValue: true))
            {
                Mailbox.Add(ToMail(entry, isRead));
                if (hasEnd) AppManagers.Scheduler.ObserveTimeSlot(entry.ID, now, entry.EndTime, entry.EndTime.AddSeconds(10), profile, isGameDataTime: false);
            }
        }
    }

    /// <summary>
    /// The attachments go into a new list, so adding or removing there leaves the array in the game
    /// data alone. Local as the source makes ClaimMail check the profile instead of the backend.
    /// </summary>
    private static Mail ToMail(MailBoxEntry entry, bool isRead) => new()
    {
        ID = entry.ID,
        Header = entry.Header,
        Body = entry.Body,
        Link = entry.Link,
        LinkLabel = entry.LinkLabel,
        ShortcutLocation = entry.ShortcutLocation,
        ShortcutData = entry.ShortcutData,
        InboxIcon = entry.InboxIcon,
        ReadStrategy = entry.ReadStrategy,
        IsRead = isRead,
        Sent = entry.StartTime,
        Expires = entry.EndTime,
        Attachments = [.. entry.Attachments],
        MailSourceType = MailSourceType.Local,
        BodyImageReference = string.IsNullOrEmpty(entry.BodyImageKey) && string.IsNullOrEmpty(entry.BodyImageUrl)
            ? null
            : new() { URL = entry.BodyImageUrl, Key = entry.BodyImageKey, Width = entry.BodyImageWidth, Height = entry.BodyImageHeight }
    };
}
