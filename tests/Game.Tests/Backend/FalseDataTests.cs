/*
 * Starts the whole game again and again on damaged files or false answers and checks that it still
 * reaches the main menu with the same game data as a good start. GoodStart plays once for the
 * whole class; each test case copies the home it left into a folder of its own and spoils only
 * that copy, or a file seen by that one game alone. Play runs a script of commands in the game and
 * returns all it printed, and AssertStarts judges that text.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using MAVRO.Content;
using MAVRO.Pilot;

namespace MAVRO.Game.Tests.Backend;

/// <summary>The whole game, started on damaged files and on a backend that lies: it says what it refuses, keeps the last good data, and starts.</summary>
public sealed class FalseDataTests : IClassFixture<FalseDataTests.GoodStart>, IDisposable
{
    private const string ClientManifest = "/dev/manifest.json";

    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-false-").FullName;
    private readonly string _good;

    public FalseDataTests(GoodStart start)
    {
        _good = start.Told;
        foreach (var file in Directory.GetFiles(start.Home, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(Home, Path.GetRelativePath(start.Home, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private string Home => Path.Combine(_folder, "home");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [TheoryWith("unshare"), Trait("Length", "Long")]
    [InlineData("data/gamedata/shop.json", "cut", "null entry value for key shop")]
    [InlineData("data/gamedata/gamemodes.json", "emptied", "null entry value for key gamemodes")]
    [InlineData("data/gamedata/characters.json", "noise", "null entry value for key characters")]
    [InlineData("data/gamedata/products.json", "{}", "there is no ProductData 'pellor_oilskin'")]
    [InlineData("data/gamedata/boards.json", """{"boards":7}""", "boards.boards: '7' is no map")]
    [InlineData("data/backend.json", "cut", "backend.json was refused")]
    [InlineData("pictures/ui/purse.png", "cut", "pictures/ui/purse.png")]
    [InlineData("pictures/icons/coins_2.png", "noise", "pictures/icons/coins_2.png")]
    [InlineData("sounds/coin.ogg", "noise", "sounds/coin.ogg was refused")]
    [InlineData("models/tram.glb", "cut", "models/tram.glb was refused")]
    public void A_damaged_file_of_the_program_is_refused(string file, string damage, string complaint)
    {
        // The program's own file is only read. Its damaged copy is mounted over it inside the
        // namespace Play creates, so other processes go on seeing the whole file. If the mount
        // fails, the game isn't started and Play reports the exit code.
        var (whole, damaged) = (Path.Combine(GameContent.Folder, file), Path.Combine(_folder, "damaged"));
        File.WriteAllBytes(damaged, Damage(File.ReadAllBytes(whole), damage));
        var look = file.EndsWith(".png", StringComparison.Ordinal) ? $"; open ui_store_view; picture {Path.Combine(_folder, "shop.png")}" : ""; // pictures are read when they are shown
        AssertStarts(Play($"home; gamedata; state{look}", Home, $"mount --bind {damaged} {whole} && \"$@\""), complaint);
    }

    /// <summary>What the game itself wrote, and somebody or something changed.</summary>
    [TheoryWith("unshare"), Trait("Length", "Long")]
    [InlineData("ostrel/client/manifest/*", "cut", "The client manifest on this device was refused")]
    [InlineData("ostrel/client/manifest/*", "{}", "The client manifest on this device was refused")]
    [InlineData("ostrel/configuration/*", "noise", "Configuration file is not valid json")]
    [InlineData("ostrel/gamedata/manifest/*", "cut", "")]
    [InlineData("ostrel/enc/gamedata/objects/*", "cut", "")]
    [InlineData("backend.json", """{"key":7,"users":[]}""", "")]
    public void A_damaged_file_of_the_player_is_refused(string files, string damage, string complaint)
    {
        var found = Directory.GetFiles(Path.Combine(Home, Path.GetDirectoryName(files)!), Path.GetFileName(files));
        // Without this, a pattern that matches nothing would damage nothing, and the cases with an
        // empty complaint would pass all the same.
        Assert.NotEmpty(found);
        foreach (var file in found) File.WriteAllBytes(file, Damage(File.ReadAllBytes(file), damage));
        // The data host answers 503, so the game can't replace the damaged files from there.
        AssertStarts(Play("answer data.vantor.invalid 503; home; gamedata; state", Home), complaint);
    }

    /// <summary>
    /// The texts fail at different depths: two aren't valid JSON, one is JSON without the needed
    /// fields, one has a path where a key belongs, and the last gets as far as the update of the
    /// game data.
    /// </summary>
    [TheoryWith("unshare"), Trait("Length", "Long")]
    [InlineData("""{"game":"vantor","secr""", "The client manifest of the service was refused")]
    [InlineData("{}", "MAVRO.Backend.Ostrel.ClientManifest was invalid")]
    [InlineData("<html>Welcome to the hotel</html>", "The client manifest of the service was refused")]
    [InlineData("""{"game":"vantor","secret":"dev","version":"1","platform":"android","lifecycle":"production","gamedata":"../../other"}""", "'..' is no part of an address")]
    [InlineData("""{"game":"vantor","secret":"dev","version":"1","platform":"android","lifecycle":"production","gamedata":"0123456789012345678901234567890123456789","addressables":[null],"services":null}""", "An update of the game data was refused")]
    public void A_false_manifest_is_refused(string manifest, string complaint) =>
        AssertStarts(Play($"answer {ClientManifest} {Write("manifest", manifest)}; home; gamedata; state", Home), complaint);

    /// <summary>All hashes are right, and yet the game couldn't work with it.</summary>
    [TheoryWith("unshare"), Trait("Length", "Long")]
    [InlineData("""{"groups":""", "shop can't be read")]
    [InlineData("""{"groups":[{"id":"boards","products":["gold_for_nothing"]}],"shopLayout":[],"offersLayout":[],"valuePacksGroupId":"boards"}""", "shop.groups[0].products[0]: there is no ProductData 'gold_for_nothing'")]
    [InlineData("""{"groups":{"id":7}}""", "shop.groups: an object is no list")]
    public void An_update_that_makes_no_sense_is_refused(string shop, string complaint)
    {
        // Builds an update whose hashes fit from top to bottom: each object carries the hash of
        // its bytes, the set is named by the hash of its own text, and the manifest points to that
        // name. Only the shop differs from the program's own files, so only its content can be the
        // reason for refusal.
        var objects = new JsonObject();
        foreach (var path in Directory.GetFiles(Path.Combine(GameContent.Folder, "data", "gamedata")))
        {
            var bytes = path.EndsWith("shop.json") ? Encoding.UTF8.GetBytes(shop) : File.ReadAllBytes(path);
            objects[Path.GetFileNameWithoutExtension(path)] = new JsonObject { ["filename"] = Path.GetFileName(path).ToLowerInvariant(), ["key"] = Hash(bytes) };
        }
        var set = new JsonObject { ["game"] = "vantor", ["version"] = "9", ["objects"] = objects }.ToJsonString();
        // The hash is taken from the very string that is served. Write stores it as UTF-8 without
        // a byte order mark, so the bytes are the same; formatting the set anew would break the
        // match.
        var key = Hash(Encoding.UTF8.GetBytes(set));
        var manifest = $$"""{"game":"vantor","secret":"dev","version":"1","platform":"android","lifecycle":"production","gamedata":"{{key}}"}""";
        string[] answers =
        [
            $"{ClientManifest} {Write("manifest", manifest)}",
            $"{key}/manifest.json {Write("set", set)}",
            $"{key}/shop.json {Write("shop", shop)}",
        ];
        var script = string.Concat(answers.Select(answer => $"answer {answer}; ")) + "home; gamedata; state";
        AssertStarts(Play(script, Home), complaint);
        // The second start uses the home the first one left. It must complain again and still
        // report the good data, so a refused update can't slip in on the next start.
        AssertStarts(Play(script, Home), complaint);
    }

    [TheoryWith("unshare"), Trait("Length", "Long")]
    [InlineData("[[[[")]
    [InlineData("""{"idToken":7,"refreshToken":{},"user":[],"profile":"{\"wallet\":7","version":-1,"mail":[null,{"body":"<img a b>"}],"group":"no"}""")]
    [InlineData("cut")]
    [InlineData("500")]
    [InlineData("404")]
    public void An_answer_that_makes_no_sense_costs_no_progress(string answer)
    {
        // A number is passed on as a status code, other text as the path of a file holding it.
        // Damage isn't used here, so "cut" is sent as that very word.
        var file = int.TryParse(answer, out _) ? answer : Write("answer", answer);
        var told = Play($"answer meta.vantor.invalid {file}; home; gamedata; purse; mail; state", Home);
        AssertStarts(told, "");
        Assert.Contains("purse 200 coins, 3 keys", told);
    }

    /// <summary>Somebody has played before, and all was well.</summary>
    public sealed class GoodStart : IDisposable
    {
        /// <summary>
        /// Home is set by its initializer, which runs before this body, so the folder exists when
        /// the game starts.
        /// </summary>
        public GoodStart() => Told = Find("gamedata ", Play("home; gamedata; real 1", Home));

        public string Home { get; } = Directory.CreateTempSubdirectory("vantor-good-").FullName;
        public string Told { get; }

        public void Dispose() => Directory.Delete(Home, recursive: true);
    }

    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA1.HashData(bytes));

    /// <summary>
    /// "cut" keeps the first half, so 101 bytes become 50; "noise" overwrites the given array at
    /// its full length, with a fixed seed so that each run sees the same bytes. A text that is none
    /// of the three names becomes the content itself.
    /// </summary>
    private static byte[] Damage(byte[] file, string damage)
    {
        if (damage == "noise") new Random(27).NextBytes(file);
        return damage switch { "cut" => file[..(file.Length / 2)], "emptied" => [], "noise" => file, _ => Encoding.UTF8.GetBytes(damage) };
    }

    /// <summary>
    /// If no line fits, the whole output becomes the message of the exception, which shows how far
    /// the game came.
    /// </summary>
    private static string Find(string start, string told) => Array.Find(told.Split('\n'), line => line.StartsWith(start)) ?? throw new InvalidDataException(told);

    private string Write(string name, string text)
    {
        File.WriteAllText(Path.Combine(_folder, name), text);
        return Path.Combine(_folder, name);
    }

    private void AssertStarts(string told, string complaint)
    {
        Assert.DoesNotContain("failed:", told);
        Assert.Contains("view ui_main_menu", told);
        // The whole line must equal that of the good start, so the script has to contain the
        // gamedata command.
        Assert.Equal(_good, Find("gamedata ", told));
        Assert.Contains(complaint, told);
    }

    /// <param name="shell">Commands around the game, "$@", which may mount what nobody else sees.</param>
    private static string Play(string script, string home, string shell = "\"$@\"")
    {
        // The second "sh" fills $0, so "$@" is exactly the dotnet call with its home and script.
        // Errors are merged into the output: complaints are found on either stream, and there is
        // only one pipe to empty.
        string[] command = ["--map-root-user", "--mount", "sh", "-c", $"{{ {shell}; }} 2>&1", "sh", "dotnet", typeof(PilotedGame).Assembly.Location, home, script];
        using var game = Process.Start(new ProcessStartInfo("unshare", command) { RedirectStandardOutput = true })!;
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0, told);
        return told;
    }
}
