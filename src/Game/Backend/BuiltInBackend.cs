using System.Text.Json;
using System.Text.Json.Nodes;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Ostrel;
using MAVRO.Base.Configuration;
using MAVRO.Base.Files;
using MAVRO.Base.Http;
using MAVRO.Base.Logging;
using MAVRO.Challenges.Data;
using MAVRO.Content.Remote;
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
    public static readonly IReadOnlyDictionary<string, string> Services = new Dictionary<string, string>
    {
        [OstrelHelperAsync.MetaService] = LocalBackend.AddressOf("meta")
    };

    /// <summary>Nothing happens where requests are answered by something else.</summary>
    public static void Start(IStorePackage? store)
    {
        if (HttpProxySupport.Innermost is not LocalBackend program) return;
        var backend = new MetaBackend(Path.Combine(AppFolders.Persistent, "backend.json"), ReadContent(), new PlayersClock());
        if (store is LocalStore local) backend.IsPaid = local.Knows;
        program.Serve("meta", (request, cancellation) =>
        {
            // Another backend would read it in the game data.
            if (Stage.IsMainThread && AppManagers.Profiles.Current is { } player) backend.Contests = Describe(player.Challenge);
            return backend.Answer(request, cancellation);
        });

        var client = Settings.Fetch<DefaultOstrelSettings>().MakeClientIdentifier();
        var folder = Path.Combine(AppFolders.Shipped, "gamedata");
        var package = new Lazy<GameDataPackage>(() =>
            new(folder, client.Game, client.Version, static file => DownloadedContent.Instance.Find("data/gamedata/" + file)));
        program.Serve("data", new GameDataHost(package, client.Version, Services).Answer);
    }

    private static Dictionary<string, Contest> Describe(ChallengeModel challenges) => challenges.ChallengeInstances.Values
        .Where(challenge => !string.IsNullOrEmpty(challenge.MatchmakingId) && challenge.RewardTiers.Count > 0)
        .ToDictionary(challenge => challenge.ChallengeID!, challenge => new Contest(
            challenge.StartDate.ToUniversalTime(),
            challenge.EndDate.ToUniversalTime(),
            Math.Max(1, challenge.RewardTiers.Min(tier => tier.RequiredScore)),
            Math.Max(1, challenge.RewardTiers.Max(tier => tier.RequiredScore))));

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

    /// <summary>Both have the same one: a day that ends for the game ends for its backend.</summary>
    public sealed class PlayersClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(AppCore.Time.ClientTime).ToUniversalTime();
    }
}
