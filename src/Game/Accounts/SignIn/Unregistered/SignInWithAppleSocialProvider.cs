/*
 * Keeps a player's Apple user id and token across starts and connects with them. The id lies in
 * the preferences and the token in the secrets storage; SetUserIdAndToken writes both together
 * with the fields, so that memory and storage agree. InitializeProviderAsync loads the pair, and
 * ValidateCredentials checks it with Apple and sets _isConnected. ConnectToProvider validates
 * first and asks for new credentials only if that leaves no complete pair.
 */
using System.Text;
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Engine.Device;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <param name="secrets">Where only the player can look.</param>
public sealed class SignInWithAppleSocialProvider(Log logger, FileStorage secrets, AppleSignInAuthentication? plugin = null) : SocialProvider(logger)
{
    public const string UserIDKey = "SignInWithAppleUserID", TokenKey = "SignInWithAppleUserToken";

    private readonly AppleSignInAuthentication _authPlugin = plugin ?? new(logger);
    private readonly Preferences _preferences = Stage.Current.Part<Preferences>();
    private string _userID = "", _idToken = "";

    public override AuthProvider AuthProvider => AuthProvider.Apple;
    public override string PrettySocialProviderID => "Apple";
    public override bool IsAllowed => AppManagers.DataProtection.AreSocialProvidersAllowed;
    public override bool ProvidesFriends => false;
    public override string ProviderAccessToken => _idToken;

    private bool HasBoth => _userID.Length > 0 && _idToken.Length > 0;

    public override async Task<bool> InitializeProviderAsync(bool consentGiven)
    {
        _userID = _preferences.GetText(UserIDKey);
        // A token found in the preferences is moved: the call writes it to the secrets and deletes
        // it here, so the next start takes the other branch.
        if (_preferences.GetText(TokenKey) is { Length: > 0 } open) SetUserIdAndToken(_userID, open); // older games left it where all could read it
        else _idToken = ReadToken();
        await ValidateCredentials();
        return true;
    }

    /// <summary>The player may have taken it back meanwhile.</summary>
    public async Task ValidateCredentials()
    {
        await Task.Yield();
        try
        {
            // HasBoth comes first, so Apple is not asked about half a pair. Revoked and NotFound
            // both clear it.
            if (HasBoth && await _authPlugin.GetCredentialsState(_userID, CancellationToken.None) != AppleUserCredentialState.Authorized)
                SetUserIdAndToken("", "");
        }
        catch (Exception e)
        {
            // A check that ends in an exception counts as a refusal, so the stored pair goes as
            // well. Cancellation does the same and is only kept out of the log.
            SetUserIdAndToken("", "");
            if (e is not OperationCanceledException) _logger.Exception(e);
        }
        _isConnected = HasBoth;
    }

    public override async Task<bool> ConnectToProvider()
    {
        await ValidateCredentials();
        if (_isConnected) return true;
        try
        {
            // Reached only without a complete pair, so an unavailable plugin or a null answer
            // makes the method return false.
            if (_authPlugin.IsAvailable && await _authPlugin.RequestCredentials(CancellationToken.None) is { } given)
                SetUserIdAndToken(given.UserId, given.Token);
        }
        catch (OperationCanceledException) { SetUserIdAndToken("", ""); }
        catch (Exception e)
        {
            _logger.Error($"We had an exception in the AppleSignIn login flow: {e.Message}");
            _logger.Exception(e);
        }
        return _isConnected = HasBoth;
    }

    public void SetUserIdAndToken(string userID, string token)
    {
        (_userID, _idToken) = (userID, token);
        _preferences.Set(UserIDKey, userID);
        // Deleted on each call: InitializeProviderAsync prefers a token in the preferences, so one
        // left behind would replace the newer one at the next start.
        _preferences.Delete(TokenKey);
        _preferences.Save();
        // An empty token removes the entry, and ReadToken then returns an empty text.
        if (token.Length == 0) secrets.Delete(TokenKey);
        else secrets.WriteTransactional(TokenKey, new MemoryStream(Encoding.UTF8.GetBytes(token)));
    }

    public override Task DisconnectFromProvider() => Task.CompletedTask;
    public override Task<AuthProviderCredentials?> GetAuthCredentials() => Task.FromResult(HasBoth ? AuthProviderCredentials.ForApple(_idToken) : null);

    private string ReadToken()
    {
        if (!secrets.Exists(TokenKey)) return "";
        using var reader = new StreamReader(secrets.ReadStream(TokenKey));
        return reader.ReadToEnd();
    }
}
