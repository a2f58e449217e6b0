using System.Globalization;
using MAVRO.Accounts.Friends;
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Base.Texts;

namespace MAVRO.Content.Localization;

/// <summary>Builds the keys of texts that belong to things of the game, and gives the texts. What is missing is empty.</summary>
public static partial class LocalizationHelper
{
    public const string MeKey = "ui.common.me", MeFormattedKey = "ui.common.leaderboardMe";

    private const string Tips = "loadingTips", Tip = "tip";

    /// <summary>For players who never gave a name.</summary>
    private static readonly string[] _fakeNames =
    [
        "Alice", "Adam", "Amber", "Andrew", "Anna", "Arthur", "Beth", "Ben", "Bella", "Brian", "Carla", "Callum", "Chloe", "Chris", "Clara", "Colin", "Daisy", "Daniel", "Diana", "David",
        "Edith", "Edward", "Ella", "Elliot", "Emma", "Eric", "Eva", "Ethan", "Faith", "Felix", "Fiona", "Frank", "Gemma", "George", "Grace", "Graham", "Hannah", "Harry", "Hazel", "Henry",
        "Holly", "Hugo", "Iris", "Isaac", "Ivy", "Jack", "Jane", "James", "Jasmine", "Jason", "Julia", "Joel", "Karen", "Keith", "Kate", "Kevin", "Laura", "Leo", "Lily", "Liam",
        "Lucy", "Louis", "Maya", "Mark", "Megan", "Martin", "Mia", "Max", "Molly", "Miles", "Nina", "Nathan", "Nora", "Neil", "Olivia", "Oliver", "Paula", "Owen", "Penny", "Patrick",
        "Rachel", "Paul", "Rose", "Peter", "Ruby", "Ralph", "Ruth", "Robert", "Sarah", "Robin", "Sofia", "Ryan", "Stella", "Sam", "Tessa", "Simon", "Violet", "Thomas", "Zoe", "Toby",
    ];

    private static LocalizationManager Texts => AppManagers.Localization;

    public static string GetStringWithFallback(string key, string fallback) => Texts.GetOrDefault(key, fallback);

    public static string GetUsername() => AppManagers.Profiles.Current.Identity.Name is { Length: > 0 } name ? Texts.FormatString(MeFormattedKey, name) : Texts.GetString(MeKey);

    /// <summary>Written by others: show it literally.</summary>
    public static string GetMetaPlayerName(MetaPlayer player) =>
        player.IsMe ? GetUsername() : PlainName.Clean(player.Name) is { Length: > 0 } name ? name : _fakeNames[(uint)player.FakeDataIndex % _fakeNames.Length];

    /// <summary>A tip and who gives it. Both are empty for a number without a tip.</summary>
    public static (string Tip, string User) GetLoadingTip(int tipNumber)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"{Tips}.tip_{tipNumber:00}.{Tip}");
        return Texts.HasKey(key) ? (Texts.GetString(key), Texts.GetString(key[..^Tip.Length] + "user")) : ("", "");
    }

    public static bool IsLoadingTip(string key) => key.StartsWith(Tips, StringComparison.Ordinal) && key.EndsWith(Tip, StringComparison.Ordinal);

    /// <summary>1500 is "1.5k". Nothing is rounded.</summary>
    public static string ShortenValue(int value) => value switch
    {
        >= 1_000_000 => string.Create(CultureInfo.InvariantCulture, $"{value / 1_000_000f}m"),
        >= 1_000 => string.Create(CultureInfo.InvariantCulture, $"{value / 1_000f}k"),
        _ => value.ToFormattedNumber(),
    };

    private static string Format(string key, params object?[] arguments) => Texts.FormatString(key, arguments);

    private static string Unknown(string what, object value)
    {
        EngineLog.Warning($"Could not find a localization entry for {what} {value}");
        return "";
    }
}
