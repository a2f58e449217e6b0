using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;
using MAVRO.Pilot;
using MAVRO.Profile;

namespace MAVRO.Game.Tests.Profile;

/// <summary>The whole game, started on what a bad disk leaves of somebody's progress.</summary>
public sealed class ProfileDamageTests : IDisposable
{
    private const int GamesAtOnce = 8;
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-damage-").FullName;

    public ProfileDamageTests()
    {
        var told = Play("", "home; veteran; run; wait 20; rewrite; quit", Path.Combine(_folder, "first"));
        Assert.DoesNotContain("failed:", told);
        Directory.CreateDirectory(Saved);
        Directory.Move(Path.Combine(_folder, "first", "profile"), Path.Combine(Saved, "profile")); // and no backend that could mend it
        File.Move(Path.Combine(_folder, "first", "profile.key"), Path.Combine(Saved, "profile.key"));
    }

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
        Assert.Equal(files, whole.Keys);
        await Parallel.ForEachAsync(files, new ParallelOptions { MaxDegreeOfParallelism = GamesAtOnce }, async (file, _) =>
        {
            await Task.Yield();
            var home = CopySaved(file);
            var path = Path.Combine(home, "profile", file);
            var damaged = Damage(File.ReadAllBytes(path), damage);
            File.WriteAllBytes(path, damaged);

            var told = Play("", "contents; home; rewrite; quit", home);
            Assert.DoesNotContain("failed:", told);
            var left = Contents(told);
            Assert.All(files, other => Assert.True(other == file || left[other] == whole[other], $"{damage} {file} changed {other}: {whole[other]} became {left[other]}"));
            var aside = Assert.Single(Directory.GetFiles(home, "*.unreadable", SearchOption.AllDirectories));
            Assert.Equal(path + ".unreadable", aside);
            Assert.Equal(damaged, File.ReadAllBytes(aside));
        });
    }

    /// <summary>A small disk of its own for each game, which is put right before the second start.</summary>
    [Theory, Trait("Length", "Long")]
    [InlineData("size=8m", "cat /dev/zero > $disk/filler 2> /dev/null", "rm $disk/filler", "Low disk space!")]
    [InlineData("size=200m", "mount -o remount,ro $disk", "mount -o remount,rw $disk", "Progress can't be saved!")]
    public void A_disk_that_takes_nothing_is_told_of_and_costs_nothing_that_was_saved(string size, string spoil, string mend, string warning)
    {
        var whole = Contents(Play("", "contents; home", CopySaved("whole")));
        var disk = Directory.CreateDirectory(Path.Combine(_folder, "disk")).FullName;
        var told = Play($"disk={disk}; mount -t tmpfs -o {size} tmpfs $disk && cp -r {Saved}/. $disk && {{ {spoil}; \"$@\"; {mend}; }} && dotnet {typeof(PilotedGame).Assembly.Location} $disk 'contents; home; quit; state'",
            "ledger; home; run; wait 3; state; quit", disk);
        Assert.Contains($"card {warning}", told);
        Assert.DoesNotContain("can't be read", told);
        Assert.Matches("view .*, distance [1-9]", told);
        Assert.Contains("unsaved user_stats.json", told);
        Assert.DoesNotContain("\nsaved ", told);
        Assert.Equal(whole, Contents(told));
    }

    private static byte[] Damage(byte[] file, string damage)
    {
        if (damage == "newer") return Encoding.UTF8.GetBytes(Regex.Replace(Encoding.UTF8.GetString(file), "\"version\":[0-9]+", "\"version\":99"));
        if (damage == "noise") new Random(27).NextBytes(file);
        return damage switch { "cut" => file[..(file.Length / 2)], "emptied" => [], _ => file };
    }

    /// <summary>What each part of the profile held once it was loaded.</summary>
    internal static Dictionary<string, string> Contents(string told) =>
        told.Split('\n').Where(line => line.StartsWith("loaded ")).Select(line => line.Split(' ', 3)).ToDictionary(words => words[1], words => words[2]);

    private string CopySaved(string name)
    {
        var home = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.Combine(home, "profile"));
        foreach (var file in Directory.GetFiles(Saved, "*", SearchOption.AllDirectories)) File.Copy(file, Path.Combine(home, Path.GetRelativePath(Saved, file)));
        return home;
    }

    /// <param name="shell">Commands around the game, "$@", which may mount what nobody else sees. None: only the game.</param>
    internal static string Play(string shell, string script, string home)
    {
        string[] command = ["dotnet", typeof(PilotedGame).Assembly.Location, home, script];
        if (shell.Length > 0) command = ["unshare", "--map-root-user", "--mount", "sh", "-c", shell, "sh", .. command];
        using var game = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true })!;
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0, told);
        return told;
    }
}
