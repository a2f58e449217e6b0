using MAVRO.Base.Collections;
using MAVRO.Base.Components;
using MAVRO.Base.Enums;
using MAVRO.Base.Files;
using MAVRO.Base.Promises;
using MAVRO.Base.Toggles;
using MAVRO.Engine.Authoring;

namespace MAVRO.Game.Tests.Base;

public sealed class HelperTests
{
    [Fact]
    public void A_linked_list_takes_elements_in_and_lets_them_go()
    {
        var (list, other) = (new DoubleLinkedList<Node>(), new DoubleLinkedList<Node>());
        foreach (var name in "ab") list.AddLast(new($"{name}"));
        foreach (var name in "yx") other.AddFirst(new($"{name}"));
        list.Append(other);
        Assert.Equal(("xyab", 0), (string.Concat(list), other.Count));
        Assert.Throws<InvalidOperationException>(() => other.AddFirst(list.PeekLast()!));
        Assert.Throws<InvalidOperationException>(() => other.RemoveFirst());
        list.Remove(list.First(node => node.Name == "y"));
        Assert.Equal(("xab", 3), (string.Concat(list), list.Count));
    }

    [Fact]
    public void Flags_are_combined_and_listed()
    {
        Assert.Equal([Colors.Red, Colors.Blue], ((Colors)5).ListEnumFlags<Colors>());
        Assert.Equal(Colors.Red, Colors.Red.AddEnumFlag(Colors.Blue).RemoveEnumFlag(Colors.Blue));
        Assert.Equal([Colors.Green, Colors.Blue, Colors.Red, Colors.Red], ((string[])["2", "Blue", "3", "blue"]).Select(text => EnumUtility.Parse(text, Colors.Red)));
        Assert.Equal(-1, EnumUtility.GetEnumIndex((Colors)5));
        Assert.Throws<MAVRO.Base.VantorException>(EnumUtility.GetEnumValues<DayOfWeek>);
    }

    [Theory]
    [InlineData(0, true, 2)]
    [InlineData(3, true, 5)]
    [InlineData(3, false, 1)]
    public void A_failure_that_may_pass_is_tried_again(int maxRetries, bool mayPass, int attempts)
    {
        using var stage = new Stage();
        var made = 0;
        var result = Retriable.Make<int, string>(() =>
        {
            made++;
            var attempt = new Deferred<int, string>();
            attempt.Reject("busy");
            return attempt;
        }, _ => mayPass, maxRetries).HandleAndReturn(new SceneObject("Host").Add<Host>());
        Assert.Equal((attempts, "busy", true), (made, result.Error, result.Rejected));
    }

    [Fact]
    public void A_group_waits_for_all_or_for_the_first_failure()
    {
        var log = new List<string>();
        var (good, bad) = (Start("good"), Start("bad"));
        good[0].Resolve(1);
        good[1].Resolve(2);
        bad[0].Reject("first");
        bad[1].Reject("second");
        Assert.Equal(["good Resolved ", "bad Rejected first"], log);

        Deferred<int, string>[] Start(string name)
        {
            Deferred<int, string>[] all = [new(), new()];
            var group = new WaitGroup<string>();
            foreach (var one in all) group.Add(one.Promise);
            group.Then((Promise<WaitGroup<string>.Empty, string> settled) => log.Add($"{name} {settled.State} {settled.Error}"));
            return all;
        }
    }

    [Theory, InlineData(".."), InlineData("saves/../.."), InlineData(""), InlineData("."), InlineData("/etc")]
    public void No_name_leads_out_of_the_storage_folder(string subdirectory)
    {
        var root = Directory.CreateTempSubdirectory("vantor").FullName;
        var utility = new PersistentDataPathUtility(root);
        Assert.Throws<ArgumentException>(() => utility.DeleteStorageLocation(subdirectory));
        Assert.Throws<ArgumentException>(() => utility.CreateStorageLocation("saves", "../../x"));
        Assert.True(Directory.Exists(root));
        Assert.StartsWith(utility.ParentPath, utility.CreateStorageLocation("saves", "one.json"));
        Assert.True(utility.DeleteStorageLocation("saves"));
        Directory.Delete(root);
    }

    [Fact]
    public void A_folder_is_listed_level_by_level_and_copied_without_its_notes()
    {
        var root = Directory.CreateTempSubdirectory("vantor").FullName;
        foreach (var file in new[] { "from/a/x.txt", "from/y.txt", "from/b/c/z.txt", "from/y.meta", "from/y.meta.bak" })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(root, file))!);
            File.WriteAllText(Path.Combine(root, file), file);
        }
        FileUtility.DirectoryCopy(Path.Combine(root, "from"), Path.Combine(root, "to"), copySubDirs: true);
        Assert.Equal(["y.txt", "x.txt", "z.txt"], FileUtility.GetFiles(Path.Combine(root, "to"), "*.txt").Select(Path.GetFileName));
        Assert.Equal(["y.meta.bak"], Directory.GetFiles(Path.Combine(root, "to"), "*meta*").Select(Path.GetFileName));
        Assert.Throws<IOException>(() => FileUtility.DirectoryCopy(Path.Combine(root, "from"), Path.Combine(root, "to"), copySubDirs: false));
        Directory.Delete(root, recursive: true);
    }

    [Fact]
    public void Assets_are_found_by_name_whatever_its_letter_case()
    {
        var content = new ContentLibrary(typeof(HelperTests).Assembly);
        content.Add("doors", () => """<Doors DefaultAsset="#Gate"> <LoadedAssets> <Door Name="Gate" /> <Door Name="Hatch" /> </LoadedAssets> </Doors>""");
        content.Add("twins", () => """<Doors> <LoadedAssets> <Door Name="Door" /> <Door Name="door" /> </LoadedAssets> </Doors>""");
        var doors = content.Get<Doors>("doors");
        Assert.Equal(("Hatch", "Gate", "Gate"), (doors.GetAsset("hatch")?.Name, doors.GetAsset("window")?.Name, doors.GetAsset("")?.Name));
        Assert.True(doors.TryGetAsset("", out var nothing) && nothing == null);

        var twins = content.Get<Doors>("twins");
        Assert.Throws<ArgumentException>(() => twins.GetAsset("door"));
        Assert.True(content.Get<Door>("doors#Gate") != content.Get<Door>("doors#Hatch"));
        Assert.True(new Door { Name = "Key" } == new Door { Name = "Key" });
    }

    [Fact]
    public void Dictionaries_and_toggles_are_filled_by_content_and_copied()
    {
        using var stage = new Stage();
        var content = new ContentLibrary(typeof(HelperTests).Assembly);
        content.Add("shelf", () => """<Object> <Shelf> <Prices Keys="kite, oar" Values="300, 450" /> <Height Value="3" IsEnabled="true" /> </Shelf> </Object>""");
        var shelf = content.Get<SceneObject>("shelf").Copy().Get<Shelf>()!;
        Assert.Equal((2, 450, 3, true), (shelf.Prices.Count, shelf.Prices["oar"], shelf.Height.Value, shelf.Height.IsEnabled));
        (shelf.Prices["jar"], shelf.Height.Value) = (5, 4);
        shelf.Height.Reset();
        Assert.Equal((5, 3), (shelf.SceneObject.Copy().Get<Shelf>()!.Prices["jar"], shelf.Height.Value));
    }

    [Flags]
    private enum Colors { None, Red, Green, Blue = 4 }

    private sealed class Node(string name) : ILink<Node>
    {
        public string Name => name;
        public Node? Next { get; set; }
        public Node? Previous { get; set; }
        public override string ToString() => name;
    }

    private sealed class Host : Component, IRoutineHandler
    {
        public void StartRoutine(IEnumerator<Wait> routine) => Run(routine);
    }

    public sealed class Shelf : Component
    {
        [Authored] public SerializableDictionary<string, int> Prices { get; private set; } = [];
        [Authored] public NumericIntToggle Height { get; private set; } = new();
    }

    public sealed class Door : DataAssetWithName;

    public sealed class Doors : EngineCollection<Door>;
}
