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
    private Journal _journal = new();

    public IAdMediation Ads { get; set; } = null!;
    public IAdvertisingId AdvertisingId { get; set; } = new NoAdvertisingId();
    public IStorePackage Store { get; set; } = null!;
    public IFacebookSdk Facebook { get; set; } = null!;
    public IPlayGames PlayGames { get; set; } = null!;
    public IAttributionService Attribution { get; set; } = null!;
    public IReportingService Reporting { get; set; } = null!;
    public IRemoteSettings RemoteSettings { get; set; } = new LocalSettings();
    public ILocalNotifications Notifications { get; set; } = null!;

    /// <summary>Has what the local services note kept in a file. To call before they are handed out.</summary>
    public void KeepJournal(string file)
    {
        _journal = new(file);
        (Attribution, Reporting) = (new LocalAttribution(_journal), new LocalReporting(_journal));
    }

    protected override void Attach(Stage stage)
    {
        (Ads, Store) = (new LocalAds(stage), new LocalStore(stage));
        (Facebook, PlayGames) = (new LocalFacebook(stage), new LocalPlayGames(stage));
        (Attribution, Reporting) = (new LocalAttribution(_journal), new LocalReporting(_journal));
        Notifications = new DesktopNotifications(stage, "Vantor");
    }

    protected override void Detach() => _journal.Dispose();
}
