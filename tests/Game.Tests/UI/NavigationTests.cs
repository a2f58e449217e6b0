/*
 * Checks how views are opened, stacked, queued and torn down. Views are registered on a stage and
 * then opened, and the steps each of them goes through are recorded as text in UIStage.Calls. That
 * list is static, so a test clears it before the part it wants to look at. Besides the order of
 * steps, the tests compare the slices shown, written as name@order, and the flags for readiness,
 * blocking and the overlay, which must be back at rest once a navigation is over.
 */
using MAVRO.Engine.Input;
using MAVRO.UI.Controls;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.UI;

public sealed class NavigationTests
{
    [Fact]
    public void A_view_replaces_the_one_before_and_going_back_makes_that_anew()
    {
        using var ui = new UIStage();
        ui.AddView("home");
        ui.AddView("shop", """ShowTransitionConfig="scale" """);
        ui.Open("home");
        Assert.Equal(["home initialize", "home prepare", "home fully shown", "home show"], UIStage.Calls);

        UIStage.Calls.Clear();
        ui.Stage.Clock.Scale = 0; // as in a paused run
        // The transition has to go on although the clock stands still. 20 frames are 0.33 s at 60
        // per second: the scaling is over but the fading is not, so the view does not count as
        // shown yet.
        ui.Open("shop", frames: 20);
        Assert.Equal(["shop initialize", "shop prepare"], UIStage.Calls); // scaling takes 0.3 s, fading 0.5 s
        Assert.True(InteractionBlocker.IsBlocking);
        ui.Run(20);
        // Skips the two calls checked above. The old view is cleaned up before the new one reports
        // that it is fully shown.
        Assert.Equal(["home prepare hide", "home hide", "home cleanup", "shop fully shown", "shop show"], UIStage.Calls[2..]);
        Assert.Equal((false, true, "shop"), (InteractionBlocker.IsBlocking, ui.Navigation.IsReadyForNavigation, ui.Navigation.CurrentViewId));

        UIStage.Calls.Clear();
        ui.Navigation.GoBack();
        // No frame is run in between, so going back completes within the call. Home was cleaned up
        // earlier and must be initialized again, and here it shows before the shop hides.
        Assert.Equal(["home initialize", "home prepare", "home show", "shop prepare hide", "shop hide", "shop cleanup", "home fully shown"], UIStage.Calls);
        Assert.Equal(["home@10"], ui.Shown);
    }

    /// <summary>
    /// The start lies one full canvas away: 1080 to the left or 1920 down.
    /// </summary>
    [Theory]
    [InlineData("Left", -1080, 0)]
    [InlineData("Down", 0, -1920)]
    public void A_view_slides_in_from_beside_the_canvas(string side, float x, float y)
    {
        using var ui = new UIStage();
        ui.Add("slide", $"""<SlideTransitionConfig Time="0.5" SlideDirection="{side}" />""");
        ui.AddView("home");
        ui.AddView("shop", """ShowTransitionConfig="slide" """);
        ui.Open("home");

        ui.Open("shop");
        var panel = ui.Navigation.SliceManager.GetTopMostSlice()!.SceneObject.GetBelow<NormalizedPositionController>()!.Transform;
        // At least 1 shows that the panel has left its start, at most 600 that it is still far
        // from its place.
        Assert.InRange(Vector3.Distance(panel.LocalPosition, new(x, y, 0)), 1, 600);
        ui.Run(30);
        Assert.Equal((Vector3.Zero, true), (panel.LocalPosition, ui.Navigation.IsReadyForNavigation));
    }

    [Fact]
    public void Popups_lie_over_their_view_with_a_shade_between_also_two_of_the_same_kind()
    {
        using var ui = new UIStage();
        const string Popup = """HidePrevious="false" Occlusion="Popup" """;
        ui.AddView("home");
        // Two cameras take two places in the order. Home has 10, which leaves 11 for the shade
        // below a popup at 12.
        ui.AddView("ask", Popup, slice: "popup", cameras: 2);
        ui.AddView("tell", Popup, slice: "popup", cameras: 2);

        ui.Open("home");
        ui.Open("ask");
        Assert.Equal(["home@10", "popup@12"], ui.Shown);

        UIStage.Calls.Clear();
        ui.Open("tell");
        // The lower popup moves down to 11 and its second camera to 12, so the shade finds room at
        // 13, right under the new one at 14.
        Assert.Equal(["home@10", "popup@11", "popup@14"], ui.Shown);
        var (asking, telling) = (ui.Navigation.SliceManager.GetSliceAt(1), ui.Navigation.SliceManager.GetSliceAt(2));
        Assert.Equal("tell", telling!.NavigationContext!.ViewConfigId);

        ui.Navigation.GoBack();
        Assert.False(telling.IsAlive());
        // The popup below is still the same object, not a copy made anew as when a view has been
        // replaced.
        Assert.Same(asking, ui.Navigation.SliceManager.GetTopMostSlice());
        Assert.Equal(("ask", "ask"), (asking!.NavigationContext!.ViewConfigId, ui.Navigation.CurrentViewId));
        Assert.Equal(["home@10", "popup@12"], ui.Shown);
    }

    [Fact]
    public void Navigations_start_in_turn_and_the_current_view_is_not_opened_again()
    {
        using var ui = new UIStage();
        ui.AddView("home");
        ui.AddView("shop");
        ui.Navigation.QueueNavigation("home", null);
        ui.Navigation.QueueNavigation("SHOP", new TabbedSliceStateInfo { SelectedIndex = 2 });
        // Differs from the request before only in its letters; ids are matched without regard to
        // case, as "SHOP" finds the view added as "shop".
        ui.Navigation.QueueNavigation("shop", null);
        ui.Navigation.QueueGoBackNavigation();
        ui.Navigation.QueueNavigation("shop", null);
        // True before a single frame has run, so requests that are still waiting count as well.
        Assert.True(ui.Navigation.IsShowingOrLoadingView("shop"));

        var seen = new List<string?>();
        for (var i = 0; i < 8; i++)
        {
            ui.Run();
            // Notes a view only when it differs from the last one noted, so views that stay for
            // several frames appear once.
            if (seen.LastOrDefault() != ui.Navigation.CurrentViewContext?.ViewConfigId) seen.Add(ui.Navigation.CurrentViewId);
        }

        Assert.Equal(["home", "SHOP"], seen);
        // The state handed over with the second request is still there after all five.
        Assert.Equal(2, ui.Navigation.CurrentViewContext!.Get<TabbedSliceStateInfo>()!.SelectedIndex);
        Assert.Equal((false, false, false), (ui.Navigation.HasNavigationQueued, ThinkingOverlay.IsShowing, InteractionBlocker.IsBlocking));
    }

    [Fact]
    public void A_missing_view_ends_in_a_dialog_and_leaves_the_way_free()
    {
        using var ui = new UIStage();
        ui.AddView("home");
        ui.AddView(ViewConfigIds.UiDialogWindowPopupView, """HidePrevious="false" """, slice: "dialog");
        ui.Open("home");

        // Asked for twice, yet a single dialog lies over home in the end, and the second failure
        // does not block the way either.
        ui.Navigation.QueueNavigation("nowhere", null);
        ui.Navigation.QueueNavigation("nowhere", null);
        ui.Run(6);

        Assert.Equal(["home", "dialog"], ui.Navigation.SliceManager.ActiveSlices.Select(slice => slice.SliceName));
        Assert.Equal((true, false, false), (ui.Navigation.IsReadyForNavigation, ThinkingOverlay.IsShowing, InteractionBlocker.IsBlocking));
    }

    [Theory]
    [InlineData("NavigationGoBack", "home")]
    [InlineData("None", "shop")]
    [InlineData("QuitApplication", ViewConfigIds.UiDialogWindowPopupView)]
    public void The_back_key_does_what_the_view_says(string handling, string expected)
    {
        using var ui = new UIStage();
        ui.AddView("home");
        ui.AddView("shop", $"""BackHandling="{handling}" """);
        ui.AddView(ViewConfigIds.UiDialogWindowPopupView, """HidePrevious="false" """, slice: "dialog");
        ui.Open("home");
        ui.Open("shop");

        // The same key is sent twice: while loading it must leave the shop open, and afterwards it
        // does what the view asks for. For quitting, that is a dialog first.
        foreach (var isLoading in new[] { true, false })
        {
            ui.Stage.IsLoading = isLoading; // behind the splash screen nobody knows what is there
            ui.Stage.Part<InputEvents>().Send(new KeyEvent(Key.Back, true));
            ui.Run(5);
            Assert.Equal(isLoading ? "shop" : expected, ui.Navigation.CurrentViewId);
        }
    }

    [Fact]
    public void Tearing_down_in_the_middle_of_a_transition_leaves_nothing_behind()
    {
        using var ui = new UIStage();
        ui.AddView("shop", """ShowTransitionConfig="scale" """);
        // Five frames are far fewer than the 0.3 s of scaling, so the teardown hits the view
        // halfway.
        ui.Open("shop", frames: 5);
        ui.Navigation.QueueNavigation("shop", null);

        ui.Navigation.ClearAll();
        // Long enough for a transition or a queued request that survived to betray itself with
        // further calls.
        ui.Run(40);

        // The view never counted as shown, but it still goes through all the steps of hiding, so
        // whatever it prepared is let go.
        Assert.Equal(["shop initialize", "shop prepare", "shop prepare hide", "shop hide", "shop cleanup"], UIStage.Calls);
        Assert.Equal((true, false, false), (ui.Navigation.IsReadyForNavigation, ThinkingOverlay.IsShowing, InteractionBlocker.IsBlocking));
    }

    /// <summary>One is on its way out, another has come but waits for its turn.</summary>
    [Fact]
    public void Tearing_down_takes_along_who_leaves_and_who_waits()
    {
        using var ui = new UIStage();
        ui.AddView("home");
        ui.AddView("shop", """HideTransitionConfig="scale" """);
        ui.AddView("letter");
        ui.Open("home");
        ui.Open("shop");
        ui.Navigation.GoBack();
        // The shop is still scaling away, so this request has to wait, as the next check confirms.
        ui.Open("letter");
        Assert.Equal((true, true), (ui.Navigation.HasNavigationQueued, ThinkingOverlay.IsShowing));

        ui.Navigation.ClearAll();
        ui.Run();

        Assert.Equal((0, false), (ui.Stage.Root.GetAllBelow<RecordingSlice>().Count, ThinkingOverlay.IsShowing));
    }

    /// <summary>
    /// One fault for each stage of a view: while it is made, once it is shown, when another takes
    /// its place, and when it is cleaned up.
    /// </summary>
    [Theory]
    [InlineData("shop initialize")]
    [InlineData("shop fully shown")]
    [InlineData("home prepare hide")]
    [InlineData("shop cleanup")]
    public void A_screen_with_a_fault_keeps_the_player_from_no_other(string step)
    {
        using var ui = new UIStage();
        ui.AddView("home");
        ui.AddView("shop");
        // Set before the first view opens, so that the step fails the first time it is reached.
        RecordingSlice.FailsAt = step;
        ui.Open("home");
        ui.Open("shop");
        ui.Navigation.GoBack();
        ui.Run();

        // Opening the shop and going back must end at home, whichever step failed.
        Assert.Equal(("home", true, false), (ui.Navigation.CurrentViewId, ui.Navigation.IsReadyForNavigation, InteractionBlocker.IsBlocking));
        Assert.Single(ui.Stage.Root.GetAllBelow<RecordingSlice>());
        Assert.Contains(step, Assert.Single(ui.Failures));
        ui.Failures.Clear();
    }
}
