/*
 * Counts the time without a network and shows the offline warning once it reaches the threshold.
 */
using MAVRO.App.Core;
using MAVRO.Base.Clocks;
using MAVRO.Screens.Banners;

namespace MAVRO.Screens.Home;

/// <summary>Says once that the network is gone, when it has been for a while.</summary>
public sealed class MainMenuConnectionHelper : Component
{
    [Authored] private float _offlineTimeThreshold = 6;

    private float _offlineTime;
    private bool _lastConnectedStatus, _hasNotifiedOffline;

    protected override void OnUpdate()
    {
        var isConnected = AppCore.Network.IsAvailable;
        // Any change of status starts the count afresh: with a threshold of 6, four seconds
        // offline, a short return and four more offline give no warning.
        if (isConnected != _lastConnectedStatus) (_lastConnectedStatus, _offlineTime, _hasNotifiedOffline) = (isConnected, 0, false);
        if (isConnected || _hasNotifiedOffline) return;
        _offlineTime += VantorTime.unscaledDeltaTime;
        if (_offlineTime < _offlineTimeThreshold) return;
        _hasNotifiedOffline = true;
        UserWarningDropdown.TellOffline();
    }
}
