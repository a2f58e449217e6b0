using MAVRO.Base.Logging;

namespace MAVRO.Profile.Storage;

/// <summary>Takes over the progress that an older program left on this device, once: then there is a profile, and nobody asks again. The old file stays as it is.</summary>
/// <typeparam name="T">What the file holds.</typeparam>
/// <param name="failure">How a file that can't be read is reported.</param>
public abstract class ProfileImporter<T>(string path, ProfileLocalProvider localProvider, ProfileOrigin origin, string failure) : ProfileProvider where T : class
{
    private T? _preparedProfile;

    public bool HasData => File.Exists(path);

    public void Delete()
    {
        if (HasData) File.Delete(path);
    }

    /// <summary>False for a file that can't be read. The game starts all the same.</summary>
    public override async Task<bool> Load(CancellationToken ct)
    {
        _preparedProfile = null;
        if (!HasData) return false;
        try { _preparedProfile = Parse(await File.ReadAllBytesAsync(path, ct).ConfigureAwait(false)); }
        catch (Exception e) { CrashReportWrapper.LogVantorException(failure, e); }
        return _preparedProfile != null;
    }

    /// <summary>Converts what was read and writes it in today's form. None where that fails: then another version may know how.</summary>
    public override async Task<ProfileModel?> Migrate(CancellationToken ct)
    {
        if (Convert() is not { } profile) return null;
        if (string.IsNullOrEmpty(profile.Identity.ProfileID)) profile.Identity.ProfileID = Guid.NewGuid().ToString();
        await localProvider.Write(profile, ct, origin).ConfigureAwait(false);
        return profile;
    }

    public override async Task<ProfileModel?> LoadAndMigrate(CancellationToken ct) =>
        await Load(ct).ConfigureAwait(false) ? await Migrate(ct).ConfigureAwait(false) : null;

    public override Task Write(IReadOnlyList<ModelBase> models, CancellationToken ct) => Task.CompletedTask;
    public override Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin) => Task.CompletedTask;

    /// <summary>What was read, as it would be today. Nothing is written.</summary>
    public ProfileModel? Convert()
    {
        if (_preparedProfile == null) return null;
        try
        {
            var profile = Convert(_preparedProfile);
            profile.PutRight();
            return profile;
        }
        catch (Exception e)
        {
            CrashReportWrapper.LogVantorException(failure, e);
            return null;
        }
    }

    /// <summary>None for a file without a profile.</summary>
    protected abstract T? Parse(byte[] bytes);
    protected abstract ProfileModel Convert(T older);
}
