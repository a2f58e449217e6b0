/*
 * Turns the system's network interfaces into one NetworkStatus, and hands it to a callback at the
 * start and after each change of address, until ShutDown. Look keeps no state and can be asked
 * without an instance.
 */
using System.Net.NetworkInformation;
using MAVRO.Base.Http;

namespace MAVRO.App.Network;

/// <summary>Hears from the system how the device is connected, on any thread.</summary>
public sealed class NCListenerPlugin
{
    private readonly Action<NetworkStatus> _onReceiveNetworkStatus;

    public NCListenerPlugin(Action<NetworkStatus> onReceiveNetworkStatus)
    {
        _onReceiveNetworkStatus = onReceiveNetworkStatus;
        NetworkChange.NetworkAddressChanged += Report;
        // The event tells only of changes, so the first state is reported here: the callback runs
        // before the constructor returns.
        Report(null, EventArgs.Empty);
    }

    /// <summary>
    /// The event is static and keeps this object alive until it is removed.
    /// </summary>
    public void ShutDown() => NetworkChange.NetworkAddressChanged -= Report;

    /// <summary>How the device is connected right now.</summary>
    public static NetworkStatus Look()
    {
        try
        {
            var ways = NetworkInterface.GetAllNetworkInterfaces()
                .Where(way => way.OperationalStatus == OperationalStatus.Up)
                .Select(way => way.NetworkInterfaceType)
                .Where(type => type is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel))
                .ToList();
            if (ways.Count == 0) return NetworkStatus.NoConnection;
            // One way that is not mobile, a cable too, makes it ConnectedToWIFI.
            var isMobile = ways.TrueForAll(type => type is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2);
            return isMobile ? NetworkStatus.ConnectedToData : NetworkStatus.ConnectedToWIFI;
        }
        catch (NetworkInformationException)
        {
            return NetworkStatus.Invalid; // the pings will tell
        }
    }

    private void Report(object? sender, EventArgs e) => _onReceiveNetworkStatus(Look());
}
