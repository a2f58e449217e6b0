using MAVRO.Base.Logging;

namespace MAVRO.Accounts.Auth;

/// <summary>
/// Holds who plays, and proves it to the backend. Any thread may call; who is held changes as a whole, so nobody sees half of an identity.
/// It never tries anything again.
/// </summary>
/// <param name="margin">How long a token is used after its end. The backend refuses it if it minds.</param>
public sealed class DefaultAuthService(Log logger, IAuthClock clock, IAuthStorage storage, IAuthBackend backend, TimeSpan margin)
{
    private const string NobodyIsThere = "No identity available, please load or register first";

    private readonly TimeSpan _identityTTLMargin = margin > TimeSpan.Zero ? margin : TimeSpan.FromSeconds(10);
    private readonly List<Task> _renewals = [];
    private volatile InternalState _identity = InternalState.None;

    private enum AuthState
    {
        /// <summary>No identity is loaded.</summary>
        None,

        /// <summary>Read from the device; the backend has not seen it yet.</summary>
        Loaded,

        /// <summary>As the backend said last.</summary>
        Verified,
    }

    public AuthUser User => _identity.User;

    /// <summary>Takes up the identity of the last start.</summary>
    public async Task Load(CancellationToken ct)
    {
        RequireNobody("Identity is already loaded");
        var stored = await storage.FetchIdentity(ct);
        if (!stored.User.IsValid && !stored.RefreshToken.IsValid) throw new IdentityNotAvailableException("Failed to load stored identity, please register");
        await Transition(new(AuthState.Loaded, stored.User, stored.RefreshToken, stored.IdentityToken), ct);
    }

    /// <summary>Forgets who plays until the next <see cref="Load"/>.</summary>
    public Task Unload(CancellationToken ct)
    {
        RequireSomebody("No identity loaded");
        return Transition(InternalState.None, ct);
    }

    /// <summary>Forgets who plays for good.</summary>
    public async Task Delete(CancellationToken ct)
    {
        await Transition(InternalState.None, ct);
        await storage.Clear(ct);
    }

    public async Task Register(CancellationToken ct)
    {
        RequireNobody("Unable to register while an identity is loaded, please clear or delete first");
        try { await Verify(await backend.Register(ct), ct); }
        catch (Exception e)
        {
            Warn("Error while registering new user", e);
            throw;
        }
    }

    public async Task LoginWithProvider(AuthProviderCredentials credentials, CancellationToken ct)
    {
        RequireNobody("Unable to login while an identity is loaded, please clear or delete first");
        try { await Verify(await backend.Login(credentials, ct), ct); }
        catch (Exception e) when (e is not ProviderCredentialsException)
        {
            Warn(e is InvalidUserException ? Explain(e) : "Error logging in with provider", e);
            throw;
        }
    }

    /// <summary>Lets an account elsewhere vouch for the player.</summary>
    public async Task ConnectProvider(AuthProviderCredentials credentials, CancellationToken ct)
    {
        var token = await ProvideIdentityToken(ct);
        try { await Verify(await backend.Connect(token, credentials, ct), ct); }
        catch (Exception e) when (e is not (ProviderCredentialsException or ProviderAlreadyLinkedException or ProviderConflictException))
        {
            Warn(e switch
            {
                InvalidIdentityTokenException => "Backend reported our identity token invalid",
                InvalidUserException => "Backend reported our identity token is associated with an invalid user",
                _ => "Error while connecting provider",
            }, e);
            throw;
        }
    }

    public async Task DisconnectProvider(AuthProvider provider, CancellationToken ct)
    {
        var token = await ProvideIdentityToken(ct);
        try { await Verify(await backend.Disconnect(token, provider, ct), ct); }
        catch (Exception e)
        {
            Warn(e switch
            {
                InvalidIdentityTokenException => "Backend reported our identity token invalid",
                ProviderNotLinkedException => "Backend reported that the user was not linked",
                _ => "Error while disconnecting provider",
            }, e);
            throw;
        }
    }

    /// <summary>The present token, or a new one where it has run out.</summary>
    public async Task<AuthIdentityToken> ProvideIdentityToken(CancellationToken ct)
    {
        RequireSomebody(NobodyIsThere);
        if (!_identity.IdentityToken.IsValidAndNotExpiredAt(clock.NowUTC - _identityTTLMargin)) return await RefreshIdentityToken(ct);
        await Task.Yield();
        return _identity.IdentityToken;
    }

    public Task<AuthIdentityToken> RefreshIdentityToken(CancellationToken ct) => Refresh(token => backend.Refresh(token, ct), ct);

    /// <inheritdoc cref="IAuthBackend.Refresh(AuthRefreshToken, string, CancellationToken)"/>
    public Task<AuthIdentityToken> RefreshIdentityToken(string fbAccessToken, CancellationToken ct) => Refresh(token => backend.Refresh(token, fbAccessToken, ct), ct);

    /// <summary>Who the backend thinks plays. Nobody, where it can't be asked.</summary>
    public async Task<AuthUser> WhoAmI(CancellationToken ct)
    {
        RequireSomebody(NobodyIsThere);
        try { return await backend.WhoAmI(_identity.IdentityToken, ct); }
        catch (Exception e)
        {
            Warn(Explain(e), e);
            return AuthUser.Invalid;
        }
    }

    /// <summary>An identity that the backend refuses is let go, though not deleted: that is for the caller to decide.</summary>
    private async Task<AuthIdentityToken> Refresh(Func<AuthRefreshToken, Task<(AuthUser, AuthRefreshToken, AuthIdentityToken IdentityToken)>> ask, CancellationToken ct)
    {
        RequireSomebody(NobodyIsThere);
        var used = _identity.RefreshToken;
        var renewal = Renew();
        lock (_renewals) _renewals.Add(renewal);
        try { return await renewal; }
        catch (Exception e)
        {
            if (e is InvalidRefreshTokenException && await HasAnotherRenewed(used)) return _identity.IdentityToken;
            Warn(Explain(e), e);
            if (e is InvalidRefreshTokenException or InvalidUserException) await Transition(InternalState.None, ct);
            throw;
        }
        finally
        {
            lock (_renewals) _renewals.Remove(renewal);
        }

        async Task<AuthIdentityToken> Renew()
        {
            var session = await ask(used);
            await Verify(session, ct);
            return session.IdentityToken;
        }
    }

    /// <summary>A refresh token is good for one use. Another call may have been faster, though its answer is still on the way.</summary>
    private async Task<bool> HasAnotherRenewed(AuthRefreshToken used)
    {
        Task all;
        lock (_renewals) all = Task.WhenAll(_renewals);
        await all.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        return _identity.RefreshToken is { IsValid: true } newer && newer != used;
    }

    private static string Explain(Exception e) => e switch
    {
        InvalidRefreshTokenException => "Backend reported our stored refresh token to be invalid",
        InvalidUserException => "Backend reported our stored refresh token to be associated with an invalid user",
        _ => "Error while refreshing identity",
    };

    private void RequireNobody(string message)
    {
        if (_identity.State != AuthState.None) throw new IdentityAlreadyLoadedException(message);
    }

    private void RequireSomebody(string message)
    {
        if (_identity.State == AuthState.None) throw new IdentityNotAvailableException(message);
    }

    private Task Verify((AuthUser User, AuthIdentityToken IdentityToken) answer, CancellationToken ct) =>
        Verify((answer.User, _identity.RefreshToken, answer.IdentityToken), ct);

    private Task Verify((AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken) session, CancellationToken ct) =>
        Transition(new(AuthState.Verified, session.User, session.RefreshToken, session.IdentityToken), ct);

    /// <summary>Only what the backend has said is written down.</summary>
    private Task Transition(InternalState state, CancellationToken ct)
    {
        _identity = state;
        return state.State == AuthState.Verified ? storage.StoreIdentity(new(state.User, state.RefreshToken, state.IdentityToken), ct) : Task.CompletedTask;
    }

    private void Warn(string what, Exception e)
    {
        logger.Warning(what);
        logger.Warning("-- message: " + e.Message);
    }

    private sealed record InternalState(AuthState State, AuthUser User, AuthRefreshToken RefreshToken, AuthIdentityToken IdentityToken)
    {
        public static readonly InternalState None = new(AuthState.None, AuthUser.Invalid, AuthRefreshToken.Invalid, AuthIdentityToken.Invalid);
    }
}
