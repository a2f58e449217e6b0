/*
 * Offers Amazon as a SocialProvider on top of an AmazonAuthentication, which the caller may
 * supply. A successful request stores the token and sets _isConnected together; from then on
 * ConnectToProvider answers true without asking again. With the default plugin each attempt ends
 * in a logged error and false.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Logging;

namespace MAVRO.Accounts.SignIn.Unregistered;

public sealed class AmazonSocialProvider(Log logger, AmazonAuthentication? plugin = null) : SocialProvider(logger)
{
    private readonly AmazonAuthentication _authPlugin = plugin ?? new(logger);
    private string _authToken = "";

    public override AuthProvider AuthProvider => AuthProvider.Amazon;
    public override string PrettySocialProviderID => "Login with Amazon";
    public override bool IsAllowed => AppManagers.DataProtection.AreSocialProvidersAllowed;
    public override bool ProvidesFriends => false;
    public override string ProviderAccessToken => _authToken;

    public override Task<bool> InitializeProviderAsync(bool consentGiven) => Task.FromResult(true);

    public override async Task<bool> ConnectToProvider()
    {
        await Task.Yield();
        if (_isConnected) return true;
        try
        {
            // A null answer changes nothing, so the method then returns false.
            if (await _authPlugin.RequestCredentials(CancellationToken.None) is { } given) (_authToken, _isConnected) = (given.AuthToken, true);
        }
        catch (OperationCanceledException) { _isConnected = false; }
        catch (Exception e) { _logger.Error($"We had an exception in the amazon login flow: {e.Message}"); }
        return _isConnected;
    }

    /// <summary>The token stays good here: the player may link the account again without signing in.</summary>
    public override Task DisconnectFromProvider()
    {
        // The default plugin throws on Disconnect, but it never lets the flag become true, so it
        // isn't called then.
        if (_isConnected) _authPlugin.Disconnect();
        return Task.CompletedTask;
    }

    /// <summary>
    /// The token decides, not the flag: before the first successful sign-in it is empty and the
    /// result is null.
    /// </summary>
    public override Task<AuthProviderCredentials?> GetAuthCredentials() => Task.FromResult(_authToken.Length > 0 ? AuthProviderCredentials.ForAmazon(_authToken) : null);
}
