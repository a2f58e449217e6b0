using MAVRO.Accounts.Auth;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Engine.Device;

namespace MAVRO.Accounts.SignIn.Unregistered;

/// <summary>Players who decline are left alone until the next start, and after the second time for good.</summary>
public sealed class GameCenterSocialProvider(Log logger, GameCenterAuthentication? plugin = null) : SocialProvider(logger)
{
    public const string TimesCancelledKey = "gameCenterTimesCancelled";
    public const int TimesAllowedCancel = 2;

    private readonly GameCenterAuthentication _authPlugin = plugin ?? new(logger);
    private readonly Preferences _preferences = Stage.Current.Part<Preferences>();
    private GameCenterCredentials? _cachedCredentials;
    private bool _cancelledNow;

    public override AuthProvider AuthProvider => AuthProvider.Gamecenter;
    public override string PrettySocialProviderID => "Game Center";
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
            if (_authPlugin.IsAvailable) _cachedCredentials = await _authPlugin.RequestCredentials(CancellationToken.None) ?? _cachedCredentials;
        }
        catch (Exception e) { _logger.Error($"We had an exception in the GameCenter login flow: {e.Message}"); }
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

    /// <summary>No desktop keeps achievements.</summary>
    public override void ReportAchievementProgress(string achievementId, double progress, Action<bool>? onReported) => onReported?.Invoke(false);
}
