/*
 * Fits the Facebook sign-in to the common SocialProvider contract, turning exceptions into false
 * or null. FacebookAuthentication runs the login and remembers the credentials, while this class
 * keeps the _isConnected flag and reads the current token straight from the SDK.
 * InitializeProviderAsync comes first: until the SDK is initialized, ConnectToProvider gives false
 * without asking the player.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Platform.SignIn;

namespace MAVRO.Accounts.SignIn;

/// <summary>Brings the player's friends along.</summary>
public sealed class FacebookSocialProvider(Log logger, IFacebookSdk sdk) : SocialProvider(logger)
{
    private readonly FacebookAuthentication _authPlugin = new(logger, sdk);

    private static string[] FacebookSDKNeededPermissions { get; } = ["public_profile", "user_friends"];

    public override AuthProvider AuthProvider => AuthProvider.Facebook;

    /// <summary>Ours: players meet it as that everywhere.</summary>
    public override string PrettySocialProviderID => AppManagers.Localization.GetString("ui.cloudSave.service");
    public override bool IsAllowed => AppManagers.DataProtection.AreSocialProvidersAllowed;
    public override bool ProvidesFriends => true;
    public override string ProviderAccessToken => sdk.CurrentAccessToken?.TokenString ?? "";

    private bool HasToken => ProviderAccessToken != "";

    public override async Task<bool> InitializeProviderAsync(bool consentGiven)
    {
        try
        {
            var isReady = await _authPlugin.Init(consentGiven);
            // Ready is not the same as connected: the result is true for an SDK that started with
            // nobody signed in, and only a login with a token sets the flag.
            if (!isReady) _logger.Warning($"Attempt to init Facebook failed. ConsentGiven: {consentGiven}");
            else if (sdk.IsLoggedIn && HasToken) _isConnected = true;
            return isReady;
        }
        catch (Exception e)
        {
            Report(nameof(InitializeProviderAsync), e);
            return _isConnected = false;
        }
    }

    public override async Task<bool> ConnectToProvider()
    {
        await Task.Yield();
        if (!sdk.IsInitialized) return _isConnected = false;
        if (sdk.IsLoggedIn && HasToken) return _isConnected = true;
        try
        {
            await _authPlugin.RequestCredentials(FacebookSDKNeededPermissions, CancellationToken.None);
            // The plugin may answer from credentials it remembers without looking at the SDK, so
            // the SDK's own state decides here.
            return _isConnected = sdk.IsLoggedIn && HasToken;
        }
        catch (Exception e)
        {
            // A player who declines has made a choice, which is no failure to report.
            if (e is not OperationCanceledException) Report(nameof(ConnectToProvider), e);
            // Signed in without a token helps nobody: the next attempt starts afresh.
            if (e is FacebookAuthException && sdk is { IsInitialized: true, IsLoggedIn: true, CurrentAccessToken: null }) sdk.LogOut();
            return _isConnected = false;
        }
    }

    public override Task DisconnectFromProvider()
    {
        if (_isConnected && sdk is { IsInitialized: true, IsLoggedIn: true })
        {
            _authPlugin.Disconnect();
            _isConnected = false;
        }
        return Task.CompletedTask;
    }

    public override async Task<AuthProviderCredentials?> GetAuthCredentials()
    {
        try
        {
            // Returns the remembered credentials where there are any; otherwise this can open the
            // login for the player.
            var given = await _authPlugin.RequestCredentials(FacebookSDKNeededPermissions, CancellationToken.None);
            return AuthProviderCredentials.ForFacebook(given.AuthToken);
        }
        catch (Exception e)
        {
            Report(nameof(GetAuthCredentials), e);
            return null;
        }
    }

    /// <summary>
    /// The flag alone is not enough: the token is read anew at each call, so the answer turns false
    /// as soon as the SDK has none, even though nobody reset the flag.
    /// </summary>
    public override bool IsConnected() => _isConnected && HasToken;
}
