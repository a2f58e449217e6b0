/*
 * Runs the real game as a child process on damaged copies of a saved profile and judges it by what
 * it prints and by the files it leaves. The constructor plays one game to get that profile. Each
 * test first loads an undamaged copy to learn what whole contents look like, then spoils other
 * copies and compares their "loaded" lines with it. Play starts the game, Contents reads those
 * lines, and Copy gives each game a folder of its own, so that games can run side by side.
 */
using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;
using MAVRO.Base.Files;
using MAVRO.Pilot;
using MAVRO.Profile;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>The whole game, started on what a bad disk leaves of somebody's progress.</summary>
public sealed class ProfileDamageTests : IDisposable
{
    /// <summary>
    /// Each game is a process of its own, so this bounds how many run at a time.
    /// </summary>
    private const int GamesAtOnce = 8;
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-damage-").FullName;

    /// <summary>
    /// xUnit makes a new instance for each case, so this game is played again for each, in a fresh
    /// folder.
    /// </summary>
    public ProfileDamageTests()
    {
        var told = Play("", "home; veteran; run; wait 20; rewrite; quit", Path.Combine(_folder, "first"));
        Assert.DoesNotContain("failed:", told);
        Directory.CreateDirectory(Saved);
        Directory.Move(Path.Combine(_folder, "first", "profile"), Path.Combine(Saved, "profile")); // and no backend that could mend it
        File.Move(Path.Combine(_folder, "first", "profile.key"), Path.Combine(Saved, "profile.key"));
    }

    /// <summary>
    /// The pattern that the tests copy from. No game is played in it, since a game may rewrite its
    /// files.
    /// </summary>
    private string Saved => Path.Combine(_folder, "saved");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory, Trait("Length", "Long")]
    [InlineData("cut")]
    [InlineData("emptied")]
    [InlineData("noise")]
    [InlineData("newer")]
    public async Task A_damaged_file_is_kept_aside_and_costs_none_of_the_others(string damage)
    {
        var whole = Contents(Play("", "contents; home", CopySaved("whole")));
        var files = new ProfileModel().Models.ConvertAll(model => model.FileName);
        // Checks that the baseline names the parts in the order of Models. If a part were missing
        // here, the comparisons below would not cover it.
        Assert.Equal(files, whole.Keys);
        await Parallel.ForEachAsync(files, new ParallelOptions { MaxDegreeOfParallelism = GamesAtOnce }, async (file, _) =>
        {
            await Task.Yield();
            var home = CopySaved(file);
            var path = Path.Combine(home, "profile", file);
            // Kept in a variable because the copy set aside must later equal these very bytes.
            var damaged = Damage(File.ReadAllBytes(path), damage);
            File.WriteAllBytes(path, damaged);

            var told = Play("", "contents; home; rewrite; quit", home);
            Assert.DoesNotContain("failed:", told);
            var left = Contents(told);
            // The damaged part itself may come back with other contents; the rest must equal the
            // baseline.
            Assert.All(files, other => Assert.True(other == file || left[other] == whole[other], $"{damage} {file} changed {other}: {whole[other]} became {left[other]}"));
            // Searched for in the whole home, so a second file set aside, wherever it lies, fails
            // the test too.
            var aside = Assert.Single(Directory.GetFiles(home, "*.unreadable", SearchOption.AllDirectories));
            Assert.Equal(path + ".unreadable", aside);
            Assert.Equal(damaged, File.ReadAllBytes(aside));
        });
    }

    /// <summary>A small disk of its own for each game, which is put right before the second start.</summary>
    [TheoryWith("unshare"), Trait("Length", "Long")]
    [InlineData("size=8m", "cat /dev/zero > $disk/filler 2> /dev/null", "rm $disk/filler", "Low disk space!")]
    [InlineData("size=200m", "mount -o remount,ro $disk", "mount -o remount,rw $disk", "Progress can't be saved!")]
    public void A_disk_that_takes_nothing_is_told_of_and_costs_nothing_that_was_saved(string size, string spoil, string mend, string warning)
    {
        var whole = Contents(Play("", "contents; home", CopySaved("whole")));
        var disk = Directory.CreateDirectory(Path.Combine(_folder, "disk")).FullName;
        // The mount is seen only by this shell and ends with it, so the second start has to happen
        // in the same shell. In order: mount, copy the saved profile, spoil the disk, play the
        // script below as "$@", mend, play again. Only the second script asks for contents;
        // "loaded" lines from both games would give Contents duplicate keys, on which it throws.
        var told = Play($"disk={disk}; mount -t tmpfs -o {size} tmpfs $disk && cp -r {Saved}/. $disk && {{ {spoil}; \"$@\"; {mend}; }} && dotnet {typeof(PilotedGame).Assembly.Location} $disk 'contents; home; quit; state'",
            "ledger; home; run; wait 3; state; quit", disk);
        Assert.Contains($"card {warning}", told);
        Assert.DoesNotContain("can't be read", told);
        // A distance above zero shows that the run went on although nothing could be saved.
        Assert.Matches("view .*, distance [1-9]", told);
        Assert.Contains("unsaved user_stats.json", told);
        // The line break keeps "unsaved" from matching.
        Assert.DoesNotContain("\nsaved ", told);
        Assert.Equal(whole, Contents(told));
    }

    /// <summary>In all that the game keeps, not only in progress: one in each of ten files at a time.</summary>
    [Fact, Trait("Length", "Long")]
    public async Task Whatever_bits_turn_the_game_comes_home_with_everything_or_with_the_last_good_set()
    {
        const int Games = 210, BitsInEach = 10;
        var rich = Path.Combine(_folder, "rich");
        // Makes two states that can be told apart: "remember" comes while there are 200710 coins
        // and 55 keys, and the later rewrite leaves 1000 coins and 7 keys in the ordinary files.
        Play("", "home; veteran; coins 200710; own Keys 55; run; wait 5; rewrite; remember; coins 1000; own Keys 7; rewrite; quit", rich);
        var whole = Contents(Play("", "contents; home", Copy(rich, "whole")));
        var lost = Copy(rich, "lost");
        // With the profile's files emptied, the game has to fall back on the good set, which shows
        // what a restored part should hold.
        foreach (var file in whole.Keys) File.WriteAllText(Path.Combine(lost, "profile", file), "");
        var good = Contents(Play("", "contents; home", lost));
        // If both states were equal, the final check could not tell a restored part from an
        // untouched one.
        Assert.NotEqual(good["wallet.json"], whole["wallet.json"]);

        // Empty files are left out, as they have no bit to turn. The sorting gives the seeded
        // choice below the same starting order each time. The lookup holds spares and the good set
        // under true, the rest under false.
        var files = Directory.GetFiles(rich, "*", SearchOption.AllDirectories)
            .Where(path => new FileInfo(path).Length > 0)
            .Select(path => Path.GetRelativePath(rich, path))
            .Order()
            .ToLookup(file => file.EndsWith(".spare", StringComparison.Ordinal) || file.EndsWith(ProfileFiles.GoodSetFile, StringComparison.Ordinal));
        await Parallel.ForAsync(0, Games, new ParallelOptions { MaxDegreeOfParallelism = GamesAtOnce }, async (game, _) =>
        {
            await Task.Yield();
            var (random, home, turned) = (new Random(game), Copy(rich, $"{game}"), new List<string>());
            // Games 0, 20, 40 and so on up to 200, eleven in all, damage the spares and the good
            // set; the other 199 damage the rest. Shuffling before Take picks different files, at
            // most ten.
            foreach (var file in files[game % 20 == 0].OrderBy(_ => random.Next()).Take(BitsInEach)) // what is kept twice is damaged once
            {
                var content = File.ReadAllBytes(Path.Combine(home, file));
                var (at, bit) = (random.Next(content.Length), random.Next(8));
                // Flips a single bit: with bit 3 the mask is 8, and 0x41 becomes 0x49.
                content[at] ^= (byte)(1 << bit);
                File.WriteAllBytes(Path.Combine(home, file), content);
                turned.Add($"{file} {at}.{bit}");
            }
            var told = Play("", "contents; home; quit", home);
            var (left, story) = (Contents(told), $"Game {game}, {string.Join(", ", turned)}:\n{told}");
            // Takes the line after the restore card, which names the restored files. Without a
            // card the group is empty, and the next check then wants each part whole.
            var restored = Regex.Match(told, "^card Progress restored!.*\n(.*)", RegexOptions.Multiline).Groups[1].Value;
            Assert.All(whole.Keys, file => Assert.True(left[file] == (restored.Contains(file) ? good[file] : whole[file]), $"{file} changed. {story}"));
            // Reached only when the check has passed.
            Directory.Delete(home, recursive: true);
        });
    }

    /// <summary>
    /// Half of a file of 101 bytes is its first 50. Noise keeps the length and overwrites the given
    /// array itself, with a fixed seed, so a failure can be repeated.
    /// </summary>
    private static byte[] Damage(byte[] file, string damage)
    {
        if (damage == "newer") return Encoding.UTF8.GetBytes(Regex.Replace(Encoding.UTF8.GetString(file), "\"version\":[0-9]+", "\"version\":99"));
        if (damage == "noise") new Random(27).NextBytes(file);
        return damage switch { "cut" => file[..(file.Length / 2)], "emptied" => [], _ => file };
    }

    /// <summary>What each part of the profile held once it was loaded.</summary>
    internal static Dictionary<string, string> Contents(string told) =>
        told.Split('\n').Where(line => line.StartsWith("loaded ")).Select(line => line.Split(' ', 3)).ToDictionary(words => words[1], words => words[2]);

    private string CopySaved(string name) => Copy(Saved, name);

    private string Copy(string from, string name)
    {
        var home = Path.Combine(_folder, name);
        FileUtility.DirectoryCopy(from, home, copySubDirs: true);
        return home;
    }

    /// <param name="shell">Commands around the game, "$@", which may mount what nobody else sees. None: only the game.</param>
    internal static string Play(string shell, string script, string home)
    {
        string[] command = ["dotnet", typeof(PilotedGame).Assembly.Location, home, script];
        // The "sh" after the shell text becomes $0, so that "$@" is exactly the game's command.
        if (shell.Length > 0) command = ["unshare", "--map-root-user", "--mount", "sh", "-c", shell, "sh", .. command];
        using var game = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Errors are read alongside the output. Were they read only afterwards, a full error pipe
        // would block the game while this waits for its output to end.
        var faults = game.StandardError.ReadToEndAsync();
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0, $"{home} ended with {game.ExitCode}:\n{told}\n{faults.Result}");
        return told;
    }
}
