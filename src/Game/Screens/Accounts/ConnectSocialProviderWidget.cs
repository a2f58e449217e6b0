/*
 * Keeps the status of one provider and runs the change from connected to not connected and back. A
 * press goes through ConnectOrDisconnect to ChangeConnection, which picks the direction by the
 * status, gives rewards after a successful connection and raises Settled at the end.
 */
using MAVRO.Accounts.SignIn;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Accounts;

public enum SocialConnectionStatus { NotAvailable, NotConnected, Processing, Connected }

/// <summary>Connects the player with one account elsewhere, and lets go of it again. What it shows belongs to the widgets around it.</summary>
public sealed class ConnectSocialProviderWidget : Component
{
    [Authored] public SocialProviderID SocialProviderID { get; set; }

    /// <summary>A press has come to its end, whatever became of it.</summary>
    public event Action? Settled;

    /// <summary>As of the last <see cref="RefreshState"/>.</summary>
    public SocialConnectionStatus ConnectionStatus { get; private set; }

    public void RefreshState()
    {
        var provider = AppManagers.Auth.SocialIntegration.GetSocialProvider(SocialProviderID.ToAuthProvider());
        // A missing or disallowed provider and a missing network all give NotAvailable, even if
        // the account is linked.
        ConnectionStatus = provider is not { IsAllowed: true } || !AppCore.Network.IsAvailable ? SocialConnectionStatus.NotAvailable
            : AppManagers.Auth.IsConnectedToProvider(provider) ? SocialConnectionStatus.Connected
            : SocialConnectionStatus.NotConnected;
    }

    [Authored]
    public void ConnectOrDisconnect()
    {
        // A press while Processing or NotAvailable is dropped, and Settled isn't raised for it.
        if (ConnectionStatus is SocialConnectionStatus.NotConnected or SocialConnectionStatus.Connected) ChangeConnection().LetGo();
    }

    private async Task ChangeConnection()
    {
        ThinkingOverlay.Show();
        try
        {
            if (ConnectionStatus == SocialConnectionStatus.Connected) await DisconnectFromProvider();
            else if (await ConnectToProvider()) GiveProviderRewards();
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException("An account could not be connected, or let go", e);
            // The exception skipped the refresh after the await, so the status may still be
            // Processing; left so, it would block every later press.
            RefreshState();
        }
        finally { ThinkingOverlay.Hide(); }
        // Reached after a failure too, since the exception was caught, and only once the overlay
        // is hidden.
        Settled.Raise();
    }

    public async Task<bool> ConnectToProvider()
    {
        await Task.Yield();
        // Checked after the yield, because another call may have started meanwhile: of two in a
        // row, the first sets Processing and the second returns false, so no reward is given
        // twice.
        if (ConnectionStatus != SocialConnectionStatus.NotConnected) return false;
        ConnectionStatus = SocialConnectionStatus.Processing;
        var isConnected = await SocialProviderConnectionHelper.ConnectToSocialProvider(SocialProviderID.ToAuthProvider());
        RefreshState();
        return isConnected;
    }

    public async Task DisconnectFromProvider()
    {
        await Task.Yield();
        // The same check as for connecting: a second call finds Processing and leaves without
        // disconnecting again.
        if (ConnectionStatus != SocialConnectionStatus.Connected) return;
        ConnectionStatus = SocialConnectionStatus.Processing;
        await AppManagers.Auth.DisconnectProvider(SocialProviderID.ToAuthProvider(), CancellationToken.None);
        RefreshState();
    }

    public void GiveProviderRewards() => AppManagers.Rewards.GiveSocialProviderRewards(SocialProviderID.ToAuthProvider());
}
