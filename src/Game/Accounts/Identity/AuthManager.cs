using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.Services;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Work;
using MAVRO.Economy.Conditions;

namespace MAVRO.Accounts.Identity;

/// <summary>
/// Knows who plays. Everybody gets an account at the first start, without being asked; accounts elsewhere can be linked to it later.
/// Without a network the game goes on with what the device remembers, so nothing here fails: it is logged.
/// </summary>
public sealed partial class AuthManager : IIdentityTokens
{
    /// <summary>The folder of the identity: never rename it.</summary>
    private const string Workspace = "vantor-prod";

    private readonly Log _logger = new(LogChannels.Engine("AuthManager", LogLevel.Error));
    private readonly TaskCompletionSource _remembered = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private DefaultAuthService? _service;
    private volatile bool _hasBeenInitialized;

    public AuthManager()
    {
        SocialIntegration = new(_logger);
        RequirementsFactory.Add<RequirementHasSocialProviders>(RequirementType.HasSocialProviders);
        RequirementsFactory.Add<RequirementFacebookAllowed>(RequirementType.FacebookAllowed);
        RequirementsFactory.Add<RequirementNotFacebookConnected>(RequirementType.NoFacebookConnection);
        RequirementsFactory.Add<RequirementNoSocialConnection>(RequirementType.NoSocialConnection);
    }

    /// <summary>Only for players whose account is linked to one elsewhere, with a network.</summary>
    public bool IsAllowToSyncToCloud => AppCore.Network.IsAvailable && User is { IsValid: true, IsAnonymous: false };

    private DefaultAuthService Service => _service ?? throw new IdentityNotAvailableException("The backend is not known yet");
    private AuthUser User => _service?.User ?? AuthUser.Invalid;

    /// <param name="endpoint">Where the backend is. Without a good address everything works as without a network.</param>
    public void Setup(string? endpoint, HttpClient httpClient) => _service = DefaultAuthServiceBuilder.Build(_logger, builder =>
    {
        if (Uri.TryCreate(endpoint, UriKind.Absolute, out var address) && HttpBackendBuilder.IsSafe(address))
            builder.WithHttpBackend(address, "v2.0", backend => backend.Requester = new HttpRequester(_logger, httpClient));
        else _logger.Error($"Nobody can be signed in: '{endpoint}' is no https address");
        builder.WithMigrationFromStorage(new LegacyAuthMigrationStorage());
        builder.WithPersistentStorage(storage => storage.Workspace = Workspace);
    });

    public void Initialize() => AppCore.Network.OnChanged.Add(OnNetworkChanged);

    /// <summary>Takes up the identity of the last start, or makes one.</summary>
    public async Task InitializeUser()
    {
        await LoadLocalIdentityToken(CancellationToken.None);
        if (await TryProvideIdentityToken(CancellationToken.None) is (_, IsRefused: true)) await StartAnew();
        CrashReportWrapper.SetAuthID(GetUserId(), !User.IsAnonymous);
        _hasBeenInitialized = true;
    }

    /// <summary>Until it is clear whether the player's progress is kept elsewhere, too. Only who has linked an account waits for the network.</summary>
    public async Task WaitForIdentity(CancellationToken ct)
    {
        await _remembered.Task.WaitAsync(ct);
        if (!User.IsAnonymous && !AppCore.Network.IsAvailable) await AppCore.Network.ScheduleInternetConnectionCheck().WaitAsync(ct);
    }

    public async Task LoadLocalIdentityToken(CancellationToken ct)
    {
        try
        {
            try { await Service.Load(ct); }
            finally { _remembered.TrySetResult(); }
        }
        catch (IdentityNotAvailableException) { await Register(ct); } // a first start
        catch (Exception e) { Report(nameof(LoadLocalIdentityToken), e); }
    }

    public async Task Register(CancellationToken ct)
    {
        try { await Service.Register(ct); }
        catch (Exception e) { Report(nameof(Register), e); }
    }

    public async Task<AuthIdentityToken> ProvideIdentityToken(CancellationToken cancellation) => (await TryProvideIdentityToken(cancellation)).Token;

    public async Task RefreshIdentityToken(CancellationToken ct)
    {
        try { await Service.RefreshIdentityToken(ct); }
        catch (Exception e) { Report(nameof(RefreshIdentityToken), e, "Exception"); }
    }

    /// <summary>Also tells the backend how to look up the player's friends, where it may.</summary>
    public async Task RefreshIdentityToken()
    {
        var access = IsConnectedToProvider(AuthProvider.Facebook) ? SocialIntegration.GetSocialProvider(AuthProvider.Facebook)?.ProviderAccessToken : null;
        if (string.IsNullOrEmpty(access))
        {
            await RefreshIdentityToken(CancellationToken.None);
            return;
        }
        try { await Service.RefreshIdentityToken(access, CancellationToken.None); }
        catch (Exception e) { Report(nameof(RefreshIdentityToken), e, "Exception"); }
    }

    public async Task RefreshIdentityAfterExpiration()
    {
        await RefreshIdentityToken();
        await FetchWhoAmIInfo(forceRefresh: true);
    }

    /// <summary>Nobody, where the backend can't be asked.</summary>
    public async Task<AuthUser> WhoAmI(CancellationToken ct)
    {
        try { return await Service.WhoAmI(ct); }
        catch (Exception e)
        {
            _logger.Error($"WhoAmI Exception - {e}");
            return AuthUser.Invalid;
        }
    }

    /// <summary>Name and picture come from the player's Facebook account. Belongs to the main thread.</summary>
    public async Task FetchWhoAmIInfo(bool forceRefresh)
    {
        await Task.Yield();
        if (!IsConnectedToProvider(AuthProvider.Facebook) || AppManagers.Profiles.Current?.Identity is not { } identity) return;
        if (!forceRefresh && identity.HasNameAndProfile()) return;
        if (await WhoAmI(CancellationToken.None) is { IsValid: true } user) identity.SetNameAndProfilePicture(user.Name, user.ProfilePictureUrl);
        else identity.ClearNameAndProfilePicture();
    }

    /// <summary>The device forgets who plays; the backend is not told.</summary>
    public async Task Delete(CancellationToken ct)
    {
        if (_service == null) Setup("https://localhost", AppCore.Network.HttpClient); // which is never asked
        await Service.Delete(ct);
    }

    public string? GetUserId() => User.ID;
    public AuthUserLink[]? GetLinks() => User.Links;

    private async Task<(AuthIdentityToken Token, bool IsRefused)> TryProvideIdentityToken(CancellationToken ct)
    {
        try { return (await Service.ProvideIdentityToken(ct), false); }
        catch (Exception e)
        {
            Report(nameof(ProvideIdentityToken), e);
            return (AuthIdentityToken.Invalid, e is InvalidRefreshTokenException or InvalidUserException);
        }
    }

    /// <summary>An identity that the backend refuses once would be refused at every start from now on.</summary>
    private async Task StartAnew()
    {
        try { await Delete(CancellationToken.None); }
        catch (Exception e) { Report(nameof(Delete), e); }
        await Register(CancellationToken.None);
    }

    private void OnNetworkChanged(bool isAvailable)
    {
        if (isAvailable && _hasBeenInitialized && AppManagers.Profiles.Current != null) ComeBack().LetGo();
    }

    /// <summary>What waited for the network.</summary>
    private async Task ComeBack()
    {
        try
        {
            await InitializeUser();
            await SocialIntegration.InitializeProviders();
            if (IsConnectedToProvider(AuthProvider.Facebook)) await AppManagers.Friends.FetchAndCacheFriendsAsync();
        }
        catch (Exception e) { _logger.Exception(e); }
    }

    /// <param name="unknown">What stands before the text of a failure that nobody expected.</param>
    private void Report(string operation, Exception e, string unknown = "Exception:") => _logger.Error(e switch
    {
        IdentityAlreadyLoadedException or IdentityNotAvailableException or InvalidTokenException or InvalidUserException
            or ProviderAlreadyLinkedException or ProviderCredentialsException or ProviderNotLinkedException => $"{operation} {e.GetType().Name}",
        _ => $"{operation} {unknown} {e}",
    });
}
