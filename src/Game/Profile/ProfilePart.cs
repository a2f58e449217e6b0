using MAVRO.Profile.Merging;
using MAVRO.Profile.Migration;
using MAVRO.Profile.Storage;

namespace MAVRO.Profile;

/// <summary>All that the profile has to know of one of its parts. The list of them: <see cref="ProfileParts"/>.</summary>
internal abstract class ProfilePart
{
    public abstract string Identifier { get; }
    public abstract ModelBase Of(ProfileModel profile);
    public abstract void Assign(ProfileModel profile, ModelBase model);
    public abstract ModelLocalStreamer MakeStreamer(ProfileFiles files, ProfileEncryption? encryption, bool useEncryption, ModelMigrators migrators);
    public abstract void AddTo(ModelPatchers patchers);
    public abstract void AddTo(ModelMergers mergers);
}

/// <inheritdoc/>
/// <param name="place">The field of the profile that holds it.</param>
/// <param name="merger">Brings in what another device knows. None: each device keeps its own.</param>
/// <param name="version">Of the form that is written.</param>
internal sealed class ProfilePart<T>(ProfilePart<T>.Place place, ModelMerger<T>? merger, int version = 1) : ProfilePart where T : ModelBase, new()
{
    private readonly List<Action<ModelLocalStreamer<T>, ModelMigrators>> _older = [];
    private ModelPatcher<T>[] _patches = [];

    public delegate ref T Place(ProfileModel profile);

    public override string Identifier { get; } = new T().Identifier;

    /// <summary>An older form that players still have, and how it becomes the present one.</summary>
    public ProfilePart<T> Lift<TOlder>(int olderVersion, ModelMigrator<TOlder, T> migrator) where TOlder : ModelBase
    {
        _older.Add((streamer, migrators) =>
        {
            streamer.AddEntry<TOlder>(olderVersion);
            migrators.Add(migrator);
        });
        return this;
    }

    /// <summary>Corrections of its content, each applied once. Only ever add at the end: stored profiles count what they have had.</summary>
    public ProfilePart<T> Patch(params ModelPatcher<T>[] patches)
    {
        _patches = patches;
        return this;
    }

    public override ModelBase Of(ProfileModel profile) => place(profile);
    public override void Assign(ProfileModel profile, ModelBase model) => place(profile) = (T)model;

    public override ModelLocalStreamer MakeStreamer(ProfileFiles files, ProfileEncryption? encryption, bool useEncryption, ModelMigrators migrators)
    {
        var streamer = new ModelLocalStreamer<T>(version, new T().FileName, files, encryption, useEncryption, migrators);
        foreach (var add in _older) add(streamer, migrators);
        return streamer;
    }

    public override void AddTo(ModelPatchers patchers)
    {
        if (_patches.Length > 0) patchers.Add(_patches);
    }

    public override void AddTo(ModelMergers mergers)
    {
        if (merger != null) mergers.Add(merger);
    }
}
