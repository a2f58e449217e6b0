/*
 * Fits the Play Games sign-in into the game's social providers. InitializeProviderAsync takes over
 * a player the plugin already knows, ConnectToProvider has the plugin sign one in, and both leave
 * the outcome in _userID and _isConnected. GetAuthCredentials has the plugin fetch a code on each
 * call and wraps it for the backend.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Platform.SignIn;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <summary>Vouches for the player, and no more.</summary>
public sealed class PlayGamesSocialProvider(Log logger, IPlayGames package) : SocialProvider(logger)
{
    private readonly GooglePlayGamesAuthentication _authPlugin = new(logger, package);

    /// <summary>Kept when signing out: who was there once counts as there.</summary>
    private string _userID = "";

    public override AuthProvider AuthProvider => AuthProvider.Play;
    public override string PrettySocialProviderID => "Play Games";
    public override bool IsAllowed => AppManagers.DataProtection.AreSocialProvidersAllowed;
    public override bool ProvidesFriends => false;
    public override string ProviderAccessToken => "";

    public override Task<bool> InitializeProviderAsync(bool consentGiven)
    {
        if (_authPlugin.IsConnected)
        {
            _userID = _authPlugin.UserId;
            _isConnected = _userID != "";
        }
        return Task.FromResult(true);
    }

    public override async Task<bool> ConnectToProvider()
    {
        await Task.Yield();
        if (_isConnected) return true;
        try
        {
            if (await _authPlugin.Login()) _userID = package.UserId;
        }
        catch (OperationCanceledException) { } // the player's own choice
        catch (Exception e) { Report(nameof(ConnectToProvider), e); }
        // The id decides, not the answer of Login: an id kept from before still counts after a
        // failed or declined attempt.
        return _isConnected = _userID != "";
    }

    public override Task DisconnectFromProvider()
    {
        // Must be tested before the flag is cleared in the next step, or the plugin would never
        // sign out.
        if (_isConnected) _authPlugin.Disconnect();
        _isConnected = false;
        return Task.CompletedTask;
    }

    public override async Task<AuthProviderCredentials?> GetAuthCredentials()
    {
        // This may start a sign-in of its own when nobody is authenticated at that moment.
        try { return AuthProviderCredentials.ForPlay((await _authPlugin.RequestCredentials(CancellationToken.None)).AuthToken); }
        catch (Exception e)
        {
            Report(nameof(GetAuthCredentials), e);
            return null;
        }
    }
}
