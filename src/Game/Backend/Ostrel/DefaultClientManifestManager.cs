namespace MAVRO.Backend.Ostrel;

/// <summary>Finds the client manifest: on the device, or at the service.</summary>
public sealed class DefaultClientManifestManager(IClientManifestReadWriter stored, IClientManifestReader builtIn, IClientManifestReader remote)
{
    /// <summary>The one downloaded last, else the one that came with the program. Uses no network.</summary>
    public async Task<ClientManifest> Load(ClientIdentifier client, CancellationToken cancellation)
    {
        Stream manifest;
        try { manifest = await stored.ReadClientManifest(client, cancellation).ConfigureAwait(false); }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            manifest = await builtIn.ReadClientManifest(client, cancellation).ConfigureAwait(false);
        }
        return await Validated.DeserializeAndDispose<ClientManifest>(manifest, cancellation).ConfigureAwait(false);
    }

    /// <summary>The service's own, which is then kept. For an experiment without a manifest of its own it is the usual one.</summary>
    public async Task<ClientManifest> Pull(ClientIdentifier client, CancellationToken cancellation)
    {
        var received = await PullAnyVersion(client, cancellation).ConfigureAwait(false);
        var (manifest, text) = await Validated.DeserializeAndRewind<ClientManifest>(received, cancellation).ConfigureAwait(false);
        await using (text.ConfigureAwait(false)) await stored.WriteClientManifest(client, text, cancellation).ConfigureAwait(false);
        return manifest;
    }

    /// <summary>Forgets the one downloaded last, so that the next load takes the one that came with the program.</summary>
    public Task Forget(ClientIdentifier client, CancellationToken cancellation) => stored.DeleteClientManifest(client, cancellation);

    private async Task<Stream> PullAnyVersion(ClientIdentifier client, CancellationToken cancellation)
    {
        if (client.IsVariant)
        {
            try { return await remote.ReadClientManifest(client, cancellation).ConfigureAwait(false); }
            catch (NotfoundException) { }
        }
        return await remote.ReadClientManifest(client.WithoutVariant(), cancellation).ConfigureAwait(false);
    }
}
