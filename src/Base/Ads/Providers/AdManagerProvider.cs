/*
 * Checks and keeps what a provider needs before its own start-up runs. Initialize turns away
 * missing or invalid user data, stores the user and the configuration, and only then calls
 * InitializeInternal, which can therefore read both.
 */
using MAVRO.Base.Ads.Capping;
using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads.Providers;

/// <typeparam name="T">What its authors may set.</typeparam>
public abstract class AdManagerProvider<T>(Log logger) : BaseAdManagerProvider(logger) where T : AdConfiguration
{
    /// <summary>None where the game was given that of another provider.</summary>
    protected T? Configuration { get; private set; }

    public override void Initialize(AdConfiguration configuration, AdUserData? user, bool disableAutoAdLoading)
    {
        if (user == null)
        {
            Logger.Error("Must provide AdUserData to the AdManagerProvider");
            return;
        }
        if (!user.Validate(Logger))
        {
            Logger.Error("Invalid AdUserData given. Check logs for more details.");
            return;
        }
        // Reached only with valid data, so a refused call leaves the earlier user and
        // configuration in place.
        UserData = user;
        if (Configuration != null) Logger.Info("Reinitializing mobile ad provider");
        // A configuration of another type becomes null here without an error.
        Configuration = configuration as T;
        InitializeInternal(user, disableAutoAdLoading);
    }

    public override void SetupSegmentReceivedListener(Action<string> callback) => Logger.Warning("Cannot setup listener");
    public override void ForceUserDataSet(string name) => Logger.Warning("Cannot force user data");

    /// <summary>
    /// A Multiple request needs a Configuration that isn't null; a Single one gets 0 without
    /// reading it.
    /// </summary>
    protected int GetRetries(RequestType type) => type == RequestType.Multiple ? Configuration!.MaxAdRequestRetries : 0;

    /// <param name="disableAutoAdLoading">Adverts are loaded only when somebody asks.</param>
    protected abstract void InitializeInternal(AdUserData user, bool disableAutoAdLoading);
}
