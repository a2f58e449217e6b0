using MAVRO.Accounts.Auth;
using MAVRO.Accounts.SignIn;
using MAVRO.Base.Logging;
using MAVRO.Platform;
using MAVRO.Platform.Overlay;

namespace MAVRO.Game.Tests.Accounts;

/// <summary>The player answers the sign-in that is built in.</summary>
public sealed class SocialProviderTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("facebook")]
    [InlineData("play")]
    public void Players_sign_in_decline_and_sign_out(string name)
    {
        var services = _stage.Part<PlatformServices>();
        SocialProvider provider = name == "play" ? new PlayGamesSocialProvider(Log.Null, services.PlayGames) : new FacebookSocialProvider(Log.Null, services.Facebook);
        Assert.True(Finish(provider.InitializeProviderAsync(consentGiven: true)));
        Assert.False(Finish(provider.ConnectToProvider(), answer: 1));
        Assert.True(Finish(provider.ConnectToProvider(), answer: 0));
        var credentials = Finish(provider.GetAuthCredentials())!;
        Assert.Equal((AuthProvider)name, credentials.Provider);
        Assert.StartsWith("local-", (string)credentials.Parameters.Values.Single());
        Finish(Wait(provider.DisconnectFromProvider()));
        Assert.False(provider.IsConnected());
    }

    private static async Task<bool> Wait(Task task)
    {
        await task;
        return true;
    }

    /// <param name="answer">The button that the player presses when asked.</param>
    private T Finish<T>(Task<T> task, int? answer = null)
    {
        for (var i = 0; !task.IsCompleted && i < 600; i++)
        {
            _stage.RunFrame(1 / 60f);
            if (answer is { } button && _stage.Part<LocalOverlay>().Card is { } card)
            {
                card.Press(button);
                answer = null;
            }
        }
        Assert.True(task.IsCompleted);
        return task.Result;
    }
}
