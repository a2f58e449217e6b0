using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using MAVRO.Engine.Device;

namespace MAVRO.Platform.Reporting;

/// <summary>Where the local services note what a real one would have been told: one line of JSON for each call, in a file that stays small. Any thread may write. Nothing leaves the machine.</summary>
public sealed class Journal : IDisposable
{
    private static readonly JsonSerializerOptions _options = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    private readonly Lock _gate = new();
    private readonly string? _file;
    private readonly long _largest;
    private StreamWriter? _writer;

    /// <param name="file">None: only <see cref="Written"/> hears.</param>
    /// <param name="largest">A longer file becomes ".old", in place of the one before.</param>
    public Journal(string? file = null, long largest = 1 << 20) => (_file, _largest) = (file, largest);

    /// <summary>Gets every line, on the thread that wrote it.</summary>
    public event Action<string>? Written;

    public void Write(string what, params ReadOnlySpan<(string Name, object? Value)> details)
    {
        using var buffer = new MemoryStream();
        using (var json = new Utf8JsonWriter(buffer))
        {
            json.WriteStartObject();
            json.WriteString("time", DateTime.UtcNow);
            json.WriteString("what", what);
            foreach (var (name, value) in details)
            {
                json.WritePropertyName(name);
                JsonSerializer.Serialize(json, value, _options);
            }
            json.WriteEndObject();
        }
        var line = Encoding.UTF8.GetString(buffer.GetBuffer(), 0, (int)buffer.Length);
        lock (_gate) Append(line);
        Written?.Invoke(line);
    }

    public void Dispose()
    {
        lock (_gate) Close();
    }

    private void Close()
    {
        try { _writer?.Dispose(); }
        catch (IOException)
        {
            // What a full disk didn't take is tried again here, and refused again.
        }
        _writer = null;
    }

    private void Append(string line)
    {
        if (_file == null) return;
        try
        {
            if (_writer?.BaseStream.Length > _largest)
            {
                Close();
                File.Move(_file, _file + ".old", overwrite: true);
            }
            if (_writer == null)
            {
                HomeFolder.Check(_file);
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_file))!);
                _writer = new(new FileStream(_file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
            }
            _writer.WriteLine(line);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // A full disk must not end what was only to be noted.
        }
    }
}
