/*
 * Presses every button on every tab of the gallery and checks that nothing fails on the way and
 * that a single tooltip is left at the end.
 */
using MAVRO.Content;
using MAVRO.Engine.UI;
using MAVRO.UI.Controls;
using MAVRO.UI.Root;
using MAVRO.UI.Tabs;
using MAVRO.UI.Tooltips;

namespace MAVRO.Game.Tests.UI;

public sealed class GalleryTests
{
    [Fact]
    public void Every_control_of_the_gallery_can_be_pressed()
    {
        using var screens = new ShippedScreens();
        var gallery = GameContent.Library.Get<SceneObject>("ui/gallery").Copy();
        screens.Run(30);
        var switches = gallery.GetBelow<TabController>()!.SceneObject;
        var pages = switches.GetAllBelow<ToggleButton>();
        Assert.Equal(6, pages.Count);
        foreach (var page in pages)
        {
            page.ToggleState = true;
            screens.Run(30);
            // Searches from the canvas downwards, so buttons outside the tab controller are
            // pressed too, on each page again.
            foreach (var button in switches.GetAbove<Canvas>()!.SceneObject.GetAllBelow<MAVROButton>())
            {
                button.FakeClick();
                screens.Run(20);
                // A button may have opened a view; going back lets the next one start from the
                // same place. The last entry of the history is never left.
                if (UIManager.Instance!.NavigationManager.HistoryStack.Count > 1) UIManager.Instance.NavigationManager.GoBack();
                screens.Run(20);
            }
        }
        Assert.Empty(screens.Failures);
        Assert.Single(gallery.GetAllBelow<TooltipTemplate>()); // each made room for the next
    }
}
