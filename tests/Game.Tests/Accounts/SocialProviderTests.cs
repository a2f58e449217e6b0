/*
 * Drives the sign-in providers from connecting to signing out on a headless Stage, with a
 * temporary folder for preferences and tokens. A provider's tasks can need frames or a pressed
 * button to complete, so the tests pass them to Finish, which runs the stage until the task is
 * done and answers the local card on the way. Apple and Club replace the platform's own services
 * with fixed answers. Stage and folder belong to one test and go in Dispose.
 */
using MAVRO.Accounts.Auth;
using MAVRO.Accounts.SignIn;
using MAVRO.Accounts.SignIn.Unregistered;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Engine.Device;
using MAVRO.Platform;
using MAVRO.Platform.Overlay;
using MAVRO.Platform.SignIn;

namespace MAVRO.Game.Tests.Accounts;

/// <summary>The player answers the sign-in that is built in.</summary>
public sealed class SocialProviderTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-sign-in-").FullName;

    /// <summary>
    /// The stage goes first, because its Preferences may have been opened on a file in the folder
    /// that is deleted next.
    /// </summary>
    public void Dispose()
    {
        _stage.Dispose();
        Directory.Delete(_folder, true);
    }

    [Theory]
    [InlineData("facebook")]
    [InlineData("play")]
    public void Players_sign_in_decline_and_sign_out(string name)
    {
        var services = _stage.Part<PlatformServices>();
        SocialProvider provider = name == "play" ? new PlayGamesSocialProvider(Log.Null, services.PlayGames) : new FacebookSocialProvider(Log.Null, services.Facebook);
        Assert.True(Finish(provider.InitializeProviderAsync(consentGiven: true)));
        // Button 1 declines and button 0 accepts. Declining comes first, so the second attempt
        // also shows that a refusal does not bar a later sign-in.
        Assert.False(Finish(provider.ConnectToProvider(), answer: 1));
        Assert.True(Finish(provider.ConnectToProvider(), answer: 0));
        var credentials = Finish(provider.GetAuthCredentials())!;
        Assert.Equal((AuthProvider)name, credentials.Provider);
        Assert.StartsWith("local-", (string)credentials.Parameters.Values.Single());
        // Disconnecting gives a plain Task without a result, while Finish needs a Task<T>, hence
        // the wrapper.
        Finish(Wait(provider.DisconnectFromProvider()));
        Assert.False(provider.IsConnected());
    }

    [Theory]
    [InlineData("apple")]
    [InlineData("gamecenter")]
    [InlineData("amazon")]
    public void Who_is_not_offered_refuses(string name)
    {
        SocialProvider provider = name switch
        {
            "apple" => new SignInWithAppleSocialProvider(Log.Null, new(_folder)),
            "gamecenter" => new GameCenterSocialProvider(Log.Null),
            _ => new AmazonSocialProvider(Log.Null)
        };
        Assert.Equal((AuthProvider)name, provider.AuthProvider);
        Assert.True(Finish(provider.InitializeProviderAsync(consentGiven: true)));
        // No answer is given here, so a provider that put up a card would use up the frames of
        // Finish and fail the test. Refusing has to happen without asking the player.
        Assert.False(Finish(provider.ConnectToProvider()));
        Assert.Null(Finish(provider.GetAuthCredentials()));
    }

    [Fact]
    public void A_club_tells_whom_it_knows()
    {
        var provider = new GameCenterSocialProvider(Log.Null, club: new Club());
        Assert.True(Finish(provider.LoadFriendsAsync()));
        Assert.Equal("Suvi", Finish(provider.LoadUserAsync("suvi", default))!.Name);
        Assert.Null(Finish(provider.LoadUserAsync("nobody", default)));
        // Finish is left out on purpose: reading Result of a cancelled task throws, and the task
        // must already be cancelled when it is returned.
        Assert.True(provider.LoadUserAsync("suvi", new(canceled: true)).IsCanceled);
    }

    /// <summary>Their token lies where only the player can look, also that of an older game.</summary>
    [Theory]
    [InlineData(AppleUserCredentialState.Authorized, true)]
    [InlineData(AppleUserCredentialState.Revoked, false)]
    public void Who_takes_a_sign_in_back_is_signed_out_at_the_next_start(AppleUserCredentialState state, bool isConnected)
    {
        var (preferences, secrets) = (_stage.Part<Preferences>(), new FileStorage(_folder));
        preferences.Open(Path.Combine(_folder, "preferences.json"));
        // User and token are put in the open preferences, where an older game left them. The first
        // start has to take them from there.
        preferences.Set(SignInWithAppleSocialProvider.UserIDKey, "me");
        preferences.Set(SignInWithAppleSocialProvider.TokenKey, "secret");
        // Two rounds with a new provider stand for two starts. The first moves the token out of
        // the preferences, the second must find it in the secret storage, or still find nothing if
        // it was revoked.
        for (var start = 0; start < 2; start++)
        {
            var provider = new SignInWithAppleSocialProvider(Log.Null, secrets, new Apple(state));
            Finish(provider.InitializeProviderAsync(consentGiven: true));
            Assert.Equal((isConnected, isConnected ? "secret" : ""), (provider.IsConnected(), provider.ProviderAccessToken));
        }
        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(_folder, "preferences.json")));
        Assert.Equal(isConnected, secrets.Exists(SignInWithAppleSocialProvider.TokenKey));
    }

    private static async Task<bool> Wait(Task task)
    {
        await task;
        return true;
    }

    /// <param name="answer">The button that the player presses when asked.</param>
    private T Finish<T>(Task<T> task, int? answer = null)
    {
        // Gives up after 600 frames of 1/60 s, which is ten seconds of game time.
        for (var i = 0; !task.IsCompleted && i < 600; i++)
        {
            _stage.RunFrame(1 / 60f);
            // The card may appear some frames after the call, so it is looked for after each
            // frame. Clearing the answer makes sure that only one card is pressed.
            if (answer is { } button && _stage.Part<LocalOverlay>().Card is { } card)
            {
                card.Press(button);
                answer = null;
            }
        }
        // Checked before Result is read: on an unfinished task Result would block this thread, and
        // no more frames would run to finish it.
        Assert.True(task.IsCompleted);
        return task.Result;
    }

    private sealed class Apple(AppleUserCredentialState state) : AppleSignInAuthentication(Log.Null)
    {
        public override Task<AppleUserCredentialState> GetCredentialsState(string userId, CancellationToken ct) => Task.FromResult(state);
    }

    private sealed class Club : ISocialPlatform
    {
        public void ReportProgress(string achievementId, double progress, Action<bool> done) => done(true);
        public void LoadFriends(Action<bool> done) => done(true);
        /// <summary>
        /// An unknown user is left out of the list and is no failure, so "nobody" gives an empty
        /// list, which the provider turns into null.
        /// </summary>
        public void LoadUsers(IReadOnlyList<string> userIds, Action<IReadOnlyList<SocialUser>> done) => done(userIds.Contains("suvi") ? [new("suvi", "Suvi")] : []);
    }
}
