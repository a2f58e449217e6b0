using System.Text.Json;
using System.Text.Json.Nodes;
using MAVRO.Base.Json;

namespace MAVRO.Bench;

/// <summary>Our JSON library beside that of the platform, on data like the game's own.</summary>
public static class JsonRows
{
    /// <summary>As ours writes: on lines of their own.</summary>
    private static readonly JsonSerializerOptions _options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        WriteIndented = true,
        IndentCharacter = '\t',
        IndentSize = 1,
    };

    public static IEnumerable<Row> Measure()
    {
        var text = SampleData.MakeText(products: 6000);
        yield return new("All game data, first read", Timing.First(() => JsonApi.Deserialize<SampleData>(text)), "ms", 150);

        var documents = Timing.Medians(15, () => JsonApi.DeserializeDom(text), () => Touch(JsonNode.Parse(text)));
        yield return new(FormattableString.Invariant($"Document of {text.Length / 1e6:0.0} MB, beside the platform's model"), documents[0], "ms", Baseline: documents[1], MostTimes: 1.2);

        var objects = Timing.Medians(15, () => JsonApi.Deserialize<SampleData>(text), () => JsonSerializer.Deserialize<SampleData>(text, _options));
        yield return new("The same as typed objects, beside the platform's serializer", objects[0], "ms", Baseline: objects[1], MostTimes: 1.2);

        var data = JsonApi.Deserialize<SampleData>(text)!;
        var writing = Timing.Medians(15, () => JsonApi.Serialize(data), () => JsonSerializer.Serialize(data, _options));
        yield return new("Typed objects written, beside the platform's serializer", writing[0], "ms", Baseline: writing[1], MostTimes: 1.2);
    }

    /// <summary>The platform reads a value only when somebody looks at it.</summary>
    private static int Touch(JsonNode? node) => node switch
    {
        JsonObject members => members.Sum(member => Touch(member.Value)),
        JsonArray elements => elements.Sum(Touch),
        JsonValue value => value.TryGetValue<double>(out _) || value.TryGetValue<string>(out _) ? 1 : 0,
        _ => 0,
    };
}
