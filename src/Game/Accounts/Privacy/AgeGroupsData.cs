using MAVRO.Base.Json;

namespace MAVRO.Accounts.Privacy;

/// <summary>What players of an age may do.</summary>
public sealed class AgeGroupsData
{
    /// <summary>To decide over their data themselves.</summary>
    [SerializedAs("dataConsentAge")] public MinimumAgeData DataConsentAge = new();
    [SerializedAs("socialProviderUsageAge")] public MinimumAgeData SocialProviderUsageAge = new();

    public int GetDataConsentAge(string? region) => DataConsentAge.GetAge(region);
}

public sealed class MinimumAgeData
{
    [SerializedAs("defaultAge")] public int DefaultAge;

    /// <summary>By region, in small letters.</summary>
    [SerializedAs("customAgeEntries")] public Dictionary<string, int> CustomAgeEntries = [];

    public int GetAge(string? region) => region != null && CustomAgeEntries.TryGetValue(region, out var age) ? age : DefaultAge;
}
