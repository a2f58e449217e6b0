/*
 * Turns what is known of a player into the segment that the mediation takes. The fixed values go
 * over as they are, while the custom parameters are first written as text.
 */
using System.Globalization;
using MAVRO.Platform.Ads;

namespace MAVRO.Base.Ads.Mediation;

public sealed class MediationUserData : AdUserData
{
    public MediationUserData(string userId, int level, int age, int numberOfIAPs, bool hasExplicitConsent, DateTime userCreationDate, Dictionary<string, object?>? customParameters = null)
        : base(userId, level, age, numberOfIAPs, hasExplicitConsent, userCreationDate, customParameters) { }

    public MediationUserData(AdUserData other, Dictionary<string, object?> customParameters) : base(other, customParameters) { }

    /// <summary>The service takes texts, numbers and yes or no; other parameters stay here.</summary>
    public AdSegment GenerateSegment()
    {
        var custom = new Dictionary<string, string>();
        // A parameter whose value Write can't put into text is left out, key and all.
        foreach (var (key, value) in AllCustomParameters)
            if (Write(value) is { } text) custom[key] = text;
        return new(Level, Age, IsPaying, NumberOfIAPs, UserCreationDateUnixTimestamp, custom);
    }

    /// <summary>
    /// The invariant culture keeps 1.5 from becoming "1,5" on some machines. A long, a double or
    /// null gives null.
    /// </summary>
    private static string? Write(object? value) => value switch
    {
        string text => text,
        bool isTrue => isTrue ? "true" : "false",
        int or float => Convert.ToString(value, CultureInfo.InvariantCulture),
        _ => null,
    };
}
