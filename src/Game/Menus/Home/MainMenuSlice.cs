/*
 * Runs the two home screens. The regular one shows the highscore and follows changes to it only
 * between PrepareShow and PrepareHide; the one for new players listens for a merged profile from
 * creation to destruction, and moves on to the main menu if that profile has finished the run
 * tutorial.
 */
using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Profile;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Menus.Home;

/// <summary>Home, for whoever knows how to run.</summary>
public sealed class MainMenuSlice : BaseMainMenuSlice
{
    [Authored] private NumberLocalized _highscoreText;

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public override void PrepareShow()
    {
        base.PrepareShow();
        AppManagers.Profiles.Current.Stats.OnChanged += OnStatsChanged;
        AppManagers.Profiles.OnProfileMerged += OnProfileMerged;
        SetHighscore();
    }

    public override void ViewFullyShown()
    {
        // Waits until home is fully shown, then drops the history, so that going back doesn't lead
        // to earlier screens.
        if (Navigation.HasCurrentView) Navigation.ClearNavigationHistory();
        base.ViewFullyShown();
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        // Pairs with PrepareShow: a handler left behind would run once more per change after each
        // further show.
        AppManagers.Profiles.Current.Stats.OnChanged -= OnStatsChanged;
        AppManagers.Profiles.OnProfileMerged -= OnProfileMerged;
    }

    private void OnStatsChanged(ModelBase stats) => SetHighscore();
    private void OnProfileMerged(ProfileModel profile) => SetHighscore();
    private void SetHighscore() => _highscoreText.SetValue(AppManagers.Profiles.Current.Stats.Highscore.Value);
}

/// <summary>Home, for whoever has yet to learn to run: one touch, and off.</summary>
public sealed class MainMenuFTUE_Slice : BaseMainMenuSlice
{
    protected override void OnCreated()
    {
        base.OnCreated();
        AppManagers.Profiles.OnProfileMerged += OnProfileMerged;
    }

    protected override void OnDestroyed()
    {
        AppManagers.Profiles.OnProfileMerged -= OnProfileMerged;
        base.OnDestroyed();
    }

    /// <summary>The saved progress of somebody who did all this on another device.</summary>
    private static void OnProfileMerged(ProfileModel profile)
    {
        // A merged profile that hasn't finished the tutorial either changes nothing here, and the
        // player stays on this screen.
        if (!profile.Tutorial.RunTutorialCompleted) return;
        Track.Routes.RouteSystem.Instance.GenerateRoute(enableOverlay: true, null);
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiMainMenuView, null);
    }
}
