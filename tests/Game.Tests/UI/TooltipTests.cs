using MAVRO.App;
using MAVRO.App.Clocks;
using MAVRO.App.Core;
using MAVRO.UI.Controls;
using MAVRO.UI.Tooltips;

namespace MAVRO.Game.Tests.UI;

public sealed class TooltipTests : IDisposable
{
    private readonly IDateTimeClock _clock = AppCore.Time.Client.Clock;

    public void Dispose() => (AppCore.Time.Client.Clock, AppManagers.Tooltips.Communication) = (_clock, null);

    [Fact]
    public void Hints_show_one_a_spot_until_the_player_has_followed_them()
    {
        using var ui = new UIStage();
        ui.Add("bubble", """<Rect Size="4 4"> <GenericTooltip Localized="#Words" ArrowRoot="#Arrow" GraphicsRoot="#Words" BubbleRoot="#Words" CanvasGroup="#" /> <CanvasGroup /> <Rect Name="Words"> <Label /> <RichTextLocalized /> </Rect> <Rect Name="Arrow" /> </Rect>""");
        var shown = ui.Show("""
            <Rect Name="Shop" Size="100 100"> <MAVROButton /> <TooltipBehavior TooltipLocation="ShopButton" LinkedButton="#Shop" TooltipContainer="#Container" /> </Rect>
            <Rect Name="Me"> <TooltipBehavior TooltipLocation="MeButton" TooltipContainer="#Container" /> </Rect>
            <Rect Name="Mail"> <TooltipBehavior TooltipLocation="Mailbox" TooltipContainer="#Container" /> </Rect>
            <Rect Name="Container" />
            """);
        var container = shown.Children[3];
        AppCore.Time.Client.Clock = new CustomDateTimeClock(new DateTime(2030, 5, 1, 12, 0, 0));
        var tooltips = AppManagers.Tooltips;
        tooltips.SetMapping([new() { ID = TooltipIdentifier.GenericClickable, Tooltip = ui.Load<TooltipTemplate>("bubble") }]);
        tooltips.Communication = new()
        {
            Tooltips = new()
            {
                ["home"] = new()
                {
                    MaxTooltipsPerSession = 2,
                    Entries = [Hint("first", TooltipLocation.ShopButton), Hint("second", TooltipLocation.ShopButton), Hint("nowhere", TooltipLocation.TopRunButton), Hint("me", TooltipLocation.MeButton), Hint("mail", TooltipLocation.Mailbox)],
                },
            },
        };

        Assert.Equal(["first", "me"], Show());
        shown.GetBelow<MAVROButton>()!.FakeClick();
        Assert.Equal(["me"], Seen());

        tooltips.HideTooltips("home");
        Assert.Equal(["second", "me"], Show()); // the first rests for six hours
        tooltips.HideTooltips("home");
        AppCore.Time.Client.Clock = new CustomDateTimeClock(new DateTime(2030, 5, 1, 18, 0, 1));
        Assert.Equal(["first", "me"], Show());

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

    private static TooltipEntry Hint(string id, TooltipLocation location) => new() { Id = id, Location = location, Identifier = TooltipIdentifier.GenericClickable, Cooldown = 6 };
}
