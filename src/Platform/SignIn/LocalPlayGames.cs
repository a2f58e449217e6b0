/*
 * Answers the game's sign-in calls from one LocalAccount, whose state decides every reply: both
 * kinds of callback run through that account, by way of Later or SignIn.
 */
using MAVRO.Engine;

namespace MAVRO.Platform.SignIn;

/// <summary>Signs in with an account on this computer.</summary>
public sealed class LocalPlayGames(Stage stage) : IPlayGames
{
    private readonly LocalAccount _account = new(stage, "Play Games");

    public bool IsAuthenticated => _account.IsSignedIn;
    public string UserId => _account.UserId;
    public string UserName => IsAuthenticated ? "Player" : "";

    /// <summary>
    /// Does nothing: the account already exists from construction, and no argument changes it.
    /// </summary>
    public void Initialize(PlayGamesApp app, bool requestsServerAuthCode, bool forcesRefresh) { }

    public void Authenticate(Action<SignInStatus> done)
    {
        if (IsAuthenticated) _account.Later(() => done(SignInStatus.Success));
        else _account.SignIn(isSignedIn => done(isSignedIn ? SignInStatus.Success : SignInStatus.Canceled));
    }

    /// <summary>
    /// Whether the player is signed in is checked when the callback runs, not when it is asked for.
    /// </summary>
    public void GetAnotherServerAuthCode(Action<string> done) => _account.Later(() => done(IsAuthenticated ? _account.MakeToken() : ""));
    public void SignOut() => _account.SignOut();
}
