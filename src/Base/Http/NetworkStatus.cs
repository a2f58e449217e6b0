namespace MAVRO.Base.Http;

/// <summary>How the device is connected.</summary>
public enum NetworkStatus
{
    /// <summary>Nothing is known yet. Counts as connected.</summary>
    Invalid = -1,
    NoConnection = 0,

    /// <summary>By wireless network or by cable.</summary>
    ConnectedToWIFI = 1,
    ConnectedToData = 2,
}
