namespace MAVRO.Game.Tests.App;

/// <summary>What somebody without a mouse can get at.</summary>
public sealed class PlayedKeysTests : PlayedGame
{
    /// <summary>On every page of every screen the arrows lead to all that a pointer could press, and what they choose lies in the window with nothing over it.</summary>
    [Fact]
    public void ArrowsLeadToEverythingAndNeverOutOfSight() =>
        Assert.Empty(Play("home; veteran; rounds 15; days 40; coins 90000; own Tickets 9; letters; open ui_main_menu_view; wait 2; walk; size 1600x900; walk; size 480x270; walk", "walk "));

    /// <summary>It has something at its right end alone, and was stepped over from the left.</summary>
    [Fact]
    public void NobodyLeavesTheShopsPagePastItsFirstRow() =>
        Assert.Equal("keys Up: widget_freeParcel(Copy)001.CollectButton on ui_store_view", Play("home; veteran; coins 50000; open ui_store_view; wait 1; keys Down Left Left Up Up", "keys ")[^1]);
}
