using System.Text.RegularExpressions;
using MAVRO.Backend.GameData;
using MAVRO.Content;
using MAVRO.Core.Files;
using MAVRO.Core.Json;
using MAVRO.Core.Network;

namespace MAVRO.Game.Tests.Backend;

public class GameDataTests
{
    /// <summary>What authors wrote: every file belongs to a section and can be read as that, and every member in it means something.</summary>
    [Fact]
    public void TheGamesOwnDataIsSound()
    {
        _ = GameContent.Library;
        var sections = JsonClassInfo.GetJsonTypeReflection(typeof(VantorGameData)).CachedSerializedFields.ToDictionary(field => field.SerializedName);
        var mistakes = new List<string>();
        foreach (var path in Directory.GetFiles(Path.Combine(AppFolders.Shipped, "gamedata")))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            if (JsonApi.DeserializeDom(File.ReadAllText(path)) is not JsonDict json) mistakes.Add($"{name}: {JsonApi.GetLastErrorSnippet()}");
            else if (sections.TryGetValue(name, out var section)) Check(name, json, section.Field.FieldType, mistakes);
        }
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    [Fact]
    public async Task AStartWithoutAServiceBringsTheShippedData()
    {
        _ = GameContent.Library;
        var driver = new OstrelHelperAsync();
        driver.Initialize(new AppNetwork("1.0").HttpClient);
        await driver.SetupManifest("default", "default");
        await driver.LoadInitialGameData();
        Assert.Equal((GameDataStatus.Ready, GameDataFailure.None), (driver.DataStatus, driver.DataFailure));
        Assert.Matches(new Regex("^[0-9a-f]{40}$"), driver.GetGameDataHash());
        Assert.StartsWith("https://", driver.MetaServiceUrl);
    }

    [Fact]
    public void EntriesFindEachOtherByTypeAndId()
    {
        var (first, second) = (new Entry("a"), new Entry("a"));
        TypedKeyReferences.CreateEntry<Entry>().Register(() => new Dictionary<string, Entry> { ["b"] = first }).Register(() => new List<Entry> { new("a"), second });
        Assert.Equal((second, first, null), (KeyReference<Entry>.Get("a"), KeyReference<Entry>.Get("b"), KeyReference<Entry>.Get("c")));
        Assert.Equal([second, null], KeyReference<Entry>.GetArray("list", ["a", "gone"])!);
        Assert.Same(KeyReference<Entry>.GetList("list", ["a"]), KeyReference<Entry>.GetList("list", ["b"]));

        TypedKeyReferences.CreateEntry<Entry>().Register(() => new Dictionary<string, Entry> { ["a"] = first });
        Assert.Same(first, KeyReference<Entry>.Get("a"));
        Assert.Null(KeyReference<string>.Get("never registered"));
    }

    private static void Check(string path, object? json, Type type, List<string> mistakes)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum && json is string text && !text.Split(',').All(name => Enum.TryParse(type, name, true, out _))) mistakes.Add($"{path}: {type.Name} has no '{text}'");
        if (json is JsonList list && type.GetInterfaces().Append(type).FirstOrDefault(known => known.IsGenericType && known.GetGenericTypeDefinition() == typeof(IList<>)) is { } elements)
            for (var i = 0; i < list.Count; i++) Check($"{path}[{i}]", list[i], elements.GetGenericArguments()[0], mistakes);
        if (json is not JsonDict members || type == typeof(JsonDict) || type == typeof(object)) return;

        if (type.GetInterfaces().FirstOrDefault(known => known.IsGenericType && known.GetGenericTypeDefinition() == typeof(IDictionary<,>)) is { } map)
        {
            foreach (var (name, member) in members) Check($"{path}.{name}", member, map.GetGenericArguments()[1], mistakes);
            return;
        }
        var fields = JsonClassInfo.GetJsonTypeReflection(type).CachedSerializedFields;
        foreach (var (name, member) in members)
        {
            var field = fields.FirstOrDefault(field => field.SerializedName.Equals(name, StringComparison.OrdinalIgnoreCase));
            if (field == null) mistakes.Add($"{path}: {type.Name} has no '{name}'");
            else Check($"{path}.{name}", member, field.Field.FieldType, mistakes);
        }
    }

    private sealed class Entry(string key) : IJsonKey
    {
        public string JsonKey => key;
    }
}
