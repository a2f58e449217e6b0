namespace MAVRO.Platform.SignIn;

public enum SignInStatus { Success, UiSignInRequired, DeveloperError, NetworkError, InternalError, Canceled, AlreadyInProgress, Failed, NotAuthenticated }

/// <summary>Signs players in with their Play Games account. Belongs to the main thread.</summary>
public interface IPlayGames
{
    bool IsAuthenticated { get; }
    string UserId { get; }
    string UserName { get; }

    /// <param name="requestsServerAuthCode">The maker's backend wants to know the player, too.</param>
    void Initialize(PlayGamesApp app, bool requestsServerAuthCode, bool forcesRefresh);

    /// <summary>May always ask the player.</summary>
    void Authenticate(Action<SignInStatus> done);

    /// <summary>A new code at each call, good for one use.</summary>
    void GetAnotherServerAuthCode(Action<string> done);
    void SignOut();
}

public sealed record PlayGamesApp(string ApplicationId, string WebClientId, string NearbyConnectionServiceId);
