using MAVRO.Accounts.Auth;
using MAVRO.Accounts.SignIn;

namespace MAVRO.Accounts.Identity;

/// <summary>How connecting an account elsewhere ended.</summary>
public enum AuthConnectionResult
{
    Failed = 0,
    Success = 1,

    /// <summary>The account belonged to another player: the game now runs as that one.</summary>
    ConflictResolved = 2,
}

/// <summary>Accounts elsewhere that vouch for the player.</summary>
public sealed partial class AuthManager
{
    public ListenerList<Action<AuthProvider>> OnProviderConnected { get; } = new();
    public ListenerList<Action<AuthProvider>> OnProviderDisconnected { get; } = new();
    public ListenerList<Action<AuthProvider>> OnProviderFailed { get; } = new();
    public ListenerList<Action> OnAllProvidersDisconnected { get; } = new();

    public AuthSocialIntegration SocialIntegration { get; }

    /// <summary>The player is old enough for it, and it can be used here.</summary>
    public bool IsSocialProviderAllowed(AuthProvider provider) => SocialIntegration.IsProviderAllowed(provider);
    public bool HasLinkToProvider(AuthProvider provider) => User.HasProvider(provider);
    public bool IsConnectedToProvider(AuthProvider provider) => SocialIntegration.GetSocialProvider(provider) is { } social && IsConnectedToProvider(social);

    /// <summary>Friends can be had only while the player is signed in there, so for such a provider the link alone is not enough.</summary>
    public bool IsConnectedToProvider(SocialProvider provider) => HasLinkToProvider(provider.AuthProvider) && (!provider.ProvidesFriends || provider.IsConnected());
    public bool IsConnectedToAnyProvider() => SocialIntegration.GetAllowedProviders().Exists(IsConnectedToProvider);

    /// <summary>From asking the player to the link at the backend.</summary>
    public async Task<AuthConnectionResult> ConnectSocialProvider(AuthProvider provider, CancellationToken ct)
    {
        await Task.Yield();
        var result = AuthConnectionResult.Failed;
        if (SocialIntegration.GetSocialProvider(provider) is { } social)
        {
            await social.DisconnectFromProvider();
            if (await social.ConnectToProvider() && await social.GetAuthCredentials() is { } credentials)
                result = await ConnectProvider(credentials, social, ct);
        }
        (result == AuthConnectionResult.Failed ? OnProviderFailed : OnProviderConnected).Raise(provider);
        return result;
    }

    public async Task<AuthConnectionResult> ConnectProvider(AuthProviderCredentials credentials, SocialProvider provider, CancellationToken ct)
    {
        try
        {
            await Service.ConnectProvider(credentials, ct);
            return AuthConnectionResult.Success;
        }
        catch (ProviderConflictException e)
        {
            _logger.Warning($"ConnectProvider ProviderConflictException: {e}");
        }
        catch (Exception e)
        {
            Report(nameof(ConnectProvider), e);
            if (e is InvalidIdentityTokenException) await RefreshIdentityToken(ct);
            return AuthConnectionResult.Failed;
        }
        // A proof is good for one use.
        return await provider.GetAuthCredentials() is { } fresh ? await ResolveProvidersConflict(fresh, ct) : AuthConnectionResult.Failed;
    }

    /// <summary>Goes on as the player to whom the account belongs.</summary>
    public async Task<AuthConnectionResult> ResolveProvidersConflict(AuthProviderCredentials credentials, CancellationToken ct)
    {
        const string Operation = "UnloadAndLoginWithProvider";
        try
        {
            await Service.Unload(ct);
            await Service.LoginWithProvider(credentials, ct);
            return AuthConnectionResult.ConflictResolved;
        }
        catch (Exception e) { Report(Operation, e); }

        // Nobody may be left without an account.
        try { await Service.Load(CancellationToken.None); }
        catch (Exception e) { Report(Operation, e); }
        return AuthConnectionResult.Failed;
    }

    public async Task DisconnectProvider(AuthProvider provider, CancellationToken ct)
    {
        await Task.Yield();
        if (SocialIntegration.GetSocialProvider(provider) is not { } social) return;
        await social.DisconnectFromProvider();
        try
        {
            await Service.DisconnectProvider(provider, ct);
            OnProviderDisconnected.Raise(provider);
        }
        catch (Exception e)
        {
            Report(nameof(DisconnectProvider), e);
            if (e is InvalidIdentityTokenException) await RefreshIdentityToken(ct);
        }
    }

    /// <summary>One after the other: each answer tells which links are left.</summary>
    public async Task DisconnectFromAllProviders(CancellationToken ct)
    {
        await Task.Yield();
        foreach (var link in GetLinks() ?? []) await DisconnectProvider(link.Provider, ct);
        OnAllProvidersDisconnected.Raise();
    }
}
