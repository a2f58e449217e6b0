using MAVRO.Engine;
using MAVRO.Platform.Ads;
using MAVRO.Platform.Attribution;
using MAVRO.Platform.Notifications;
using MAVRO.Platform.Reporting;
using MAVRO.Platform.SignIn;
using MAVRO.Platform.Store;

namespace MAVRO.Platform;

/// <summary>The services outside the program. All are local ones until a build, or a test, puts others in their place.</summary>
public sealed class PlatformServices : StagePart
{
    private Journal _journal = null!;

    public IAdMediation Ads { get; set; } = null!;
    public IAdvertisingId AdvertisingId { get; set; } = new NoAdvertisingId();
    public IAdNetworks AdNetworks { get; set; } = new NoAdNetworks();

    /// <summary>None: nothing is sold for real money. To try that out, put a <see cref="LocalStore"/> here.</summary>
    public IStorePackage? Store { get; set; }
    public IFacebookSdk Facebook { get; set; } = null!;
    public IPlayGames PlayGames { get; set; } = null!;
    public IAttributionService Attribution { get; set; } = null!;
    public IAnalyticsService Analytics { get; set; } = null!;
    public ICrashReportService CrashReports { get; set; } = null!;
    public IRemoteSettings RemoteSettings { get; set; } = new LocalSettings();
    public ILocalNotifications Notifications { get; set; } = null!;

    /// <summary>Lets the local services reach this machine: what they are told is noted in a file of this folder, and reminders appear on the desktop. To call before they are handed out.</summary>
    public void Open(string folder)
    {
        UseJournal(new(Path.Combine(folder, "reports.jsonl")));
        if (Notifications is DesktopNotifications notifications) notifications.Show = DesktopNotifications.ShowOnDesktop;
    }

    protected override void Attach(Stage stage)
    {
        Ads = new LocalAds(stage);
        (Facebook, PlayGames) = (new LocalFacebook(stage), new LocalPlayGames(stage));
        Notifications = new DesktopNotifications(stage);
        UseJournal(new());
    }

    protected override void Detach() => _journal.Dispose();

    private void UseJournal(Journal journal)
    {
        _journal = journal;
        var reporting = new LocalReporting(journal);
        (Attribution, Analytics, CrashReports) = (new LocalAttribution(journal), reporting, reporting);
    }
}
