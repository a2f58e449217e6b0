using System.Text;
using MAVRO.Accounts.Identity;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Profile.Storage;

/// <summary>The profile folder: a file for each part, and a marker that says there is a profile. A part that can't be read begins anew; the others keep what they have.</summary>
public sealed class ProfileLocalProvider(IStorage storage, IReadOnlyDictionary<Type, ModelLocalStreamer> streamers) : ProfileProvider
{
    public const string ProfileExistenceFlagFile = "profile_flag.json";
    private ProfileModel? _preparedProfile;

    public bool HasData => storage.Exists(ProfileExistenceFlagFile);

    public override async Task<bool> Load(CancellationToken ct) => (_preparedProfile = await LoadAndMigrate(ct).ConfigureAwait(false)) != null;

    /// <summary>Reads all files side by side.</summary>
    public override async Task<ProfileModel?> LoadAndMigrate(CancellationToken ct)
    {
        if (!HasData) return null;
        var profile = new ProfileModel();
        var reads = profile.Models.Select(fresh => Task.Run(() => streamers.GetValueOrDefault(fresh.GetCachedType())?.Read() ?? fresh, ct));
        profile.AssignModels(await Task.WhenAll(reads).ConfigureAwait(false));
        return profile;
    }

    /// <summary>A new profile if there was none. One without an id gets one, and counts as new.</summary>
    public override Task<ProfileModel?> Migrate(CancellationToken ct)
    {
        var isDamaged = _preparedProfile?.Identity.LastSaved == default(DateTime) && storage.Exists(IdentityModel.FilePath);
        _preparedProfile ??= new();
        // Whose identity can't be read gets another one, but no beginner's presents over what the other files hold.
        if (string.IsNullOrEmpty(_preparedProfile.Identity.ProfileID)) Name(_preparedProfile.Identity, isNew: !isDamaged);
        return Task.FromResult<ProfileModel?>(_preparedProfile);
    }

    /// <summary>Takes the text at once. Throws what goes wrong.</summary>
    public override async Task Write(ModelBase model, CancellationToken ct)
    {
        if (!streamers.TryGetValue(model.GetCachedType(), out var streamer)) return;
        await streamer.Write(model, ct).ConfigureAwait(false);
        await WriteProfileFlag(ct, ProfileOrigin.FromDefault).ConfigureAwait(false);
    }

    /// <summary>Never throws: what could not be written is reported and stays marked as changed, so that the next save point tries again.</summary>
    public override async Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin)
    {
        var models = profile.Models;
        try
        {
            await Task.WhenAll(models.Where(model => model != null).Select(model => streamers[model.GetCachedType()].Write(model, ct))).ConfigureAwait(false);
            await WriteProfileFlag(ct, origin).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            foreach (var model in models) model?.MarkAsDirty();
            CrashReportWrapper.LogVantorException("[ProfileLocalProvider]::Write Profile Failed", e);
        }
    }

    /// <summary>The marker first: what is cut short leaves no half profile.</summary>
    public void Delete()
    {
        storage.Delete(ProfileExistenceFlagFile, default).Wait();
        foreach (var streamer in streamers.Values) streamer.Delete();
    }

    private static void Name(IdentityModel identity, bool isNew) => (identity.ProfileID, identity.IsNewAccount) = (Guid.NewGuid().ToString(), isNew);

    private async Task WriteProfileFlag(CancellationToken ct, ProfileOrigin origin)
    {
        if (HasData) return;
        using var name = new MemoryStream(Encoding.UTF8.GetBytes(origin.ToString()));
        await storage.WriteTransactional(ProfileExistenceFlagFile, name, ct).ConfigureAwait(false);
    }
}

/// <summary>Asks one place after the other. The first that holds a profile is taken, and the rest are left alone.</summary>
public sealed class ProfilePrioritizedProvider(params ProfileProvider[] loaders)
{
    public async Task<ProfileProvider?> Load(CancellationToken ct)
    {
        foreach (var loader in loaders)
            if (await loader.Load(ct).ConfigureAwait(false)) return loader;
        return null;
    }

    public async Task<ProfileModel?> LoadAndMigrate(CancellationToken ct)
    {
        foreach (var loader in loaders)
            if (await loader.LoadAndMigrate(ct).ConfigureAwait(false) is { } profile) return profile;
        return null;
    }
}
