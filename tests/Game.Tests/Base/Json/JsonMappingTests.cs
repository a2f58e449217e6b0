using MAVRO.Base.Json;
using MAVRO.Base.Numbers;

namespace MAVRO.Game.Tests.Base.Json;

public class JsonMappingTests
{
    private enum Metal { None, Iron, Gold }

    private class Base
    {
        public int First = 1;
        [ForceSerialized] private string _hidden = "h";
        public string Hidden => _hidden;
    }

    private sealed class Everything : Base
    {
        public SafeInt Coins;
        public SafeFloat Meters = 0.1f;
        public float Speed;
        public char Letter = 'x';
        public bool Flag;
        public string? Text = "kept";
        public Metal Plain;
        [EnumAsString] public Metal Named;
        [EnumAsString] public Dictionary<Metal, int> ByMetal = [];
        public Dictionary<Metal, int> ByNumber = [];
        public int[] Array = [];
        public List<string> Words = [];
        public DateTime When;
        public Guid Id;
        public Base? Inner;
        public int? Maybe;
        public JsonDict? Free;
        [SerializedAs("short")] public int LongName;
        [NotSerialized] public int Skipped = 3;
        [IgnoreIfDefault] public int Omitted;
        [SerializedSizeLimit(5, false)] public string Cut = "";
    }

    [Fact]
    public void ObjectsComeBackAsTheyWere()
    {
        var before = new Everything
        {
            First = 2,
            Coins = 7,
            Speed = 1.5f,
            Letter = 'y',
            Flag = true,
            Text = "é\n",
            Plain = Metal.Gold,
            Named = Metal.Gold,
            ByMetal = { [Metal.Iron] = 1 },
            ByNumber = { [Metal.Gold] = 2 },
            Array = [1, 2],
            Words = ["a", "b"],
            When = new DateTime(2024, 3, 1, 17, 5, 9, 250, DateTimeKind.Utc),
            Id = Guid.Parse("0f8fad5b-d9cb-469f-a165-70867728950e"),
            Inner = new Base { First = 5 },
            Maybe = 4,
            Free = new JsonDict { ["z"] = 1L },
            LongName = 6,
            Cut = "123456789",
        };
        var text = JsonApi.Serialize(before)!;
        Assert.Equal(
            """{"First":2,"_hidden":"h","Coins":7,"Meters":0.10000000149011612,"Speed":1.5,"Letter":"y","Flag":true,"Text":"\u00e9\n","Plain":2,"Named":"Gold","ByMetal":""" +
            """{"Iron":1},"ByNumber":{"2":2},"Array":[1,2],"Words":["a","b"],"When":"2024-03-01T17:05:09.25Z","Id":"0f8fad5b-d9cb-469f-a165-70867728950e","Inner":""" +
            """{"First":5,"_hidden":"h"},"Maybe":4,"Free":{"z":1},"short":6,"Cut":"12345"}""", text);

        var after = JsonApi.Deserialize<Everything>(text)!;
        Assert.Equal(before.When, after.When.ToUniversalTime());
        Assert.Equal(text, JsonApi.Serialize(after));
    }

    [Theory]
    [InlineData("""{"First":12.5}""", 12)]
    [InlineData("""{"first":13.5}""", 14)]
    [InlineData("""{"First":"12"}""", 12)]
    [InlineData("""{"First":"letters"}""", 0)]
    [InlineData("""{"First":99999999999}""", 0)]
    [InlineData("""{"First":{}}""", 0)]
    [InlineData("""{"First":null}""", 1)]
    [InlineData("{}", 1)]
    public void NumbersAreTakenAsWellAsTheyCan(string text, int expected) => Assert.Equal(expected, JsonApi.Deserialize<Base>(text)!.First);

    [Theory]
    [InlineData("\"Gold\"", 2)]
    [InlineData("\"gold\"", 2)]
    [InlineData("\"2\"", 2)]
    [InlineData("2", 2)]
    [InlineData("7", 7)]
    [InlineData("\"Iron, Gold\"", 3)]
    [InlineData("\"\"", 0)]
    [InlineData("\"Lead\"", 0)]
    public void EnumerationsTakeNamesAndNumbers(string value, int expected) => Assert.Equal(expected, (int)JsonApi.Deserialize<Everything>($$"""{"Plain":{{value}}}""")!.Plain);

    [Fact]
    public void OddCollectionsAreUnderstood()
    {
        var read = JsonApi.Deserialize<Everything>("""{"Words":"a, b ,c","Array":5,"ByMetal":{"Lead":1,"gold":2},"When":"2024-03-01 17:05:09"}""")!;
        Assert.Equal(["a", "b", "c"], read.Words);
        Assert.Equal([5], read.Array);
        Assert.Equal(Metal.Gold, Assert.Single(read.ByMetal).Key);
        Assert.Equal(DateTime.MinValue, read.When);
    }

    [Fact]
    public void NamesThatDifferOnlyInCaseAreOneMember()
    {
        var map = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2, ["A"] = 3 };
        Assert.Equal("""{"a":3,"b":2}""", JsonApi.Serialize(map));
        Assert.Equal([new("a", 3), new("b", 2)], JsonApi.Deserialize<Dictionary<string, int>>("""{"a":1,"b":2,"A":3}""")!);
    }

    [Theory]
    [InlineData("Asia/Tokyo")]
    [InlineData("America/New_York")]
    public void NoDateIsNoDateInEveryTimeZone(string zone)
    {
        var before = Environment.GetEnvironmentVariable("TZ");
        Travel(zone);
        try { Assert.Equal(DateTime.MinValue, JsonApi.Deserialize<Everything>(JsonApi.Serialize(new Everything()))!.When); }
        finally { Travel(before); }

        static void Travel(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Theory]
    [InlineData("""{"Flag":"true"}""", "Cannot translate value true to a bool")]
    [InlineData("""{"ByMetal":[]}""", "Cannot translate value MAVRO.Base.Json.JsonList to a Dictionary")]
    [InlineData("""{"When":5}""", "Cannot translate value 5 to a DateTime")]
    [InlineData("""{"Array":[null]}""", "Cannot translate value null to a System.Int32")]
    public void AnotherStructureFailsTheWholeRead(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => JsonApi.Deserialize<Everything>(text)).Message);

    [Theory]
    [InlineData("")]
    [InlineData("{\"First\":")]
    [InlineData("[]")]
    [InlineData("null")]
    public void ADamagedFileIsNeverANewObject(string text) => Assert.Null(JsonApi.Deserialize(text, typeof(Base)));

    private sealed class Node : IAfterDeserializeCallback
    {
        [JsonKey] public string Name = "";
        public Node? Child;
        [JsonSerializeKeyOnly] public Node? Friend;
        [JsonSerializeKeyOnly] public List<Node> Friends = [];
        [NotSerialized] public string Heard = "";

        public void AfterDeserialize() => Heard = $"{Name}:{Friend?.Name}:{Child?.Heard}";
    }

    [Fact]
    public void ObjectsOfABatchReferToEachOtherByKey()
    {
        var child = new Node { Name = "b" };
        var root = new Node { Name = "a", Child = child, Friend = child };
        child.Friends.Add(root);
        var text = JsonApi.Serialize(root)!;
        Assert.Equal("""{"Name":"a","Child":{"Name":"b","Child":null,"Friend":null,"Friends":["a"]},"Friend":"b","Friends":[]}""", text);

        var read = JsonApi.Deserialize<Node>(text.Replace("[\"a\"]", "\"A, b\""))!;
        Assert.Same(read.Child, read.Friend);
        Assert.Equal([read, read.Child!], read.Child!.Friends);
        Assert.Equal("a:b:b::", read.Heard); // references first, then inner objects, then outer ones

        var stranger = new Node { Friend = new Node { Name = "z" } };
        Assert.Equal("Json references object Node with key z which doesn't exist.", Assert.Throws<JsonReferenceException>(() => JsonApi.Serialize(stranger)).Message);
        Assert.Throws<JsonReferenceException>(() => JsonApi.Deserialize<Node>("""{"Name":"a","Friend":"z"}"""));
        Assert.Throws<JsonReferenceException>(() => JsonApi.Deserialize<Node>("""{"Name":"a","Child":{"Name":"A"}}"""));
    }

    [Fact]
    public void ReferencesMayWaitForAnotherDocument()
    {
        var context = new JsonContext();
        var first = (Node)JsonApi.ReflectionDeserializeDomAsType(typeof(Node), JsonDict.Deserialize("""{"Name":"a","Friend":"b","Friends":["a"]}"""), context)!;
        Assert.Equal(["b"], context.CollectUnknownReferences()[typeof(Node)]);
        context.ResolveKnownReferences();
        Assert.Equal((null, first), (first.Friend, first.Friends[0]));

        JsonApi.ReflectionDeserializeDomAsType(typeof(Node), JsonDict.Deserialize("""{"Name":"b"}"""), context);
        context.ResolveReferences();
        Assert.Equal("b", first.Friend!.Name);
    }

    [Fact]
    public void ObjectsThatHoldEachOtherEndInAnError()
    {
        var node = new Node { Name = "a" };
        node.Child = new Node { Name = "b", Child = node };
        Assert.Throws<JsonReferenceException>(() => JsonApi.Serialize(node));
        var endless = new Ring();
        endless.Next = endless;
        Assert.Equal("Nesting depth must be less than 100", Assert.Throws<JsonSerializationException>(() => JsonApi.Serialize(endless)).Message);
    }

    /// <summary>They would be written as nothing, and nobody would notice until the values are missed.</summary>
    [Fact]
    public void WhatHasNoFormIsRefusedByName()
    {
        object[] formless = [new HashSet<int> { 1 }, TimeSpan.FromDays(1), 1.5m, new Queue<int>([1]), new Uri("https://a.test")];
        Assert.All(formless, value =>
        {
            var refusal = Assert.Throws<JsonSerializationException>(() => JsonApi.Serialize(new Drawer { Thing = value }));
            Assert.Contains(value.GetType().Name, refusal.Message);
        });
    }

    private sealed class Drawer
    {
        public object? Thing;
    }

    private sealed class Ring
    {
        public Ring? Next;
    }

    private sealed class Shelf
    {
        public int Number = 1;
        [SerializeFile("box.json")] public Base? Box = new();
    }

    [Fact]
    public void AFieldMayLiveInAFileOfItsOwn()
    {
        var files = new Dictionary<string, string>();
        var serializer = new JsonFileSerializer(files.GetValueOrDefault, files.Add);
        serializer.SerializeToMultipleFiles(typeof(Shelf), new Shelf { Number = 2, Box = new Base { First = 9 } }, "shelf.json");
        Assert.Equal("""{"Number":2}""", files["shelf.json"]);

        var read = (Shelf)serializer.DeserializeFromMultipleFiles(typeof(Shelf), "shelf.json")!;
        Assert.Equal((2, 9), (read.Number, read.Box!.First));
    }
}
