/*
 * Lets tests write a profile part as a short text and compare it with a real one. ToJson turns the
 * text into JSON, Read makes a part of it, and AssertHolds serializes a part and walks both DOMs
 * from the expected side, so members that only the part has go unnoticed.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using MAVRO.Base.Json;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Profile;

/// <summary>Parts of the profile as short texts: JSON with single quotes, in which @7 is the start of the seventh of May 2026 and @now is <see cref="Now"/>.</summary>
internal static partial class PartTexts
{
    public static readonly DateTime Now = new(2026, 5, 20, 9, 0, 0, DateTimeKind.Local);

    public static ModelBase PartOf(string identifier) => new ProfileModel().Models.Single(model => model.Identifier == identifier);

    public static ModelBase Read(string identifier, string text) => (ModelBase)JsonApi.Deserialize(ToJson(text), PartOf(identifier).GetType())!;

    /// <summary>All that is expected, and perhaps more. What is expected to be null isn't there.</summary>
    public static void AssertHolds(string expected, ModelBase part) =>
        AssertHolds(JsonApi.DeserializeDom(ToJson(expected)), JsonApi.DeserializeDom(JsonApi.Serialize(part, part.GetType())), part.Identifier);

    public static string ToJson(string text) => Time().Replace(text.Replace('\'', '"'), match =>
    {
        var time = match.Value == "@now" ? Now : new DateTime(2026, 5, int.Parse(match.ValueSpan[1..], CultureInfo.InvariantCulture), 0, 0, 0, DateTimeKind.Local);
        return time.ToUniversalTime().ToString("'\"'yyyy-MM-dd'T'HH:mm:ss'Z\"'", CultureInfo.InvariantCulture);
    });

    [GeneratedRegex("@(now|[0-9]+)")]
    private static partial Regex Time();

    private static void AssertHolds(object? expected, object? actual, string path)
    {
        switch (expected)
        {
            case JsonDict members:
                // A missing name gives null, which fails only where something else is expected.
                foreach (var (name, value) in members) AssertHolds(value, Assert.IsType<JsonDict>(actual).GetValueOrDefault(name), $"{path}.{name}");
                break;
            case JsonList elements:
                // Lists, unlike dictionaries, must match in length.
                Assert.Equal(elements.Count, Assert.IsType<JsonList>(actual).Count);
                for (var i = 0; i < elements.Count; i++) AssertHolds(elements[i], ((JsonList)actual)[i], $"{path}[{i}]");
                break;
            default:
                // Compared as text, so the number 5 and the string '5' count as equal.
                Assert.True(Equals(expected?.ToString(), actual?.ToString()), $"{path}: {expected} expected, but it is {actual}");
                break;
        }
    }
}
