using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace MAVRO.Platform.Backend.Data;

/// <summary>The game-data service, inside the program: it delivers what came with it, the way one elsewhere delivers what is new.</summary>
/// <param name="version">Of the program, under which the set is published too.</param>
/// <param name="services">What clients are told about other services: addresses by name.</param>
public sealed class GameDataHost(Lazy<GameDataPackage> package, string version, IReadOnlyDictionary<string, string> services)
{
    private const string Branch = "master";

    public Task<HttpResponseMessage> Answer(HttpRequestMessage request, CancellationToken cancellation)
    {
        var steps = request.RequestUri!.AbsolutePath.Split('/', StringSplitOptions.RemoveEmptyEntries).Select(Uri.UnescapeDataString).ToArray();
        return Task.FromResult(steps is ["v1.0", _, .. var path] && Find(path) is { } found
            ? new HttpResponseMessage { Content = new ByteArrayContent(found) }
            : new(HttpStatusCode.NotFound));
    }

    /// <summary>No experiment has a manifest of its own, so clients that ask for one take the usual.</summary>
    private byte[]? Find(string[] path) => path switch
    {
        ["latest.json"] => Encoding.UTF8.GetBytes(new JsonArray(new JsonObject
        {
            ["reference"] = package.Value.Key,
            ["version"] = version,
            ["branch"] = Branch,
        }).ToJsonString()),
        [Branch, var name] when name == version => Encoding.UTF8.GetBytes(package.Value.Key),
        [var key, var file] when key == package.Value.Key => package.Value.Find(file),
        [var client, var platform, var secret, GameDataPackage.ManifestFile] => package.Value.DescribeTo(client, platform, secret, services),
        _ => null,
    };
}
