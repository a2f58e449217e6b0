/*
 * Holds the one object through which the game reaches language, storage, network, time, dialogs
 * and store pages. The first use of Instance, or of Time or Network, builds it, and the
 * constructor tells the crash reports about platform, region and language. Initialize comes later,
 * since it needs a scene object to carry the life cycle; it then starts the clock, the network and
 * the memory watch. From there on, changes of the network update the crash reports and, where the
 * server's time is known, the clock.
 */
using System.Globalization;
using System.Reflection;
using MAVRO.App.Network;
using MAVRO.Base.Clocks;
using MAVRO.Base.Files;
using MAVRO.Base.Logging;
using MAVRO.Content;

namespace MAVRO.App.Core;

/// <summary>What the game asks of the device it runs on. Lives as long as the program.</summary>
public sealed class AppCore
{
    public const bool EncryptionSupported = true;
    public const string Platform = "google";

    /// <summary>
    /// Lazy because static initialisers run from top to bottom: an instance made right here would
    /// hand Version to AppNetwork while it is still null.
    /// </summary>
    private static readonly Lazy<AppCore> _instance = new(() => new AppCore());
    private readonly AppTime _time = new();
    private readonly AppNetwork _network = new(Version);
    private readonly AppMemory _memory = new();

    private AppCore()
    {
        Language = new(CultureInfo.CurrentUICulture.Name, CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, Region());
        // Passes the method, not its result, so the disk is measured anew each time somebody asks.
        StorageSpace = new(FreeMegabytes);
        CrashReportWrapper.SetPlatform(Platform);
        CrashReportWrapper.SetRegion(Language.DeviceRegion);
        // Added before Initialize starts the network, so that a change during the start is heard
        // too.
        _network.OnChanged.Add(_ => OnNetworkChanged());
        CrashReportWrapper.SetLanguage(Language.DeviceCultureInfo.Name.ToLowerInvariant());
    }

    public static AppCore Instance => _instance.Value;

    /// <summary>Where authors write: the folder with all content.</summary>
    public static string DataPath { get => field ?? GameContent.Folder; set; }
    public static string DeviceName { get; } = Environment.MachineName;
    /// <summary>
    /// Drops what follows a plus sign: 1.4.2+abc becomes 1.4.2.
    /// </summary>
    public static string Version { get; } = typeof(AppCore).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+')[0];
    public static AppTime Time => Instance._time;
    public static AppNetwork Network => Instance._network;

    public AppLanguage Language { get; }
    public AppStorageSpace StorageSpace { get; }
    public AppNativeDialog NativeDialog { get; } = new();
    public AppNativeStoreManager NativeStoreManager { get; } = new();
    public AppUserAttribution UserAttribution { get; } = new();

    /// <summary>None before <see cref="Initialize"/>.</summary>
    public AppLifeCycle? LifeCycle { get; private set; }

    /// <param name="survivor">An object that outlives all scenes.</param>
    public void Initialize(SceneObject survivor)
    {
        // Comes first, as the memory watch below needs it to unsubscribe on quitting.
        LifeCycle = survivor.Add<AppLifeCycle>();
        _time.Initialize();
        _network.Initialize();
        _memory.Initialize(LifeCycle);
    }

    private void OnNetworkChanged()
    {
        CrashReportWrapper.SetNetworkType(_network.CurrentNetworkStatus);
        if (_network.HasServerTime) _time.SetServerTime(_network.ServerTime.ToLocalTime()); // as all dates of the game
    }

    private static string Region()
    {
        if (CultureInfo.CurrentCulture.Equals(CultureInfo.InvariantCulture)) return AppLanguage.FallbackRegion; // its region is no country
        try { return RegionInfo.CurrentRegion.TwoLetterISORegionName; }
        catch (Exception e) when (e is ArgumentException or CultureNotFoundException)
        {
            CrashReportWrapper.LogVantorException("Error when trying to fetch locale", e);
            return AppLanguage.FallbackRegion;
        }
    }

    private static long FreeMegabytes()
    {
        Directory.CreateDirectory(AppFolders.Persistent);
        // Whole megabytes, rounded down: 3000000 bytes give 2. AppStorageSpace multiplies by the
        // same 1048576 to get bytes again, so both numbers must change together.
        return new DriveInfo(AppFolders.Persistent).AvailableFreeSpace / 1048576;
    }
}
