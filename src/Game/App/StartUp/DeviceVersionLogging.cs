using MAVRO.Analytics.Events;
using MAVRO.App.Core;
using MAVRO.Engine.Device;

namespace MAVRO.App.StartUp;

/// <summary>Tells once for each version of the game what it runs on.</summary>
public static class DeviceVersionLogging
{
    private const string VersionKey = "deviceRating.GameVersion";

    public static void AttemptLog()
    {
        var preferences = Stage.Current.Part<Preferences>();
        if (preferences.GetText(VersionKey) == AppCore.Version) return;
        preferences.Set(VersionKey, AppCore.Version);
        preferences.Save();
        AppManagers.Analytics.LogEvent(new DeviceInfoEvent().Configure());
    }
}
