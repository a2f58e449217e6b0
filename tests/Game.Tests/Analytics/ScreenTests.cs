/*
 * Checks that AnalyticsNavigationController reports each change of screen with the time spent on
 * the one before, and that the shared scene's controller knows the full-screen views. Events
 * arrive through the shared AppManagers.Analytics, where Note turns them into sentences in _told.
 * The constructor also switches on TrackScreenShownEvent in the shared game data, and Dispose
 * undoes both.
 */
using MAVRO.Analytics.Events;
using MAVRO.Analytics.Navigation;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Game.Tests.UI;
using MAVRO.UI.Navigation;

namespace MAVRO.Game.Tests.Analytics;

public sealed class ScreenTests : IDisposable
{
    private readonly List<string> _told = [];

    public ScreenTests()
    {
        AppManagers.Analytics.OnEvent.Add(Note);
        GameDataManager.Instance.DataObject!.General = new() { TrackScreenShownEvent = true };
    }

    public void Dispose()
    {
        AppManagers.Analytics.OnEvent.Remove(Note);
        GameDataManager.Instance.DataObject!.General = null;
    }

    [Fact]
    public void Screens_are_told_with_the_time_on_the_one_before()
    {
        using var ui = new UIStage();
        var controller = ui.Show("""
            <Rect> <AnalyticsNavigationController TrackedViewsId="home, run"> <TrackedTabNavigations> <TabNavigation ViewConfigId="shop" Name="boards" /> </TrackedTabNavigations> </AnalyticsNavigationController> </Rect>
            """).GetBelow<AnalyticsNavigationController>()!;
        foreach (var view in new[] { "home", "a popup", "home", "shop", "run" })
        {
            controller.HandleNavigatedToView(new(view));
            if (view == "shop") controller.HandleNavigationToTab(new() { ViewConfigId = view, Name = "boards" });
            ui.Run(30);
        }
        // Thirty frames are 500 ms. The popup is not tracked, so it is not told, its time is left
        // out of home's 1000 ms, and the return to home is no new screen. The shop is told once
        // its tab opens, as shop.boards. Before the first screen there is neither name nor time.
        Assert.Equal(["home after 0 ms on ", "shop.boards after 1000 ms on home", "run after 500 ms on shop.boards"], _told);
    }

    /// <summary>The shared scene names them: the time on one that it forgets counts for none.</summary>
    [Fact]
    public void Every_full_screen_is_reported()
    {
        string[] others = ["ui_empty_view", "ui_empty_slice_view", "ui_animation_previewer_view", ViewConfigIds.UiRunView]; // the third is for developers; a run is known by what comes over it at once
        var controller = GameContent.Library.Get<SceneObject>("scenes/sharedscene").GetBelow<AnalyticsNavigationController>()!;
        // Joining the names makes a failure list the views that are missing. A new view with
        // HidePrevious has to be tracked in the scene or be listed above.
        Assert.Equal("", string.Join(", ", GameContent.Library.Ids.Where(id => id.StartsWith("views/"))
            .Select(GameContent.Library.Get<ViewConfig>).Where(view => view.HidePrevious && !controller.IsTracked(view.Name)).Select(view => view.Name).Except(others)));
    }

    private void Note(AnalyticsDataEvent data)
    {
        var details = data.GetParameters().ToDictionary();
        _told.Add($"{details[ScreenShownEvent.NextScreen]} after {details[ScreenShownEvent.PreviousScreenTimeMS]} ms on {details[ScreenShownEvent.PreviousScreen]}");
    }
}
