using MAVRO.Base.Configuration;
using MAVRO.Platform.Backend;

namespace MAVRO.App.Network;

[Settings("mavro.network.connection.listener")]
[SettingsPresentation("NetworkConnectionListener Settings", "Configures settings used by the NetworkConnectionListener.")]
public sealed class NCListenerSettings : ISettingsMergable<NCListenerSettings>
{
    /// <summary>Anything that answers a GET with success and tells its time.</summary>
    public string PingHost = LocalBackend.AddressOf("ping");

    /// <summary>Kept for those who write these files: the port of <see cref="PingHost"/> is the one that counts.</summary>
    public int PingPort = 443;

    public float PingTimeoutInSeconds = 2;
    public float CheckIntervalInSeconds_NoConnection = 3;

    /// <summary>The first pause while the network is there. Each good answer makes it this much longer.</summary>
    public float MinCheckIntervalInSeconds_WithConnection = 3;
    public float MaxCheckIntervalInSeconds_WithConnection = 30;
    public float CheckInternetTaskDelayInSeconds = 0.5f;

    /// <summary>A check that somebody asks for also shortens the pauses again.</summary>
    public bool UserRequestedCheckResetsSystem = true;

    /// <summary>One lost ping says little: so long after it a second one decides.</summary>
    public float Offline_SecondInternetCheckDelaySeconds = 0.1f;

    public void MergeSettings(NCListenerSettings other)
    {
        if (!string.IsNullOrWhiteSpace(other.PingHost)) PingHost = other.PingHost;
        EnsurePingHostFormat();
        if (other.PingPort > 0) PingPort = other.PingPort;
        Take(ref PingTimeoutInSeconds, other.PingTimeoutInSeconds);
        Take(ref CheckIntervalInSeconds_NoConnection, other.CheckIntervalInSeconds_NoConnection);
        Take(ref MinCheckIntervalInSeconds_WithConnection, other.MinCheckIntervalInSeconds_WithConnection);
        Take(ref MaxCheckIntervalInSeconds_WithConnection, other.MaxCheckIntervalInSeconds_WithConnection);
        Take(ref CheckInternetTaskDelayInSeconds, other.CheckInternetTaskDelayInSeconds);
        UserRequestedCheckResetsSystem = other.UserRequestedCheckResetsSystem;
        Offline_SecondInternetCheckDelaySeconds = other.Offline_SecondInternetCheckDelaySeconds;
    }

    /// <summary>A bare name gets a scheme, also one like "httpd.example".</summary>
    public void EnsurePingHostFormat()
    {
        var hasScheme = PingHost.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || PingHost.StartsWith("https://", StringComparison.OrdinalIgnoreCase);
        if (!hasScheme) PingHost = "https://" + PingHost;
    }

    private static void Take(ref float own, float other)
    {
        if (other > 0) own = other;
    }
}
