/*
 * Checks what a revive costs, which bonus comes with it and what the hint about a rival says.
 * Start prepares the player and returns a reset Rules, a MainReviveSystem that takes its settings
 * from the test and draws rewards named after their tables, so chance plays no part. The hint
 * tests build a small piece of UI instead and feed it an Ahead, a milestone provider whose current
 * value is fixed.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.Economy.Rewards;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Game.Tests.UI;
using MAVRO.Run.GameModes;
using MAVRO.Run.Milestones;
using MAVRO.Run.Revive;

namespace MAVRO.Game.Tests.Run;

public sealed class ReviveTests
{
    /// <summary>
    /// With a base of 1 and a change of 2, multiplying gives 1, 2, 4, 8 and adding gives 1, 3, 5,
    /// 7. Ten seconds is below ShortRunTimeSec of 30, so that row starts from 3 and adds 2 each
    /// time.
    /// </summary>
    [Theory]
    [InlineData(KeyCostChangeMode.Multiplicative, 100, "1 2 4 8")]
    [InlineData(KeyCostChangeMode.Additive, 100, "1 3 5 7")]
    [InlineData(KeyCostChangeMode.Additive, 10, "3 5 7 9")] // a short run has its own first price
    public void Each_revive_costs_more(KeyCostChangeMode mode, float runTime, string prices)
    {
        var revives = Start(new() { BaseKeyCost = 1, KeyCostChange = 2, KeyCostChangeMode = mode, ShortRunTimeSec = 30, ShortRunBaseKeyCost = 3 });
        var asked = new List<int>();
        for (var crash = 0; crash < 4; crash++)
        {
            // Asked before the revive is reported, because OnRevivedWithCurrency raises the next
            // price.
            asked.Add(revives.GetReviveCost(runTime));
            revives.OnRevivedWithAd(); // costs nothing more here
            revives.OnRevivedWithCurrency();
        }
        Assert.Equal(prices, string.Join(' ', asked));
        // Reading the flag clears it: the first read gives true and the second false, so these two
        // lines can't be swapped or merged.
        Assert.True(revives.DidJustKeyRevive);
        Assert.False(revives.DidJustKeyRevive);
    }

    [Fact]
    public void The_first_advert_has_its_own_bonus_and_later_ones_run_out()
    {
        // With a cap of 2, no advert seen gives "first", one gives "later", and after two the
        // bonus is an empty string rather than null or an exception.
        var revives = Start(new() { ReviveWithAdsPerRunCap = 2, SingleRewards = { InitialBonusTable = "first", SubsequentBonusTable = "later" } });
        var bonuses = new List<string>();
        for (var crash = 0; crash < 3; crash++)
        {
            bonuses.Add(((ActiveSingleReviveBonus)revives.CreateActiveBonus()).ReviveBonus);
            revives.OnRevivedWithAd();
        }
        Assert.Equal(["first", "later", ""], bonuses);
    }

    [Fact]
    public void A_row_holds_nothing_twice_and_grants_what_was_unlocked()
    {
        var revives = Start(new()
        {
            ReviveWithMultipleAdsEnabled = true,
            MultipleReward = { SecondayBonusTables = ["magnet", "magnet", "jetpack", ""], FallbackBonusTable = "doubleScore" },
        });
        // Set after Start, because Player.Begin puts in a new RunConfiguration, and before
        // CreateActiveBonus, which has to respect the pair.
        GameDataManager.Instance.RunConfiguration!.ReviveWithMultipleBonusData.IllegalBonusCombinations = [new() { ValueA = "jetpack", ValueB = "doubleScore" }];
        var row = (ActiveMultipleReviveBonus)revives.CreateActiveBonus();
        // The second magnet is a duplicate, jetpack may not stand beside the doubleScore already
        // in the row, and the empty table draws nothing. Each of the three places takes the
        // fallback, which may itself repeat.
        Assert.Equal(["magnet", "doubleScore", "doubleScore", "doubleScore"], row.BonusDatas!.Select(reward => reward.ID));

        var magnets = 0;
        // Kept in a variable so that the same delegate can be removed again; the event is shared
        // and outlives the test.
        VantorDelegate count = () => magnets++;
        EventProvider.Pickups_Magnet.AddListener(count);
        row.UnlockBonus(0);
        // The row has four places, so 9 is out of range and has to be ignored without an
        // exception.
        row.UnlockBonus(9);
        revives.ActivateReviveBonus();
        // A second activation grants nothing more, which is why one magnet is counted and not two.
        revives.ActivateReviveBonus();
        EventProvider.Pickups_Magnet.RemoveListener(count);
        Assert.Equal(1, magnets);
    }

    [Fact]
    public void A_rivals_name_keeps_its_colour()
    {
        var words = new LanguageTables(GameContent.Library).Read("en")!;
        using var ui = new UIStage();
        Player.Begin();
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), words);
        var hint = ui.Show("""<Rect Name="Hint"> <MilestoneReviveHintDisplay Visuals="#Hint" DescriptionText="#Words" /> <Rect Name="Words"> <Label /> <RichTextLocalized /> </Rect> </Rect>""");
        // The rival is 20 points ahead and also has 20 in the name, so colouring each "20" in the
        // finished sentence would spoil the name.
        hint.GetBelow<MilestoneReviveHintDisplay>()!.SetData(new Ahead(new() { Target = 20, Player = new() { Name = "Ada 20" } }));
        Assert.Equal("<color=#D8395A>20</color> more points and you pass Ada 20", hint.GetBelow<Label>()!.Text);
    }

    [Theory]
    [InlineData(20, "Caught!")]
    [InlineData(5, "So close")]
    public void Only_who_was_close_hears_so(int missing, string expected)
    {
        var words = new LanguageTables(GameContent.Library).Read("en")!;
        using var ui = new UIStage();
        Player.Begin();
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), words);
        var hint = ui.Show("""<Rect Name="Hint"> <MilestoneReviveHintDisplay Visuals="#Hint" HeaderText="#Title" DescriptionText="#Words" /> <Rect Name="Title"> <Label /> <RichTextLocalized Key="ui.revive.title" /> </Rect> <Rect Name="Words"> <Label /> <RichTextLocalized /> </Rect> </Rect>""");
        var display = hint.GetBelow<MilestoneReviveHintDisplay>()!;
        // One point short counts as close, so the header changes here. With 20 missing, the next
        // call has to put "Caught!" back instead of keeping the old words.
        display.SetData(new Ahead(new() { Target = 20, Player = new() { Name = "Ada" } }, at: 20 - 1)); // the crash before
        display.SetData(new Ahead(new() { Target = 20, Player = new() { Name = "Ada" } }, at: 20 - missing));
        // GetBelow finds the label under Title, which stands before Words in the markup.
        Assert.Equal(expected, hint.GetBelow<Label>()!.Text);
    }

    private static Rules Start(GameModeReviveData rules)
    {
        Player.Begin();
        var revives = new Rules(rules);
        revives.Reset();
        return revives;
    }

    private sealed class Ahead(Milestone rival, long at = 0) : MilestoneProvider(rival)
    {
        /// <summary>
        /// Nothing to listen to, since the current value never changes.
        /// </summary>
        public override void StartListening() { }
        public override void StopListening() { }
        protected override long GetCurrent() => at;
    }

    /// <summary>Each table holds one reward: that of its name.</summary>
    private sealed class Rules(GameModeReviveData rules) : MainReviveSystem
    {
        protected override GameModeReviveData Mode => rules;
        /// <summary>
        /// An empty name gives null, which stands for a draw without a reward and leads to the
        /// fallback.
        /// </summary>
        protected override RewardItemData? Draw(string table) => table.Length == 0 ? null : new() { Type = RewardType.Powerup, ID = table };
    }
}
