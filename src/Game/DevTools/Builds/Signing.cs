/*
 * Names the keys and accounts that builds are signed with. AndroidSigning is a closed list of
 * words, looked up through BuildValue, while IOSSigning is a plain record of five values with
 * three ready-made instances, which the factories of BuildEnvironment pick from.
 */
using MAVRO.Base.Json;

namespace MAVRO.DevTools.Builds;

/// <summary>With which key an Android build is signed.</summary>
public sealed record AndroidSigning : BuildValue<AndroidSigning>, IBuildValues<AndroidSigning>
{
    /// <summary>
    /// These must stand above All: static initializers run in the order of the text, and All would
    /// otherwise be filled with nulls.
    /// </summary>
    public static readonly AndroidSigning Development = new("development"), Upload = new("upload");

    private AndroidSigning(string id) : base(id) { }

    public static IReadOnlyList<AndroidSigning> All { get; } = [Development, Upload];
    /// <summary>
    /// From falls back to this: "UPLOAD" gives Upload, as case doesn't count, but an unknown word
    /// gives Development.
    /// </summary>
    public static AndroidSigning Default => Development;
}

/// <summary>Whose account signs a build for Apple's devices, and for whom.</summary>
public sealed record IOSSigning
{
    public const string InvalidId = "_INVALID_";

    private const string InHouseAccount = "inhouse@vantor.example", InHouseTeam = "VANTORHOME", PublicAccount = "public@vantor.example", PublicTeam = "VANTORPLAY";

    public static readonly IOSSigning EnterpriseSigning = new("enterprise", "enterprise", InHouseTeam, InHouseAccount, "enterprise");
    public static readonly IOSSigning AdHocSigning = new("adhoc", "adhoc", PublicTeam, PublicAccount, "ad-hoc");
    public static readonly IOSSigning StoreSigning = new("store", "store", PublicTeam, PublicAccount, "app-store");

    public IOSSigning(string id, string profile, string teamId, string account, string exportMethod)
    {
        Id = id;
        Profile = profile;
        TeamId = teamId;
        Account = account;
        ExportMethod = exportMethod;
    }

    [field: ForceSerialized, SerializedAs("id")] public string Id { get; }
    [field: ForceSerialized, SerializedAs("profile")] public string Profile { get; }
    [field: ForceSerialized, SerializedAs("teamId")] public string TeamId { get; }
    [field: ForceSerialized, SerializedAs("account")] public string Account { get; }
    [field: ForceSerialized, SerializedAs("exportMethod")] public string ExportMethod { get; }

    /// <summary>
    /// Equality still compares all five values. Equal records have equal ids, so hashing the id
    /// alone keeps to the contract.
    /// </summary>
    public override int GetHashCode() => Id.GetHashCode(StringComparison.Ordinal);
    /// <summary>
    /// Replaces the text a record would generate, which would list account and team in the output
    /// of BuildEnvironment.ToString.
    /// </summary>
    public override string ToString() => Id;
}
