using System.Net.NetworkInformation;

namespace MAVRO.Engine.Device;

/// <summary>How the device is connected. Whether the internet answers is another question.</summary>
public enum ConnectionKind { None, Local, Mobile }

/// <summary>Tells how the device is connected, on any thread.</summary>
public static class Connection
{
    private static ConnectionKind? _pretended;
    private static ConnectionKind _last = Read();

    static Connection() => NetworkChange.NetworkAddressChanged += (_, _) => Tell();

    /// <summary>Raised on whatever thread hears of it first.</summary>
    public static event Action<ConnectionKind>? Changed;

    public static ConnectionKind Kind => _pretended ?? Read();

    /// <summary>For tests, and for trying a program without a network. None: the truth again.</summary>
    public static void Pretend(ConnectionKind? kind)
    {
        _pretended = kind;
        Tell();
    }

    private static void Tell()
    {
        var now = Kind;
        if (now == _last) return;
        _last = now;
        Changed?.Invoke(now);
    }

    private static ConnectionKind Read()
    {
        try
        {
            var kind = ConnectionKind.None;
            foreach (var way in NetworkInterface.GetAllNetworkInterfaces())
            {
                if (way.OperationalStatus != OperationalStatus.Up || way.NetworkInterfaceType is NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel) continue;
                if (way.NetworkInterfaceType is not (NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2)) return ConnectionKind.Local;
                kind = ConnectionKind.Mobile;
            }
            return kind;
        }
        catch (NetworkInformationException)
        {
            return ConnectionKind.Local; // nobody can tell: then whoever asks the internet finds out
        }
    }
}
