using MAVRO.Backend.Services;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Profile.Legacy;
using MAVRO.Profile.Models;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile.Remote;

/// <summary>
/// The copy that the backend keeps: one text with all parts, under their identifiers. Each upload is marked with a hash,
/// which stays on the device too: while both are equal, there is nothing to merge.
/// </summary>
/// <param name="service">None: there is no copy.</param>
/// <param name="getAccount">Who has signed in, where that is known. A copy that was sent for somebody else is left alone.</param>
/// <param name="save">Writes what has changed. Before a copy goes out: it must be known again, should the game be killed as it arrives.</param>
public sealed class ProfileRemoteProvider(
    ProfileService? service, IReadOnlyDictionary<Type, ModelLocalStreamer> streamers, ProfileLegacyModelMigrator legacyModelMigrator,
    ProfileHash hash, Func<bool> canSync, Func<string?> getAccount, Func<Task> save) : ProfileProvider
{
    /// <summary>The newest form that can be read. The one that is sent is read alike.</summary>
    public const int CurrentVersion = 3;
    private const int UploadVersion = 2;

    /// <summary>Older copies had no hash that tells anything.</summary>
    private const string LegacyHash = "legacy_hash_dummy";

    /// <summary>In letters, of one part. Ten times what the richest players have.</summary>
    private const int LongestPart = 500_000;
    private GetProfileResponse? _fetched;

    /// <summary>The backend has told what it holds, and this version of the game understands all of it. If not, an upload could overwrite what another device has sent.</summary>
    public bool HasFetched { get; private set; }

    /// <summary>There is something for <see cref="Migrate"/>.</summary>
    public bool IsPrepared => _fetched != null;

    public override async Task<ProfileModel?> LoadAndMigrate(CancellationToken ct) => await Load(ct) ? await Migrate(ct) : null;

    /// <summary>False where nobody has signed in, nothing is stored, or it has a form from the future.</summary>
    public override async Task<bool> Load(CancellationToken ct)
    {
        (_fetched, HasFetched) = (null, false);
        if (service == null || !canSync()) return false;
        var response = await service.GetProfile().WaitAsync(ct);
        var isEmpty = string.IsNullOrEmpty(response.Profile);
        HasFetched = response is { IsSuccess: true, RawResponse: not "", error: null or "" } && (isEmpty || response.Version <= CurrentVersion);
        if (!HasFetched || isEmpty) return false;
        _fetched = response;
        return true;
    }

    /// <summary>Not earlier than the game data are there: what older copies hold is looked up in them.</summary>
    public override async Task<ProfileModel?> Migrate(CancellationToken ct)
    {
        if (_fetched is not { } fetched) return null;
        ProfileModel? profile;
        if (fetched.Version < 2) (profile, HasFetched) = Read(fetched.Version, fetched.Profile!);
        else (profile, HasFetched) = await Task.Run(() => Read(fetched.Version, fetched.Profile!), ct); // after each run: no frame shall wait for it
        return profile;
    }

    /// <summary>Only whole profiles are sent.</summary>
    public override Task Write(IReadOnlyList<ModelBase> models, CancellationToken ct) => Task.CompletedTask;

    public override async Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin)
    {
        if (service == null) throw new InvalidOperationException("There is no backend.");
        if (string.IsNullOrEmpty(profile.CloudSync.LastSync)) profile.CloudSync.LastSync = CloudSyncModel.DefaultValue;
        var container = Contain(profile);
        var dataGroupHash = hash.CalculateHash(ProfileSerializer.SerializeAsString(container));
        container[CloudSyncModel.StaticIdentifier] = streamers[typeof(CloudSyncModel)].GetStoredModel(new CloudSyncModel
        {
            Owner = getAccount(),
            LastSync = dataGroupHash,
            Merged = profile.CloudSync.Merged,
            LastSaved = profile.CloudSync.LastSaved,
            Patch = profile.CloudSync.Patch
        });
        profile.NoteSent(dataGroupHash);
        await save();
        var response = await service.StoreProfile(new() { Profile = ProfileSerializer.SerializeAsString(container), Version = UploadVersion });
        if (!response.IsSuccess) throw new HttpRequestException(response.RawResponse, null, response.StatusCode);
        profile.CloudSync.SetLastSync(dataGroupHash);
        profile.NoteArrival();
    }

    public string GenerateRemoteData(ProfileModel profile) => ProfileSerializer.SerializeAsString(Contain(profile));

    /// <summary>None for a text that is no profile, or one from the future.</summary>
    public ProfileModel? GenerateRemoteProfile(int version, string data) => Read(version, data).Profile;

    private (ProfileModel? Profile, bool IsUnderstood) Read(int version, string data)
    {
        try
        {
            return version switch
            {
                0 or 1 => (FromLegacy(data), true),
                2 or CurrentVersion => FromContainer(data),
                _ => (null, false)
            };
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException($"[{(version < 2 ? "ProfileLegacyRemoteProvider" : "ProfileRemoteProvider")}]::Read Profile Failed", e);
            return (null, true); // there is nothing in it to lose
        }
    }

    private ProfileModel FromLegacy(string data)
    {
        var profile = legacyModelMigrator.From(JsonApi.Deserialize<ProfileLegacyState>(data) ?? throw new FormatException("The text is no JSON object."));
        profile.PutRight();
        profile.CloudSync.LastSync = LegacyHash;
        return profile;
    }

    /// <summary>Parts that are missing or can't be read are those of a new profile.</summary>
    private (ProfileModel? Profile, bool IsUnderstood) FromContainer(string data)
    {
        var stored = JsonApi.Deserialize<Dictionary<string, ModelStoredData>>(data) ?? throw new FormatException("The text is no JSON object.");
        if (stored.Values.Any(static part => part?.Data?.Length > LongestPart)) throw new FormatException("No player has that much.");
        var (profile, isUnderstood) = (new ProfileModel(), true);
        foreach (var fresh in profile.Models)
        {
            if (!stored.TryGetValue(fresh.Identifier, out var part)) continue;
            var streamer = streamers[fresh.GetCachedType()];
            isUnderstood &= part == null || part.Version <= streamer.CurrentVersion;
            if (streamer.FromStoredData(part) is { } model) profile.AssignModels([model]);
        }
        if (profile.CloudSync.Owner is { } owner && getAccount() is { Length: > 0 } account && owner != account)
        {
            CrashReportWrapper.LogVantorException("[ProfileRemoteProvider]::The backend sent somebody else's profile");
            return (null, false);
        }
        return (profile, isUnderstood);
    }

    private Dictionary<string, ModelStoredData> Contain(ProfileModel profile) =>
        profile.Models.Where(model => model != null).ToDictionary(model => model.Identifier, model => streamers[model.GetCachedType()].GetStoredModel(model));
}
