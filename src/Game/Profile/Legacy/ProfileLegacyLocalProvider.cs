using System.Text;
using MAVRO.Base.Json;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile.Legacy;

/// <summary>The one file in which this game kept everything before each part got its own.</summary>
/// <param name="folder">The player's own.</param>
public sealed class ProfileLegacyLocalProvider(string folder, ProfileLocalProvider localProvider, ProfileLegacyModelMigrator modelMigrator)
    : ProfileImporter<ProfileLegacy>(Path.Combine(folder, "Quorbi", LegacyFileName), localProvider, ProfileOrigin.FromLegacy, "[ProfileLegacyLocalStorage]::Read")
{
    public const string LegacyFileName = "local_storage.json";

    protected override ProfileLegacy? Parse(byte[] bytes) =>
        bytes.Length == 0 ? null : JsonApi.Deserialize<ProfileLegacy>(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'));

    protected override ProfileModel Convert(ProfileLegacy older) => modelMigrator.From(older);
}
