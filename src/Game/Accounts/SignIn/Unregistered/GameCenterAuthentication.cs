using MAVRO.Base.Logging;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <summary>By which a backend can check who the player is.</summary>
public sealed class GameCenterCredentials
{
    public string PlayerId = "", PlayerName = "", PublicKeyUrl = "", Salt = "", Signature = "";
    public ulong Timestamp;
}

/// <summary>There is no way to Game Center from here: it refuses.</summary>
public class GameCenterAuthentication(Log logger)
{
    public virtual bool IsAvailable => false;

    public virtual Task<GameCenterCredentials?> RequestCredentials(CancellationToken ct)
    {
        var failure = new GameCenterAuthException("RequestCredentials called but GameCenter is not available");
        logger.Error(failure.Message);
        return Task.FromException<GameCenterCredentials?>(failure);
    }
}

public sealed class GameCenterAuthException(string message) : Exception(message);
