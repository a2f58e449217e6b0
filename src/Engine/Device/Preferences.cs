using System.Text.Json;

namespace MAVRO.Engine.Device;

/// <summary>Small things that this device remembers, by name: numbers and texts. They are kept in one file, which is always whole: what changed in a frame is written at its end.</summary>
public sealed class Preferences : StagePart
{
    private readonly Dictionary<string, object> _values = [];
    private string? _file;
    private bool _isChanged, _hasFailed;

    /// <summary>Reads a file and keeps it up to date from now on. Without one, all is forgotten with the stage.</summary>
    public void Open(string file)
    {
        _file = Path.GetFullPath(file);
        _values.Clear();
        if (!File.Exists(_file)) return;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(_file));
            foreach (var entry in document.RootElement.EnumerateObject())
                _values[entry.Name] = entry.Value.ValueKind == JsonValueKind.Number ? entry.Value.GetInt32() : entry.Value.GetString() ?? "";
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            // Somebody else wrote it: nothing of it is thrown away.
            Stage.Report(null, new InvalidDataException($"The preferences could not be read and start afresh. The old ones are in {_file}.broken", e));
            PutAside(_file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!LockedDisk.Tell(e)) Stage.Report(null, new IOException($"The preferences could not be read: {e.Message}", e));
        }
    }

    public bool Has(string name) => _values.ContainsKey(name);
    public int GetInt(string name, int fallback = 0) => _values.GetValueOrDefault(name) is int number ? number : fallback;
    public string GetText(string name, string fallback = "") => _values.GetValueOrDefault(name) is string text ? text : fallback;

    public void Set(string name, int number) => Put(name, number);
    public void Set(string name, string text) => Put(name, text);
    public void Delete(string name) => _isChanged |= _values.Remove(name);

    public void DeleteAll()
    {
        _isChanged |= _values.Count > 0;
        _values.Clear();
    }

    /// <summary>Returns once all is safely on the disk, even if the power fails in the next moment.</summary>
    public void Save() => Write(isThorough: true);

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.EndOfFrame, WriteChanges);

    protected internal override void Detach()
    {
        if (_isChanged || _hasFailed) Write(isThorough: false);
    }

    private void PutAside(string file)
    {
        try { File.Move(file, file + ".broken", overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _file = null; // it can't be written over either
            Stage.Report(null, new IOException($"The preferences can't be kept: {e.Message}", e));
        }
    }

    private void Put(string name, object value)
    {
        if (_values.TryGetValue(name, out var old) && old.Equals(value)) return;
        _values[name] = value;
        _isChanged = true;
    }

    private void WriteChanges()
    {
        if (_isChanged) Write(isThorough: false);
    }

    private void Write(bool isThorough)
    {
        _isChanged = _hasFailed = false;
        if (_file == null) return;
        try
        {
            HomeFolder.Check(_file);
            Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
            using (var stream = File.Create(_file + ".new"))
            {
                using var writer = new Utf8JsonWriter(stream, new() { Indented = true });
                writer.WriteStartObject();
                foreach (var (name, value) in _values)
                {
                    if (value is int number) writer.WriteNumber(name, number);
                    else writer.WriteString(name, (string)value);
                }
                writer.WriteEndObject();
                writer.Flush();
                stream.Flush(flushToDisk: isThorough);
            }
            WholeFile.Place(_file + ".new", _file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _hasFailed = true; // once more with the next change, or at the end
            if (!LockedDisk.Tell(e)) Stage.Report(null, new IOException($"The preferences could not be kept: {e.Message}", e));
        }
    }
}
