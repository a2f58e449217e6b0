using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using MAVRO.Base.Http;

namespace MAVRO.Accounts.Auth;

/// <summary>Reads and writes what has to do with signing in: the stored identity and the messages to the backend.</summary>
public static class AuthJson
{
    private static readonly JsonSerializerOptions _options = new() { IgnoreReadOnlyProperties = true, Converters = { new TimeConverter() } };

    public static string Serialize<T>(T value) => JsonSerializer.Serialize(value, _options);

    /// <param name="rewind">Goes back to the start of the stream, for whoever reads it next.</param>
    public static Stream Serialize<T>(T value, Stream stream, bool rewind)
    {
        JsonSerializer.Serialize(stream, value, _options);
        if (rewind && stream.CanSeek) stream.Position = 0;
        return stream;
    }

    /// <summary>Fails with a <see cref="ParseException"/> where the text holds no such thing.</summary>
    public static T? Deserialize<T>(string text)
    {
        try { return JsonSerializer.Deserialize<T>(text, _options); }
        catch (JsonException e) { throw new ParseException(e); }
    }

    /// <inheritdoc cref="Deserialize{T}(string)"/>
    public static T? Deserialize<T>(Stream stream)
    {
        try { return JsonSerializer.Deserialize<T>(stream, _options); }
        catch (JsonException e) { throw new ParseException(e); }
    }

    /// <summary>To the second, or with all seven digits of its fraction.</summary>
    private sealed class TimeConverter : JsonConverter<DateTime>
    {
        private const string Whole = "yyyy-MM-dd'T'HH:mm:ssK", Exact = "yyyy-MM-dd'T'HH:mm:ss.fffffffK";
        private static readonly string[] _forms = [Whole, Exact];

        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var text = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
            return DateTime.TryParseExact(text, _forms, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time)
                ? time
                : throw new JsonException($"Unreadable date-time text: {text}");
        }

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString(value.Ticks % TimeSpan.TicksPerSecond == 0 ? Whole : Exact, CultureInfo.InvariantCulture));
    }
}

/// <summary>Lets HTTP messages follow the rules of <see cref="AuthJson"/>.</summary>
public readonly struct AuthJsonHttpSerializer : IHttpRequesterSerializer, IHttpRequesterDeserializer
{
    public static readonly AuthJsonHttpSerializer Instance;

    public string Serialize<T>(T value) => AuthJson.Serialize(value);
    public T? Deserialize<T>(string text) => AuthJson.Deserialize<T>(text);
}
