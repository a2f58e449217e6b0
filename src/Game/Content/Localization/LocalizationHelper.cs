/*
 * Supplies what the whole helper shares: the localization manager through Texts, the filling of
 * placeholders through Format, and the warning for unmapped values through Unknown. Beside these
 * it names players, finds loading tips and shortens large numbers. Texts reads AppManagers on each
 * use, so the manager must be set there before a text is asked for.
 */
using System.Globalization;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Base.Texts;

namespace MAVRO.Content.Localization;

/// <summary>Builds the keys of texts that belong to things of the game, and gives the texts. What is missing is empty.</summary>
public static partial class LocalizationHelper
{
    /// <summary>For players who never gave a name.</summary>
    public static readonly string[] FakeNames =
    [
        "Alice", "Adam", "Amber", "Andrew", "Anna", "Arthur", "Beth", "Ben", "Bella", "Brian", "Carla", "Callum", "Chloe", "Chris", "Clara", "Colin", "Daisy", "Daniel", "Diana", "David",
        "Edith", "Edward", "Ella", "Elliot", "Emma", "Eric", "Eva", "Ethan", "Faith", "Felix", "Fiona", "Frank", "Gemma", "George", "Grace", "Graham", "Hannah", "Harry", "Hazel", "Henry",
        "Holly", "Hugo", "Iris", "Isaac", "Ivy", "Jack", "Jane", "James", "Jasmine", "Jason", "Julia", "Joel", "Karen", "Keith", "Kate", "Kevin", "Laura", "Leo", "Lily", "Liam",
        "Lucy", "Louis", "Maya", "Mark", "Megan", "Martin", "Mia", "Max", "Molly", "Miles", "Nina", "Nathan", "Nora", "Neil", "Olivia", "Oliver", "Paula", "Owen", "Penny", "Patrick",
        "Rachel", "Paul", "Rose", "Peter", "Ruby", "Ralph", "Ruth", "Robert", "Sarah", "Robin", "Sofia", "Ryan", "Stella", "Sam", "Tessa", "Simon", "Violet", "Thomas", "Zoe", "Toby",
    ];

    private static LocalizationManager Texts => AppManagers.Localization;

    public static string GetStringWithFallback(string key, string fallback) => Texts.GetOrDefault(key, fallback);

    /// <summary>
    /// A null or empty name gives the plain text of MeKey; any other name fills the format behind
    /// MeFormattedKey.
    /// </summary>
    public static string GetUsername() =>
        AppManagers.Profiles.Current.Identity.Name is { Length: > 0 } name ? Texts.FormatString(MeFormattedKey, name) : Texts.GetString(MeKey);

    /// <summary>Written by others: show it literally.</summary>
    public static string GetMetaPlayerName(MetaPlayer player) =>
        player.IsMe ? GetUsername() : PlainName.Clean(player.Name) is { Length: > 0 } name ? name : FakeNames[(uint)player.FakeDataIndex % FakeNames.Length];

    /// <summary>A tip and who gives it. Both are empty for a number without a tip.</summary>
    public static (string Tip, string User) GetLoadingTip(int tipNumber)
    {
        // Pads the number to at least two digits: 7 makes "loadingTips.tip_07.tip", while 123
        // keeps its three.
        var key = string.Create(CultureInfo.InvariantCulture, $"{NAMESPACE_LOADINGTIPS}.tip_{tipNumber:00}.{FIELD_TIP}");
        // Cutting "tip" off the end leaves the dot in place, so the giver's key becomes
        // "loadingTips.tip_07.user". Only the key of the tip is checked beforehand.
        return Texts.HasKey(key) ? (Texts.GetString(key), Texts.GetString(key[..^FIELD_TIP.Length] + FIELD_USER)) : ("", "");
    }

    /// <summary>
    /// Tests the shape of the key, not whether a text exists. The "user" key of the same tip fails
    /// at the ending.
    /// </summary>
    public static bool IsLoadingTip(string key) => key.StartsWith(NAMESPACE_LOADINGTIPS, StringComparison.Ordinal) && key.EndsWith(FIELD_TIP, StringComparison.Ordinal);

    /// <summary>1500 is "1.5k". Nothing is rounded.</summary>
    public static string ShortenValue(int value) => value switch
    {
        >= 1_000_000 => string.Format(CultureInfo.InvariantCulture, CurrencyFormatMKey, value / 1_000_000f),
        >= 1_000 => string.Format(CultureInfo.InvariantCulture, CurrencyFormatKKey, value / 1_000f),
        _ => value.ToFormattedNumber(),
    };

    private static string Format(string key, params object?[] arguments) => Texts.FormatString(key, arguments);

    private static string Unknown(string what, object value)
    {
        // A switch that lacks a value leaves this trace in the log and goes on with an empty key
        // instead of throwing.
        EngineLog.Warning($"Could not find a localization entry for {what} {value}");
        return "";
    }
}
