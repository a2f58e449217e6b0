/*
 * Damages the files of a saved profile and checks what the next start makes of them. Play leaves a
 * folder on the disk and returns two descriptions: the parts as last saved, and as they were at
 * the good start. Read takes the files into memory, a test spoils one of them, and AssertComesBack
 * writes the set out and loads it with a new manager. The spoiled file is mended in memory after
 * each round, so the damage never adds up.
 */
using System.Text.RegularExpressions;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>Disks turn a bit now and then, and say nothing. Whatever is damaged comes back as it was after the last good start, and all else is as it was left.</summary>
public sealed class ProfileRotTests : IDisposable
{
    private readonly ProfileHome _home = new();

    public void Dispose() => _home.Dispose();

    /// <summary>
    /// The seed is fixed, so that a failure can be had again; the long run below takes other bits
    /// and more of them.
    /// </summary>
    [Fact]
    public Task A_turned_bit_costs_at_most_what_came_after_the_last_good_start() => TurnBits(100, seed: 1);

    [Fact, Trait("Length", "Long")]
    public Task Whichever_bit_it_is() => TurnBits(2000, seed: 2);

    [Theory]
    [InlineData("cut")]
    [InlineData("emptied")]
    [InlineData("swapped")]
    [InlineData("noise")]
    public async Task A_damaged_file_comes_back(string damage)
    {
        var (whole, good) = await Play();
        var files = Read();
        // Just the files of parts, since each of them must be restored. TurnBits picks from
        // whatever lies in the folder.
        var names = whole.Keys.ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            // The remainder gives the last file the content of the first when they are swapped.
            // The last arm of the switch below keeps the length and makes all bytes zero.
            var (name, other) = (names[i], names[(i + 1) % names.Length]);
            var content = files[name];
            files[name] = damage switch { "cut" => content[..(content.Length / 2)], "emptied" => [], "swapped" => files[other], _ => new byte[content.Length] };
            await AssertComesBack(files, name, whole, good, mustBeRestored: true);
            files[name] = content;
        }
    }

    /// <summary>It is the player's own machine: also where the newer sums are still there, or the older ones come along.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task An_older_file_that_somebody_puts_back_counts(bool isWholeFolder)
    {
        // Play adds 200,710 coins to these 500, so the 500 at the end can come from nowhere but
        // the older file. It must count as whole, hence no restored part.
        var manager = await _home.Start();
        manager.Current.Wallet.AddCurrency(CurrencyType.Coins, 500, RewardOrigin.Default);
        manager.OnAppQuit();
        var older = Read();
        await Play();
        if (isWholeFolder) Write(older);
        else File.WriteAllBytes(Path.Combine(_home.ProfileFolder, WalletModel.FilePath), older[WalletModel.FilePath]);
        manager = await _home.Start();
        Assert.Equal((500, 0, false), (manager.Current.Wallet.GetCurrency(CurrencyType.Coins), manager.Restored.Count, manager.HasUnreadable));
    }

    private async Task TurnBits(int bits, int seed)
    {
        var (whole, good) = await Play();
        var (files, random, restored) = (Read(), new Random(seed), 0);
        for (; bits > 0; bits--)
        {
            var name = files.Keys.ElementAt(random.Next(files.Count));
            // Next(8) gives 0 to 7, so the mask has a single bit: 3 makes 8. Applying it a second
            // time below turns the bit back.
            var (at, mask) = (random.Next(files[name].Length), (byte)(1 << random.Next(8)));
            files[name][at] ^= mask;
            if (await AssertComesBack(files, name, whole, good, mustBeRestored: false)) restored++;
            files[name][at] ^= mask;
        }
        Assert.True(restored > 0, "No bit did any harm: the test proves nothing.");
    }

    /// <returns>Whether the part had to come back.</returns>
    private async Task<bool> AssertComesBack(Dictionary<string, byte[]> files, string damaged, Dictionary<string, string> whole, Dictionary<string, string> good, bool mustBeRestored)
    {
        Write(files);
        var manager = new ProfileManager(_home.Folder, canSync: () => false);
        await manager.LoadProfile();
        var left = Describe(await manager.ApplyMigration());
        var isRestored = manager.Restored.ContainsKey(damaged);
        Assert.False(manager.HasUnreadable, damaged);
        // A turned bit may do no harm, but then the part must read exactly as it was left. Damage
        // to a whole file has to be noticed.
        Assert.True(isRestored || !mustBeRestored, damaged);
        Assert.All(whole.Keys, name => Assert.Equal(name == damaged && isRestored ? good[name] : whole[name], left[name]));
        return isRestored;
    }

    /// <summary>Starts well, and then changes every part once more.</summary>
    /// <returns>All parts as they were left, and as they were after the start.</returns>
    private async Task<(Dictionary<string, string> Whole, Dictionary<string, string> Good)> Play()
    {
        var manager = await _home.Start();
        manager.Current.Wallet.AddCurrency(CurrencyType.Coins, 200_710, RewardOrigin.Default);
        manager.OnAppQuit();
        manager = await _home.Start();
        // From here on the good set and the saved files part ways: the loop below raises Patch by
        // 100 in each part, and NotifyChanges has it saved. Without a difference in every part, a
        // restored one couldn't be told from one that was left alone.
        await manager.KeepGoodSet();
        var good = Describe(manager.Current);
        foreach (var model in manager.Current.Models)
        {
            model.Patch += 100;
            model.NotifyChanges();
        }
        manager.OnAppQuit();
        return (Describe(manager.Current), good);
    }

    /// <summary>
    /// The time of saving is cut out, as it differs between texts that are otherwise the same. The
    /// keys are file names, which also serve for Restored and for the files that Read returns.
    /// </summary>
    private static Dictionary<string, string> Describe(ProfileModel profile) =>
        profile.Models.ToDictionary(model => model.FileName, model => Regex.Replace(ProfileSerializer.SerializeAsString(model), "\"lastSaved\":\"[^\"]*\",?", ""));

    /// <summary>
    /// Sorted, so that a seed finds the files in the same order.
    /// </summary>
    private Dictionary<string, byte[]> Read() => Directory.GetFiles(_home.ProfileFolder).Order().ToDictionary(path => Path.GetFileName(path), File.ReadAllBytes);

    /// <summary>
    /// The folder goes first, or files from the round before would stay. What lies beside it in the
    /// home folder isn't touched.
    /// </summary>
    private void Write(Dictionary<string, byte[]> files)
    {
        Directory.Delete(_home.ProfileFolder, recursive: true);
        Directory.CreateDirectory(_home.ProfileFolder);
        foreach (var (name, content) in files) File.WriteAllBytes(Path.Combine(_home.ProfileFolder, name), content);
    }
}
