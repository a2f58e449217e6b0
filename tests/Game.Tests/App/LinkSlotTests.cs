/*
 * Follows one link from the folder where Leave puts it to the WebLinks part of the game. Take
 * picks it up and calls the game to the front once, but passes the link on only after the run.
 * Both go into the list told, so their order is checked too.
 */
using MAVRO.App.Launch;
using MAVRO.Engine.Device;
using MAVRO.Events;
using MAVRO.Game.Tests.Run;

namespace MAVRO.Game.Tests.App;

public sealed class LinkSlotTests
{
    [Fact]
    public void A_link_followed_while_the_game_runs_calls_it_and_waits_for_the_end_of_the_run()
    {
        var folder = Directory.CreateTempSubdirectory("vantor-link-").FullName;
        using var stage = new Stage();
        List<string> told = [];
        stage.Part<WebLinks>().Activated += told.Add;
        using var slot = new LinkSlot(folder, stage, () => told.Add("to the front"));
        Player.Begin();

        LinkSlot.Leave(folder, "vantor://gift?a=ü");
        slot.Take();
        Player.Runs.StartRun();
        // Even with the main menu shown, the link is held back while the run goes on.
        EventProvider.Ui_MainMenuShown.DispatchEvent();
        slot.Take();
        Assert.Equal(["to the front"], told);

        Player.Runs.FinishRun();
        slot.Take();
        // A second Take finds nothing more, so the link is told once.
        slot.Take();
        Assert.Equal(["to the front", "vantor://gift?a=ü"], told);
        Directory.Delete(folder); // nothing is left in it
    }
}
