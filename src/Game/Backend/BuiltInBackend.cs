using System.Text.Json;
using System.Text.Json.Nodes;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Platform.Backend;
using MAVRO.Platform.Backend.Data;
using MAVRO.Platform.Backend.Meta;
using MAVRO.Platform.Store;

namespace MAVRO.Backend;

/// <summary>Has the program answer its own requests to the backend, so that all of the game works without a server.</summary>
public static class BuiltInBackend
{
    private const string Content = "backend.json";

    /// <summary>Where the game finds its backend, by the names that the client manifest has for it.</summary>
    public static readonly IReadOnlyDictionary<string, string> Services = new Dictionary<string, string> { [OstrelHelperAsync.MetaService] = LocalBackend.AddressOf("meta") };

    /// <summary>Nothing happens where requests are answered by something else.</summary>
    public static void Start(IStorePackage? store)
    {
        if (HttpProxySupport.Innermost is not LocalBackend program) return;
        var backend = new MetaBackend(Path.Combine(AppFolders.Persistent, "backend.json"), ReadContent());
        if (store is LocalStore local) backend.IsPaid = local.Knows;
        program.Serve("meta", backend.Answer);

        var client = Settings.Fetch<DefaultOstrelSettings>().MakeClientIdentifier();
        var folder = Path.Combine(AppFolders.Shipped, "gamedata");
        program.Serve("data", new GameDataHost(new(() => new(folder, client.Game, client.Version)), client.Version, Services).Answer);
    }

    /// <summary>Without its friends, rivals and mails the backend still keeps what players do.</summary>
    private static JsonObject ReadContent()
    {
        try { return JsonNode.Parse(AssetReader.MakeScoped("").ReadString(Content)) as JsonObject ?? throw new JsonException("It holds no object."); }
        catch (Exception e) when (e is JsonException or IOException)
        {
            EngineLog.Error($"{Content} was refused: {e.Message}");
            return [];
        }
    }
}
