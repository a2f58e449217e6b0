/*
 * Tries out adverts from the developer panel and writes the outcome into _lastInfoAboutAds. An
 * interstitial is preloaded on creation and shown on demand. A rewarded film takes several steps:
 * TriggerRV requests it, HandleResponse creates and plays it, and the OnRewardedAd methods report
 * how it ended. The token source ties a request to the panel, as disabling the panel cancels it.
 * Reports of impressions are passed to the main thread's scheduler before they touch a label.
 */
using System.Globalization;
using MAVRO.Accounts.Auth;
using MAVRO.Ads.Interstitials;
using MAVRO.App;
using MAVRO.Base.Ads;
using MAVRO.Base.Ads.Requests;
using MAVRO.Engine.Text;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.DevTools.Panel;

/// <summary>Plays adverts without a reason, and says what became of them.</summary>
public sealed class AdManagerDebugItem : BaseDebugItem, IRewardedAdListener
{
    private const string Film = "DailyVideo", Unknown = "-", FilmStatus = "RV Load Status: {0}", FilmClosed = "RV Closed with {0}";

    /// <summary>
    /// Must name the same location that OnCreated preloads, or the readiness check would ask about
    /// another one.
    /// </summary>
    private static readonly string _interstitial = nameof(InterstitialLocation.ReturnToMain);

    private readonly InterstitialAd _interstitialAd = new();

    /// <summary>The column of all that the panel shows: it grows with it.</summary>
    [Authored] private Line _panelLayoutGroup;
    [Authored] private Label _labelAppId, _labelSegment, _lastInfoAboutAds, _lastAdapter;
    [Authored] private SceneObject _userDataWarning, _labelFacebookLogin;
    [Authored] private AdAdapterToggle _toggleFacebook;

    private TaskScheduler _mainTaskScheduler = null!;
    private CancellationTokenSource? _rewardedVideoTokenSource;

    [Authored] public void ValidateIntegration() => AdManager.Instance.ValidateIntegration();

    [Authored]
    public void TriggerInsterstitial()
    {
        if (!_interstitialAd.IsReady(_interstitial)) _lastInfoAboutAds.Text = "Insterstitial Not Ready";
        else _lastInfoAboutAds.Text = _interstitialAd.TryShowInterstitial(_interstitial) ? "Insterstitial Shown" : "Insterstitial Not Shown";
    }

    [Authored]
    public void TriggerRV()
    {
        _lastInfoAboutAds.Text = "RV Requested";
        // Gives up the request before this one, so that its source isn't dropped while still
        // uncancelled.
        _rewardedVideoTokenSource?.Cancel();
        _rewardedVideoTokenSource = new();
        AppManagers.AdPlacements.RequestRewardedVideo(Film, RequestType.Multiple, _rewardedVideoTokenSource, HandleResponse, notify: true);
    }

    public void OnRewardedAdClosed(RewardedAdStatus status, Placement? placement) => _lastInfoAboutAds.Text = string.Format(CultureInfo.InvariantCulture, FilmClosed, status);
    public void OnRewardedAdWatchFailure() => _lastInfoAboutAds.Text = "RV Failed";

    protected override void OnCreated()
    {
        base.OnCreated();
        // Has to run on a thread with a synchronization context, otherwise this throws.
        // HandleImpression depends on it, so it is set before OnEnabled's listener can be of use.
        _mainTaskScheduler = TaskScheduler.FromCurrentSynchronizationContext();
        AppManagers.AdPlacements.PreloadInterstitialLocation(InterstitialLocation.ReturnToMain);
    }

    protected override void OnEnabled() => Listen(AdManager.Instance.OnAdImpressionSuccess, HandleImpression);

    protected override void OnDisabled()
    {
        // Nothing may have been requested yet, hence the null check. Clearing the field lets the
        // next request start with a fresh source.
        _rewardedVideoTokenSource?.Cancel();
        _rewardedVideoTokenSource = null;
    }

    protected override void OnStarted()
    {
        _labelAppId.Text = _labelSegment.Text = Unknown;
        _userDataWarning.Active = false;
        var isKnown = AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook);
        (_toggleFacebook.SceneObject.Active, _labelFacebookLogin.Active) = (isKnown, !isKnown);
        // Comes after the two switches above, since only active children count towards the height.
        Resize();
    }

    /// <summary>The service may speak on any thread.</summary>
    private void HandleImpression(ImpressionData impression) =>
        Task.Factory.StartNew(() => _lastAdapter.Text = impression.AdNetwork ?? "", CancellationToken.None, TaskCreationOptions.DenyChildAttach, _mainTaskScheduler);

    private void HandleResponse(AdResponse response)
    {
        // Any status but success is shown as it is. After a success, Play is tried only if an ad
        // could be created; if it starts, the text stays until one of the listener methods is
        // called.
        if (response.Status != ResponseStatus.Success) _lastInfoAboutAds.Text = string.Format(CultureInfo.InvariantCulture, FilmStatus, response.Status);
        else if (AdManager.Instance.CreateRewardedAd(Film, this) is not { } film || !AdManager.Instance.Play(film)) _lastInfoAboutAds.Text = "RV Not shown";
    }

    private void Resize()
    {
        var height = 0f;
        // Each active child adds its height and one gap, the last one too: heights of 40 and 60
        // with a gap of 10 give 120.
        foreach (var child in _panelLayoutGroup.SceneObject.Children)
            if (child is { Active: true, Transform: Rect rect }) height += rect.Height + _panelLayoutGroup.Gap;
        var own = (Rect)Transform;
        // Only Y is replaced, so the width stays.
        own.SizeDelta = own.SizeDelta with { Y = height };
    }
}
