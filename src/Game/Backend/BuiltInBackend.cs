using System.Text.Json.Nodes;
using MAVRO.Core.Files;
using MAVRO.Core.Http;
using MAVRO.Platform.Backend;
using MAVRO.Platform.Backend.Meta;
using MAVRO.Platform.Store;

namespace MAVRO.Backend;

/// <summary>Has the program answer its own requests to the backend, so that all of the game works without a server.</summary>
public static class BuiltInBackend
{
    /// <summary>Nothing happens where requests are answered by something else.</summary>
    public static void Start(IStorePackage store)
    {
        if (HttpProxySupport.Innermost is not LocalBackend program) return;
        var content = JsonNode.Parse(AssetReader.MakeScoped("").ReadString("backend.json"))!.AsObject();
        var backend = new MetaBackend(Path.Combine(AppFolders.Persistent, "backend.json"), content);
        if (store is LocalStore local) backend.IsPaid = local.Knows;
        program.Serve("meta", backend.Answer);
    }
}
