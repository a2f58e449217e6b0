/*
 * Follows what is saved from a changed part to the disk and to the backend, and back into another
 * device's profile. The first tests drive a ProfileSaveProcessor by hand: Update stands for a
 * frame, and a write to a SlowPlace lasts until End is called. The later ones start whole managers
 * on folders of their own, which share one Backend that keeps the last copy in memory and can be
 * offline, silent or lose its answers. Upload runs frames until a manager reports how its sending
 * went. A ProfileHome that is started again plays the same device after a restart.
 */
using MAVRO.App.Core;
using MAVRO.Backend.GameData;
using MAVRO.Backend.Services;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.Game.Tests.Economy;
using MAVRO.Missions.Achievements;
using MAVRO.Profile;
using MAVRO.Profile.Saving;
using MAVRO.Profile.Storage;
using MAVRO.Run;

namespace MAVRO.Game.Tests.Profile;

public sealed class ProfileSavingTests
{
    private readonly ProfileModel _profile = new();
    private readonly SlowPlace _disk = new(), _backend = new();
    private readonly ProfileSaveProcessor _processor;
    /// <summary>
    /// Reports in the order they came: the identifier of a part for the disk, "all" for the
    /// backend.
    /// </summary>
    private readonly List<string> _ended = [];

    public ProfileSavingTests()
    {
        _processor = new(_disk, _backend, Log.Null, () => true);
        _processor.OnModelSaved.Add((model, isWritten) => _ended.Add($"{model.Identifier} {isWritten}"));
        _processor.OnRemoteSaved.Add(isWritten => _ended.Add($"all {isWritten}"));
        // A change that is announced queues its part at once. MarkAsDirty doesn't get this far,
        // which the second test relies on.
        foreach (var model in _profile.Models) model.OnChanged.Add(changed => _processor.EnqueueLocalSave(_profile, changed));
    }

    [Fact]
    public void What_changes_during_a_write_is_written_after_it()
    {
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        _processor.Update();
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        _processor.Update();
        Assert.Equal(["1"], _disk.Written);
        _disk.End();
        // This one frame has to notice the end and begin the second write. End puts a fresh source
        // in place, so a write begun later would wait on that one and the second "wallet True"
        // would be missing.
        _processor.Update();
        _disk.End();
        _processor.Update();
        Assert.Equal(["1", "2"], _disk.Written);
        Assert.Equal(["wallet True", "wallet True"], _ended);
    }

    [Fact]
    public void What_is_only_marked_during_a_write_waits_for_a_save_point()
    {
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        _processor.Update();
        _profile.Wallet.MarkAsDirty(); // as a mission that counts points does in every frame
        _disk.End();
        _processor.Update();
        Assert.Single(_disk.Written);
        // The write cleared Dirty when it began, and MarkAsDirty set it again while it lasted.
        // That mark is what the save point goes by.
        _processor.ExecuteLocalSavePoint(_profile);
        _processor.Update();
        Assert.Equal(2, _disk.Written.Count);
    }

    [Fact]
    public void A_save_that_waits_is_of_the_player_who_is_there_now()
    {
        // Queued for another profile, whose empty wallet would be noted as 0. The change below
        // queues the same part for _profile, and the one write must take that: 1.
        _processor.EnqueueLocalSave(new(), _profile.Wallet);
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        _processor.Update();
        Assert.Equal(["1"], _disk.Written);
    }

    [Fact]
    public void A_write_that_fails_is_tried_once_more_and_then_at_the_next_save_point()
    {
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        // The first frame writes and fails, the second tries again and fails, and the third just
        // reports. So there are two writes and a single "wallet False", with no report for the
        // first failure.
        for (var i = 0; i < 3; i++)
        {
            _processor.Update();
            if (i < 2) _disk.End(new IOException("Disk full"));
        }
        Assert.Equal((2, "wallet False"), (_disk.Written.Count, string.Join(", ", _ended)));
        // The failed write has marked the wallet as dirty again, so the save point finds it
        // without a new change.
        _processor.ExecuteLocalSavePoint(_profile);
        _processor.Update();
        Assert.Equal(3, _disk.Written.Count);
    }

    /// <summary>A merge, or a copy that goes out, has everything written without waiting for its turn.</summary>
    [Fact]
    public void Saved_is_only_what_others_have_written_to_its_end()
    {
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        var saved = _processor.WhenSaved();
        // Goes past the processor. The wallet isn't dirty from this moment on, though its write
        // hasn't ended, so a look at the mark alone would call it saved too early.
        _ = _disk.Write([_profile.Wallet], default);
        for (var frame = 0; frame < 2; frame++) _processor.Update();
        Assert.False(saved.IsCompleted);
        _disk.End();
        // Frames go on until the task is done, as its end may reach the processor from another
        // thread.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _processor.Update();
            return saved.IsCompleted;
        }, TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void The_backend_gets_the_profile_when_all_files_are_written_and_only_after_changes()
    {
        // Nothing has changed yet, so there is nothing to send.
        _processor.ExecuteRemoteSavePoint(_profile);
        _processor.Update();
        Assert.Empty(_backend.Written);

        _profile.Trophies.AddTrophy("cup");
        _profile.Wallet.AddCurrency(CurrencyType.Coins, 3, RewardOrigin.Default);
        _processor.ExecuteRemoteSavePoint(_profile);
        _processor.Update();
        Assert.Equal((1, 0), (_disk.Written.Count, _backend.Written.Count)); // both parts as one
        _disk.End();
        // Reports the parts and starts the sending in the same frame; until then the backend had
        // to wait for the disk.
        _processor.Update();
        Assert.Equal(["3"], _backend.Written);
        _backend.End();
        _processor.Update();
        // The profile went out whole and is unchanged since, so this save point sends nothing and
        // adds no second "all True".
        _processor.ExecuteRemoteSavePoint(_profile);
        _processor.Update();
        Assert.Equal(["wallet True", "trophies True", "all True"], _ended);
        Assert.Single(_backend.Written);
    }

    [Fact]
    public async Task Two_devices_share_one_profile_even_if_one_begins_offline()
    {
        using var clock = new WallClock("2027-03-01 12:00");
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var first = await StartAndSendCup(phone, backend);

        backend.IsOnline = false;
        clock.Now = clock.Now.AddMinutes(1); // the older profile is the player's
        var second = await tablet.Start(backend.Service);
        second.Current.Trophies.AddTrophy("medal");
        // Offline, the sending fails but the medal stays to be sent. The next upload first takes
        // in the cup, which is why it stands behind the medal.
        Assert.False(await Upload(second));
        backend.IsOnline = true;
        Assert.True(await Upload(second));
        Assert.Equal(["medal", "cup"], second.Current.Trophies.TrophiesEarned);
        Assert.Equal(first.Current.Identity.ProfileID, second.Current.Identity.ProfileID);

        await first.OnAppFocusChanged(false);
        // 59 minutes away are too few to ask the backend again, 61 are enough. The cup alone is
        // therefore right after the first return.
        clock.Now = clock.Now.AddMinutes(59);
        await first.OnAppFocusChanged(true);
        Assert.Equal(["cup"], first.Current.Trophies.TrophiesEarned);
        var merged = 0;
        first.OnProfileMerged.Add(_ => merged++);
        await first.OnAppFocusChanged(false);
        clock.Now = clock.Now.AddMinutes(61);
        await first.OnAppFocusChanged(true);
        Assert.Equal((1, "cup medal"), (merged, string.Join(' ', first.Current.Trophies.TrophiesEarned)));
        // The copy is the one that was merged already, so there is nothing new to take in.
        Assert.False(await first.LoadRemoteMigrateAndMerge());
    }

    [Fact]
    public async Task What_the_start_could_not_hear_comes_in_with_the_network()
    {
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var first = await StartAndSendCup(phone, backend);

        backend.IsOnline = false;
        var second = await tablet.Start(backend.Service);
        var merged = new TaskCompletionSource<ProfileModel>();
        // Heard before the network comes back, or the merge could be missed. SetResult would throw
        // at a second merge.
        second.OnProfileMerged.Add(merged.SetResult);
        backend.IsOnline = true;
        // Neither a save point nor an Update follows: the news of the network alone has to bring
        // the copy in.
        AppCore.Network.OnChanged.Raise(true);
        Assert.Equal(["cup"], (await merged.Task.WaitAsync(TimeSpan.FromSeconds(30))).Trophies.TrophiesEarned);
    }

    /// <summary>Neither an hour away from a paused run nor an upload in its middle brings it in earlier.</summary>
    [Fact]
    public async Task What_another_device_has_done_waits_for_the_end_of_a_run()
    {
        using var clock = new WallClock("2027-03-01 12:00");
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var (first, second) = (await phone.Start(backend.Service), await tablet.Start(backend.Service));
        // As while a run is on. It holds back both the sending and the merging until it is enabled
        // again.
        first.EnableRemoteSave(false);
        second.Current.Trophies.AddTrophy("medal");
        Assert.True(await Upload(second));

        await first.OnAppFocusChanged(false);
        clock.Now = clock.Now.AddMinutes(61);
        // Not awaited, since it can't end before the run does; the same goes for the upload below.
        var back = first.OnAppFocusChanged(true);
        first.Current.Trophies.AddTrophy("cup");
        var upload = Upload(first);
        // Gives whatever runs in the background many chances to go on. Upload calls Update in
        // these turns, so the manager has its frames as well.
        for (var frame = 0; frame < 100; frame++) await Task.Yield();
        Assert.Equal(("cup", false, false), (string.Join(' ', first.Current.Trophies.TrophiesEarned), back.IsCompleted, upload.IsCompleted));
        first.EnableRemoteSave(true);
        Assert.True(await upload);
        await back;
        Assert.Equal(["cup", "medal"], first.Current.Trophies.TrophiesEarned);
    }

    /// <summary>The end of a run sends, and hears only then how much the other has. What was sent isn't counted twice.</summary>
    [Fact]
    public async Task What_a_run_brings_comes_on_top_of_what_another_device_has()
    {
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var (first, second) = (await phone.Start(backend.Service), await tablet.Start(backend.Service));
        second.Current.Wallet.SetCurrency(CurrencyType.Coins, 1500);
        foreach (var manager in (ProfileManager[])[second, first]) manager.Current.Wallet.AddCurrency(CurrencyType.Hoverboards, 3, RewardOrigin.Run); // everybody's first
        Assert.True(await Upload(second));
        // The same run is handed to both wallets, so TransferFrom must leave its coins in it.
        var run = new RunSessionData();
        run.AddCoins(700);
        foreach (var manager in (ProfileManager[])[first, second])
        {
            manager.Current.Wallet.TransferFrom(run);
            Assert.True(await Upload(manager));
        }
        await first.LoadRemoteMigrateAndMerge();
        // The first device puts its 700 on top of the 1500 it hears of and sends 2200. The second
        // has 2200 by itself, but 700 of them are new to the backend, which makes 2900. Taking the
        // larger amount would end at 2200.
        Assert.Equal((2900, 2900), (first.Current.Wallet.GetCurrency(CurrencyType.Coins), second.Current.Wallet.GetCurrency(CurrencyType.Coins)));
        Assert.Equal(3, first.Current.Wallet.GetCurrency(CurrencyType.Hoverboards));
    }

    /// <summary>The sender doesn't hear whether its copy has arrived, and the other device plays on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task What_runs_bring_counts_once_whatever_becomes_of_a_copy(bool hasArrived)
    {
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var (first, second) = (await phone.Start(backend.Service), await tablet.Start(backend.Service));
        var run = new RunSessionData();
        run.AddCoins(700);
        first.Current.Wallet.TransferFrom(run);
        (backend.LosesAnswers, backend.Arriving) = (true, hasArrived ? null : static () => throw new HttpRequestException());
        // False in both cases. With hasArrived the backend has stored the copy and denies it;
        // without, the exception comes before anything is stored.
        Assert.False(await Upload(first));
        (backend.LosesAnswers, backend.Arriving) = (false, null);
        for (var runs = 0; runs < 2; runs++)
        {
            second.Current.Wallet.TransferFrom(run);
            Assert.True(await Upload(second));
        }
        first = await phone.Start(backend.Service);
        // Three runs of 700. Had the first device added its run to a copy that already holds it,
        // there would be 2800; had it dropped a run that never arrived, 1400.
        Assert.Equal(2100, first.Current.Wallet.GetCurrency(CurrencyType.Coins));
    }

    /// <summary>What is on the disk by then is all that the next start has.</summary>
    [Fact]
    public async Task A_game_that_is_killed_while_its_copy_arrives_knows_it_again()
    {
        using ProfileHome home = new(), afterKill = new();
        var backend = new Backend();
        var manager = await home.Start(backend.Service);
        var run = new RunSessionData();
        run.AddCoins(700);
        manager.Current.Wallet.TransferFrom(run);
        // Called before the backend stores the copy, so the second folder holds the disk as it was
        // in the middle of the sending. The copy arrives all the same.
        backend.Arriving = () =>
        {
            Directory.CreateDirectory(afterKill.ProfileFolder);
            foreach (var file in Directory.GetFiles(home.Folder, "*", SearchOption.AllDirectories)) File.Copy(file, file.Replace(home.Folder, afterKill.Folder));
        };
        Assert.True(await Upload(manager));
        // The restarted game finds its own 700 at the backend. Taken for another device's, they
        // would make 1400.
        Assert.Equal(700, (await afterKill.Start(backend.Service)).Current.Wallet.GetCurrency(CurrencyType.Coins));
    }

    /// <summary>One plays without a network, the other all the while, and the first is killed when it connects: before its progress arrives, or before it hears so.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Both_devices_end_with_all_that_either_had(bool hasArrived)
    {
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var first = await phone.Start(backend.Service);
        Earn(first.Current, "cup", coins: 300);
        Assert.True(await Upload(first));
        backend.IsOnline = false;
        var second = await tablet.Start(backend.Service);
        Earn(second.Current, "medal", coins: 700);
        second.OnAppQuit();

        backend.IsOnline = true;
        // Takes in the cup, while the medal hasn't been sent yet.
        second = await tablet.Start(backend.Service);
        (backend.IsOnline, backend.LosesAnswers) = (hasArrived, true);
        second.Current.Stats.NotifyChanges(); // each start counts
        // With hasArrived the copy is stored and the answer lost; without it the backend is
        // offline and keeps the old one. The manager sees a failure either way.
        Assert.False(await Upload(second));
        (backend.IsOnline, backend.LosesAnswers) = (true, false);
        Earn(first.Current, "ribbon", coins: 100);
        Assert.True(await Upload(first));
        Assert.Equal(hasArrived, backend.Stored.Contains("medal")); // nobody writes over what another has sent meanwhile

        // Started again without OnAppQuit, as after a kill.
        second = await tablet.Start(backend.Service);
        second.Current.Stats.NotifyChanges();
        Assert.True(await Upload(second));
        await first.LoadRemoteMigrateAndMerge();
        foreach (var profile in (ProfileModel[])[first.Current, second.Current])
        {
            Assert.Equal(["cup", "medal", "ribbon"], profile.Trophies.TrophiesEarned.Order());
            Assert.Equal(["cup", "medal", "ribbon"], profile.Wallet.LootboxQueue.UnopenedLootBoxes.Select(box => box.LootboxID).Order());
            // These coins don't come from runs, so the larger amount counts: 700 against 300 +
            // 100, and not 1100 together.
            Assert.Equal(700, profile.Wallet.GetCurrency(CurrencyType.Coins));
        }
    }

    /// <summary>The copy that arrived is the player's own: merged, it would give the price back, and the parcels that were opened.</summary>
    [Fact]
    public async Task What_was_spent_after_a_lost_answer_stays_spent()
    {
        using var home = new ProfileHome();
        var backend = new Backend();
        var manager = await home.Start(backend.Service);
        // Three rounds: after 900 and 300 the game is started again, after 600 it goes on and
        // uploads. The number also stands on both sides of the last comparison, so that a failure
        // tells its round.
        for (var left = 900; left >= 300; left -= 300)
        {
            Earn(manager.Current, "cup", coins: 300);
            backend.LosesAnswers = true;
            Assert.False(await Upload(manager));
            backend.LosesAnswers = false;
            // The copy at the backend still has at least 300 coins and a parcel. A merge that
            // takes the larger amount would undo this and the line below.
            manager.Current.Wallet.SetCurrency(CurrencyType.Coins, 10);
            manager.Current.Wallet.ClearLootBoxQueue();
            if (left == 600) Assert.True(await Upload(manager));
            else
            {
                manager.OnAppQuit();
                manager = await home.Start(backend.Service);
            }
            var wallet = manager.Current.Wallet;
            Assert.Equal((left, 10, 0), (left, wallet.GetCurrency(CurrencyType.Coins), wallet.LootboxQueue.UnopenedLootBoxes.Count));
        }
    }

    /// <summary>
    /// The first case has a newer form of the whole copy, the second just a newer wallet within it.
    /// Either alone must keep the game from sending.
    /// </summary>
    [Theory]
    [InlineData(4, 3)]
    [InlineData(2, 99)]
    public async Task A_copy_from_a_newer_game_is_never_overwritten(int version, int walletVersion)
    {
        using var home = new ProfileHome();
        var backend = new Backend();
        backend.Store(version, new() { [WalletModel.StaticIdentifier] = new() { Version = walletVersion, Data = "{}" } });
        var stored = backend.Stored;
        var manager = await home.Start(backend.Service);
        manager.Current.Trophies.AddTrophy("cup");
        Assert.False(await Upload(manager));
        Assert.Equal(stored, backend.Stored);
    }

    /// <summary>Or a new device would send its beginnings over all that the player has.</summary>
    [Fact]
    public async Task A_backend_that_only_complains_does_not_count_as_empty()
    {
        using var home = new ProfileHome();
        // The answer is a success and can be read, but has no profile in it. It differs from the
        // "{}" of a fresh backend, to which a first profile may be sent.
        var backend = new Backend { Stored = """{"error":"busy"}""" };
        var manager = await home.Start(backend.Service);
        manager.Current.Trophies.AddTrophy("cup");
        Assert.Equal((false, """{"error":"busy"}"""), (await Upload(manager), backend.Stored));
    }

    /// <summary>Neither taken in nor written over.</summary>
    [Fact]
    public async Task Somebody_elses_copy_is_left_alone()
    {
        using ProfileHome theirs = new(), mine = new();
        var backend = new Backend();
        await StartAndSendCup(theirs, backend, account: "they");
        var stored = backend.Stored;
        var me = await mine.Start(backend.Service, account: "me");
        // The cup's owner is another account, so even a failed upload may not change what is
        // stored.
        Assert.False(await Upload(me));
        Assert.Equal(("", stored), (string.Join(' ', me.Current.Trophies.TrophiesEarned), backend.Stored));
        // The same device takes the cup once the right account is there: it was the account that
        // kept the copy out.
        Assert.Equal(["cup"], (await mine.Start(backend.Service, account: "they")).Current.Trophies.TrophiesEarned);
    }

    [Fact]
    public async Task A_copy_with_more_than_anybody_has_is_refused_whole()
    {
        using var home = new ProfileHome();
        var backend = new Backend();
        // 300,000 parcels in a wallet that is otherwise well formed. The trophies beside it are in
        // order, yet they must not come in either: a copy is taken whole or not at all.
        var parcels = $$$"""{"lootboxQueue":{"unopenedLootboxes":[{{{string.Join(',', Enumerable.Repeat("{\"lootboxId\":\"crate\"}", 300_000))}}}]}}""";
        backend.Store(2, new()
        {
            [WalletModel.StaticIdentifier] = new() { Version = 3, Data = parcels },
            [TrophiesModel.StaticIdentifier] = new() { Version = 1, Data = """{"TrophiesEarned":["cup"]}""" },
        });
        var profile = (await home.Start(backend.Service)).Current;
        Assert.Equal((0, 0), (profile.Wallet.LootboxQueue.UnopenedLootBoxes.Count, profile.Trophies.TrophiesEarned.Count));
    }

    /// <summary>They are not there yet when the copy is fetched.</summary>
    [Fact]
    public async Task An_old_copy_is_read_with_the_game_data()
    {
        using var home = new ProfileHome();
        var backend = new Backend();
        // The old form: one text with the parts directly in it, without a version for each.
        backend.Stored = ProfileSerializer.SerializeAsString(new StoreProfileRequest { Profile = "{\"upgradeState\":{\"doubleCoinsActive\":true}}", Version = 1 });
        var manager = new ProfileManager(home.Folder, backend.Service, () => true);
        await manager.LoadProfile();
        // Set between loading and migrating, which is why the steps of the start are taken one by
        // one here. The old flag for double coins is to be found again as a modifier of this
        // product.
        GameDataManager.Instance.DataObject!.Products = new() { Modifiers = { ["doubleCoins"] = new() { Modifiers = [new() { ID = "doubleCoins", Value = 2 }] } } };
        manager.SetActiveProfile(await manager.ApplyMigration());
        await manager.MergeRemoteIfNeeded();
        // The game data are shared with other tests, so they go back to having no products.
        GameDataManager.Instance.DataObject!.Products = null;
        Assert.True(manager.Current.IsPayee);
    }

    [Fact, Trait("Length", "Long")]
    public async Task The_start_waits_for_no_silent_backend_and_nothing_is_lost_by_it()
    {
        using ProfileHome phone = new(), tablet = new();
        var backend = new Backend();
        var first = await StartAndSendCup(phone, backend);

        var silence = new TaskCompletionSource();
        backend.Silence = silence.Task;
        // The silence is ended after this line, so a start that waited for the answer would never
        // come back.
        var second = await tablet.Start(backend.Service);
        silence.SetResult();
        // The upload learns of the cup that the start had to do without, and takes it in before it
        // sends.
        Assert.True(await Upload(second));
        Assert.Equal(["cup"], second.Current.Trophies.TrophiesEarned);
    }

    /// <summary>A device of a player whose cup has arrived at the backend.</summary>
    private static async Task<ProfileManager> StartAndSendCup(ProfileHome home, Backend backend, string? account = null)
    {
        var manager = await home.Start(backend.Service, account: account);
        manager.Current.Trophies.AddTrophy("cup");
        Assert.True(await Upload(manager));
        return manager;
    }

    /// <summary>And a parcel of that name.</summary>
    private static void Earn(ProfileModel profile, string trophy, int coins)
    {
        profile.Trophies.AddTrophy(trophy);
        profile.Wallet.AddPendingLootBox(trophy, RewardOrigin.Default, addToFrontOfQueue: false);
        profile.Wallet.AddCurrency(CurrencyType.Coins, coins, RewardOrigin.Default);
    }

    /// <summary>
    /// Runs the manager's frames until it reports the sending, and returns that report. Something
    /// must have changed before: without it nothing is sent or reported, and the loop doesn't end.
    /// That is why some tests call Stats.NotifyChanges first.
    /// </summary>
    private static async Task<bool> Upload(ProfileManager manager)
    {
        bool? result = null;
        void Hear(bool isWritten) => result = isWritten;
        manager.OnRemoteSaved.Add(Hear);
        manager.ExecuteRemoteSavePoint();
        // The yield lets the awaited parts of the sending go on between two frames.
        for (; result == null; await Task.Yield()) manager.Update();
        manager.OnRemoteSaved.Remove(Hear);
        return result.Value;
    }

    /// <summary>Each write lasts until it is told to end. It notes the coins.</summary>
    private sealed class SlowPlace : ProfileProvider
    {
        /// <summary>
        /// What the running write waits for. There is one at a time, so a second write begun before
        /// End would end together with the first.
        /// </summary>
        private TaskCompletionSource _write = new();

        public List<string> Written { get; } = [];

        public void End(Exception? fault = null)
        {
            var write = _write;
            // Replaced before the old one is released. A write that begins as a result then waits
            // for the next End.
            _write = new();
            SynchronizationContext.SetSynchronizationContext(null); // or all that waits for the end would come later
            if (fault == null) write.SetResult();
            else write.SetException(fault);
        }

        /// <summary>
        /// Without a wallet among the parts the coins are null, and an empty text is noted.
        /// </summary>
        public override Task Write(IReadOnlyList<ModelBase> models, CancellationToken ct) =>
            Note(models, models.OfType<WalletModel>().FirstOrDefault()?.GetCurrency(CurrencyType.Coins));

        /// <summary>
        /// Hands on no parts, so a copy to the backend leaves the Dirty marks alone.
        /// </summary>
        public override Task Write(ProfileModel profile, CancellationToken ct, ProfileOrigin origin) => Note([], profile.Wallet.GetCurrency(CurrencyType.Coins));
        public override Task<ProfileModel?> LoadAndMigrate(CancellationToken ct) => Task.FromResult<ProfileModel?>(null);
        public override Task<bool> Load(CancellationToken ct) => Task.FromResult(false);
        public override Task<ProfileModel?> Migrate(CancellationToken ct) => LoadAndMigrate(ct);

        /// <summary>
        /// Up to the await it runs within the call, so the coins are those at the start of the
        /// write, and Dirty is cleared at once. A change during the write marks the part anew, and
        /// a failure marks it again so that it isn't lost.
        /// </summary>
        private async Task Note(IReadOnlyList<ModelBase> models, int? coins)
        {
            Written.Add($"{coins}");
            foreach (var model in models) model.Dirty = false;
            try { await _write.Task.ConfigureAwait(false); }
            catch
            {
                foreach (var model in models) model.Dirty = true;
                throw;
            }
        }
    }

    private sealed class Backend : RequestResolver
    {
        /// <summary>
        /// Makes itself the resolver of its service, so requests end in SendRequest below and the
        /// client sends nothing.
        /// </summary>
        public Backend() : base(Log.Null, new HttpClient()) => Service.Setup(this);

        public ProfileService Service { get; } = new();
        /// <summary>
        /// The text of the last request that arrived, which later requests get as their answer.
        /// "{}" stands for a player without a copy.
        /// </summary>
        public string Stored { get; set; } = "{}";
        public bool IsOnline { get; set; } = true;

        /// <summary>To what it is sent, after taking it.</summary>
        public bool LosesAnswers { get; set; }
        /// <summary>
        /// Called when something is sent, before it is stored, and also while offline. If it
        /// throws, the copy is lost and the sender gets the exception.
        /// </summary>
        public Action? Arriving { get; set; }
        /// <summary>
        /// Requests wait for it, whether they send or fetch. It is completed at first, so nothing
        /// waits.
        /// </summary>
        public Task Silence { get; set; } = Task.CompletedTask;

        /// <summary>
        /// The parts are serialized to a text of their own, which then lies as a string in the
        /// request.
        /// </summary>
        public void Store(int version, Dictionary<string, ModelStoredData> parts) =>
            Stored = ProfileSerializer.SerializeAsString(new StoreProfileRequest { Profile = ProfileSerializer.SerializeAsString(parts), Version = version });

        /// <summary>
        /// A request with content sends, one without fetches; address and method don't matter.
        /// Offline gives an empty answer without success instead of an exception. A lost answer
        /// still stores the copy, and just a sender is told of a failure.
        /// </summary>
        public override async Task<T> SendRequest<T>(string url, HttpMethod method, HttpContent? content, bool addAuthToken, Func<string, T>? transform)
        {
            await Silence;
            if (content != null) Arriving?.Invoke();
            if (IsOnline && content != null) Stored = await content.ReadAsStringAsync();
            var response = IsOnline ? JsonApi.Deserialize<T>(Stored)! : new T();
            response.IsSuccess = IsOnline && !(LosesAnswers && content != null);
            return response;
        }
    }
}
