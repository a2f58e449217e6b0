/*
 * Signs a player in at Play Games and fetches codes with which a server can check them. The
 * constructor initializes the package and takes over a session that is already there. Login and
 * RequestCredentials both go through AuthenticateUserAsync and share a running sign-in through
 * _login; RequestCredentials then asks for a new code and keeps it in _credentials. Failures found
 * here pass through Fail, which logs them by kind before they are thrown. Nothing is locked, so
 * calls must come from one thread.
 */
using MAVRO.Base.Configuration;
using MAVRO.Base.Logging;
using MAVRO.Platform.SignIn;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <param name="AuthToken">Good for one use at our backend.</param>
public sealed record GooglePlayGamesCredentials(string UserID, string UserName, string AuthToken = "")
{
    /// <summary>
    /// Replaces the text a record generates for itself, which would print AuthToken wherever this
    /// object is logged.
    /// </summary>
    public override string ToString() => $"{nameof(GooglePlayGamesCredentials)} of {UserID}";
}

/// <summary>As whom the game presents itself to Play Games.</summary>
[Settings("mavro.google-play")]
public sealed class GameInfoSettings
{
    public string ApplicationID = "__APP_ID__", WebClientId = "__WEB_CLIENTID__", NearbyConnectionServiceId = "__NEARBY_SERVICE_ID__";
}

/// <summary>Signs players in at Play Games. It knows nothing of our own backend. Belongs to the main thread.</summary>
public sealed class GooglePlayGamesAuthentication
{
    private readonly Log _logger;
    private readonly IPlayGames _package;
    private GooglePlayGamesCredentials? _credentials;

    /// <summary>Whoever asks while another is being answered gets the same answer.</summary>
    private Task<SignInStatus>? _login;

    public GooglePlayGamesAuthentication(Log logger, IPlayGames package)
    {
        (_logger, _package) = (logger, package);
        var info = Settings.Fetch<GameInfoSettings>();
        package.Initialize(new(info.ApplicationID, info.WebClientId, info.NearbyConnectionServiceId), requestsServerAuthCode: true, forcesRefresh: false);
        // No code is asked for here, so AuthToken stays empty until RequestCredentials has run.
        if (package.IsAuthenticated) _credentials = new(package.UserId, package.UserName);
    }

    public bool IsConnected => _credentials != null;
    public string UserId => _credentials?.UserID ?? "";

    /// <summary>Asks the player, where nobody is signed in. Fails as cancelled where they decline.</summary>
    public async Task<bool> Login()
    {
        await Task.Yield();
        if (_package.IsAuthenticated) return true;
        switch (await AuthenticateUserAsync())
        {
            // Success alone isn't enough: the user's id and name are read only once the package
            // also says that somebody is authenticated.
            case SignInStatus.Success when _package.IsAuthenticated:
                _credentials = new(_package.UserId, _package.UserName);
                return true;
            case SignInStatus.Success: throw Fail(new GooglePlayAuthException("The authenticate call was successful but the localUser is not authenticated. This should not happen"));
            case SignInStatus.Canceled: throw Fail(new OperationCanceledException("User has cancelled the login flow."));
            case SignInStatus.NetworkError: throw Fail(new NetworkErrorException("SDK returned NetworkError."));
            case var status: throw Fail(new GooglePlayAuthException($"Login has failed with error: {status}"));
        }
    }

    /// <summary>Each time with a new code.</summary>
    public async Task<GooglePlayGamesCredentials> RequestCredentials(CancellationToken ct)
    {
        // The returned status is not looked at; IsAuthenticated decides afterwards. A player who
        // declines here therefore causes a GooglePlayAuthException, where Login would fail as
        // cancelled.
        if (!_package.IsAuthenticated) await AuthenticateUserAsync();
        ct.ThrowIfCancellationRequested();
        if (!_package.IsAuthenticated) throw Fail(new GooglePlayAuthException("User not logged in. Can't fetch credentials."));
        var code = new TaskCompletionSource<string>();
        _package.GetAnotherServerAuthCode(code.SetResult);
        var token = await code.Task;
        var credentials = _credentials = new(_package.UserId, _package.UserName, token);
        // The caller may have given up while the code was on its way. _credentials has the new
        // code by then all the same.
        ct.ThrowIfCancellationRequested();
        return credentials;
    }

    public void Disconnect()
    {
        _credentials = null;
        _package.SignOut();
    }

    private Task<SignInStatus> AuthenticateUserAsync()
    {
        // Only an unfinished attempt is shared; a finished one is replaced, so a later try asks
        // afresh. _login is set before Authenticate is called, so whoever asks during that call
        // joins the same attempt.
        if (_login is { IsCompleted: false }) return _login;
        var answer = new TaskCompletionSource<SignInStatus>();
        _login = answer.Task;
        _package.Authenticate(answer.SetResult);
        return _login;
    }

    private Exception Fail(Exception failure)
    {
        if (failure is OperationCanceledException) _logger.Info(failure.Message); // the player's own choice
        else _logger.Error(failure.Message);
        return failure;
    }
}
