/*
 * Tells the importer it derives from where the old save lies, how its bytes become a
 * DrakkoCloudSave and how that becomes a profile. The path is fixed at construction, from the
 * account tag then in the preferences.
 */
using MAVRO.Engine.Device;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile.Drakko;

/// <summary>The save that the game's former makers left.</summary>
/// <param name="folder">The player's own.</param>
public sealed class ProfileDrakkoLocalProvider(string folder, ProfileLocalProvider localProvider, Preferences? preferences)
    : ProfileImporter<DrakkoCloudSave>(DrakkoPlatform.GetCloudsaveFilename(folder, preferences), localProvider, ProfileOrigin.FromDrakka, "[ProfileDrakkoLocalProvider]::Load")
{
    protected override DrakkoCloudSave? Parse(byte[] bytes) => DrakkoBsonApi.Deserialize<DrakkoCloudSave>(bytes);
    protected override ProfileModel Convert(DrakkoCloudSave older) => DrakkoProfileMigrator.ToProfileModel(older);
}
