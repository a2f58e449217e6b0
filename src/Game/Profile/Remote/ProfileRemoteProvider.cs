using MAVRO.Analytics.Reports;
using MAVRO.Backend.Services;
using MAVRO.Core.Json;
using MAVRO.Profile.Legacy;
using MAVRO.Profile.Models;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile.Remote;

/// <summary>
/// The copy that the backend keeps: one text with all parts, under their identifiers. Each upload is marked with a hash,
/// which stays on the device too: while both are equal, there is nothing to merge.
/// </summary>
/// <param name="service">None: there is no copy.</param>
public sealed class ProfileRemoteProvider(ProfileService? service, IReadOnlyDictionary<Type, ModelLocalStreamer> streamers, ProfileLegacyModelMigrator legacyModelMigrator, ProfileHash hash, Func<bool> canSync) : ProfileProvider
{
    private const int UploadVersion = 2;

    /// <summary>Older copies had no hash that tells anything.</summary>
    private const string LegacyHash = "legacy_hash_dummy";
    private ProfileModel? _preparedProfile;

    /// <summary>The backend has told what it holds. Before that, an upload could overwrite what another device has sent.</summary>
    public bool HasFetched { get; private set; }
    public bool IsPrepared => _preparedProfile != null;

    public override async Task<ProfileModel?> LoadAndMigrate(CancellationToken ct) => await Load(ct) ? await Migrate(ct) : null;

    /// <summary>False where nobody has signed in, nothing is stored, or nothing that this version can read.</summary>
    public override async Task<bool> Load(CancellationToken ct)
    {
        _preparedProfile = null;
        if (service == null || !canSync()) return false;
        var response = await service.GetProfile().WaitAsync(ct);
        HasFetched |= response.IsSuccess;
        if (!response.IsSuccess || string.IsNullOrEmpty(response.Profile)) return false;
        _preparedProfile = GenerateRemoteProfile(response.Version, response.Profile);
        return _preparedProfile != null;
    }

    public override Task<ProfileModel?> Migrate(CancellationToken ct) => Task.FromResult(_preparedProfile);

    /// <summary>Only whole profiles are sent.</summary>
    public override Task Write(ModelBase model, CancellationToken ct) => Task.CompletedTask;

    public override async Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin)
    {
        if (service == null) throw new InvalidOperationException("There is no backend.");
        if (string.IsNullOrEmpty(profile.CloudSync.LastSync)) profile.CloudSync.LastSync = CloudSyncModel.DefaultValue;
        var container = Contain(profile);
        var dataGroupHash = hash.CalculateHash(ProfileSerializer.SerializeAsString(container));
        container[CloudSyncModel.StaticIdentifier] = streamers[typeof(CloudSyncModel)].GetStoredModel(new CloudSyncModel { LastSync = dataGroupHash, LastSaved = profile.CloudSync.LastSaved, Patch = profile.CloudSync.Patch });
        var response = await service.StoreProfile(new() { Profile = ProfileSerializer.SerializeAsString(container), Version = UploadVersion });
        if (!response.IsSuccess) throw new HttpRequestException(response.RawResponse, null, response.StatusCode);
        profile.CloudSync.SetLastSync(dataGroupHash);
    }

    public string GenerateRemoteData(ProfileModel profile) => ProfileSerializer.SerializeAsString(Contain(profile));

    /// <summary>None for a text that is no profile, or one from the future.</summary>
    public ProfileModel? GenerateRemoteProfile(int version, string data)
    {
        try
        {
            return version switch
            {
                0 or 1 => FromLegacy(data),
                2 or 3 => FromContainer(data),
                _ => null
            };
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException($"[{(version < 2 ? "ProfileLegacyRemoteProvider" : "ProfileRemoteProvider")}]::Read Profile Failed", e);
            return null;
        }
    }

    private ProfileModel FromLegacy(string data)
    {
        var profile = legacyModelMigrator.From(JsonApi.Deserialize<ProfileLegacyState>(data) ?? throw new FormatException("The text is no JSON object."));
        profile.CloudSync.LastSync = LegacyHash;
        return profile;
    }

    /// <summary>Parts that are missing or can't be read are those of a new profile.</summary>
    private ProfileModel FromContainer(string data)
    {
        var stored = JsonApi.Deserialize<Dictionary<string, ModelStoredData>>(data) ?? throw new FormatException("The text is no JSON object.");
        var profile = new ProfileModel();
        profile.AssignModels([.. profile.Models.Select(fresh => stored.TryGetValue(fresh.Identifier, out var part) ? streamers[fresh.GetCachedType()].FromStoredData(part) ?? fresh : fresh)]);
        return profile;
    }

    private Dictionary<string, ModelStoredData> Contain(ProfileModel profile) =>
        profile.Models.Where(model => model != null).ToDictionary(model => model.Identifier, model => streamers[model.GetCachedType()].GetStoredModel(model));
}
