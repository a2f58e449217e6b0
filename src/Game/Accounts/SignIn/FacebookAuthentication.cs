using MAVRO.Base.Logging;
using MAVRO.Platform.SignIn;

namespace MAVRO.Accounts.SignIn;

public sealed class FacebookCredentials
{
    public string UserID = "", AuthToken = "";
}

/// <summary>Signs players in at Facebook and remembers the proof. It knows nothing of our own backend. Belongs to the main thread.</summary>
public sealed class FacebookAuthentication(Log logger, IFacebookSdk sdk)
{
    private FacebookCredentials _credentials = new();

    public bool IsConnected => _credentials.AuthToken != "";

    /// <summary>Whoever signed in at an earlier start still is.</summary>
    public async Task<bool> Init(bool hasUserConsent)
    {
        if (sdk.IsInitialized)
        {
            await Task.Yield();
            logger.Warning("Init called but Facebook SDK already initialized. Setting consent only.");
        }
        else
        {
            var done = new TaskCompletionSource();
            sdk.Initialize(done.SetResult);
            await done.Task;
        }
        SetConsent(hasUserConsent);
        if (sdk is { IsInitialized: true, IsLoggedIn: true, CurrentAccessToken: { } token }) Take(token);
        return sdk.IsInitialized;
    }

    /// <summary>Asks the player, where nobody is signed in. Fails as cancelled where they decline.</summary>
    public async Task<FacebookCredentials> RequestCredentials(IReadOnlyList<string> permissions, CancellationToken ct)
    {
        if (IsConnected)
        {
            await Task.Yield();
            ct.ThrowIfCancellationRequested();
            return _credentials;
        }
        if (!sdk.IsInitialized) throw Fail("Facebook SDK is not initialized. Please call the async Init function.");
        if (!sdk.IsLoggedIn) await LogIn(permissions);
        ct.ThrowIfCancellationRequested();
        if (!sdk.IsLoggedIn) throw Fail("There was an error in the Facebook SDK login call.");
        Take(sdk.CurrentAccessToken ?? throw Fail("Facebook SDK logged in but AccessToken is null"));
        return _credentials;
    }

    public void Disconnect()
    {
        _credentials = new();
        if (sdk is { IsInitialized: true, IsLoggedIn: true }) sdk.LogOut();
    }

    /// <summary>Without consent the data is processed as the strictest law of the United States wants it.</summary>
    public void SetConsent(bool consentGiven)
    {
        if (consentGiven) sdk.SetDataProcessingOptions([]);
        else sdk.SetDataProcessingOptions(["LDU"], country: 1, state: 1000);
    }

    private async Task LogIn(IReadOnlyList<string> permissions)
    {
        var answer = new TaskCompletionSource<FacebookLoginResult>();
        sdk.LogInWithReadPermissions(permissions, answer.SetResult);
        var result = await answer.Task;
        if (result.IsCancelled)
        {
            logger.Info("Facebook Login Canceled: " + result.Error);
            throw new OperationCanceledException("Facebook Login Canceled: " + result.Error);
        }
        if (result.Error == "") return;
        var failure = Fail("Facebook SDK Error: " + result.Error); // and no more than the text: the rest may hold the token
        throw result.Error.Contains("CONNECTION_FAILURE") || result.Error.Contains("CONNECT_FAILURE") ? new NetworkErrorException(result.Error) : failure;
    }

    private void Take(FacebookToken token) => (_credentials.UserID, _credentials.AuthToken) = (token.UserId, token.TokenString);

    private FacebookAuthException Fail(string message)
    {
        logger.Error(message);
        return new(message);
    }
}
