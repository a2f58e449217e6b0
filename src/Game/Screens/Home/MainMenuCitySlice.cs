/*
 * Runs the home screen of a challenge city. PrepareShow fills the header and banners from the
 * scene's ChallengeInfo and hooks up the ways back. LeaveIfOver is the gate for a challenge that
 * has ended: it is asked when the view is fully shown, when game data is processed and before a
 * run starts. Both the back button and the message about the end lead to HandleBackButtonPressed,
 * which loads the default scene with the city tour view.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Challenges.Data;
using MAVRO.Screens.Challenges;
using MAVRO.Track.Themes;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Screens.Home;

/// <summary>Home in another city: its challenge, how that is won, and the way back.</summary>
public sealed class MainMenuCitySlice : BaseMainMenuSlice
{
    [Authored] private ChallengeHeaderWidget _challengeHeader;
    [Authored] private SceneObject _successBannerRoot;
    [Authored] private SuccessBannerMapping[] _successBannerMapping = [];
    [Authored] private MAVROButton _backButton;
    /// <summary>
    /// Set once the player has been told of the end, and not reset here, so the message comes only
    /// once.
    /// </summary>
    private bool _isLeaving;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (AppManagers.Scenes.GetInfo<ChallengeInfo>().GetChallenge() is { } challenge)
        {
            _challengeHeader.Initialize(challenge);
            _challengeHeader.UpdateVisuals(showElements: true);
            ShowBanners(challenge);
        }
        ListenWhileShown(GameDataManager.Instance.OnGameDataProcessed, () => LeaveIfOver());
        ListenForBack(HandleBackButtonPressed);
        ListenWhileShown(_backButton.OnClick, HandleBackButtonPressed);
    }

    public override void ViewFullyShown()
    {
        // Clears the history, so that going back can't reach the views from before this one.
        if (UIManager.Instance is { NavigationManager: { HasCurrentView: true } navigation }) navigation.ClearNavigationHistory();
        base.ViewFullyShown();
        LeaveIfOver();
    }

    public override void StartRun()
    {
        // The challenge may have ended while the screen stood open, so it is checked again before
        // the run.
        if (!LeaveIfOver()) base.StartRun();
    }

    /// <summary>
    /// True means that the player is leaving and no run may start. Without a challenge it is false,
    /// and StartRun goes ahead.
    /// </summary>
    private bool LeaveIfOver()
    {
        if (_isLeaving) return true;
        if (AppManagers.Scenes.GetInfo<ChallengeInfo>().GetChallenge() is not { } challenge || !AppManagers.Challenges.IsOver(challenge)) return false;
        _challengeHeader.UpdateVisuals(showElements: true);
        // Leaving is handed over as a callback; this method itself loads nothing.
        ChallengeUIHelper.TellThatItIsOver(challenge, HandleBackButtonPressed);
        _isLeaving = true;
        return true;
    }

    /// <summary>To the tour at home.</summary>
    private static void HandleBackButtonPressed()
    {
        if (SceneLoading.Instance.Loading) return; // a second touch
        // Without a city to return to, the error is logged and the player stays here.
        if (string.IsNullOrEmpty(ThemeSystem.Instance.GetFeaturedOrBuiltInCityID()))
        {
            CrashReportWrapper.LogException(new VantorException("MainMenuCitySlice : Trying to return but there is no featured or built-in city!"));
            return;
        }
        // The prepared run belongs to this city, so it is cancelled before the other scene loads.
        AppManagers.CoreRunner.CancelRun();
        SceneLoadingDefault.Load(null, null, ViewConfigIds.UiCityTourView);
    }

    /// <summary>
    /// Copies each banner whose parameter matches the challenge under the banner root, so two
    /// matching mappings give two banners.
    /// </summary>
    private void ShowBanners(ChallengeInstanceData challenge)
    {
        var data = AppManagers.Challenges.GetChallengeUIData(challenge.ChallengeID);
        foreach (var mapping in _successBannerMapping)
        {
            if (mapping.SuccessParameter != challenge.SuccessParameter) continue;
            // A banner without words of its own would be blank without the tip key. This ends the
            // whole loop, so later mappings aren't tried either.
            if (mapping.RequiresGameDataKey && string.IsNullOrEmpty(data?.TapToPlayTipKey)) return;
            mapping.Banner.Copy(_successBannerRoot).SetData(data);
        }
    }

    /// <summary>The banner that tells how such a challenge is won.</summary>
    [Authored]
    public sealed class SuccessBannerMapping
    {
        public ChallengeSuccessParameter SuccessParameter;

        /// <summary>It has no words of its own.</summary>
        public bool RequiresGameDataKey;
        public ChallengeSuccessBanner Banner = null!;
    }
}
