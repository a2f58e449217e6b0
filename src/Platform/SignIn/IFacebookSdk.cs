namespace MAVRO.Platform.SignIn;

/// <summary>Signs players in with their Facebook account. Belongs to the main thread.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>Of the player who is signed in, also from an earlier start.</summary>
    FacebookToken? CurrentAccessToken { get; }

    void Initialize(Action done);
    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLoginResult> done);
    void LogOut();

    /// <summary>No options: data may be processed without limits.</summary>
    void SetDataProcessingOptions(IReadOnlyList<string> options, int country = 0, int state = 0);
}

public sealed record FacebookToken(string UserId, string TokenString)
{
    public override string ToString() => $"{nameof(FacebookToken)} of {UserId}"; // a token is a key
}

public sealed record FacebookLoginResult(bool IsCancelled, string Error = "", IReadOnlyDictionary<string, string>? ErrorDictionary = null, string RawResult = "");
