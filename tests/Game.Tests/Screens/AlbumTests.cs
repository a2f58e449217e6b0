/*
 * Checks the album in which couriers and boards are chosen: what the action button offers, what
 * the panel opens on, and how a fitted board is drawn. The tests on buttons use Open, which shows
 * a single page of the album without navigation; the others copy the whole interface root and go
 * through the NavigationManager. Rewards are given before the screen is built, so that it starts
 * with them. Dispose also asserts that the screens reported no failure, so each test checks that
 * as well.
 */
using MAVRO.App;
using MAVRO.Content;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.UI;
using MAVRO.Game.Tests.Economy;
using MAVRO.Game.Tests.UI;
using MAVRO.Screens.Collection;
using MAVRO.UI.Navigation;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Screens;

public sealed class AlbumTests : IDisposable
{
    private readonly ShippedScreens _screens = new();

    /// <summary>
    /// A new request on each use, asking the panel to select this courier when it opens.
    /// </summary>
    private static ItemPanelStateInfo AtTilda => new() { AutoSelectItem = new CharacterOutfitIdentifier("tilda", "default") };

    /// <summary>
    /// One more frame runs after the clearing, while the stage still exists. The failures are
    /// looked at last, so that those from taking the screen down count too.
    /// </summary>
    public void Dispose()
    {
        _screens.Stage.Root.Clear(); // or it hears of the next player
        _screens.Run(1);
        _screens.Dispose();
        Assert.Empty(_screens.Failures);
    }

    [Theory]
    [InlineData("pellor", "default", "", ActionButtonType.Selected)]
    [InlineData("basil", "default", "", ActionButtonType.Purchase)]
    [InlineData("pellor", "default", "basil.default", ActionButtonType.Select)] // who is new runs at once
    [InlineData("basil", "wedding", "", ActionButtonType.Locked)]
    [InlineData("basil", "wedding", "basil.default", ActionButtonType.Purchase)]
    [InlineData("tilda", "default", "", ActionButtonType.Tokens)]
    [InlineData("tilda", "firstclass", "", ActionButtonType.Locked)]
    public void The_button_says_what_can_be_done_about_a_courier(string courier, string outfit, string owned, string type)
    {
        // An empty string means that nothing is given. Owning the default outfit is what turns the
        // other one from Locked into Purchase, as the two cases with "wedding" show.
        if (owned.Length > 0) AppManagers.Rewards.AddReward(new() { Type = RewardType.Character, ID = owned }, RewardOrigin.Default);
        var button = Open<CharactersPanel>(courier, outfit);
        Assert.Equal((type, true), (button.ButtonType, button.SceneObject.Active));
    }

    [Theory]
    [InlineData("teatray", "default", "", ActionButtonType.Purchase)]
    [InlineData("teatray", "doily", "", ActionButtonType.Locked)]
    [InlineData("teatray", "default", "teatray.default", ActionButtonType.Selected)]
    [InlineData("teatray", "doily", "teatray.doily", ActionButtonType.UpgradeToggle)]
    public void The_button_says_what_can_be_done_about_a_board(string board, string upgrade, string owned, string type)
    {
        // An upgrade is given together with its board. When the board itself is what is owned, it
        // is simply given twice.
        string[] ids = owned.Length > 0 ? ["teatray.default", owned] : [];
        foreach (var id in ids) AppManagers.Rewards.AddReward(new() { Type = RewardType.Hoverboard, ID = id }, RewardOrigin.Default);
        Assert.Equal(type, Open<BoardsPanel>(board, upgrade).ButtonType);
    }

    /// <summary>Between two seasons nobody has festival coins, so there is no button for it: the courier is shown as usual, not a page without words.</summary>
    [Theory]
    [InlineData("2026-12-28 09:00", ActionButtonType.Purchase, "lowtide")]
    [InlineData("2020-01-01 09:00", ActionButtonType.Selected, "default")]
    public void What_takes_festival_coins_is_sold_while_there_are_any(string now, string type, string shown)
    {
        // The clock is set before the refresh, because the season is worked out from the time at
        // that moment. It must stay set until the button has been read, hence the using for the
        // whole method.
        using var clock = new WallClock(now, "America/New_York");
        AppManagers.SeasonHunt.ForceRefresh();
        AppManagers.Rewards.AddReward(new() { Type = RewardType.Character, ID = "sorrel.default" }, RewardOrigin.Default);
        // He is made the current courier first. Out of season the panel falls back to his default
        // outfit, and the button there says Selected for that reason.
        AppManagers.Characters.SelectCharacter("sorrel", "default");
        var button = Open<CharactersPanel>("sorrel", "lowtide", shown);
        Assert.Equal(type, button.ButtonType);
    }

    /// <summary>Nothing is thrown: see <see cref="Dispose"/>.</summary>
    [Fact]
    public void It_may_open_on_a_courier_who_is_saved_up_for()
    {
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiCharactersPopupView, AtTilda);
        // Sixty frames give the queued navigation time to build the popup before its button is
        // looked for.
        _screens.Run(60);
        Assert.Equal(ActionButtonType.Tokens, _screens.Stage.Root.GetBelow<CharacterActionButtonWidget>()!.ButtonType);
        _screens.Settle();
    }

    /// <summary>Not what it was opened on.</summary>
    [Fact]
    public void Whoever_comes_back_finds_what_they_looked_at_last()
    {
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        var navigation = UIManager.Instance!.NavigationManager;
        // Null while no details are on the stage, which the waits below use to tell that the view
        // has gone.
        string? Shown() => _screens.Stage.Root.GetBelow<SkinnableItemDetailsWidget>()?.Item?.ID;
        navigation.QueueNavigation(ViewConfigIds.UiCharactersPopupView, AtTilda);
        _screens.Until(() => Shown() == "tilda" && navigation.IsReadyForNavigation);
        // Changes the courier on the open panel, so that what was looked at last differs from what
        // the navigation asked for.
        _screens.Stage.Root.GetBelow<SkinnableItemDetailsWidget>()!.DisplayItem(AppManagers.Characters.GetCharacter("basil")!, "default", forceRebuild: false);
        navigation.QueueNavigation(ViewConfigIds.UiChangeMusicView, null);
        // Waiting until the details are gone matters: otherwise the wait after going back could be
        // met by the old view, and the test would prove nothing.
        _screens.Until(() => Shown() == null && navigation.IsReadyForNavigation);
        navigation.QueueGoBackNavigation();
        _screens.Until(() => Shown() != null && navigation.IsReadyForNavigation);
        Assert.Equal("basil", Shown());
        _screens.Settle();
    }

    [Fact]
    public void A_board_is_shown_with_what_is_fitted_to_it()
    {
        // The parts are given with rowlock before bell, yet the picture is named oar_bell_rowlock,
        // so its name does not follow the order in which they were got.
        foreach (var part in (string[])["default", "rowlock", "bell"]) AppManagers.Rewards.AddReward(new() { Type = RewardType.Hoverboard, ID = "oar." + part }, RewardOrigin.Default);
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
        UIManager.Instance!.NavigationManager.QueueNavigation(ViewConfigIds.UiBoardsPopupView, null);
        // Goes from the grid cell of this board to the image called "Face" and takes the name of
        // its sprite. Any step that finds nothing gives null, so Until can ask before the grid is
        // there.
        string? Shown() => _screens.Stage.Root.GetAllBelow<BoardGridCell>().Find(static cell => cell.Item?.ID == "oar")?.SceneObject.GetAllBelow<Image>().Find(static image => image.SceneObject.Name == "Face")?.Sprite?.Name;
        _screens.Until(() => Shown() == "oar_bell_rowlock");
        AppManagers.Boards.TurnOffUpgrade(new("oar", "rowlock"));
        // No frame runs in between: the cell has to change its picture during the call that turns
        // the upgrade off.
        Assert.Equal("oar_bell", Shown());
        _screens.Settle();
    }

    /// <summary>
    /// Opens one page of the album on an item and returns its button. Here shown is the skin the
    /// panel is expected to end on, when that is not the one asked for.
    /// </summary>
    private SkinnableItemActionButton Open<T>(string item, string skin, string? shown = null) where T : SkinnableItemPanel
    {
        // With this many coins, a Locked button is not a matter of an empty purse.
        Household.Profile.Wallet.SetCurrency(CurrencyType.Coins, 100_000);
        var album = GameContent.Library.Get<SceneObject>("slices/slice_album").Copy();
        // Inactive pages are searched too, or a page that starts hidden could not be switched on.
        // All others go off, so that Single finds just one details widget.
        foreach (var page in album.GetAllBelow<SkinnableItemPanel>(inactive: true)) page.SceneObject.Active = page is T;
        _screens.Run(5);
        var details = album.GetAllBelow<SkinnableItemDetailsWidget>().Single();
        SkinnableItem shownItem = typeof(T) == typeof(CharactersPanel) ? AppManagers.Characters.GetCharacter(item)! : AppManagers.Boards.GetBoard(item)!;
        details.DisplayItem(shownItem, skin, forceRebuild: false);
        _screens.Run(5);
        _screens.Settle();
        // Single is a check as well: it throws when no button, or more than one, belongs to this
        // item and skin. Hidden buttons are included, so a caller who cares has to test Active.
        return album.GetAllBelow<SkinnableItemActionButton>(inactive: true).Single(button => button.SelectedSkin == (shown ?? skin) && button.Item?.ID == item);
    }
}
