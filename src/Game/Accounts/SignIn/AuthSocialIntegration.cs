/*
 * Keeps the list of sign-in providers, finds them by AuthProvider, and passes the player's consent
 * on to them. Providers have to be added before InitializeProviders runs, because it reaches only
 * those in the list at that moment.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;

namespace MAVRO.Accounts.SignIn;

/// <summary>The accounts elsewhere that this version of the game can link.</summary>
public sealed class AuthSocialIntegration(Log logger)
{
    private readonly List<SocialProvider> _providers = [];

    public void Add(Func<Log, SocialProvider> make) => _providers.Add(make(logger));

    public SocialProvider? GetSocialProvider(AuthProvider provider) => _providers.Find(provider, static (entry, provider) => entry.AuthProvider == provider);
    /// <summary>
    /// False both for a provider that was never added and for one the player may not use.
    /// </summary>
    public bool IsProviderAllowed(AuthProvider provider) => GetSocialProvider(provider) is { IsAllowed: true };
    public List<SocialProvider> GetAllowedProviders() => _providers.FindAll(entry => entry.IsAllowed);

    /// <summary>The player has said something else about their data.</summary>
    public void UpdateUserContent() => InitializeProviders().LetGo();

    public Task InitializeProviders()
    {
        var isConsentGiven = AppManagers.Profiles.Current.DataConsent.IsConsentGiven;
        // All providers start side by side, and the task ends when the last has answered; their
        // true or false results are not looked at here.
        return Task.WhenAll(_providers.ConvertAll(provider => provider.InitializeProviderAsync(isConsentGiven)));
    }
}
