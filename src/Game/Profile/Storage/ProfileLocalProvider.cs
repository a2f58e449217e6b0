using System.Collections.Concurrent;
using MAVRO.Accounts.Identity;
using MAVRO.Base.Logging;

namespace MAVRO.Profile.Storage;

/// <summary>The profile folder: a file for each part, and a marker that says there is a profile. A damaged part comes back from the last good set, or begins anew where there is none; the others keep what they have.</summary>
public sealed class ProfileLocalProvider(ProfileFiles files, IReadOnlyDictionary<Type, ModelLocalStreamer> streamers) : ProfileProvider
{
    public const string ProfileExistenceFlagFile = "profile_flag.json";
    private ProfileModel? _preparedProfile;
    private Task _lastWrite = Task.CompletedTask;
    private ConcurrentDictionary<string, DateTime> _restored = [];
    private bool _hasLost;

    /// <summary>Lost files make nobody a new player, as long as there is one.</summary>
    public bool HasData => files.Exists(ProfileExistenceFlagFile) || streamers.Values.Any(streamer => files.Exists(streamer.File));

    /// <summary>Some files were damaged, or open with another key, and there was nothing to put in their place.</summary>
    public bool HasUnreadable => streamers.Values.Any(streamer => streamer.IsUnreadable && !_restored.ContainsKey(streamer.File));

    /// <summary>Damaged files that came back from the last good set, and when that was kept.</summary>
    public IReadOnlyDictionary<string, DateTime> Restored => _restored;

    /// <summary>Has the next save put a new file in their place. They are kept under another name.</summary>
    public void ReplaceUnreadable(ProfileModel profile)
    {
        foreach (var model in profile.Models)
            if (streamers[model.GetCachedType()] is { IsUnreadable: true, IsClosed: false }) model.MarkAsDirty();
    }

    /// <summary>Keeps all files once more as they are now, after what is being written. Whatever goes wrong, the set from before stays; also where a part had to begin anew.</summary>
    public Task KeepGoodSet()
    {
        if (_hasLost) return Task.CompletedTask;
        return _lastWrite = KeepGoodSet(_lastWrite);
    }

    public override async Task<bool> Load(CancellationToken ct)
    {
        _preparedProfile = await LoadAndMigrate(ct).ConfigureAwait(false);
        return _preparedProfile != null;
    }

    /// <summary>Reads all files side by side, and writes those anew that had an older form.</summary>
    public override async Task<ProfileModel?> LoadAndMigrate(CancellationToken ct)
    {
        await files.Finish(ct).ConfigureAwait(false);
        if (!HasData) return null;
        var (profile, goodSet) = (new ProfileModel(), new Lazy<ProfileFiles.GoodSet?>(files.ReadGoodSet));
        _restored = [];
        var reads = profile.Models.Select(fresh => Task.Run(() => Read(fresh, goodSet), ct));
        profile.AssignModels(await Task.WhenAll(reads).ConfigureAwait(false));
        _hasLost = HasUnreadable;
        if (profile.Models.FindAll(model => model.Dirty) is { Count: > 0 } lifted) await Rewrite(lifted, ct).ConfigureAwait(false);
        return profile;
    }

    /// <summary>A new profile if there was none. One without an id gets one, and counts as new.</summary>
    public override Task<ProfileModel?> Migrate(CancellationToken ct)
    {
        // Whose identity can't be read gets another one, but no beginner's presents over what the other files hold.
        var isDamaged = streamers[typeof(IdentityModel)].IsUnreadable;
        _preparedProfile ??= new();
        if (string.IsNullOrEmpty(_preparedProfile.Identity.ProfileID)) Name(_preparedProfile.Identity, isNew: !isDamaged);
        return Task.FromResult<ProfileModel?>(_preparedProfile);
    }

    /// <summary>Takes the texts at once. Throws what goes wrong. Of nothing, it ends as the last write does.</summary>
    public override Task Write(IReadOnlyList<ModelBase> models, CancellationToken ct) => Write(models, ProfileOrigin.FromDefault, ct);

    /// <summary>Never throws: what could not be written is reported and stays marked as changed, so that the next save point tries again.</summary>
    public override async Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin)
    {
        try { await Write(profile.Models.FindAll(model => model != null), origin, ct).ConfigureAwait(false); }
        catch (Exception e) { CrashReportWrapper.LogVantorException("[ProfileLocalProvider]::Write Profile Failed", e); }
    }

    /// <summary>For the end of the program. False if the time was too short.</summary>
    public bool WaitForWrites(TimeSpan longest) => Task.WhenAny(_lastWrite).Wait(longest);

    /// <summary>Texts from elsewhere, by their file. The next start reads them.</summary>
    public void Replace(Dictionary<string, string> texts)
    {
        foreach (var file in texts.Keys) files.Sums.Forget(file);
        Task.Run(() => files.Write(new Dictionary<string, string>(texts) { [ProfileExistenceFlagFile] = "" }, default)).Wait();
    }

    public void Delete()
    {
        files.Delete(ProfileExistenceFlagFile);
        files.Delete(ProfileFiles.GoodSetFile);
        foreach (var streamer in streamers.Values) streamer.Delete();
        files.Delete(ProfileFiles.SumsFile);
    }

    private static void Name(IdentityModel identity, bool isNew) => (identity.ProfileID, identity.IsNewAccount) = (Guid.NewGuid().ToString(), isNew);

    private ModelBase Read(ModelBase fresh, Lazy<ProfileFiles.GoodSet?> goodSet)
    {
        if (!streamers.TryGetValue(fresh.GetCachedType(), out var streamer)) return fresh;
        var found = streamer.Read();
        if (!streamer.IsUnreadable || goodSet.Value is not { } kept) return found ?? fresh;
        if (!kept.Texts.TryGetValue(streamer.File, out var text) || streamer.FromText(text) is not { } restored) return found ?? fresh;
        _restored[streamer.File] = kept.Kept;
        restored.Dirty = false; // not before the player knows
        return restored;
    }

    private async Task KeepGoodSet(Task before)
    {
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ForceYielding);
        try { await files.KeepGoodSet(streamers.Values.Select(streamer => streamer.File), default).ConfigureAwait(false); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { CrashReportWrapper.LogVantorException("[ProfileLocalProvider]::KeepGoodSet", e); }
    }

    /// <summary>If that fails, the next save does it.</summary>
    private async Task Rewrite(List<ModelBase> models, CancellationToken ct)
    {
        try { await Write(models, ct).ConfigureAwait(false); }
        catch (Exception e) when (e is not OperationCanceledException) { CrashReportWrapper.LogVantorException("[ProfileLocalProvider]::Rewrite", e); }
    }

    private Task Write(IReadOnlyList<ModelBase> models, ProfileOrigin origin, CancellationToken ct)
    {
        if (models.Count == 0) return _lastWrite;
        var (taken, faults) = (new List<TakenPart>(), new List<Exception>());
        foreach (var model in models)
        {
            if (!streamers.TryGetValue(model.GetCachedType(), out var streamer)) continue;
            try { taken.Add(new(streamer, model, streamer.Take(model), model.LastSaved)); }
            catch (Exception e) { faults.Add(e); }
        }
        return _lastWrite = Store(_lastWrite, taken, faults, origin, ct);
    }

    /// <summary>One after the other: what was taken later lands later. A part that can't be saved keeps no other from it.</summary>
    private async Task Store(Task before, List<TakenPart> taken, List<Exception> faults, ProfileOrigin origin, CancellationToken ct)
    {
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ForceYielding);
        try
        {
            var texts = new Dictionary<string, string>();
            foreach (var part in taken)
            {
                try { await part.Streamer.KeepUnreadable(ct).ConfigureAwait(false); }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    part.Model.Dirty = true;
                    faults.Add(e);
                    continue;
                }
                var (file, text) = (part.Streamer.File, part.Streamer.Wrap(part.Text));
                files.Sums.Note(file, text, part.Saved);
                texts[file] = text;
            }
            if (!files.Exists(ProfileExistenceFlagFile)) texts.Add(ProfileExistenceFlagFile, origin.ToString());
            await files.Write(texts, ct).ConfigureAwait(false);
        }
        catch
        {
            foreach (var part in taken) part.Model.Dirty = true;
            throw;
        }
        if (faults.Count > 0) throw new AggregateException(faults);
    }

    private readonly record struct TakenPart(ModelLocalStreamer Streamer, ModelBase Model, string Text, DateTime Saved);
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
