/*
 * Checks the stored form of a profile's parts one at a time. The first test fills a part by
 * reflection through Fill and Make, sends it through its streamer and back, and compares
 * serialized texts before and after a merge. The second hands texts of older versions to the
 * streamers and looks at what comes out. The other two cover encrypted texts and dates noted by a
 * clock that ran ahead. The streamers are shared by the cases, while each case makes its own part.
 */
using System.Collections;
using System.Reflection;
using MAVRO.Base.Json;
using MAVRO.Base.Numbers;
using MAVRO.Base.Storage;
using MAVRO.Economy.Boards;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Upgrades;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.SeasonHunt;
using MAVRO.Profile;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>The parts one by one: how they are stored, and lifted from older forms.</summary>
public sealed class ProfilePartTests
{
    /// <summary>
    /// Keyed by the type of the model, so a test finds the right one with GetType(). Encryption is
    /// off, which lets the cases below give stored data as plain JSON.
    /// </summary>
    private static readonly Dictionary<Type, ModelLocalStreamer> _streamers = ProfileParts.MakeStreamers(new(new FileStorage("unused"), null), new("unused"), useEncryption: false);

    /// <summary>
    /// The theory gets identifiers, and PartOf makes a fresh part from each. A part added to
    /// ProfileModel.Models so has its case without a change here.
    /// </summary>
    public static TheoryData<string> Parts => [.. new ProfileModel().Models.Select(model => model.Identifier)];

    [Theory]
    [MemberData(nameof(Parts))]
    public void Every_field_comes_back_and_a_merge_with_the_same_progress_changes_nothing(string part)
    {
        var model = PartTexts.PartOf(part);
        Fill(model);
        CommonSense.PutRight(model); // as whoever reads it
        if (model is WalletModel { KeptRewards: [var kept] }) kept.Grant = "other"; // than what was received: that waits no more
        model.StoredAs = part;
        var text = ProfileSerializer.SerializeAsString(model);
        // Had filling changed nothing, the comparisons below would pass and prove nothing.
        Assert.NotEqual(ProfileSerializer.SerializeAsString(PartTexts.PartOf(part)), text);
        var streamer = _streamers[model.GetType()];
        var copy = streamer.FromStoredData(streamer.GetStoredModel(model))!;
        Assert.Equal(text, ProfileSerializer.SerializeAsString(copy));

        // Emptied after text and copy were made, so copy keeps its own boxes. With the source's
        // left in, the merge would count them double.
        if (model is WalletModel { LootboxQueue: var queue }) queue.UnopenedLootBoxes.Clear(); // boxes add up
        ProfileParts.MakeMergers().Merge(copy, model, new(PartTexts.Now, "may"));
        Assert.Equal(text, ProfileSerializer.SerializeAsString(copy));
    }

    /// <summary>
    /// Version 1 of the inventories holds a list of owned things, which becomes a map by id with
    /// each entry wrapped in "value"; version 2 is a map already and just gets the wrapping. In the
    /// wallet a plain 70 becomes {"value":70}, and the boxes move from lists by type into one list.
    /// </summary>
    [Theory]
    [InlineData(WalletModel.StaticIdentifier, 1, """{"currencies":{"1":70,"2":3},"lootboxQueue":{"unopenedLootboxes":{"1":[{"lootboxId":"crate"}]}},"ownedOnlyBuyOnceProducts":["quorbi_coin_doubler_ios","cap"],"patchVersion":4}""",
        """{"currencies":{"1":{"value":70},"2":{"value":3}},"lootboxQueue":{"unopenedLootboxes":[{"lootboxId":"crate"}]},"ownedOnlyBuyOnceProducts":["cap","coin_doubler"],"patchVersion":4}""")]
    [InlineData(WalletModel.StaticIdentifier, 2, """{"currencies":{"6":{"value":9,"expirationValue":1700,"expirationType":1}}}""", """{"currencies":{"6":{"value":9,"expirationValue":1700,"expirationType":1}}}""")]
    [InlineData(BoardsInventoryModel.StaticIdentifier, 1, """{"selected":"comet","owned":[{"id":"comet","ownedUpgrades":{"jump":true}}]}""", """{"selected":"comet","owned":{"comet":{"value":{"id":"comet","ownedUpgrades":{"jump":{"value":true}}}}}}""")]
    [InlineData(BoardsInventoryModel.StaticIdentifier, 2, """{"owned":{"comet":{"id":"comet","ownedUpgrades":{"jump":false}}}}""", """{"owned":{"comet":{"value":{"id":"comet","ownedUpgrades":{"jump":{"value":false}}}}}}""")]
    [InlineData(CharactersInventoryModel.StaticIdentifier, 1, """{"selected":{"character":"mina"},"owned":[{"id":"mina","ownedOutfits":["default"]}]}""", """{"selected":{"character":"mina"},"owned":{"mina":{"value":{"id":"mina","ownedOutfits":[{"value":"default"}]}}}}""")]
    [InlineData(CharactersInventoryModel.StaticIdentifier, 2, """{"owned":{"mina":{"id":"mina","ownedOutfits":[],"lastOutfit":"mask"}}}""", """{"owned":{"mina":{"value":{"id":"mina","ownedOutfits":[],"lastOutfit":"mask"}}}}""")]
    [InlineData(UpgradesModel.StaticIdentifier, 1, """{"doubleCoinsActive":true,"powerupLevels":{"magnet":4}}""", """{"activeModifiers":{"doubleCoins":{"value":{"value":2}}},"powerupLevels":{"magnet":4}}""")]
    [InlineData(SeasonHuntModel.StaticIdentifier, 1, """{"collectedTokens":30,"rewardsThisSeason":[{"tierIndex":2,"mainRewardStatus":1}]}""", """{"CollectedTokens":30,"Rewards":[{"TierIndex":2,"MainRewardsStatus":[1]}]}""")]
    public void Older_forms_are_lifted(string part, int version, string stored, string expected)
    {
        var model = _streamers[PartTexts.PartOf(part).GetType()].FromStoredData(new() { Version = version, Data = stored })!;
        // A lifted part counts as changed, so that a save point writes it in its new form.
        Assert.True(model.Dirty);
        PartTexts.AssertHolds(expected, model);
    }

    /// <summary>
    /// Padding takes at least one byte: 0 and 10 bytes both fill one block of 16, but exactly 16
    /// need a second block, hence 32.
    /// </summary>
    [Theory]
    [InlineData("", 16)]
    [InlineData("Ölaf 🛹", 16)]
    [InlineData("0123456789abcdef", 32)]
    public void Encrypted_texts_take_whole_blocks_and_open_again(string text, int length)
    {
        var encryption = new ProfileEncryption("0123456789abcdef0123456789abcdef");
        var encrypted = encryption.Encrypt(text);
        Assert.True(ProfileEncryption.IsValidString(encrypted));
        Assert.Equal(length, System.Convert.FromBase64String(encrypted).Length);
        Assert.Equal(text, encryption.Decrypt(encrypted));
        // 16 and 32 bytes make 24 and 44 characters of Base64. One less leaves 23 or 43, which is
        // no multiple of four.
        Assert.False(ProfileEncryption.IsValidString(encrypted[1..]));
    }

    /// <summary>As on a machine that didn't know the date when it was switched on.</summary>
    [Fact]
    public void A_clock_that_once_ran_ahead_holds_nothing_up()
    {
        var (profile, now, ahead) = (new ProfileModel(), PartTexts.Now, PartTexts.Now.AddYears(70));
        profile.Stats.CountNewSession(ahead);
        profile.RewardedPopups.ResetOfflineEarningsDate(ahead);
        profile.AdPlacement.GetMultipleReviveCount(ahead);
        profile.AdPlacement.UseMultipleRevive();

        // Has to come after the dates from ahead are noted, for it pulls them back. Otherwise the
        // next day would still lie 70 years before them and not count as new.
        profile.FollowClock(now);
        profile.Stats.TryToCountNewDay(now.AddDays(1));
        Assert.Equal((2, 0), (profile.Stats.DaysPlayed, profile.AdPlacement.GetMultipleReviveCount(now.AddDays(1))));
        Assert.Equal(now, profile.RewardedPopups.LastTimeOfflineEarningsGiven);
    }

    /// <summary>Gives each field that is stored a value that no new one has.</summary>
    private static void Fill(object target, int depth = 0)
    {
        // Private fields and properties are passed over. Where Make gives null, the field keeps
        // what its constructor gave it.
        foreach (var field in target.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (!field.IsDefined(typeof(NotSerializedAttribute)) && Make(field.FieldType, depth) is { } value) field.SetValue(target, value);
    }

    private static object? Make(Type type, int depth)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The depth ends types that contain themselves; whatever lies deeper stays as it is.
        if (depth > 8 || type == typeof(object)) return null;
        if (type == typeof(string)) return "text";
        if (type == typeof(DateTime)) return new DateTime(2026, 5, 19, 7, 8, 9, DateTimeKind.Local); // as the game's clock tells it
        if (type == typeof(SafeInt)) return new SafeInt(3);
        if (type == typeof(SafeLong)) return new SafeLong(3);
        if (type == typeof(SafeFloat)) return new SafeFloat(3);
        if (type == typeof(bool)) return true;
        // The second value, as the first is usually the default and would not show in the text. An
        // enum with a single value would throw here.
        if (type.IsEnum) return Enum.GetValues(type).GetValue(1);
        if (type.IsPrimitive) return System.Convert.ChangeType(3, type);
        if (type == typeof(JsonDict)) return new JsonDict { ["key"] = "text" };
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Make(type.GetElementType()!, depth + 1), 0);
            return array;
        }
        if (type.IsAbstract) return null;
        // Needs a public constructor without parameters. A field type that has none wants a line
        // of its own above.
        var made = Activator.CreateInstance(type)!;
        var arguments = type.GenericTypeArguments;
        // The arguments are those of the type itself, so a map or list class that isn't generic
        // would fail here.
        if (made is IDictionary map) map[Make(arguments[0], depth + 1)!] = Make(arguments[1], depth + 1);
        else if (made is IList list) list.Add(Make(arguments[0], depth + 1));
        else Fill(made, depth + 1);
        return made;
    }
}
