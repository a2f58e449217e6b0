using System.Text.Json;
using System.Text.Json.Nodes;
using MAVRO.Engine.Device;

namespace MAVRO.Platform.Backend.Meta;

/// <summary>All that the built-in backend knows, in one file that is always whole.</summary>
internal sealed class MetaMemory
{
    private readonly string _file;

    public MetaMemory(string file)
    {
        _file = Path.GetFullPath(file);
        Root = Read() ?? [];
    }

    public JsonObject Root { get; set; }

    /// <summary>An object of that name, made where there is none.</summary>
    public static JsonObject In(JsonObject owner, string name)
    {
        if (owner[name] is JsonObject known) return known;
        var made = new JsonObject();
        owner[name] = made;
        return made;
    }

    /// <summary>Returns once all is safely on the disk.</summary>
    public void Save()
    {
        HomeFolder.Check(_file);
        Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite; // it holds the key of all tokens
        using (var stream = new FileStream(_file + ".new", options))
        {
            using (var writer = new Utf8JsonWriter(stream)) Root.WriteTo(writer);
            stream.Flush(flushToDisk: true);
        }
        WholeFile.Place(_file + ".new", _file);
    }

    private JsonObject? Read()
    {
        if (!File.Exists(_file)) return null;
        try
        {
            // As text: from bytes, a name that is none would come to light only when somebody asks for it.
            if (JsonNode.Parse(File.ReadAllText(_file), documentOptions: new() { AllowDuplicateProperties = false }) is JsonObject root) return root;
        }
        catch (JsonException)
        {
            // Somebody else wrote it. It is put aside like any other file that is no memory.
        }
        try { File.Move(_file, _file + ".broken", overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Nothing can be written there, so nothing will write over it.
        }
        return null;
    }
}
