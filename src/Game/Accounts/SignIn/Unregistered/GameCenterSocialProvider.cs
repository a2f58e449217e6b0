/*
 * Connects a player through Game Center and turns what it hands over into credentials for the
 * backend. ConnectToProvider fills _cachedCredentials and _isConnected; GetAuthCredentials only
 * reads that cache, so it gives null until a connect has brought something. A connect that brings
 * no player is counted in the preferences and closes IsAllowed. Achievements, friends and users go
 * to a separate social platform.
 */
using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;
using MAVRO.Platform.SignIn;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <summary>Players who decline are left alone until the next start, and after the second time for good.</summary>
public sealed class GameCenterSocialProvider(Log logger, GameCenterAuthentication? plugin = null, ISocialPlatform? club = null) : SocialProvider(logger)
{
    public const string TimesCancelledKey = "gameCenterTimesCancelled";
    public const int TimesAllowedCancel = 2;

    /// <summary>
    /// Without a plugin the refusing class is used; its IsAvailable is false, so ConnectToProvider
    /// never sends it a request.
    /// </summary>
    private readonly GameCenterAuthentication _authPlugin = plugin ?? new(logger);
    private readonly ISocialPlatform _club = club ?? new NoSocialPlatform();
    private readonly Preferences _preferences = Stage.Current.Part<Preferences>();
    private GameCenterCredentials? _cachedCredentials;
    private bool _cancelledNow;

    public override AuthProvider AuthProvider => AuthProvider.Gamecenter;
    public override string PrettySocialProviderID => "Game Center";
    /// <summary>
    /// With a limit of 2, stored counts of 0 and 1 still allow it and 2 does not. _cancelledNow
    /// lives only as long as this object, the count outlasts it.
    /// </summary>
    public override bool IsAllowed => AppManagers.DataProtection.AreSocialProvidersAllowed && !_cancelledNow && TimesCancelled < TimesAllowedCancel;
    public override bool ProvidesFriends => false;
    public override string ProviderAccessToken => "";

    private int TimesCancelled => _preferences.GetInt(TimesCancelledKey);

    public override Task<bool> InitializeProviderAsync(bool consentGiven) => Task.FromResult(true);

    public override async Task<bool> ConnectToProvider()
    {
        await Task.Yield();
        if (_isConnected) return true;
        try
        {
            // A null answer keeps the credentials of an earlier attempt instead of wiping them.
            if (_authPlugin.IsAvailable) _cachedCredentials = await _authPlugin.RequestCredentials(CancellationToken.None) ?? _cachedCredentials;
        }
        catch (Exception e) { _logger.Error($"We had an exception in the GameCenter login flow: {e.Message}"); }
        // Credentials with an empty player id don't count as a connection.
        _isConnected = _cachedCredentials is { PlayerId.Length: > 0 };
        if (_isConnected) return true;
        _cancelledNow = true;
        _preferences.Set(TimesCancelledKey, TimesCancelled + 1);
        _preferences.Save();
        return false;
    }

    public override Task DisconnectFromProvider() => Task.CompletedTask;

    public override Task<AuthProviderCredentials?> GetAuthCredentials() =>
        Task.FromResult(_cachedCredentials is { } known ? AuthProviderCredentials.ForGamecenter(known.PlayerId, known.Signature, known.PublicKeyUrl, known.Salt, known.Timestamp) : null);

    public override void ReportAchievementProgress(string achievementId, double progress, Action<bool>? onReported)
    {
        if (_isConnected) _club.ReportProgress(achievementId, progress, isReported => onReported?.Invoke(isReported));
        else onReported?.Invoke(false);
    }

    public Task<bool> LoadFriendsAsync()
    {
        var answer = new TaskCompletionSource<bool>();
        _club.LoadFriends(answer.SetResult);
        return answer.Task;
    }

    /// <summary>None for somebody whom nobody knows there.</summary>
    public Task<SocialUser?> LoadUserAsync(string userId, CancellationToken ct)
    {
        var answer = new TaskCompletionSource<SocialUser?>();
        _club.LoadUsers([userId], users =>
        {
            // Cancellation is looked at only when the platform answers; until then the task stays
            // pending. An empty list gives null.
            if (ct.IsCancellationRequested) answer.SetCanceled(ct);
            else answer.SetResult(users.FirstOrDefault());
        });
        return answer.Task;
    }
}
