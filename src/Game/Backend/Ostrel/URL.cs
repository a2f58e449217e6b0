/*
 * Joins escaped steps under the versioned root of a host. Single values go through Step, while
 * file names and references go through Steps, which keeps their slashes. A blank host throws
 * UnavailableException before any address is made.
 */
namespace MAVRO.Backend.Ostrel;

/// <summary>The addresses of the game-data service. Whatever comes from outside is one step of a path and nothing more.</summary>
public static class URL
{
    public static string ForClientManifest(string host, ClientIdentifier client) =>
        $"{Root(host)}/{Step(client.Game)}/{Step(client.Version)}/{Step(client.Platform)}/{Step(client.Secret)}/{(client.IsVariant ? Step(client.Variant) + "/" : "")}manifest.json";

    public static string ForGamedataManifest(string host, string game, string key) => $"{Root(host)}/{Step(game)}/{Step(key)}/manifest.json";
    public static string ForGamedataObject(string host, string game, string key, string filename) => $"{Root(host)}/{Step(game)}/{Step(key)}/{Steps(filename)}";
    public static string ForGamedataReference(string host, string game, string reference) => $"{Root(host)}/{Step(game)}/{Steps(reference)}";

    private static string Root(string host) =>
        string.IsNullOrWhiteSpace(host) ? throw new UnavailableException("No host is set for the game-data service.") : $"https://{host}/v1.0";

    /// <summary>
    /// Splits before escaping, so that slashes survive: "a b/c" becomes "a%20b/c", where Step alone
    /// would give "a%20b%2Fc".
    /// </summary>
    private static string Steps(string path) => string.Join('/', path.Split('/').Select(Step));

    /// <summary>
    /// EscapeDataString leaves dots alone, and a step of ".." would climb to the parent path, so
    /// both dot steps are refused first.
    /// </summary>
    private static string Step(string text) =>
        text is "." or ".." ? throw new ValidationException($"'{text}' is no part of an address") : Uri.EscapeDataString(text);
}
