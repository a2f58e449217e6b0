using MAVRO.Ads.Interstitials;
using MAVRO.Ads.Placements;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Device;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Films;

/// <summary>The film of the day at home. While fixed prizes are left, the popup with all of them comes after the prize.</summary>
public sealed class MainMenuAdWatchingControl : DailyVideoAdWatchingControl
{
    /// <summary>Keeps films away that nobody asked for, until the player has been home again.</summary>
    public const string BackFromAdWatchKey = InterstitialsHelper.BackFromAdWatchKey;

    private const string ReadyAnimation = "DailyVideoButton_Ready", ShowUpAnimation = "DailyVideoButton_ShowUp";

    [Authored] private ClipPlayer? _buttonAnimation;
    [Authored] private UITimeUpdater? _timer;
    [Authored] private SceneObject? _timerPadding;

    private bool _wasTriggeredFromAFixedPrice, _isPrepared;

    public static void SetBackFromAdWatch(bool isBack)
    {
        var preferences = Stage.Current.Part<Preferences>();
        preferences.Set(BackFromAdWatchKey, isBack ? 1 : 0);
        preferences.Save();
    }

    /// <summary>There is one more prize today, and home shows it.</summary>
    public void PrepareDailyVideo()
    {
        SetVisualsActive(true); // they went with the last one of yesterday
        Initialize(AdPlacementData ?? AppManagers.AdPlacements.GetAdPlacementData(AdPlacementOptionsId.DailyVideoID));
        if (_isPrepared) return;
        _isPrepared = true;
        OnAdWatchedSuccess.Add(OnBackFromAd);
        OnAdWatchedFailed.Add(OnBackFromFailedAd);
    }

    public void DismissDailyVideo()
    {
        _isPrepared = false;
        OnAdWatchedSuccess.Remove(OnBackFromAd);
        OnAdWatchedFailed.Remove(OnBackFromFailedAd);
        Dismiss();
    }

    public void RefreshDailyVideo()
    {
        DismissDailyVideo();
        PrepareDailyVideo();
    }

    public override void Initialize(AdPlacementData? data)
    {
        base.Initialize(data);
        if (AppManagers.Profiles.Current.UISeen.HasSeenFirstTimeWelcome) Play(ReadyAnimation);
    }

    /// <summary>Once in a lifetime.</summary>
    public void PlayShowUpAnimation()
    {
        var seen = AppManagers.Profiles.Current.UISeen;
        if (!seen.HasSeenFirstTimeWelcome && Play(ShowUpAnimation)) seen.MarkFirstTimeWelcome();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(AdManager.Instance.OnAnyAdClosed, RefreshVisualState);
    }

    protected override void UpdateVisuals()
    {
        base.UpdateVisuals();
        RefreshVisualState();
    }

    protected override void WatchAdButton_OnAdStarted() => _wasTriggeredFromAFixedPrice = AppManagers.AdPlacements.HasDailyVideoFixedPrizeLeft;

    protected override void WatchAdButton_OnWatchedAdSuccess() =>
        RewardViewSystem.ShowThen(_ => base.WatchAdButton_OnWatchedAdSuccess(), then: _wasTriggeredFromAFixedPrice ? ShowAllPrizes : null);

    private bool Play(string clip) => _buttonAnimation.IsAlive() && _watchAdButton.IsReadyToPlay && _buttonAnimation.Play(clip);

    private void OnBackFromAd(RewardItemData reward) => SetBackFromAdWatch(true);

    private void OnBackFromFailedAd()
    {
        SetBackFromAdWatch(true);
        PrepareDailyVideo();
    }

    /// <summary>Home has made way for the prize by then, and this control with it.</summary>
    private static void ShowAllPrizes() => UIManager.Instance?.NavigationManager.QueueNavigation(ViewConfigIds.UiDailyVideoPopupView, null);

    /// <summary>The clock comes when the day is nearly over.</summary>
    private void RefreshVisualState()
    {
        if (!_timer.IsAlive()) return;
        var end = AppManagers.Profiles.Current.AdPlacement.AdPlacementsDailyViews.LastCapReset.Date.AddDays(1);
        var isShown = (end - AppCore.Time.ClientTime).TotalHours <= (GameDataManager.Instance.General?.DailyVideoPopupTimerThreshold ?? 0);
        _timer.SceneObject.Active = isShown;
        _timerPadding.OrNull()?.Active = isShown;
        if (isShown) _timer.Init(end, showBackground: true, textKey: null, updateTimer: true, usesLocalTime: false);
    }
}
