/*
 * Stands in the place of an Amazon login and turns down each request, logging an error as it does;
 * a subclass can override the members to offer a real one.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Accounts.SignIn.Unregistered;

public sealed class AmazonCredentials
{
    public string UserID = "", UserName = "", AuthToken = "";
}

/// <summary>There is no way to Amazon from here: it refuses.</summary>
public class AmazonAuthentication(Log logger)
{
    public virtual bool IsAvailable => false;

    /// <summary>
    /// The refusal travels in the task, so it is thrown at the await, whereas Disconnect throws at
    /// the call itself.
    /// </summary>
    public virtual Task<AmazonCredentials?> RequestCredentials(CancellationToken ct) =>
        Task.FromException<AmazonCredentials?>(Refuse("RequestCredentials called but Amazon Login is not available"));

    public virtual void Disconnect() => throw Refuse("Disconnect called but Amazon Login is not available");

    private AuthenticationException Refuse(string message)
    {
        logger.Error(message);
        return new(message);
    }
}

public sealed class AuthenticationException(string message) : Exception(message);
