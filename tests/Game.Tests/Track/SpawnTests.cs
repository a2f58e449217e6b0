/*
 * Checks which spawn group gets which place on the track. Play turns a short text into spawn data
 * and hands it to the spawn system, Place puts spawn locations on the ground, UpdateSpawns fills
 * them, and NameOf reads back what each one got. Play has to come first, since it replaces the
 * game's spawn data and resets the controller. The last test reads the shipped rules instead and
 * checks that their references can be resolved.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Base.Json;
using MAVRO.Content;
using MAVRO.Game.Tests.Runner;
using MAVRO.Track.Spawning;

namespace MAVRO.Game.Tests.Track;

public sealed class SpawnTests : IDisposable
{
    private readonly RunnerGround _ground = new();
    private readonly MainSpawnSystem _system = new();
    private readonly List<int> _systems = [];
    /// <summary>
    /// Play overwrites the spawn data of the shared manager, so the value found at the start is
    /// kept here for Dispose to put back.
    /// </summary>
    private readonly SpawnData? _shipped = GameDataManager.Instance.SpawnData;

    public SpawnTests()
    {
        AppManagers.WordHunt.WordHuntInstance.CurrentWord = null; // there is no hunt
        var data = GameContent.Library.Get<SceneObject>("spawning/systems").Copy().Add<SystemDataContainer>();
        foreach (var system in (IGenericSystem[])[new Cast(_ground.Character), _system])
        {
            _systems.Add(SystemProvider.Instance.Register(system));
            system.InitializeData(data);
            system.Setup();
        }
    }

    public void Dispose()
    {
        _ground.Dispose();
        _systems.ForEach(SystemProvider.Instance.Unregister);
        GameDataManager.Instance.DataObject!.SpawnData = _shipped;
    }

    /// <summary>Groups as "priority gap things", ! for one that lets no other have its turn; places as distance and E or M for easy and medium; then what lies where.</summary>
    public static TheoryData<string, string, string, string> Places => new()
    {
        { "Each place gets something", "50 0 Key", "100E 200E", "Key Key" },
        { "A distance is kept; a lower group fills the gap", "50 50 Key; 40 0 Magnet", "100E 130E 160E", "Key Magnet Key" },
        { "The nearest place is first, in whatever order they came", "50 500 Key", "300E 100E", "- Key" },
        { "A group that allows no other", "50 150 !Key; 40 0 Magnet", "100E 200E 300E", "Key - Key" },
        { "unless it has nothing to place at all", "50 0 !Nonsense; 40 0 Magnet", "100E", "Magnet" },
        { "Some things lie only where it is easy", "50 0 Jetpack", "100M 200E", "- Jetpack" },
        { "What the hunts don't ask for doesn't lie there", "50 0 Letter; 40 0 Key", "100E", "Key" },
    };

    /// <summary>
    /// In the second case Key needs a gap of 50: it takes 100, leaves 130 to Magnet because only 30
    /// have passed, and takes 160 again. Results are listed in the order the places were written,
    /// so "300E 100E" gives "- Key" although 100 is served first.
    /// </summary>
    [Theory, MemberData(nameof(Places))]
    public void Groups_share_the_places(string name, string groups, string places, string expected)
    {
        Play(groups);
        // ToList creates all places before the update, and just once; a lazy query would make new,
        // unfilled places each time NameOf runs over it.
        var locations = places.Split(' ').Select(place => Place(float.Parse(place[..^1], CultureInfo.InvariantCulture), place[^1])).ToList();
        _system.UpdateSpawns();
        Assert.True(expected == string.Join(' ', locations.Select(NameOf)), $"{name}: {string.Join(' ', locations.Select(NameOf))}");
    }

    [Fact]
    public void Distances_hold_across_world_shifts_and_end_with_the_run()
    {
        Play("50 500 Key");
        Place(1000, 'E');
        _system.UpdateSpawns();
        // The Key at 1000 now counts as lying at 200. The place at 600 is 400 on and stays empty;
        // the one at 700 is exactly 500 on, which is enough.
        _system.WorldReposition(800);
        var (near, far) = (Place(600, 'E'), Place(700, 'E'));
        _system.UpdateSpawns();
        Assert.Equal(("-", "Key"), (NameOf(near), NameOf(far)));

        // The reset forgets the last Key, so even a place at 10 can be filled at once.
        _system.ResetSpawnController();
        var first = Place(10, 'E');
        _system.UpdateSpawns();
        Assert.Equal("Key", NameOf(first));
    }

    [Fact]
    public void Places_that_chance_has_switched_off_take_no_turn()
    {
        Play("50 500 Key");
        // If this place took a turn, the Key would go here, and the next place, only 100 farther,
        // would miss the gap of 500.
        Place(100, 'E').SceneObject.Active = false;
        var next = Place(200, 'E');
        _system.UpdateSpawns();
        Assert.Equal("Key", NameOf(next));
    }

    [Fact]
    public void The_shipped_rules_are_sound()
    {
        // Read straight from the file, so the result doesn't depend on data that another test has
        // put into the manager.
        var data = JsonApi.Deserialize<SpawnData>(File.ReadAllText(Path.Combine(GameContent.Folder, "data/gamedata/spawnChances.json")))!;
        Assert.All(data.SpawnSets.Values, set => Assert.Contains(set.GroupId, data.SpawnGroups.Keys));
        var entries = data.SpawnSets.Values.SelectMany(set => set.SpawnEntries).Concat(data.PogostickSpawnEntries);
        Assert.All(entries, entry => Assert.NotNull(_system.SpawnIDs.GetAsset(entry.SpawnID)));
        // Check covers the whole library; mistakes outside these two folders are not this test's
        // concern.
        Assert.DoesNotContain(GameContent.Library.Check(), mistake => mistake.StartsWith("spawning/") || mistake.StartsWith("pickups/"));
    }

    private void Play(string groups)
    {
        var data = GameDataManager.Instance.DataObject!.SpawnData = new();
        // "50 150 !Key" becomes priority 50, a gap of 150 and the thing Key; the mark sets
        // AllowsOtherSpawnSets to false and is trimmed from the name.
        foreach (var words in groups.Split("; ").Select(group => group.Split(' ')))
        {
            var thing = words[2].TrimStart('!');
            data.SpawnGroups[thing] = new()
            {
                ID = thing,
                Priority = int.Parse(words[0]),
                MinDistanceToPrevious = int.Parse(words[1]),
                ActivationMode = ActivationMode.Always,
                AllowsOtherSpawnSets = words[2][0] != '!',
            };
            // Two names get special treatment: Jetpack may lie only in easy places, and Letter
            // follows the word hunt, which has no current word in these tests.
            var entry = new SpawnEntryData
            {
                SpawnID = thing,
                Weight = 1,
                Groups = thing == "Jetpack" ? [SpawnLocationGroup.Easy] : [SpawnLocationGroup.Easy, SpawnLocationGroup.Medium],
                SpawnLogic = thing == "Letter" ? SpawnLogicKind.WordHunt : SpawnLogicKind.Normal,
            };
            data.SpawnSets["set" + thing] = new() { GroupId = thing, SpawnEntries = [entry] };
            _system.AddCustomSpawnSet("set" + thing);
        }
        // Done last, when data and sets are complete, so that each call starts without remembered
        // distances.
        _system.ResetSpawnController();
    }

    private static SpawnLocation Place(float z, char group)
    {
        // One template for each group letter, added on first use and then shared by all places of
        // that group.
        var id = $"test/place{group}";
        if (!GameContent.Library.Has(id))
            GameContent.Library.Add(id, () => $"""<Object> <SpawnLocation SpawnGroup="{(group == 'E' ? "Easy" : "Medium")}" /> </Object>""");
        return GameContent.Library.Get<SceneObject>(id).Copy(position: new(0, 5, z)).Get<SpawnLocation>()!;
    }

    /// <summary>
    /// "-" is a place that had its turn and got nothing, "?" one that was never handled, so an
    /// expected "-" can't be met by a place that was skipped.
    /// </summary>
    private static string NameOf(SpawnLocation location) => location.Spawner is { } spawner ? $"{spawner.Visual}" : location.HasBeenFilled ? "-" : "?";
}
