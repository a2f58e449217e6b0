/*
 * Checks how player conditions are judged, mostly from short texts of the form "type operation
 * value". Read turns such a text into a RequirementData, and RequirementsFactory.Validate judges
 * it against the profile of a fresh Household. The tests go from single conditions to joined ones,
 * then to a missing collection, and end with the extra per-character data a condition can carry.
 * Where conditions are judged, the fallback answer passed in is the opposite of the expected one,
 * so a result that merely echoes the fallback fails.
 */
using MAVRO.App.Core;
using MAVRO.Base.Json;
using MAVRO.Economy.Conditions;
using MAVRO.Economy.Wallet;

namespace MAVRO.Game.Tests.Economy;

public sealed class RequirementTests : IDisposable
{
    private readonly Household _household = new();

    public void Dispose() => _household.Dispose();

    /// <summary>
    /// Each row is read against the player set up in the body. With 5 runs, "Greater 5" holds and
    /// "Lower 5" does not. A comma separates several values: "NonEqual 5,6" holds because 5 differs
    /// from 6, and the empty entry in "de,,fr" does no harm.
    /// </summary>
    [Theory]
    [InlineData("RunCounts Greater 5", true)] // at least
    [InlineData("RunCounts Equal 3,5", true)]
    [InlineData("RunCounts NonEqual 5,6", true)] // one is enough
    [InlineData("RunCounts Lower 5", false)]
    [InlineData("RunCounts Equal many", false)] // unreadable
    [InlineData("HasCurrency Equal Coins:100", true)]
    [InlineData("HasCurrency Equal Coins:101", false)]
    [InlineData("HasCurrency Equal coins:1", false)]
    [InlineData("Region Equal de,,fr", true)]
    [InlineData("Region NonEqual fr", false)]
    [InlineData("PreviousGameVersion Lower 3.2.1", true)]
    [InlineData("IsProductOwned Not basil", true)]
    [InlineData("IsProductOwned Not nonsense", false)]
    [InlineData("DaysSinceLastPlayed GreaterEqual 0", false)] // never
    [InlineData("HoursSinceLastIAP Greater 1.5", true)]
    [InlineData("HoursSinceLastIAP Greater 1,5", false)] // no number
    [InlineData("SelectedCharacter Equal pellor,nessa", true)]
    [InlineData("SelectedCharacter NonEqual pellor", false)]
    [InlineData("IsInTimeSlot Equal week", true)]
    [InlineData("IsInTimeSlot Equal nonsense", false)]
    [InlineData("NoFacebookGift Equal 0", true)]
    [InlineData("Coppa Equal 0", false)]
    [InlineData("ShouldAskForRating Equal 0", false)]
    [InlineData("UnclaimedMissionSet Equal 0", false)]
    [InlineData("HoursFromTopRunEnd Lower 100", false)]
    [InlineData("ChallengeActive Equal DAILYchallenge", true)]
    [InlineData("ChallengeActive Equal nonsense", false)]
    [InlineData("HasUnclaimedChallenge Equal 0", false)]
    [InlineData("ShouldShowChallengeOnBoarding Equal nonsense", false)]
    [InlineData("RandomChance Equal 0", false)]
    [InlineData("RandomChance Equal 1.0", true)]
    [InlineData("ViewCountSession Greater never_shown,0", true)]
    [InlineData("ViewCountSession Lower never_shown,2", false)]
    [InlineData("IsAppInstalled Equal 1", false)] // nothing knows yet
    [InlineData("Unused Equal x", true)]
    public void Conditions_read_the_player(string condition, bool holds)
    {
        // The values sit right on the edges the rows test: 5 runs, version 3.2.0 just below 3.2.1,
        // and exactly 100 coins, so that 100 is enough and 101 is not.
        var profile = Household.Profile;
        (profile.Stats.TotalRuns, profile.DataConsent.Region, profile.Identity.GameVersion) = (5, "fr", "3.2.0");
        // Two hours back lies beyond the 1.5 hours one row asks for.
        profile.Stats.LastIAPDate = AppCore.Time.ClientTime.AddHours(-2);
        profile.DataConsent.SetAge(30);
        profile.Wallet.SetCurrency(CurrencyType.Coins, 100);
        Assert.Equal(holds, RequirementsFactory.Validate(new() { Data = [Read(condition)] }, !holds));
    }

    /// <summary>
    /// An empty text gives an empty list, which holds under And but not under Or. Greater is no way
    /// to join, so it fails even though its one condition holds.
    /// </summary>
    [Theory]
    [InlineData(RequirementOperation.And, "", true)]
    [InlineData(RequirementOperation.Or, "", false)]
    [InlineData(RequirementOperation.And, "Unused Equal 0;IsPayee Equal 0", false)]
    [InlineData(RequirementOperation.Or, "Unused Equal 0;IsPayee Equal 0", true)]
    [InlineData(RequirementOperation.Greater, "Unused Equal 0", false)]
    [InlineData(RequirementOperation.Or, "Unused Equal 0;RunCounts Equal many", false)] // one that can't be read spoils them all
    public void Several_are_joined(RequirementOperation operation, string conditions, bool holds) =>
        Assert.Equal(holds, RequirementsFactory.Validate(new() { Operator = operation, Data = [.. conditions.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(Read)] }, !holds));

    /// <summary>
    /// With null instead of a collection, the second argument comes back unchanged, whichever it
    /// is.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void None_at_all_leave_it_to_the_asker(bool answer) => Assert.Equal(answer, RequirementsFactory.Validate(null, answer));

    [Fact]
    public void Challenges_say_more_about_whom_they_ask_for()
    {
        var meta = JsonDict.Deserialize("""{"items":[{"id":"nessa","tryable":true,"cooldown":60,"skipCostKeys":[1,2]},{"id":"bram","alternativeSkipCost":[{"currencyType":"Coins","amount":50}]}]}""");
        // Built by hand, because the space in "nessa, bram" would give Read four parts and make it
        // throw.
        var who = new RequirementsCollection { Data = [new() { Type = RequirementType.SelectedCharacter, Value = "nessa, bram", Meta = meta }] }.Get<RequirementSelectedCharacter>()!;
        // Index 1 of the skip costs [1,2] is 2.
        Assert.Equal((true, 60, 2), (who.IsTryable("nessa"), who.GetItemCooldown("nessa"), who.GetItemSkipCost("nessa")![1]));
        // An unknown character costs 0 instead of causing an error.
        Assert.Equal((50, 0), (who.GetItemAlternativeSkipCost("bram").Value, who.GetItemAlternativeSkipCost("nobody").Value));
        // "Bram" is found at index 1 although the list says " bram": neither the space nor the
        // capital matters.
        Assert.Equal((1, -1), (who.GetRequiredItemIndex("Bram"), who.GetRequiredItemIndex("nobody")));
    }

    /// <summary>
    /// Exactly three parts are accepted. A mistyped row or an unknown enum name throws, so it can't
    /// pass for a condition that simply doesn't hold.
    /// </summary>
    private static RequirementData Read(string condition) => condition.Split(' ') is [var type, var operation, var value]
        ? new() { Type = Enum.Parse<RequirementType>(type), Operation = Enum.Parse<RequirementOperation>(operation), Value = value }
        : throw new FormatException(condition);
}
