using MAVRO.Base.Logging;

namespace MAVRO.Backend.Ostrel;

/// <summary>
/// The game-data service as the game sees it. The current set is the one chosen by hand, else the one that an update put in place for this
/// version of the program, else the one that came with it. Await each call before the next.
/// </summary>
public sealed class DefaultOstrelService
{
    private const string ExperimentKey = "experiment", PinnedKey = "pinned", OverrideKey = "override", ProvenKey = "proven";

    private readonly Log _logger;
    private readonly ClientIdentifier _identifier;
    private readonly DefaultClientManifestManager _manifestManager;
    private readonly DefaultGamedataManager _gamedataManager;
    private readonly ReferenceGamedataResolver _gamedataResolver;
    private readonly DefaultStateManager _stateManager;
    private readonly GamedataIdentifier? _gamedataForced;

    private ClientExperiment _experimentTarget;
    private ClientExperiment? _experimentStaged;
    private GamedataIdentifier? _gamedataLatest, _gamedataStaged;
    private GamedataSet? _gamedataLoaded;

    public DefaultOstrelService(Log? logger, ClientIdentifier identifier, DefaultClientManifestManager manifests, DefaultGamedataManager gamedata, ReferenceGamedataResolver resolver,
        DefaultStateManager state, GamedataIdentifier? forced)
    {
        (_logger, _identifier) = (logger ?? Log.Null, identifier.WithoutVariant());
        _manifestManager = manifests;
        _gamedataManager = gamedata;
        _gamedataResolver = resolver;
        _stateManager = state;
        _gamedataLatest = _gamedataForced = forced;
        _experimentTarget = state.Read(ExperimentKey, ClientExperiment.Default)!;
    }

    /// <summary>Of the set loaded last.</summary>
    public ClientExperiment? ExperimentLoaded { get; private set; }
    public GamedataIdentifier? GamedataLoaded => _gamedataLoaded?.Identifier;

    private ClientIdentifier Client => _identifier.WithVariant(_experimentTarget.Variant ?? ClientIdentifier.NoVariant);

    /// <summary>The manifest that is on the device.</summary>
    public async Task<ClientManifest> LoadManifest(CancellationToken cancellation)
    {
        var manifest = await _manifestManager.Load(Client, cancellation).ConfigureAwait(false);
        if (GamedataIdentifier.IsNullOrEmpty(_gamedataLatest) && !string.IsNullOrWhiteSpace(manifest.Gamedata))
            _gamedataLatest = new(_identifier.Game, manifest.Gamedata);
        return manifest;
    }

    /// <summary>The manifest on the device can't be read: the next load takes the one that came with the program.</summary>
    public Task ForgetManifest(CancellationToken cancellation) => _manifestManager.Forget(_identifier, cancellation);

    /// <summary>The manifest as the service has it now, and whether it names other game data than the current.</summary>
    public async Task<(ClientManifest Manifest, bool IsUpdateAvailable)> UpdateManifest(CancellationToken cancellation)
    {
        var reading = ReadCurrentGamedataIdentifier(cancellation);
        var manifest = await _manifestManager.Pull(Client, cancellation).ConfigureAwait(false);
        var current = await reading.ConfigureAwait(false);
        var latest = string.IsNullOrEmpty(manifest.Gamedata) ? null : new GamedataIdentifier(_identifier.Game, manifest.Gamedata);
        var announced = latest;
        if (_gamedataForced != null)
        {
            announced = await _gamedataResolver.Resolve(_gamedataForced, cancellation).ConfigureAwait(false);
            latest = _gamedataForced;
        }
        _gamedataLatest = latest;
        return (manifest, current != announced);
    }

    public async Task<GamedataObjects> LoadGamedata(CancellationToken cancellation, string[]? names = null) =>
        (await LoadGamedataWithMetaInformation(names, cancellation).ConfigureAwait(false)).Objects;

    public async Task<(ClientExperiment Experiment, GamedataOrigin Origin, GamedataSet Set, GamedataObjects Objects)> LoadGamedataWithMetaInformation(string[]? names, CancellationToken cancellation)
    {
        var (key, experiment, origin) = await ReadCurrentGamedataKey(cancellation).ConfigureAwait(false);
        var identifier = new GamedataIdentifier(_identifier.Game, key);
        if (origin == GamedataOrigin.Override) await _gamedataManager.Pull(identifier, cancellation).ConfigureAwait(false);
        var (set, objects) = await _gamedataManager.Load(identifier, names, cancellation).ConfigureAwait(false);
        (_gamedataLoaded, ExperimentLoaded) = (set, experiment ?? ClientExperiment.Default);
        if (GamedataIdentifier.IsNullOrEmpty(_gamedataLatest)) _gamedataLatest = set.Identifier;
        return (ExperimentLoaded, origin, set, objects);
    }

    /// <summary>Fetches the game data that the manifest announced. The current set stays in use.</summary>
    public async Task<GamedataSet> StageGamedataUpdate(CancellationToken cancellation)
    {
        if (GamedataIdentifier.IsNullOrEmpty(_gamedataLatest)) throw new OstrelException("No pending gamedata update");
        if (_gamedataLatest == _gamedataStaged) throw new OstrelException("Update is already staged");
        var set = await _gamedataManager.Pull(_gamedataLatest!, cancellation).ConfigureAwait(false);
        _gamedataStaged = set.Identifier;
        _experimentStaged = _experimentTarget.Variant == set.Manifest.Variant
            ? _experimentTarget
            : new(_experimentTarget.Experiment, ClientIdentifier.NoVariant);
        return set;
    }

    /// <summary>What an update brings, to look at before it is applied.</summary>
    public async Task<GamedataObjects> LoadStagedGamedata(CancellationToken cancellation)
    {
        if (GamedataIdentifier.IsNullOrEmpty(_gamedataStaged)) throw new OstrelException("No staged gamedata update");
        var (_, objects) = await _gamedataManager.Load(_gamedataStaged!, null, cancellation).ConfigureAwait(false);
        return objects;
    }

    /// <summary>An update is no good: it is deleted, and the current set stays.</summary>
    public async Task DiscardGamedataUpdate(CancellationToken cancellation)
    {
        (_experimentStaged, _gamedataStaged) = (null, null);
        var kept = await ReadProven(cancellation).ConfigureAwait(false) ?? await ReadCurrentGamedataIdentifier(cancellation).ConfigureAwait(false);
        if (kept != null) await _gamedataManager.Prune(kept, cancellation).ConfigureAwait(false);
    }

    /// <summary>Makes the staged set the current one, from the next load on.</summary>
    public async Task ApplyGamedataUpdate(CancellationToken cancellation)
    {
        if (GamedataIdentifier.IsNullOrEmpty(_gamedataStaged)) throw new OstrelException("No staged gamedata update");
        var pin = new PinnedGamedata { Version = _identifier.Version, Key = _gamedataStaged!.Key, Experiment = _experimentStaged };
        await _stateManager.Write(PinnedKey, pin, cancellation).ConfigureAwait(false);
        try
        {
            await _gamedataManager.Prune(_gamedataStaged, cancellation).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            _logger.Warning("failed pruning gamedata while apply update for: " + _gamedataStaged);
            _logger.Exception(e);
        }
        (_experimentStaged, _gamedataStaged) = (null, null);
    }

    public Task SetExperiment(ClientExperiment experiment, CancellationToken cancellation)
    {
        if (_experimentTarget == experiment) return Task.CompletedTask; // as on most starts
        _experimentTarget = experiment;
        return _stateManager.Write(ExperimentKey, experiment, cancellation);
    }

    public Task ClearExperiment(CancellationToken cancellation)
    {
        _experimentTarget = ClientExperiment.Default;
        return _stateManager.Clear(ExperimentKey, cancellation);
    }

    public Task ClearOverride(CancellationToken cancellation) => _stateManager.Clear(OverrideKey, cancellation);

    /// <summary>The current set can't be used: the next load takes the one after it, down to what came with the program.</summary>
    /// <returns>False where that was the one.</returns>
    public async Task<bool> GiveUpCurrentGamedata(CancellationToken cancellation)
    {
        GamedataOrigin origin;
        try { origin = (await ReadCurrentGamedataKey(cancellation).ConfigureAwait(false)).Origin; }
        catch (UnavailableException) { return false; }
        await ClearExperiment(cancellation).ConfigureAwait(false);
        if (origin == GamedataOrigin.Override) await ClearOverride(cancellation).ConfigureAwait(false);
        if (origin != GamedataOrigin.Pinned) return origin == GamedataOrigin.Override;
        await _stateManager.Clear(PinnedKey, cancellation).ConfigureAwait(false);
        await _stateManager.Clear(ProvenKey, cancellation).ConfigureAwait(false);
        await _gamedataManager.Clear(cancellation).ConfigureAwait(false); // a file that was damaged there would be trusted for ever
        return true;
    }

    /// <summary>The game has started with the set loaded last. A copy is kept for the day on which the files of the program are damaged.</summary>
    public async Task KeepProvenGamedata(CancellationToken cancellation)
    {
        if (_gamedataLoaded is not { Identifier: var loaded } || await IsGamedataProven(cancellation).ConfigureAwait(false)) return;
        await _gamedataManager.Pull(loaded, cancellation).ConfigureAwait(false);
        var proven = new PinnedGamedata { Version = _identifier.Version, Key = loaded.Key, Experiment = ExperimentLoaded };
        await _stateManager.Write(ProvenKey, proven, cancellation).ConfigureAwait(false);
        await _gamedataManager.Prune(loaded, cancellation).ConfigureAwait(false);
    }

    /// <summary>The game has started with the set loaded last before.</summary>
    public async Task<bool> IsGamedataProven(CancellationToken cancellation) =>
        _gamedataLoaded is { Identifier: var loaded } && await ReadProven(cancellation).ConfigureAwait(false) == loaded;

    /// <summary>The last set with which the game has started.</summary>
    public async Task<GamedataObjects> LoadProvenGamedata(CancellationToken cancellation)
    {
        var proven = await ReadProven(cancellation).ConfigureAwait(false) ?? throw new NotfoundException("No gamedata has been proven yet");
        var (set, objects) = await _gamedataManager.Load(proven, null, cancellation).ConfigureAwait(false);
        (_gamedataLoaded, ExperimentLoaded) = (set, ClientExperiment.Default);
        return objects;
    }

    /// <summary>None where it cannot be told.</summary>
    public async Task<GamedataIdentifier?> ReadCurrentGamedataIdentifier(CancellationToken cancellation)
    {
        try { return new(_identifier.Game, (await ReadCurrentGamedataKey(cancellation).ConfigureAwait(false)).Key); }
        catch (Exception) { return null; }
    }

    public async Task<(string Key, ClientExperiment? Experiment, GamedataOrigin Origin)> ReadCurrentGamedataKey(CancellationToken cancellation)
    {
        if (await _stateManager.Read<GamedataReference>(OverrideKey, null, cancellation).ConfigureAwait(false) is { Reference: { Length: > 0 } reference })
            return (reference, ClientExperiment.Default, GamedataOrigin.Override);
        var pinned = await _stateManager.Read<PinnedGamedata>(PinnedKey, null, cancellation).ConfigureAwait(false);
        if (pinned is { Key: { Length: > 0 } key } && pinned.Version == _identifier.Version)
            return (key, pinned.Experiment, GamedataOrigin.Pinned);
        return (await _gamedataManager.ReadManifestKey().ConfigureAwait(false), ClientExperiment.Default, GamedataOrigin.Static);
    }

    private async Task<GamedataIdentifier?> ReadProven(CancellationToken cancellation)
    {
        var proven = await _stateManager.Read<PinnedGamedata>(ProvenKey, null, cancellation).ConfigureAwait(false);
        return proven is { Key: { Length: > 0 } key } ? new(_identifier.Game, key) : null;
    }
}
