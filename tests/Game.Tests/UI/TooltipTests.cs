/*
 * Follows the tooltips of one place, home, through showing, clicking, hiding and waiting. The
 * entries come from game data written in the test, the spots from behaviours in a small scene, and
 * the hours from a clock that the test sets. Show asks for tooltips and runs two frames, and Seen
 * reads the ids of those in the container. The game data manager is shared, so Dispose gives it
 * empty data again.
 */
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Game.Tests.Economy;
using MAVRO.UI.Controls;
using MAVRO.UI.Tooltips;

namespace MAVRO.Game.Tests.UI;

public sealed class TooltipTests : IDisposable
{
    private readonly WallClock _clock = new("2030-05-01 12:00");

    public void Dispose()
    {
        _clock.Dispose();
        GameDataManager.Instance.SetDataObject(new(), "", isRemote: false);
    }

    [Fact]
    public void Hints_show_one_a_spot_until_the_player_has_followed_them()
    {
        using var ui = new UIStage();
        ui.Add("bubble", """<Rect Size="4 4"> <GenericTooltip Localized="#Words" ArrowRoot="#Arrow" GraphicsRoot="#Words" BubbleRoot="#Words" CanvasGroup="#" /> <CanvasGroup /> <DismissableTooltipBehaviour ClickDetection="#" Tooltip="#" /> <DetectClickWidget /> <Rect Name="Words"> <Label /> <RichTextLocalized /> </Rect> <Rect Name="Arrow" /> </Rect>""");
        var shown = ui.Show("""
            <Rect Name="Shop" Size="100 100"> <MAVROButton /> <TooltipBehavior TooltipLocation="ShopButton" LinkedButton="#Shop" TooltipContainer="#Container" /> </Rect>
            <Rect Name="Me"> <TooltipBehavior TooltipLocation="MeButton" TooltipContainer="#Container" /> </Rect>
            <Rect Name="Mail"> <TooltipBehavior TooltipLocation="Mailbox" TooltipContainer="#Container" /> </Rect>
            <Rect Name="Container" />
            """);
        var container = shown.Children[3];
        var tooltips = AppManagers.Tooltips;
        tooltips.SetMapping([new() { ID = TooltipIdentifier.GenericClickable, Tooltip = ui.Load<TooltipTemplate>("bubble") }]);
        AppManagers.Profiles.SetActiveProfile(new());
        // The entry never wants more than a million sessions, and nowhere names a location that no
        // behaviour here has. That leaves four, of which first and second share one spot. With a
        // limit of two, mail comes too late.
        GameDataManager.Instance.SetDataObject(JsonApi.Deserialize<VantorGameData>("""
            { "userIngameCommunication": { "tooltips": { "home": { "maxTooltipsPerSession": 2, "entries": [
              { "id": "never", "location": "ShopButton", "identifier": "GenericClickable", "requirements": { "data": [ { "type": "NumSessions", "operator": "Greater", "value": "1000000" } ] } },
              { "id": "first", "location": "ShopButton", "identifier": "GenericClickable", "cooldown": 6 },
              { "id": "second", "location": "ShopButton", "identifier": "GenericClickable" },
              { "id": "nowhere", "location": "TopRunButton", "identifier": "GenericClickable" },
              { "id": "me", "location": "MeButton", "identifier": "GenericClickable" },
              { "id": "mail", "location": "Mailbox", "identifier": "GenericClickable" } ] } } } }
            """)!, "", isRemote: false);

        Assert.Equal(["first", "me"], Show());
        // The button is linked to the shop's tooltip, so a click on it closes that one and leaves
        // the other, which has no button.
        shown.GetBelow<MAVROButton>()!.FakeClick();
        Assert.Equal(["me"], Seen());

        tooltips.HideTooltips("home");
        Assert.Equal(["second", "me"], Show()); // the first rests for six hours
        tooltips.HideTooltips("home");
        // One second more than the cooldown of six, so that the entry is surely past its rest and
        // takes the spot from second again.
        _clock.Now = _clock.Now.AddHours(6).AddSeconds(1);
        Assert.Equal(["first", "me"], Show());

        // Over eight seconds at 60 frames a second, without a click: being seen for long does not
        // count as being followed.
        ui.Run(500);
        tooltips.HideTooltips("home");
        Assert.Equal(["first", "me"], Show()); // who only looked on is told again
        tooltips.HideTooltips("home");
        shown.GetBelow<MAVROButton>()!.FakeClick();
        Assert.Equal(["second", "me"], Show()); // who went there, though it was gone by then, is not

        // Tooltips live below the container, so none may remain under the root once it is
        // destroyed.
        container.Destroy();
        ui.Run();
        Assert.Empty(ui.Stage.Root.GetAllBelow<TooltipTemplate>());

        List<string?> Show()
        {
            tooltips.TryShowTooltips("home");
            ui.Run(2);
            return Seen();
        }

        List<string?> Seen() => [.. container.GetAllBelow<TooltipTemplate>().Select(tooltip => tooltip.TooltipId)];
    }
}
