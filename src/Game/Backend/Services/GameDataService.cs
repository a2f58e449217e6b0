/*
 * Downloads one list of published sets and arranges their versions by branch. The full address
 * goes straight to GetNoAuth, past CallAsync, so the endpoint is not put before it and a 401 is
 * not tried again. The resolver hands the body to TransformToReferenceData; if that throws, the
 * default resolver logs it and marks the answer as failed.
 */
using MAVRO.Base.Json;
using MAVRO.Platform.Backend;

namespace MAVRO.Backend.Services;

/// <summary>Lists the game data that is published, for developers.</summary>
public sealed class GameDataService() : AppServiceBase("game_data")
{
    private static readonly string _address = LocalBackend.AddressOf("data") + "/v1.0/vantor/latest.json";

    public Task<GamedataReferenceResponse> GetLatestGamedataReferences() => GetNoAuth(_address, null, TransformToReferenceData);

    /// <summary>Gathers versions by branch. Those of experiments are left out.</summary>
    public static GamedataReferenceResponse TransformToReferenceData(string json)
    {
        // A JSON null throws, while an empty list gives no groups. From main 1, dev 2 and main 3
        // come dev with 2 and main with 1 and 3: branches are sorted by ordinal, versions keep the
        // order of the list. Sets without a branch gather under an empty name.
        var references = JsonApi.Deserialize<GamedataReference[]>(json) ?? throw new FormatException("This is no list of references.");
        return new()
        {
            ReferenceCollection = [.. references.Where(reference => string.IsNullOrEmpty(reference.Experiment))
                .GroupBy(reference => reference.Branch ?? "")
                .OrderBy(branch => branch.Key, StringComparer.Ordinal)
                .Select(branch => new GameDataReferenceGroup { Branch = branch.Key, Versions = [.. branch.Select(reference => reference.Version ?? "")] })],
        };
    }
}

/// <summary>One published set. The game-data service itself has another record of this name.</summary>
public sealed class GamedataReference
{
    [SerializedAs("reference")] public string? Reference;
    [SerializedAs("version")] public string? Version;
    [SerializedAs("branch")] public string? Branch;
    /// <summary>
    /// Null or empty for an ordinary set; any other text keeps the set out of the groups.
    /// </summary>
    [SerializedAs("experiment")] public string? Experiment;
    [SerializedAs("lastModified")] public DateTime LastModified;
}

public sealed class GameDataReferenceGroup
{
    public string? Branch;
    public List<string> Versions = [];
}

public sealed class GamedataReferenceResponse : BaseResponse
{
    /// <summary>
    /// Stays null where the transform did not run or threw, so ask IsSuccess before walking it.
    /// </summary>
    [SerializedAs("referenceCollection")] public GameDataReferenceGroup[]? ReferenceCollection;
}
