/*
 * Stands in for Sign in with Apple where it can't be reached: IsAvailable is false, and both
 * requests go through Refuse, which logs an error and hands back the exception for a failed task.
 * The members are virtual, so a subclass can give real answers.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <summary>Whether Apple takes the player for a person.</summary>
public enum UserDetectionStatus { LikelyReal, Unknown, Unsupported }

public enum AppleUserCredentialState { Revoked, Authorized, NotFound }

public sealed class AppleCredentials
{
    public string UserId = "", UserName = "", UserEmail = "", Token = "";
    public UserDetectionStatus DetectionStatus;
}

/// <summary>There is no way to Apple from here: it refuses.</summary>
public class AppleSignInAuthentication(Log logger)
{
    public virtual bool IsAvailable => false;

    /// <summary>
    /// The failure travels in the task, so a caller meets it on awaiting and not at the call
    /// itself.
    /// </summary>
    public virtual Task<AppleCredentials?> RequestCredentials(CancellationToken ct) => Task.FromException<AppleCredentials?>(Refuse());
    public virtual Task<AppleUserCredentialState> GetCredentialsState(string userId, CancellationToken ct) => Task.FromException<AppleUserCredentialState>(Refuse());

    private AppleAuthException Refuse()
    {
        var failure = new AppleAuthException("RequestCredentials called but AppleSignIn is not available");
        logger.Error(failure.Message);
        return failure;
    }
}

public sealed class AppleAuthException(string message) : Exception(message);
