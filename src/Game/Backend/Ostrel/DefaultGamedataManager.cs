/*
 * Handles a set of game data as a manifest plus the objects it lists. Load opens a set from what
 * is on the device, Pull completes the stored copy, and Prune and Clear delete from the storage,
 * while the files that came with the program stay. Load, Pull and Prune first have the resolver
 * settle the identifier and then use only its result. Loading and pulling run for the objects of a
 * set in parallel, so one failure has to be dealt with while others are still under way.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Backend.Ostrel;

/// <summary>Loads whole sets of game data, fetches what is missing of them, and clears away what is no longer needed.</summary>
public sealed class DefaultGamedataManager(Log? logger, ReferenceGamedataResolver resolver, StoredGamedataReadWriter stored, StreamingAssetsGamedataReader builtIn, IGamedataReader remote)
{
    private readonly Log _logger = logger ?? Log.Null;

    /// <summary>What came with the program first: it is checked. A copy of it on the device is not, and one damaged file there would end every start.</summary>
    private readonly PrioritizedGamedataReader _loader = new(builtIn, stored);
    /// <summary>
    /// Used by Pull for what the storage lacks: objects that came with the program are copied from
    /// there and need no download.
    /// </summary>
    private readonly PrioritizedGamedataReader _source = new(builtIn, remote);

    /// <summary>The key of the set that came with the program.</summary>
    public Task<string> ReadManifestKey() => builtIn.ReadManifestKey();

    /// <summary>Deletes all that was ever fetched.</summary>
    public Task Clear(CancellationToken cancellation) => Task.WhenAll(stored.PruneManifests([], cancellation), stored.PruneObjects([], cancellation));

    /// <summary>Opens a set that is on the device. Uses no network.</summary>
    /// <param name="names">Some objects only; none for all.</param>
    public async Task<(GamedataSet Set, GamedataObjects Objects)> Load(GamedataIdentifier identifier, string[]? names, CancellationToken cancellation)
    {
        var id = await resolver.Resolve(identifier, cancellation).ConfigureAwait(false);
        var manifest = await LoadManifest(id, cancellation).ConfigureAwait(false);
        // Goes through the whole manifest, so an entry without file or hash fails the load even
        // where its name was not asked for.
        var all = ObjectsOf(id, manifest).ToDictionary(wanted => wanted.Name);
        // Null stands for all objects. An empty array is not null and gives a set without objects.
        // An unknown name throws before any object is opened.
        var wanted = names == null
            ? [.. all.Values]
            : names.Select(name => all.GetValueOrDefault(name) ?? throw new ValidationException("Gamedata set does not contain object: " + name)).ToArray();

        // ToArray starts the loads side by side and keeps their tasks. Without it, going through
        // them again in the catch would start new loads.
        var loads = wanted.Select(one => LoadObject(one, cancellation)).ToArray();
        try
        {
            return (new(id, manifest), new(await Task.WhenAll(loads).ConfigureAwait(false)));
        }
        catch
        {
            // WhenAll ends only when the last load has, so each task is finished here. If two of
            // three loads succeeded, those two are disposed, because the caller gets no result
            // through which to do it.
            foreach (var load in loads)
                if (load.IsCompletedSuccessfully) load.Result.Dispose();
            throw;
        }
    }

    /// <summary>Makes sure that a whole set is kept on the device. What arrived before a failure stays, so the next attempt has less to fetch.</summary>
    public async Task<GamedataSet> Pull(GamedataIdentifier identifier, CancellationToken cancellation)
    {
        var id = await resolver.Resolve(identifier, cancellation).ConfigureAwait(false);
        var manifest = await PullManifest(id, cancellation).ConfigureAwait(false);
        // Lets one failed pull stop the others without cancelling the token of the caller.
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var pulls = ObjectsOf(id, manifest).Select(wanted => PullObject(wanted, linked.Token)).ToArray();
        // Yields pulls in the order in which they finish, so a failure is seen at once. WhenAll
        // alone would first wait for the remaining downloads.
        await foreach (var pull in Task.WhenEach(pulls).ConfigureAwait(false))
        {
            // A cancelled pull is not faulted and is passed over here. It throws at the WhenAll
            // below.
            if (!pull.IsFaulted) continue;
            await linked.CancelAsync().ConfigureAwait(false);
            await pull.ConfigureAwait(false); // throws what went wrong first
        }
        // The pulls have all ended by now, so this waits for nothing. It is here to throw if one
        // was cancelled, so that an incomplete set is not reported as kept.
        await Task.WhenAll(pulls).ConfigureAwait(false);
        return new(id, manifest);
    }

    /// <summary>Deletes all that does not belong to a set.</summary>
    public async Task Prune(GamedataIdentifier identifier, CancellationToken cancellation)
    {
        var id = await resolver.Resolve(identifier, cancellation).ConfigureAwait(false);
        try
        {
            var manifest = await LoadManifest(id, cancellation).ConfigureAwait(false);
            await Task.WhenAll(stored.PruneManifests([id], cancellation), stored.PruneObjects(ObjectsOf(id, manifest), cancellation)).ConfigureAwait(false);
        }
        catch (UnavailableException)
        {
            // Without the manifest nothing tells which objects belong to the set, so all stored
            // ones go. A set that came with the program can still be loaded afterwards.
            await Clear(cancellation).ConfigureAwait(false);
        }
    }

    /// <summary>
    /// Runs only when the result is gone through, so a bad entry throws there and not at the call.
    /// A manifest without objects gives an empty sequence.
    /// </summary>
    private static IEnumerable<GamedataObjectIdentifier> ObjectsOf(GamedataIdentifier set, GamedataManifest manifest) =>
        (manifest.Objects ?? []).Select(entry => entry.Value is { Filename: { } file, Key: { } hash }
            ? new GamedataObjectIdentifier(set, entry.Key, file, hash)
            : throw new ValidationException("Gamedata manifest has no file or no hash for: " + entry.Key));

    private async Task<GamedataManifest> LoadManifest(GamedataIdentifier id, CancellationToken cancellation)
    {
        try
        {
            var text = await _loader.ReadManifest(id, cancellation).ConfigureAwait(false);
            return await Validated.DeserializeAndDispose<GamedataManifest>(text, cancellation).ConfigureAwait(false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _logger.ErrorFormat("Failing loading gamedata manifest: {0}, error was: {1}", id, e.Message);
            throw;
        }
    }

    private async Task<GamedataObject> LoadObject(GamedataObjectIdentifier wanted, CancellationToken cancellation)
    {
        try
        {
            return new(wanted, await _loader.ReadObject(wanted, cancellation).ConfigureAwait(false));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Awaiting WhenAll throws only one of several exceptions. Logging each here keeps the
            // others from being lost.
            _logger.ErrorFormat("Failing loading gamedata object: {0}, error was: {1}", wanted, e.Message);
            throw;
        }
    }

    private async Task<GamedataManifest> PullManifest(GamedataIdentifier id, CancellationToken cancellation)
    {
        try
        {
            // Asks the storage alone. The loader would be content with the manifest that came with
            // the program, and then no copy would be stored.
            var kept = await stored.ReadManifest(id, cancellation).ConfigureAwait(false);
            return await Validated.DeserializeAndDispose<GamedataManifest>(kept, cancellation).ConfigureAwait(false);
        }
        catch (Exception e) when (e is not OperationCanceledException) { Explain("manifest", id, e); }

        try
        {
            var received = await _source.ReadManifest(id, cancellation).ConfigureAwait(false);
            // Parsed before it is stored, so that an invalid manifest throws instead of being
            // kept. Parsing uses up the stream, hence the rewound one for writing.
            var (manifest, text) = await Validated.DeserializeAndRewind<GamedataManifest>(received, cancellation).ConfigureAwait(false);
            await using (text.ConfigureAwait(false)) await stored.WriteManifest(id, text, cancellation).ConfigureAwait(false);
            return manifest;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _logger.ErrorFormat("Failed reading gamedata manifest from sources: {0}", id);
            throw;
        }
    }

    private async Task PullObject(GamedataObjectIdentifier wanted, CancellationToken cancellation)
    {
        try
        {
            // Opened and closed again only to learn whether the storage can deliver it. If so,
            // nothing is fetched, which is how a repeated pull goes on where the last one stopped.
            await (await stored.ReadObject(wanted, cancellation).ConfigureAwait(false)).DisposeAsync().ConfigureAwait(false);
            return;
        }
        catch (Exception e) when (e is not OperationCanceledException) { Explain("object", wanted, e); }

        try
        {
            await using var data = await _source.ReadObject(wanted, cancellation).ConfigureAwait(false);
            await stored.WriteObject(wanted, data, cancellation).ConfigureAwait(false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _logger.ErrorFormat("Failed reading source object: {0}, error was: {1}", wanted, e.Message);
            throw;
        }
    }

    /// <summary>Something missing is nothing special.</summary>
    private void Explain(string kind, object what, Exception e)
    {
        // Only logs, and must not throw: both callers go on to fetch the thing from the sources.
        if (e is NotfoundException) return;
        var message = e is ValidationException
            ? "Stored gamedata {0} was invalid: {1}, error was: {2}"
            : "No stored gamedata {0} available: {1}, error was: {2}";
        _logger.WarningFormat(message, kind, what, e.Message);
    }
}
