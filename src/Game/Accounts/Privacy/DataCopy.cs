using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using MAVRO.App;
using MAVRO.Base.Files;
using MAVRO.Engine.Device;
using MAVRO.Platform.Backend;
using MAVRO.Profile.Storage;

namespace MAVRO.Accounts.Privacy;

/// <summary>All that the game knows about the player, as a text that can be read without the game.</summary>
public static class DataCopy
{
    private const string FileName = "my-data.txt";
    private static readonly JsonSerializerOptions _readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The built-in backend has nothing that isn't on this device: the file is written here and now. A copy elsewhere is a web page.</summary>
    public static void Open(string address)
    {
        var links = Stage.Current.Part<WebLinks>();
        if (!LocalBackend.IsMine(new Uri(address))) links.Open(address);
        else links.OpenOwnFile(Write());
    }

    /// <returns>The path of the file.</returns>
    public static string Write()
    {
        var progress = new JsonObject();
        foreach (var model in AppManagers.Profiles.Current.Models) progress[model.Identifier] = JsonNode.Parse(ProfileSerializer.SerializeAsString(model));
        var all = new JsonObject
        {
            ["account"] = ReadAccount(),
            ["progress"] = progress,
            ["purchases"] = Read("iap_deferred_data/deferred_iap.json"),
            ["device"] = Read("preferences.json"),
            ["window"] = Read("window.json"),
            ["sample"] = Read("analytics/sample_data.json"),
            ["reports"] = new JsonArray([.. ReadLines("reports.jsonl.old"), .. ReadLines("reports.jsonl")]),
        };
        var path = Path.Combine(AppFolders.Persistent, FileName);
        File.WriteAllText(path, all.ToJsonString(_readable));
        return path;
    }

    /// <summary>Without the copy of the progress, which is there already.</summary>
    private static JsonNode? ReadAccount()
    {
        if (AppManagers.Auth.GetUserId() is not { } id || Read("backend.json") is not JsonObject backend || backend["users"]?[id] is not JsonObject user) return null;
        user.Remove("profile");
        return user.DeepClone();
    }

    private static IEnumerable<JsonNode?> ReadLines(string file)
    {
        var path = Path.Combine(AppFolders.Persistent, file);
        if (!File.Exists(path)) yield break;
        using var lines = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete)); // it is being written
        while (lines.ReadLine() is { } line) yield return TryParse(line);
    }

    /// <summary>A line that was cut short comes as it is, and so does what was never JSON.</summary>
    private static JsonNode? TryParse(string text)
    {
        try { return JsonNode.Parse(text); }
        catch (JsonException) { return text; }
    }

    private static JsonNode? Read(string file)
    {
        var path = Path.Combine(AppFolders.Persistent, file);
        return File.Exists(path) ? TryParse(File.ReadAllText(path)) : null;
    }
}
