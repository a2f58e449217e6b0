/*
 * Builds the service from the settings by wiring storages, asset readers and remote readers into
 * the two managers, the resolver and the state. One downloader and one plain storage factory are
 * shared between them. Stored files lie below one root in the persistent folder, in places of
 * their own for manifests, objects and state.
 */
using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;

namespace MAVRO.Backend.Ostrel;

public static class DefaultOstrelBuilder
{
    /// <summary>Puts the service together.</summary>
    /// <param name="builtIn">What came with the program: a folder "client" and a folder "gamedata".</param>
    public static DefaultOstrelService FromSettings(DefaultOstrelSettings settings, Log? logger, IHttpRequester requester, Func<string, IAssetReader> builtIn)
    {
        // The logger is not checked, because the manager and the service put Log.Null in place of
        // a missing one.
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(requester);
        var downloader = new HttpDownloader(logger, requester);
        var root = Path.Combine(AppFolders.Persistent, settings.PersistantPath);
        var plain = new FileStorageFactory(logger, root);
        // Only objects are encrypted, while manifests and state stay plain. The encrypted ones
        // have their own folder, so after switching the setting those fetched before are not found
        // and a pull fetches them again.
        IStorage objects = settings.UseEncryption
            ? new EncryptedFileStorageFactory(logger, Path.Combine(root, "enc")).Create("gamedata", "objects")
            : plain.Create("gamedata", "objects");

        // The order matters: the second and third reader have the same interface type, so swapping
        // them would still compile.
        var manifests = new DefaultClientManifestManager(
            new StoredClientManifestReader(plain.Create("client", "manifest")),
            new StreamingAssetsClientsManifestReader(builtIn("client")),
            new RemoteClientManifestReader(downloader, settings.HostnameManifests));
        var resolver = new ReferenceGamedataResolver(logger, downloader, settings.HostnameGamedataReferences);
        var gamedata = new DefaultGamedataManager(
            logger, resolver,
            new StoredGamedataReadWriter(plain.Create("gamedata", "manifest"), objects),
            new StreamingAssetsGamedataReader(logger, builtIn("gamedata")),
            new RemoteGamedataReader(downloader, settings.HostnameGamedata));
        // Kept apart from the game data, so clearing or pruning sets does not delete which set is
        // pinned or proven.
        var state = new DefaultStateManager(logger, plain.Create("configuration"));
        return new(logger, settings.MakeClientIdentifier(), manifests, gamedata, resolver, state, settings.MakeForcedGamedataIdentifier());
    }
}
