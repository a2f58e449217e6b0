/*
 * Opens the shipped views on a stage without a window and checks that they are released, fit their
 * texts, show no template words and can be used by keys. The views come from the content ids, so a
 * new one is tested without being listed here. A navigation is only queued at first: the helpers
 * run frames after it before they look at the current view or the last active slice. Localization
 * and the content library are shared beyond one test, so a changed language has to be set back.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.DevTools.Preview;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Pilot;
using MAVRO.Screens.RoofRace;
using MAVRO.Screens.Settings;
using MAVRO.UI.Controls;
using MAVRO.UI.Dialogs;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.UI;

/// <summary>The screens as they are shipped.</summary>
public sealed class ScreensTests : IDisposable
{
    /// <summary>
    /// A leak of one object for each opening adds at least two in two rounds and fails the test,
    /// while a single stray object adds one and passes.
    /// </summary>
    private const int Rounds = 2;

    /// <summary>Nobody opens them without it, and only the game can hand it to them.</summary>
    private static readonly string[] _tellOfSomething =
    [
        "ui_buy_three_separate_products_popup_view", "ui_calendar_popup_view", "ui_challenge_ad_reward_popup_view", "ui_challenge_started_popup_view", "ui_claim_calendar_reward_view", "ui_consumable_inspect_popup_view",
        "ui_cross_promo_image_popup_view", "ui_cross_promo_video_popup_view", "ui_loot_box_content_popup_view", "ui_main_menu_city_view", "ui_not_enough_event_coins_view", "ui_offline_earnings_rewarded_popup_view",
        "ui_promotion_bundle_with_highlight_popup_view", "ui_promotion_buy_single_product_popup_view", "ui_reward_list_popup_view", "ui_run_view", "ui_season_hunt_view", "ui_select_crew_popup_view", "ui_skip_season_tier_view",
        "ui_timed_riches_rewarded_popup_view", "ui_two_bundles_popup_view", "ui_welcome_city_popup_view",
    ];

    /// <summary>
    /// Field initializers run before the constructor body, so the stage is there when the root is
    /// copied.
    /// </summary>
    private readonly ShippedScreens _screens = new();

    public ScreensTests() => GameContent.Library.Get<SceneObject>("ui/root").Copy();

    public static TheoryData<string> Views => [.. AllViews];

    /// <summary>
    /// The id views/ui_run_view becomes ui_run_view, the form in which navigation knows it.
    /// </summary>
    private static IEnumerable<string> AllViews =>
        GameContent.Library.Ids.Where(id => id.StartsWith("views/", StringComparison.Ordinal)).Select(id => id["views/".Length..]);

    private static NavigationManager Navigation => UIManager.Instance!.NavigationManager;

    public void Dispose() => _screens.Dispose();

    [Theory]
    [MemberData(nameof(Views))]
    public void A_screen_opens_and_leaves_nothing_behind(string view)
    {
        // The screen is opened in a method of its own, so that no local variable here keeps it
        // alive through the collection.
        var screen = OpenAndClose(view);
        GC.Collect();
        // Objects that wait for their finalizers hold on to what they refer to, so a second
        // collection follows once these have run.
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(_screens.Failures);
        Assert.False(screen.IsAlive);
    }

    [Fact]
    public void Opening_every_screen_again_and_again_leaves_no_object_tween_or_listener()
    {
        // The empty view is left out because it is the place each opening starts from and returns
        // to.
        var views = AllViews.Except([ViewConfigIds.UiEmptyView]).ToArray();
        Navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null);
        _screens.Run(10);
        OpenAll(); // templates and pools stay
        OpenAll(); // home knows more at its second visit
        // Both counts are taken with the empty view current, which OpenAndGoBack asserts at its
        // end, so they compare like with like.
        var before = Census.Take();
        for (var round = 0; round < Rounds; round++) OpenAll();
        var after = Census.Take();
        // Other work may begin or end meanwhile, but what a screen leaves behind is there once for each time it was opened.
        var most = Math.Max(after.Objects - before.Objects, Math.Max(after.Tweens - before.Tweens, after.Listeners - before.Listeners));
        Assert.True(most < Rounds, $"{before} became {after}");
        Assert.Empty(_screens.Failures);

        void OpenAll()
        {
            foreach (var view in views) OpenAndGoBack(view);
        }
    }

    [Theory]
    [InlineData("de")]
    [InlineData("ru")]
    [InlineData("ja")]
    public void Every_text_fits_its_place(string language) => AssertFits(MeasureTexts(language));

    /// <summary>
    /// The trait lets a quick run filter this test out. The results of the languages are joined, so
    /// one failure names the spilling texts of them all.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Every_text_fits_in_all_languages() => AssertFits(string.Concat(AppLanguage.AvailableLanguages.Select(MeasureTexts)));

    /// <summary>What templates say for authors. Of those that tell about something, like an offer, the monkey reads more.</summary>
    [Fact]
    public void No_screen_shows_what_its_template_says()
    {
        // The marking comes before the first view is opened, for FindIn looks for the marks in
        // what is then on the screen.
        SampleMarks.MarkWords();
        var samples = new List<string>();
        foreach (var view in AllViews.Except(_tellOfSomething))
        {
            Navigation.QueueNavigation(SampleInfos.For(GameContent.Library.Get<ViewConfig>("views/" + view).Slice!, view));
            _screens.Run(60);
            samples.AddRange(SampleMarks.FindIn(Navigation.SliceManager.ActiveSlices[^1].SceneObject).Select(sample => $"{view}: {sample}"));
            Navigation.ClearAll();
        }
        // Samples are gathered over all views first, so that a failure lists them together, one on
        // a line.
        Assert.True(samples.Count == 0, string.Join('\n', samples));
    }

    /// <summary>Somebody without a mouse finds something to choose wherever there is any, and Escape leads out.</summary>
    [Fact]
    public void Keys_lead_into_every_screen_and_out_of_it()
    {
        var lost = new List<string>();
        foreach (var view in AllViews)
        {
            // Starting from the empty view gives the Back key somewhere to lead, whatever the view
            // before has left.
            Navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null);
            _screens.Run(10);
            Open(view);
            _screens.Run(60);
            if (Navigation.CurrentViewId != view) continue; // it closes by itself
            if (Navigation.CurrentView!.BackHandling != BackHandling.NavigationGoBack) continue; // its own class hears the key
            Press(Key.Down);
            // A screen with no enabled button may leave the choice empty; only where there is one
            // must the Down key have chosen something.
            var hasButtons = _screens.Stage.Root.GetAllBelow<MAVROButton>().Exists(static button => !button.IsDisabled);
            if (hasButtons && UIManager.Instance!.Keys.Chosen == null) lost.Add($"{view}: nothing to choose");
            Press(Key.Back);
            if (Navigation.CurrentViewId == view) lost.Add($"{view}: no way out");
        }
        Assert.Empty(lost);
    }

    /// <summary>Else the next Enter would press something else, on many screens the button that starts a run.</summary>
    [Theory]
    [InlineData(ViewConfigIds.UiSettingsView, ViewConfigIds.UiChangeLanguageView)]
    [InlineData(ViewConfigIds.UiCityTourView, ViewConfigIds.UiGenericChallengePopupView)]
    public void Who_comes_back_by_keys_finds_the_choice_where_it_was(string view, string next)
    {
        Navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null);
        _screens.Run(10);
        Open(view);
        _screens.Run(60);
        // The first press may only make a choice; the others give it the chance to move on, so
        // that a mere return to the starting button can be told from a kept choice.
        for (var i = 0; i < 4; i++) Press(Key.Down);
        var chosen = UIManager.Instance!.Keys.Chosen!.Name;
        Open(next);
        _screens.Run(60);
        // The second screen gets a choice of its own, which must give way to the earlier one after
        // Back.
        Press(Key.Down);
        Press(Key.Back);
        _screens.Run(60);
        Assert.Equal((view, chosen), (Navigation.CurrentViewId, UIManager.Instance.Keys.Chosen?.Name));

        // The same way once more, but with a pointer move in between: then no choice may come
        // back, although Back is again pressed as a key.
        Open(next);
        _screens.Run(60);
        _screens.Stage.Part<InputEvents>().Send(new PointerEvent(0, PointerPhase.Move, new(5, 5), 0)); // the player takes the mouse
        _screens.Run(2);
        Press(Key.Back);
        _screens.Run(60);
        Assert.Null(UIManager.Instance.Keys.Chosen);
    }

    [Theory]
    [InlineData("Help", ViewConfigIds.UiHelpView)]
    [InlineData("Privacy", ViewConfigIds.UiPrivacyView)]
    [InlineData("Terms", ViewConfigIds.UiTermsView)]
    public void Settings_have_pages_of_their_own_where_no_address_is_named(string button, string page)
    {
        Open(ViewConfigIds.UiSettingsView);
        _screens.Run(60);
        _screens.Stage.Root.GetAllBelow<MAVROButton>().Find(shown => shown.SceneObject.Name == button)!.FakeClick();
        _screens.Run(60);
        Assert.Equal(page, Navigation.CurrentViewId);
        // The page may still be loading, so the test waits for its requests before the stage goes
        // away.
        _screens.Settle();
    }

    /// <summary>
    /// Sends only the key going down, then half a second of frames, in which a navigation that the
    /// key has queued can begin.
    /// </summary>
    private void Press(Key key)
    {
        _screens.Stage.Part<InputEvents>().Send(new KeyEvent(key, IsDown: true));
        _screens.Run(30);
    }

    /// <summary>
    /// The measured text is also the failure message, so an empty one means that everything fits.
    /// </summary>
    private static void AssertFits(string spilling) => Assert.True(spilling.Length == 0, spilling);

    /// <summary>Names the texts that don't fit.</summary>
    private string MeasureTexts(string language)
    {
        var spilling = new List<string>();
        // The language is installed before the views open, so that their texts are laid out in it
        // from the start.
        Speak(language);
        foreach (var view in AllViews)
        {
            Open(view);
            _screens.Run(30);
            // Only the last active slice is measured, which leaves out what lies beneath it.
            foreach (var label in Navigation.SliceManager.ActiveSlices[^1].SceneObject.GetAllBelow<Label>())
                if (Spills(label)) spilling.Add($"\n{language} {view}: {label.SceneObject.Name} '{label.Text}' at {label.Size} in {label.Rect.Size}");
            Navigation.ClearAll();
        }
        Speak("en"); // as all others do
        return string.Concat(spilling);
    }

    /// <summary>
    /// Replaces the tables in the shared localization, where they stay until the next call. The
    /// call fails if there is no table for the language.
    /// </summary>
    private static void Speak(string language) =>
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo(language), new LanguageTables(GameContent.Library).Read(language)!);

    /// <summary>
    /// Fits the label first and then freezes its size, so that the preferred size is measured at
    /// the size a player would see. A label 40 high may need up to 45, which is 40 times 1.1 plus
    /// 1. The width counts only without wrapping, and there 100 allows 101.
    /// </summary>
    private static bool Spills(Label label)
    {
        label.FitNow();
        label.AutoSize = false; // the size that was found stays
        if (label.Text == "") return false;
        return label.GetPreferredSize(1) > label.Rect.Height * 1.1f + 1 || !label.Wrap && label.GetPreferredSize(0) > label.Rect.Width + 1;
    }

    /// <summary>Some screens close by themselves, and over some a popup opens.</summary>
    private void OpenAndGoBack(string view)
    {
        Open(view);
        Settle();
        // Three steps are enough for a popup over a screen, while a view that never gets home ends
        // in the assertion below instead of an endless loop.
        for (var i = 0; i < 3 && Navigation.CurrentViewId != ViewConfigIds.UiEmptyView; i++)
        {
            if (Navigation.HistoryStack.Count > 1) Navigation.GoBack();
            else Navigation.QueueNavigation(ViewConfigIds.UiEmptyView, null); // home forgets the way back
            Settle();
        }
        Assert.Equal(ViewConfigIds.UiEmptyView, Navigation.CurrentViewId);
    }

    /// <summary>
    /// Waits for navigation, unlike the method of the same name in ShippedScreens, which waits for
    /// assets. The frames come first because the queue can be empty just before a screen starts a
    /// navigation of its own.
    /// </summary>
    private void Settle()
    {
        _screens.Run(25);
        _screens.Until(() => Navigation is { IsReadyForNavigation: true, HasNavigationQueued: false });
    }

    /// <summary>
    /// Were this inlined, its local could live on in the caller's frame and the collection would
    /// not free the slice. Only the weak reference may leave the method.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference OpenAndClose(string view)
    {
        Open(view);
        _screens.Run(60);
        var screen = Navigation.SliceManager.ActiveSlices[^1];
        Assert.Equal(view, Navigation.CurrentViewId);
        Navigation.ClearAll();
        _screens.Run(60);
        return new(screen);
    }

    /// <summary>
    /// Gives each view the same context with a dialog, a language change and a result, so that
    /// views which read one of these find it. It only queues; the caller has to run the frames.
    /// </summary>
    private static void Open(string view)
    {
        var words = UIDialogWindowStateInfo.AsMessage("Mail", "The tram brings some.", "Good", false, default, null); // a dialog without any closes at once
        var context = NavigationContext.Build(view, words);
        context.Set(ChangeLanguagePopupStateInfo.Build(CultureInfo.InvariantCulture, "Change", "Really?", static _ => { }));
        context.Set(new GetResultStateInfo { Result = new() { CountryID = "is", BracketId = "silver", Score = 1_234_567, Week = 27 } });
        Navigation.QueueNavigation(context);
    }
}
