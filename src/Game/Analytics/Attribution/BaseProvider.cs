using MAVRO.Base.Logging;
using MAVRO.Platform.Attribution;

namespace MAVRO.Analytics.Attribution;

/// <param name="UserID">By which the service knows the player.</param>
public readonly record struct UserData(string? UserID, bool GDPRConsentGiven)
{
    public bool Validate() => !string.IsNullOrEmpty(UserID);
}

public sealed class UserAttributionInitException(string message) : Exception(message);

/// <summary>Speaks with one attribution service. A new one goes into the list of <see cref="UserAttributionManager"/>.</summary>
public abstract class BaseProvider(Log logger)
{
    public bool IsInitialized { get; protected set; }

    protected Log Logger { get; } = logger;
    protected UserData CurrentUser { get; private set; }

    public void Initialize(UserData user)
    {
        CurrentUser = user;
        InitializeInternal();
    }

    public bool HasGDPRConsent() => CurrentUser.GDPRConsentGiven;
    public virtual void SetGDPRConsent(bool isGiven) => CurrentUser = CurrentUser with { GDPRConsentGiven = isGiven };

    /// <summary>It can be used in this build.</summary>
    public abstract bool IsValidInstance();

    // Any thread may call these.
    public abstract void TrackEvent(string name, IReadOnlyDictionary<string, string>? data);
    public abstract void TrackIAP(decimal price, string currency);

    /// <param name="product">What was sold, where it was a thing.</param>
    public virtual void TrackCustomRevenue(string name, string currency, double amount, SoldProduct? product = null) => TrackEvent(name, null);
    public abstract void TrackAdRevenue(AdRevenue revenue);

    /// <summary>For the main thread alone.</summary>
    /// <param name="token">By which messages reach this device. Its end tells that the game was removed.</param>
    public abstract void SetServerUninstallToken(string token);

    protected abstract void InitializeInternal();
}
