namespace MAVRO.Profile;

/// <summary>Where a profile that was written as a whole came from.</summary>
public enum ProfileOrigin { FromDrakka, FromLegacy, FromDefault }

/// <summary>A place that keeps whole profiles: this device, an older save, the backend.</summary>
public abstract class ProfileProvider
{
    /// <summary>None if there is nothing.</summary>
    public abstract Task<ProfileModel?> LoadAndMigrate(CancellationToken ct);

    /// <summary>Looks for a profile and reads it. Whether there is one for <see cref="Migrate"/>.</summary>
    public abstract Task<bool> Load(CancellationToken ct);

    /// <summary>What was read, as the game knows it today.</summary>
    public abstract Task<ProfileModel?> Migrate(CancellationToken ct);

    /// <summary>What has changed together: afterwards all of it is there, or none.</summary>
    public abstract Task Write(IReadOnlyList<ModelBase> models, CancellationToken ct);
    public Task Write(ModelBase model, CancellationToken ct) => Write([model], ct);
    public abstract Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin);
}
