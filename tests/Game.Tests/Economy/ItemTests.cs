/*
 * Follows characters, outfits and boards from being given, lent or bought to being owned and
 * selected. The tests act on the shared managers of AppManagers with a new player from Household,
 * and read the outcome from the managers, the profile and a list of the events that were raised.
 * The constructor subscribes to those events and Dispose unsubscribes before the household goes.
 * Two tests need no managers and work directly on inventory models and on the map of item sources.
 */
using MAVRO.App;
using MAVRO.App.Bootstrap;
using MAVRO.App.StartUp;
using MAVRO.Base.Logging;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Promotions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Sources;
using MAVRO.Profile.Expiring;

namespace MAVRO.Game.Tests.Economy;

public sealed class ItemTests : IDisposable
{
    /// <summary>
    /// Created before the constructor's body runs, so the managers already have their player when
    /// the handlers are added.
    /// </summary>
    private readonly Household _household = new();
    /// <summary>
    /// What the managers announced, in order. A test that expects silence expects it to stay empty.
    /// </summary>
    private readonly List<string> _story = [];

    public ItemTests()
    {
        Characters.OnCharacterAdded.Add(OnCharacterAdded);
        Characters.OnOutfitAdded.Add(OnOutfitAdded);
        Boards.OnBoardAdded.Add(OnBoardAdded);
        Boards.OnBoardUpgradeAdded.Add(OnUpgradeAdded);
    }

    private static CharactersManager Characters => AppManagers.Characters;
    private static BoardsManager Boards => AppManagers.Boards;

    public void Dispose()
    {
        // The managers are static and outlive the test. A handler left behind would keep writing
        // to a list nobody reads.
        Characters.OnCharacterAdded.Remove(OnCharacterAdded);
        Characters.OnOutfitAdded.Remove(OnOutfitAdded);
        Boards.OnBoardAdded.Remove(OnBoardAdded);
        Boards.OnBoardUpgradeAdded.Remove(OnUpgradeAdded);
        _household.Dispose();
    }

    private void OnCharacterAdded(CharacterOutfitIdentifier id, RewardOrigin _) => _story.Add($"character {id}");
    private void OnOutfitAdded(CharacterOutfitIdentifier id, RewardOrigin _) => _story.Add($"outfit {id}");
    private void OnBoardAdded(BoardUpgradeIdentifier id, RewardOrigin _) => _story.Add($"board {id}");
    private void OnUpgradeAdded(BoardUpgradeIdentifier id, RewardOrigin _) => _story.Add($"upgrade {id}");

    [Fact]
    public void What_is_drawn_is_on_offer()
    {
        // The order matters, not just the contents. Only the first six are compared, so items
        // added further back don't count.
        Assert.Equal(["pellor", "basil", "nessa", "petra", "bram", "zerin"], Characters.GetAvailableCharacters().Take(6).Select(item => item.ID));
        Assert.Equal(["default", "teatray", "oar", "shutter", "lilypad", "ironing"], Boards.GetAvailableBoards().Take(6).Select(item => item.ID));
        // Ids are found regardless of case.
        Assert.True(Characters.GetCharacter("PELLOR")!.IsOwned);
        Assert.False(Characters.IsOwned("basil"));
        Assert.Equal(ItemSource.Purchase, Characters.GetCharacter("basil")!.GetPrioritizedSource("default"));
    }

    /// <summary>What was given, one after the other, what was told, and who runs and what is ridden then.</summary>
    [Theory]
    [InlineData("Character basil", "character basil.default", "basil.default", "default")]
    [InlineData("Character basil.wedding", "character basil.default, outfit basil.wedding", "basil.wedding", "default")]
    [InlineData("Character pellor", "", "pellor.default", "default")]
    [InlineData("Character pellor.regatta, Character pellor.regatta", "outfit pellor.regatta", "pellor.regatta", "default")]
    [InlineData("Hoverboard oar", "board oar.default", "pellor.default", "oar")]
    [InlineData("Hoverboard oar, Hoverboard oar.rowlock, Hoverboard oar", "board oar.default, upgrade oar.rowlock", "pellor.default", "oar")]
    public void Rewards_are_owned_and_put_to_use(string given, string told, string character, string board)
    {
        // Each piece is a type and an id. For "Character basil.wedding" the character comes first
        // with its default outfit, then the outfit, which makes two events from one reward.
        foreach (var reward in given.Split(", ").Select(text => text.Split(' ')))
            AppManagers.Rewards.AddReward(new() { Type = Enum.Parse<RewardType>(reward[0]), ID = reward[1] }, RewardOrigin.Mission);
        // Things already owned raise no event: pellor belongs to a new player, so giving him again
        // tells nothing, and a second regatta is passed over.
        Assert.Equal((told, character, board), (string.Join(", ", _story), Characters.SelectedCharacter.ToString(), Boards.SelectedBoard));
        Assert.True(Characters.IsOwned(character) && Boards.IsOwned(board));
    }

    [Fact]
    public void Restored_things_are_not_selected()
    {
        // The same reward from a mission would put basil to use at once. The origin makes the
        // difference.
        AppManagers.Rewards.AddReward(new() { Type = RewardType.Character, ID = "basil" }, RewardOrigin.PurchaseRestored);
        Assert.Equal("pellor.default", Characters.SelectedCharacter.ToString());
        // An unknown outfit falls back to the default one of the same character, an unknown
        // character to pellor.default.
        Characters.SelectCharacter("basil", "no such outfit");
        Assert.Equal("basil.default", Characters.SelectedCharacter.ToString());
        Characters.SelectCharacter("nobody", "");
        Assert.Equal("pellor.default", Characters.SelectedCharacter.ToString());
    }

    [Theory]
    [InlineData("petra", false, "pellor.default", false)]
    [InlineData("petra", true, "petra.default", true)]
    [InlineData("pellor.oilskin", false, "pellor.default", false)]
    [InlineData("pellor.oilskin", true, "pellor.oilskin", true)]
    public void What_is_lent_goes_back_after_the_run_unless_it_was_bought(string id, bool isBought, string selected, bool isOwned)
    {
        var item = CharacterOutfitIdentifier.FromID(id);
        Characters.TryCharacter(item, RewardOrigin.TryAnItem, ExpirationType.Runs, 1);
        // An id without an outfit stands for the default one, so petra equals petra.default here.
        Assert.True(Characters.SelectedCharacter.Equals(item));
        // A pass over the data in the middle of a loan must neither end it nor turn it into
        // ownership.
        DataProcessor.ProcessData(); // midnight, say
        Assert.False(Characters.IsOwned(item));
        // Bought while still on loan: the purchase has to outlast the run that ends the loan.
        if (isBought) Characters.AddCharacter(item, RewardOrigin.Shop);
        // Uses up the one run. Without a purchase the selection returns to pellor.default.
        Characters.ConsumeExpirable();
        // The profile, the catalogue item and the manager each hold or derive ownership, and all
        // three have to agree.
        Assert.Equal((selected, isOwned, isOwned, isOwned), (
            Characters.SelectedCharacter.ToString(), Household.Profile.Characters.HasOutfit(item),
            Characters.GetCharacter(item.Character)!.IsOutfitOwned(item.Outfit), Characters.IsOwned(item)));
        // Nothing is on loan any more, so a further call must leave the selection alone.
        Characters.ConsumeExpirable();
        Assert.Equal(selected, Characters.SelectedCharacter.ToString());
    }

    [Theory]
    [InlineData(false, "petra.default")]
    [InlineData(true, "basil.wedding")]
    public async Task A_lent_courier_waits_for_the_run_over_a_start_but_is_gone_when_the_program_was_killed_in_it(bool hasBegun, string selected)
    {
        // Bought and thereby selected, this is what the player gets back when petra leaves.
        Characters.AddCharacter(new("basil", "wedding"), RewardOrigin.Shop);
        Characters.TryCharacter(new("petra", "default"), RewardOrigin.TryAnItem, ExpirationType.Runs, 1);
        if (hasBegun) AppManagers.CoreRunner.StartRun();
        // Does what a start of the program does to the profile. A run that began and never
        // finished ends the loan here; without one, petra stays selected.
        await new BootstrapSanitizeProfile().Execute(new Start());
        Assert.Equal(selected, Characters.SelectedCharacter.ToString());
        // Ends the loan in the first case. In the second it is already over, and finishing must
        // not change the selection again.
        AppManagers.CoreRunner.FinishRun();
        Assert.Equal("basil.wedding", Characters.SelectedCharacter.ToString());
    }

    [Fact]
    public void A_board_does_what_it_can_and_what_is_switched_on()
    {
        // A board that isn't owned has no powers.
        Assert.Empty(Boards.GetSelectedPowers("oar"));
        foreach (var id in new[] { "oar", "oar.rowlock", "oar.bell" }) Boards.AddBoardOrUpgrade(BoardUpgradeIdentifier.FromID(id), RewardOrigin.Shop);
        Assert.Equal("Speed Vanity SuperJump", string.Join(' ', Boards.GetSelectedPowers("oar")));
        // Switching an upgrade off takes SuperJump away but leaves the upgrade owned; just bell
        // remains among the active ones.
        Boards.TurnOffUpgrade(new("oar", "rowlock"));
        Assert.Equal("Speed Vanity", string.Join(' ', Boards.GetSelectedPowers("oar")));
        Assert.Equal(["bell"], Boards.GetBoardActiveUpgrades("oar"));
    }

    /// <summary>Two devices, and what both know of one character.</summary>
    [Fact]
    public void What_one_device_has_for_good_stays_when_another_only_borrowed_it()
    {
        var (here, there) = (new CharactersInventoryModel(), new CharactersInventoryModel());
        // Borrowed here, owned without expiry there. The merge writes its result into the first of
        // the two.
        here.TryCharacter(new("basil"));
        there.AddCharacter(new("basil", "default"), ExpirationType.None, 0);
        new MAVRO.Profile.Merging.CharactersInventoryModelMerger().Merge(here, there, new(default, null));
        // The latest possible moment, at which anything with an end in time would have run out.
        here.CheckExpired(long.MaxValue);
        Assert.True(here.HasOutfit(new("basil")));
        Assert.False(here.IsTemporaryOwnership(new("basil", "default")));
    }

    private sealed class Start : IBootstrapContext
    {
        /// <summary>
        /// The step asks its context for a log, and this one discards what it gets.
        /// </summary>
        public Log Log => Log.Null;
    }

    [Fact]
    public void Ways_to_an_item_are_kept_apart()
    {
        var map = new CharacterItemSourceMap();
        map.Add("pellor", ItemSource.Challenge, "first");
        // Means the same entry as pellor: case is ignored and default is implied. The first one
        // stays, and its data isn't overwritten.
        map.Add("PELLOR.default", ItemSource.Challenge, "second");
        // Sources combined in one value add no entry under Challenge.
        map.Add("pellor", ItemSource.Challenge | ItemSource.SeasonHunt, "both at once");
        map.Add("pellor", ItemSource.Owned, "");
        Assert.Equal(["first"], map.Get(ItemSource.Challenge).Select(entry => entry.RelatedData));
        // Removes one way and leaves the other, so that Owned and Any still find something.
        map.Remove("pellor", ItemSource.Challenge);
        Assert.Equal((false, true, true), (map.HasSource("pellor", ItemSource.Challenge), map.HasSource("pellor", ItemSource.Owned), map.HasSource("pellor", ItemSource.Any)));
        Assert.False(map.HasSource(new CharacterOutfitIdentifier("pellor"), ItemSource.Owned)); // only outfits that are named
        // Owned goes as well, and not even Any matches afterwards.
        map.Clean();
        Assert.False(map.HasSource("pellor", ItemSource.Any));
    }
}
