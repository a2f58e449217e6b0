using MAVRO.Base.Logging;
using MAVRO.Base.Texts;

namespace MAVRO.Base.Json;

/// <summary>The text side of <see cref="JsonApi"/>. Everything that changes belongs to one thread, so no lock is needed.</summary>
internal static class JsonParser
{
    /// <summary>Characters shown on each side of the place where reading failed.</summary>
    public const int ParseErrorContextSize = 40;

    /// <summary>All data of the game together is a tenth of this. A longer text is a mistake, and would fill the memory with its values.</summary>
    public const int LongestText = 16 * 1024 * 1024;

    [ThreadStatic] private static JsonTextReader.Workshop? _workshop;
    [ThreadStatic] private static Failure? _lastFailure;

    /// <summary>Null where the last text read on this thread was sound, or none was read.</summary>
    public static Failure? LastFailure => _lastFailure;

    private static JsonTextReader.Workshop Workshop => _workshop ??= new();

    public static void RegisterCommonString(string value) => Workshop.Names.Add(value);

    public static object? DeserializeDom(string? json)
    {
        using var tape = Read(json);
        return tape?.Root.ToDocument();
    }

    /// <summary>Null where the text is empty or cannot be read.</summary>
    public static JsonTape? Read(string? json)
    {
        if (string.IsNullOrEmpty(json)) return null;
        if (json.Length > LongestText) return Fail(json, 0, new NotSupportedException($"A JSON text has at most {LongestText} characters, not {json.Length}."));

        var tape = new JsonTape(json);
        var reader = new JsonTextReader(json, tape, Workshop);
        Exception? cause;
        try
        {
            if (reader.ReadValue(null))
            {
                _lastFailure = null;
                return tape;
            }
            cause = reader.Refusal;
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            cause = e;
        }
        tape.Dispose();
        return Fail(json, reader.Position, cause);
    }

    public static string? SerializeDom(object? json, JsonContext context)
    {
        using var writer = new JsonTextWriter(context.RemoveWhitespace);
        return writer.Write(json) ? writer.ToString() : null;
    }

    public static string? Serialize(object? value, Type type, JsonContext context)
    {
        using var tape = JsonReflectionParser.SerializeOnTape(type, value, context);
        using var writer = new JsonTextWriter(context.RemoveWhitespace);
        return writer.Write(tape.Root) ? writer.ToString() : null;
    }

    private static JsonTape? Fail(string json, int position, Exception? cause)
    {
        _lastFailure = new(position, StringUtility.SafeSubString(json, position - 5, 21));
        var log = AppLegacyLoggers.Instance.Json;
        if (cause != null) log.Exception(cause);
        log.ErrorFormat("Failed to parse Json at index {0} / {1} \n\"{2}\" --> \"{3}\" <-- \"{4}\"", position, json.Length,
            StringUtility.SafeSubString(json, position - ParseErrorContextSize, ParseErrorContextSize),
            StringUtility.SafeSubString(json, position, 1),
            StringUtility.SafeSubString(json, position + 1, ParseErrorContextSize));
        return null;
    }

    /// <param name="Index">Where reading failed.</param>
    /// <param name="Snippet">What stands there.</param>
    public sealed record Failure(int Index, string Snippet);
}
