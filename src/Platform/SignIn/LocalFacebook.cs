/*
 * Answers through a LocalAccount, which remembers the player between starts and delivers callbacks
 * in a later frame. Until Initialize has taken effect there, IsLoggedIn is false and the token
 * null, even for a remembered player.
 */
using MAVRO.Engine;

namespace MAVRO.Platform.SignIn;

/// <summary>Signs in with an account on this computer.</summary>
public sealed class LocalFacebook(Stage stage) : IFacebookSdk
{
    private readonly LocalAccount _account = new(stage, "The Kite Post");
    private FacebookToken? _token;

    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn => IsInitialized && _account.IsSignedIn;
    /// <summary>
    /// MakeToken differs at each call, so the first one is kept and handed out until LogOut.
    /// </summary>
    public FacebookToken? CurrentAccessToken => IsLoggedIn ? _token ??= new(_account.UserId, _account.MakeToken()) : null;

    public void Initialize(Action done) => _account.Later(() =>
    {
        IsInitialized = true;
        done();
    });

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLoginResult> done) => _account.SignIn(isSignedIn => done(new(!isSignedIn)));

    public void LogOut()
    {
        _account.SignOut();
        _token = null;
    }

    public void SetDataProcessingOptions(IReadOnlyList<string> options, int country = 0, int state = 0) { } // no data is processed
}
