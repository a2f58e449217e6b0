using MAVRO.Accounts.Auth;
using MAVRO.App.Core;
using MAVRO.Base;
using MAVRO.Base.Logging;

namespace MAVRO.Accounts.SignIn;

/// <summary>An account elsewhere that players can sign in with. Failures are results here, never exceptions.</summary>
public abstract class SocialProvider(Log logger)
{
    protected readonly Log _logger = logger;

    /// <summary>The player is signed in there now, whatever the backend knows.</summary>
    protected bool _isConnected;

    public abstract AuthProvider AuthProvider { get; }

    /// <summary>Shown to the player.</summary>
    public abstract string PrettySocialProviderID { get; }

    /// <summary>The player may use it: some are too young.</summary>
    public abstract bool IsAllowed { get; }
    public abstract bool ProvidesFriends { get; }

    /// <summary>Empty where it has none.</summary>
    public abstract string ProviderAccessToken { get; }

    public abstract Task<bool> InitializeProviderAsync(bool consentGiven);
    public abstract Task<bool> ConnectToProvider();
    public abstract Task DisconnectFromProvider();

    /// <summary>None where the player is not signed in there.</summary>
    public abstract Task<AuthProviderCredentials?> GetAuthCredentials();

    public virtual bool IsConnected() => _isConnected;

    public virtual void ReportAchievementProgress(string achievementId, double progress, Action<bool>? onReported) => onReported?.Invoke(true);

    /// <summary>A lost network needs no words.</summary>
    protected void Report(string operation, Exception e)
    {
        if (e is not NetworkErrorException || AppCore.Network.IsAvailable) _logger.Exception(new VantorException($"{GetType().Name} {operation}", e, 0));
    }
}
