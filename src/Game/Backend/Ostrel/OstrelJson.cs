/*
 * Passes both directions through one set of options, so that the readers understand what Serialize
 * writes. The two readers turn a JsonException into a ParsingException; other failures, such as a
 * cancelled or broken read, reach the caller unchanged.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MAVRO.Backend.Ostrel;

/// <summary>Reads and writes the records of the game-data service. Their names are matched exactly.</summary>
public static class OstrelJson
{
    /// <summary>
    /// Enums travel as names, and a number in place of a name is refused when reading.
    /// </summary>
    private static readonly JsonSerializerOptions _options = new()
    {
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) },
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>The stream stays open.</summary>
    public static async Task<T?> Deserialize<T>(Stream stream, CancellationToken cancellation = default)
    {
        try { return await JsonSerializer.DeserializeAsync<T>(stream, _options, cancellation).ConfigureAwait(false); }
        catch (JsonException e) { throw new ParsingException(e); }
    }

    /// <inheritdoc cref="Deserialize{T}(Stream, CancellationToken)"/>
    public static T? DeserializeNow<T>(Stream stream)
    {
        try { return JsonSerializer.Deserialize<T>(stream, _options); }
        catch (JsonException e) { throw new ParsingException(e); }
    }

    public static Stream Serialize<T>(T value, Stream stream)
    {
        // Leaves the stream at the end of what was written, so whoever reads it back must rewind
        // it first.
        JsonSerializer.Serialize(stream, value, _options);
        return stream;
    }
}
