using MAVRO.Accounts.Auth;
using MAVRO.Ads.Interstitials;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Ads;
using MAVRO.Base.Work;
using MAVRO.Challenges.TopRun;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Notices.Popups;
using MAVRO.Profile;
using MAVRO.Screens.Films;
using MAVRO.Screens.Offers;
using MAVRO.Track.Themes;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Home;

/// <summary>Home, for whoever knows how to run. What waits for the player comes up one by one, each time they are back here.</summary>
public sealed class MainMenuSlice : BaseMainMenuSlice
{
    /// <summary>In frames, for news of the race: its end comes first.</summary>
    private const int LongestWait = 60;

    /// <summary>The city that was home when this was shown last.</summary>
    private static string? _home;

    [Authored] private NumberLocalized _highscoreText;
    [Authored] private PromotionsButtonWidget? _promotions;
    [Authored] private MainMenuAdWatchingControl? _rewardedAdWatchingControl;
    [Authored] private MainMenuInterstitialsControl? _interstitialsControl;
    [Authored] private FTUEPopupNotification? _ftueSocialNotification;

    /// <summary>Hung out one after the other on the first evening: nobody reads them all at once.</summary>
    [Authored] private LaterSign[] _laterSigns = [];

    private PopupCollection _eligiblePopups = new();
    private Routine? _check;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (_interstitialsControl.IsAlive()) ListenWhileShown(Navigation.OnGoBack, _interstitialsControl.HandleNavigationManagerGoBack);
        ListenWhileShown(Navigation.OnNavigationStarted, OnNavigationStarted);
        ListenWhileShown(AdManager.Instance.OnAnyAdClosed, ShowWhatComesAfterFilms);
        ListenWhileShown(AppManagers.Profiles.Current.Stats.OnChanged, OnStatsChanged);
        ListenWhileShown(AppManagers.Profiles.OnProfileMerged, OnProfileMerged);
        ListenWhileShown(AppManagers.TopRun.OnTopRunStatusChanged, OnTopRunStatusChanged);
        ListenWhileShown(AppManagers.SeasonHunt.OnSeasonHuntRefreshed, OnSeasonRefreshed);
        ListenWhileShown(AppManagers.Popups.OnExternalPopupRequest, OnExternalPopupRequest);
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, OnGameDataProcessed);
        RefreshUI();
    }

    public override void UpdateContext()
    {
        base.UpdateContext();
        _rewardedAdWatchingControl.OrNull()?.RefreshDailyVideo();
        _promotions.OrNull()?.ShowPromotions();
        if (_ftueSocialNotification.IsAlive() && AppManagers.Auth.IsConnectedToProvider(AuthProvider.Facebook))
            _ftueSocialNotification.SceneObject.Active = _ftueSocialNotification.ShouldShow;
    }

    public override void ViewFullyShown()
    {
        if (Navigation.HasCurrentView) Navigation.ClearNavigationHistory();
        MainMenuAdWatchingControl.SetBackFromAdWatch(false);
        ProcessViewFullyShown();
        AppManagers.TopRun.FetchAndSetTournamentAsync(forceUpdate: false).LetGo(); // a week may have ended
        base.ViewFullyShown();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        _rewardedAdWatchingControl.OrNull()?.DismissDailyVideo();
    }

    private void ProcessViewFullyShown()
    {
        _check?.Stop();
        _check = Run(ShowWhatWaits());
    }

    /// <summary>One thing at most. The rest waits for the next time.</summary>
    private IEnumerator<Wait> ShowWhatWaits()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        for (var frames = 0; AppManagers.TopRun.Status == TopRunStatus.Refreshing && frames < LongestWait; frames++) yield return Wait.EndOfFrame;
        if (SystemProvider.Instance.GetSystem<RewardViewSystem>() is { IsDisplaying: true }) yield break;
        if (!Navigation.IsReadyForNavigation || Navigation.HasNavigationQueued) yield break;
        if (TryToMoveHome() || TryToShowPendingRedeemCodes()) yield break;
        List<RewardItemData> gifts = [.. AppManagers.AdPlacements.PayEarned(), .. AppManagers.Rewards.GiveKept(), .. AppManagers.SeasonHunt.TakeDeliveredRewards()];
        if (gifts.Count > 0)
        {
            SystemProvider.Instance.GetSystem<RewardViewSystem>()?.ShowMultipleRewardViews(gifts, RewardPlacement.Default);
            yield break;
        }
        if (SystemProvider.Instance.GetSystem<RewardViewSystem>() is { IsDisplaying: true }) yield break; // what the film did brought something
        if (AppManagers.Popups.TryShowSpecific(PopupType.SeasonOver, PopupPlacement.Pre)) yield break; // before the new season gives festival coins: the old ones would live on with them
        if (AppManagers.Profiles.Current.TopRun.HasUnclaimedReward && AppManagers.Popups.TryShowSpecific(PopupType.TopRunOver, PopupPlacement.Pre)) yield break;
        if (AppManagers.Popups.TryOpenRequested()) yield break;
        if (!TryOpenPopup(PopupPlacement.Pre) && _interstitialsControl.OrNull()?.AttemptShowInterstitial() != true) ShowWhatComesAfterFilms();
    }

    /// <summary>Each season has a city of its own, and home goes there with it.</summary>
    private static bool TryToMoveHome()
    {
        var (former, home) = (_home, _home = ThemeSystem.Instance.GetFeaturedOrBuiltInCityID());
        if (former == null || former == home || !ThemeSystem.Instance.IsInCity(former) || SceneLoading.Instance.Loading) return false;
        SceneLoadingDefault.Load(null, null, null);
        return true;
    }

    private void ShowWhatComesAfterFilms()
    {
        if (!TryOpenPopup(PopupPlacement.Post)) _rewardedAdWatchingControl.OrNull()?.PlayShowUpAnimation();
    }

    /// <summary>One popup after a run is enough.</summary>
    private bool TryOpenPopup(PopupPlacement placement) => !AppManagers.Popups.HasOpenedSinceRun && _eligiblePopups.TryOpenFirstOfPlacement(placement);

    /// <summary>The player is on the way elsewhere.</summary>
    private void OnNavigationStarted(NavigationContext next) => _check?.Stop();

    /// <summary>The end of a race is told as soon as it is known.</summary>
    private void OnTopRunStatusChanged()
    {
        if (AppManagers.TopRun.Status != TopRunStatus.Ready || !AppManagers.Profiles.Current.TopRun.HasUnclaimedReward) return;
        if (Navigation.CurrentViewId == ViewConfigIds.UiMainMenuView) ProcessViewFullyShown();
    }

    /// <summary>Another one began while the window stayed open.</summary>
    private void OnSeasonRefreshed()
    {
        if (Navigation.CurrentViewId != ViewConfigIds.UiMainMenuView) return;
        var isElsewhere = _home != ThemeSystem.Instance.GetFeaturedOrBuiltInCityID();
        if (isElsewhere || AppManagers.Profiles.Current.Wallet.HasExpired(AppCore.Time.ClientUnixTime, CurrencyType.EventCoins)) ProcessViewFullyShown();
    }

    private void OnExternalPopupRequest()
    {
        RefreshUI();
        ProcessViewFullyShown();
    }

    /// <summary>Midnight brings other offers, and films again.</summary>
    private void OnGameDataProcessed()
    {
        _promotions.OrNull()?.ShowPromotions();
        if (!AdManager.Instance.IsAdPlaying) _rewardedAdWatchingControl.OrNull()?.PrepareDailyVideo();
    }

    private void OnStatsChanged(ModelBase stats) => SetHighscore();
    private void OnProfileMerged(ProfileModel profile) => RefreshUI();

    private void RefreshUI()
    {
        SetHighscore();
        foreach (var sign in _laterSigns) sign.Sign.Active = AppManagers.Profiles.Current.Stats.TotalRuns >= sign.Runs;
        _promotions.OrNull()?.ShowPromotions();
        _rewardedAdWatchingControl.OrNull()?.PrepareDailyVideo();
        _eligiblePopups = AppManagers.Popups.GetEligiblePopups(PopupPlacement.Pre | PopupPlacement.Post);
    }

    private void SetHighscore() => _highscoreText.SetValue(AppManagers.Profiles.Current.Stats.Highscore.Value);
}

[Authored]
public sealed class LaterSign
{
    public SceneObject Sign = null!;

    /// <summary>There from so many runs on.</summary>
    public int Runs;
}

/// <summary>Home, for whoever has yet to learn to run: one touch, and off.</summary>
public sealed class MainMenuFTUE_Slice : BaseMainMenuSlice
{
    private Routine? _check;

    public override void PrepareShow()
    {
        base.PrepareShow();
        _check?.Stop();
        _check = Run(ShowCodes());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(AppManagers.Profiles.OnProfileMerged, OnProfileMerged);
    }

    private static IEnumerator<Wait> ShowCodes()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        TryToShowPendingRedeemCodes();
    }

    /// <summary>The saved progress of somebody who did all this on another device.</summary>
    private static void OnProfileMerged(ProfileModel profile)
    {
        if (!profile.Tutorial.RunTutorialCompleted) return;
        Track.Routes.RouteSystem.Instance.GenerateRoute(enableOverlay: true, null);
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiMainMenuView, null);
    }
}
