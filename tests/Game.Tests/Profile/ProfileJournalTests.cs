/*
 * Checks that parts of a profile saved together are found together again, wherever writing stops.
 * MortalStorage lets a set number of changes through to the disk and then throws; a provider
 * opened on it plays the program that ends, and one opened with int.MaxValue steps plays the next
 * healthy start. One test tries each point of ending in turn, Play picks them at random while a
 * profile keeps changing, and the last puts unfit journals beside good files.
 */
using MAVRO.Base.Logging;
using MAVRO.Base.Storage;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Profile;
using MAVRO.Profile.Saving;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>What changed together is there together, whenever the program ends.</summary>
public sealed class ProfileJournalTests : IDisposable
{
    /// <summary>
    /// Shared by the providers, so that one can read what another wrote.
    /// </summary>
    private static readonly byte[] _key = new byte[32];
    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-journal-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The program ends before each of its steps on the disk in turn, and at the next start before each of those.</summary>
    [Fact]
    public async Task A_price_and_what_it_paid_for_are_never_torn_apart()
    {
        var seen = new HashSet<string>();
        // The outer loop gives the purchase one more step each time, until its save gets through.
        // The inner one does the same for the start after it. With end 0 the load still has to
        // succeed, so it must manage without a write, and the first write of the save throws.
        for (var (end, isOver) = (0, false); !isOver; end++)
        {
            for (var secondEnd = 0; ; secondEnd++)
            {
                // Each pass begins again with 500 coins and level 0, whatever the last one left.
                await Open(int.MaxValue).Write(Player(coins: 500, shoes: 0), default, ProfileOrigin.FromDefault);
                var provider = Open(end);
                var profile = (await provider.LoadAndMigrate(default))!;
                profile.Wallet.RemoveCurrency(CurrencyType.Coins, 500);
                Train(profile);
                // Both parts go into one Write; that is what binds the price to the level.
                isOver = await Record.ExceptionAsync(() => provider.Write([profile.Wallet, profile.Upgrades], default)) == null;

                // The second start is through when it neither throws nor leaves a journal. Until
                // then it is tried again with one more step.
                var isWhole = await Record.ExceptionAsync(() => Open(secondEnd).LoadAndMigrate(default)) == null && !File.Exists(Path.Combine(_folder, ProfileFiles.JournalFile));
                var left = (await Open(int.MaxValue).LoadAndMigrate(default))!;
                seen.Add($"{left.Wallet.GetCurrency(CurrencyType.Coins)} coins, level {left.Upgrades.GetPowerupLevel("shoes")}");
                if (isWhole) break;
            }
        }
        // Both outcomes must turn up and no third: "0 coins, level 0" would be a price paid for
        // nothing.
        Assert.Equal(["0 coins, level 1", "500 coins, level 0"], seen.Order());
    }

    [Fact]
    public Task A_player_owns_what_the_books_say_after_every_kill() => Play(kills: 25, seed: 1);

    [Fact, Trait("Length", "Long")]
    public Task However_often() => Play(kills: 1000, seed: 2);

    /// <summary>Somebody earns, buys and runs, and the program ends at any step on the disk. Afterwards all parts are as they were together at one moment, and none is older than its last save.</summary>
    private async Task Play(int kills, int seed)
    {
        var random = new Random(seed);
        await Open(int.MaxValue).Write(Player(coins: 500, shoes: 0), default, ProfileOrigin.FromDefault);
        for (var kill = 0; kill < kills; kill++)
        {
            // Between 1 and 39 steps, as the upper bound is exclusive.
            var disk = new MortalStorage(_folder, random.Next(1, 40));
            var provider = Open(disk);
            var profile = await Record.ExceptionAsync(() => provider.Load(default)) == null ? await provider.Migrate(default) : null;
            // Ended during the load. The next round goes on from whatever is on the disk.
            if (profile == null) continue;
            var processor = new ProfileSaveProcessor(provider, provider, Log.Null, () => false);
            // The books list the states in order, and saved is the index of the oldest one that
            // may still be found. At first that is the loaded state, index 0.
            var (books, saved) = (new List<string> { Describe(profile) }, 0);
            var taken = 0;
            // A successful save moves the lower bound up to the state noted in taken; a failed one
            // leaves it.
            processor.OnModelSaved.Add((_, isWritten) => saved = isWritten ? taken : saved);
            foreach (var model in profile.Models) model.OnChanged.Add(changed => processor.EnqueueLocalSave(profile, changed));
            profile.ApplyOnRunWallet();
            // Not awaited, so that its steps mix with those of the saves and use up the same
            // count.
            _ = provider.KeepGoodSet();
            while (!disk.IsDead)
            {
                for (var i = random.Next(3); i > 0; i--) Change(profile, random);
                // Noted before Update, so that a state is in the books before it can be saved.
                books.Add(Describe(profile));
                processor.Update();
                // No part is dirty any more, so the newest entry has been taken over completely
                // and may become the lower bound.
                if (!profile.Models.Exists(model => model.Dirty)) taken = books.Count - 1;
                if (random.Next(3) == 0) await Task.Delay(1);
            }
            var heir = Open(int.MaxValue);
            var left = Describe((await heir.LoadAndMigrate(default))!);
            Assert.True(heir.Restored.Count == 0 && !heir.HasUnreadable, "What was only cut short counts as damaged.");
            // A state may stand in the books twice, as a round can pass without a change, so the
            // last place counts. With books A, B, B, C and saved 2, finding B gives 2 and passes,
            // where the first place, 1, would fail. A torn mixture that was never noted gives -1
            // and fails too.
            Assert.InRange(books.LastIndexOf(left), saved, books.Count - 1);
        }
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("another player's")]
    [InlineData("older than the files")]
    public async Task A_journal_that_does_not_belong_there_costs_nothing(string kind)
    {
        var journal = Path.Combine(_folder, ProfileFiles.JournalFile);
        await Open(int.MaxValue).Write(Player(coins: 500, shoes: 0), default, ProfileOrigin.FromDefault);
        var provider = Open(1, kind == "another player's" ? [7] : _key); // the journal is written, and nothing more
        // The journal promises 7 coins and level 7, numbers that would show below if it were
        // applied.
        await Assert.ThrowsAnyAsync<Exception>(() => provider.Write(Player(coins: 7, shoes: 7).Models, default));
        Assert.True(File.Exists(journal));
        var content = File.ReadAllBytes(journal);
        if (kind == "cut") File.WriteAllBytes(journal, content[..(content.Length / 2)]);
        if (kind == "older than the files")
        {
            // The old journal is out of the way while 900 coins are saved, and then returns beside
            // the newer files.
            File.Delete(journal);
            await Open(int.MaxValue).Write(Player(coins: 900, shoes: 0), default, ProfileOrigin.FromDefault);
            File.WriteAllBytes(journal, content);
        }
        var left = (await Open(int.MaxValue).LoadAndMigrate(default))!;
        Assert.Equal((kind == "older than the files" ? 900 : 500, 0), (left.Wallet.GetCurrency(CurrencyType.Coins), left.Upgrades.GetPowerupLevel("shoes")));
    }

    private static ProfileModel Player(int coins, int shoes)
    {
        var profile = new ProfileModel();
        profile.Wallet.SetCurrency(CurrencyType.Coins, coins);
        profile.Upgrades.PowerupLevels["shoes"] = shoes;
        return profile;
    }

    private static void Train(ProfileModel profile)
    {
        profile.Upgrades.PowerupLevels["shoes"] = profile.Upgrades.GetPowerupLevel("shoes") + 1;
        // Comes after the new level is set, so that listeners find it in place.
        profile.Upgrades.NotifyChanges();
    }

    private static void Change(ProfileModel profile, Random random)
    {
        // Cases 1 and 3 change several parts in one go; these are what a badly timed end could
        // tear apart.
        switch (random.Next(4))
        {
            case 0: profile.Wallet.AddCurrency(CurrencyType.Coins, random.Next(1000), RewardOrigin.Default); break;
            case 1:
                profile.Wallet.RemoveCurrency(CurrencyType.Coins, 100);
                Train(profile);
                break;
            case 2: profile.WalletOnRun.SetCoins(profile.WalletOnRun.Coins + random.Next(100)); break;
            case 3:
                profile.ApplyOnRunWallet();
                profile.Stats.AddTotalRuns(1);
                profile.Missions.ScoreMultiplierLastVisit++;
                profile.Missions.MarkAsDirty();
                break;
        }
    }

    /// <summary>
    /// One value from each of five parts, so that a mix of old and new parts gives a text the books
    /// don't hold. A new kind of change in Change is checked only if its value is added here.
    /// </summary>
    private static string Describe(ProfileModel profile) =>
        $"{profile.Wallet.GetCurrency(CurrencyType.Coins)} {profile.Upgrades.GetPowerupLevel("shoes")} {profile.WalletOnRun.Coins.Value} {profile.Stats.TotalRuns} {profile.Missions.ScoreMultiplierLastVisit}";

    private ProfileLocalProvider Open(int steps, byte[]? key = null) => Open(new MortalStorage(_folder, steps), key);

    private static ProfileLocalProvider Open(IStorage storage, byte[]? key = null)
    {
        // Only ProfileFiles gets a differing key. The streamers keep _key, so the parts themselves
        // are written as usual.
        var files = new ProfileFiles(storage, key ?? _key);
        return new(files, ProfileParts.MakeStreamers(files, new(_key), useEncryption: true));
    }

    /// <summary>Does so many steps and then nothing any more, like a program that was killed.</summary>
    private sealed class MortalStorage(string folder, int steps) : IStorage
    {
        private readonly FileStorage _disk = new(folder);
        private int _steps = steps;

        /// <summary>
        /// True only once a step has been refused, not when the last allowed one is done. The read
        /// is volatile because steps may run on other threads.
        /// </summary>
        public bool IsDead => Volatile.Read(ref _steps) < 0;

        /// <summary>
        /// Looking and reading cost no step; only what changes the disk is counted.
        /// </summary>
        public bool Exists(string key) => _disk.Exists(key);
        public Stream ReadStream(string key) => _disk.ReadStream(key);
        public Task<Stream> ReadStream(string key, CancellationToken cancellation) => _disk.ReadStream(key, cancellation);
        public Task Write(string key, Stream data, CancellationToken cancellation) => Live(() => _disk.Write(key, data, cancellation));
        public Task WriteTransactional(string key, Stream data, CancellationToken cancellation) => Live(() => _disk.WriteTransactional(key, data, cancellation));
        public Task Rename(string key, string newKey, CancellationToken cancellation) => Live(() => _disk.Rename(key, newKey, cancellation));
        public Task Delete(string key, CancellationToken cancellation) => Live(() => _disk.Delete(key, cancellation));
        /// <summary>
        /// Throws instead of passing uncounted, so a test would notice if saving began to use it.
        /// </summary>
        public Task Prune(string[] keysToKeep, CancellationToken cancellation) => throw new NotSupportedException();
        public Task Clear(CancellationToken cancellation) => throw new NotSupportedException();

        /// <summary>
        /// Counted before the step starts, so a step is either handed to the disk or not begun.
        /// With 2 steps the count goes to 1 and 0, which pass, then to -1, which throws, as do the
        /// steps after it.
        /// </summary>
        private Task Live(Func<Task> step) => Interlocked.Decrement(ref _steps) >= 0 ? step() : throw new IOException("Disk full");
    }
}
