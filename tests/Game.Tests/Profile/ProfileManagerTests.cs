/*
 * Starts a profile manager on a folder on disk, changes the player's progress, saves it and starts
 * again to see what came through. OnAppQuit does the saving in nearly all tests, and the next
 * Start reads the same folder, so files are damaged, deleted or swapped between the two.
 * ChangeTenParts and AssertTenParts belong together: the first sets values in ten parts of a
 * profile, the second expects just these, and a change to one needs the same change in the other.
 * The test of the first rewards works on the shared AppManagers and GameDataManager instead of a
 * folder.
 */
using MAVRO.Accounts.Privacy;
using MAVRO.App;
using MAVRO.Backend.GameData;
using MAVRO.Economy.Characters;
using MAVRO.Economy.Rewards;
using MAVRO.Economy.Wallet;
using MAVRO.LiveEvents.Calendars;
using MAVRO.Missions.Achievements;
using MAVRO.Profile;
using MAVRO.Profile.Expiring;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>
/// xUnit makes a new object of this class for each test and each row of a theory and disposes it
/// afterwards, so no test finds the files of another in _home.
/// </summary>
public sealed class ProfileManagerTests : IDisposable
{
    private readonly ProfileHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public async Task A_new_player_gets_what_everybody_begins_with()
    {
        var manager = await _home.Start();
        var (profile, saved) = (manager.Current, 0);
        Assert.Equal(("pellor.default", "tram", 36), (profile.Characters.SelectedCharacter.ToString(), profile.Boards.SelectedBoard, profile.Identity.ProfileID!.Length));
        // Starting alone leaves no local profile behind. Only the quit below makes HasLocal true.
        Assert.False(manager.HasLocal);
        // Added before the quit, because the saves are reported while it runs. Reports with
        // isWritten false add nothing, so one failed write leaves the count below the number of
        // models.
        manager.OnModelSaved.Add((_, isWritten) => saved += isWritten ? 1 : 0);
        manager.OnAppQuit();
        Assert.Equal((profile.Models.Count, true), (saved, manager.HasLocal));
    }

    [Fact]
    public void The_first_rewards_are_given_as_the_game_data_have_them()
    {
        // The game data are shared by the whole process. General is set back to null before the
        // asserts, so a failing assert does not leave these rewards to a later test.
        GameDataManager.Instance.DataObject!.General = new()
        {
            NewProfileRewards =
            [
                new() { Type = RewardType.Currency, ID = "Keys", Value = 5 },
                new() { Type = RewardType.LootBox, ID = "mystery_box" },
                new() { Type = RewardType.Hoverboard, ID = "comet.jump" },
            ],
        };
        // ConfigureAsNewProfile works on the active profile, so an empty one has to be put in
        // place first.
        AppManagers.Profiles.SetActiveProfile(new());
        AppManagers.Profiles.ConfigureAsNewProfile();
        GameDataManager.Instance.DataObject!.General = null;
        var profile = AppManagers.Profiles.Current;
        Assert.Equal((5, "mystery_box"), (profile.Wallet.GetCurrency(CurrencyType.Keys), profile.Wallet.PeekNextPendingLootBox()?.LootboxID));
        // The reward "comet.jump" names a board and an upgrade, and the board is owned under
        // "comet" alone. No reward names "tram": it is the board a new player has anyway.
        Assert.Equal(["comet", "tram"], profile.Boards.OwnedBoards.Keys);
    }

    [Fact]
    public async Task All_that_has_changed_is_there_at_the_next_start()
    {
        var manager = await _home.Start();
        // Kept for the comparison after the second start: a profile that was begun anew would have
        // another ID.
        var id = manager.Current.Identity.ProfileID;
        ChangeTenParts(manager.Current);
        manager.OnAppQuit();

        var profile = (await _home.Start()).Current;
        Assert.Equal(id, profile.Identity.ProfileID);
        AssertTenParts(profile);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"version\":3,\"da")]
    [InlineData("\u0007\u0000noise\uffff")]
    [InlineData("[]")]
    [InlineData("""{"version":99,"data":"{}"}""")]
    [InlineData("""{"version":3,"data":"no encrypted text","encrypted":true}""")]
    [InlineData("""{"version":3,"data":"{\"currencies\":7}"}""")]
    public async Task A_damaged_file_costs_only_its_own_part_and_is_kept(string text)
    {
        var manager = await _home.Start();
        ChangeTenParts(manager.Current);
        manager.OnAppQuit();
        // The file is replaced after a good save, so the other nine parts are whole on disk and
        // only the wallet can fail.
        _home.Write(WalletModel.FilePath, text);

        manager = await _home.Start();
        Assert.Equal(0, manager.Current.Wallet.GetCurrency(CurrencyType.Coins));
        // The lost 500 coins are put back by hand, so that AssertTenParts can check the wallet
        // together with the nine parts that must have survived.
        manager.Current.Wallet.AddCurrency(CurrencyType.Coins, 500, RewardOrigin.Default);
        AssertTenParts(manager.Current);
        // Neither loading nor changing the wallet touches the damaged file. It gets its other name
        // only when the quit below needs the place for the new wallet.
        Assert.Equal(text, _home.Read(WalletModel.FilePath));
        manager.OnAppQuit();
        Assert.Equal(text, _home.Read(WalletModel.FilePath + ModelLocalStreamer.UnreadableEnding));
        AssertTenParts((await _home.Start()).Current);
    }

    /// <summary>The marker and the key are no progress: without one of them nobody begins anew.</summary>
    [Theory]
    [InlineData("profile/profile_flag.json", null)]
    [InlineData("profile.key", null)]
    [InlineData("profile.key", "cut")]
    [InlineData("profile.key", "as long as a key, but it is none")]
    public async Task What_is_lost_beside_the_progress_costs_none_of_it(string file, string? left)
    {
        var manager = await _home.Start();
        ChangeTenParts(manager.Current);
        manager.OnAppQuit();
        // A null leaves the file deleted. "cut" is too short for a key, while the last row has 32
        // characters, so a check of the length alone would take it for one.
        var path = Path.Combine(_home.Folder, file);
        File.Delete(path);
        if (left != null) File.WriteAllText(path, left);

        manager = await _home.Start();
        AssertTenParts(manager.Current);
        Assert.False(manager.HasUnreadable || manager.Current.Identity.IsNewAccount);
    }

    /// <summary>As where somebody brought progress and its key from another machine.</summary>
    [Fact]
    public async Task The_spare_key_is_always_that_of_the_files()
    {
        var manager = await _home.Start();
        ChangeTenParts(manager.Current);
        manager.OnAppQuit();
        File.WriteAllBytes(Path.Combine(_home.Folder, "profile.key.spare"), new byte[32]);
        // This start has to replace the wrong spare key while the right key is still there.
        // Nothing is saved afterwards, and the last start has only the spare to read the files
        // with.
        await _home.Start();
        File.Delete(Path.Combine(_home.Folder, "profile.key"));
        AssertTenParts((await _home.Start()).Current);
    }

    /// <summary>A worn disk, a file of another user, a program that holds it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_file_that_can_not_be_opened_keeps_no_other_from_being_saved(bool isPlaying)
    {
        (await _home.Start()).OnAppQuit();
        // If isPlaying is true, the calendar was read before the file is held and only writing
        // fails. Otherwise the start itself meets the held file. The quit before this line made
        // the file, which FileMode.Open needs.
        var manager = isPlaying ? await _home.Start() : null;
        using (new FileStream(Path.Combine(_home.ProfileFolder, CalendarModel.FilePath), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            manager ??= await _home.Start();
            // Without this the calendar would have no change to save and the held file might not
            // be tried at all. The calendar is none of the ten parts, so its own content is not
            // checked.
            manager.Current.Calendar.MarkAsDirty();
            ChangeTenParts(manager.Current);
            manager.OnAppQuit();
        }
        AssertTenParts((await _home.Start()).Current);
    }

    [Fact]
    public async Task Closing_the_window_waits_for_what_another_device_has_brought()
    {
        var manager = await _home.Start();
        ChangeTenParts(manager.Current);
        // Not awaited here, so that the quit comes while the merge may still be under way. Its
        // result is looked at only after the next start has read the files.
        var merge = manager.TryToMerge(new() { CloudSync = { LastSync = "another device" } });
        manager.OnAppQuit();
        AssertTenParts((await _home.Start()).Current);
        Assert.True(await merge);
    }

    /// <summary>Whoever works with the player's data hears it, not only the next start.</summary>
    [Fact]
    public async Task A_consent_taken_back_on_another_device_ends_here_at_once()
    {
        // Age and date are the same on both sides, so only the consent differs and the refusal has
        // to win.
        static DataConsentModel Answer(ConsentStatus consent) => new() { Age = 30, RegistrationDate = DateTime.UnixEpoch, Consent = consent };
        var (manager, heard) = (new ProfileManager(_home.Folder), new List<bool>());
        manager.SetActiveProfile(new() { DataConsent = Answer(ConsentStatus.Given) });
        // The listener is added to the model that is active before the merge, so it hears nothing
        // if the merge puts another model in its place without telling. It reads the consent when
        // called: the one entry, false, shows that the new answer is in place by then.
        manager.Current.DataConsent.OnConsentStatusChanged.Add(() => heard.Add(manager.Current.DataConsent.IsConsentGiven));
        await manager.TryToMerge(new() { DataConsent = Answer(ConsentStatus.Refused), CloudSync = { LastSync = "another device" } });
        Assert.Equal([false], heard);
    }

    [Fact]
    public async Task Files_that_changed_their_names_are_noticed_and_kept()
    {
        var manager = await _home.Start();
        ChangeTenParts(manager.Current);
        manager.OnAppQuit();
        var trophies = _home.Read(TrophiesModel.FilePath);
        // The text is a good save, only of another part, so reading it without an error is not
        // enough to accept it.
        _home.Write(WalletModel.FilePath, trophies);

        manager = await _home.Start();
        Assert.True(manager.HasUnreadable);
        manager.Current.Wallet.MarkAsDirty();
        Assert.True(await SaveWhilePlaying(manager));
        Assert.Equal(trophies, _home.Read(WalletModel.FilePath + ModelLocalStreamer.UnreadableEnding));
    }

    [Fact]
    public async Task Of_a_file_that_is_damaged_again_and_again_the_first_ones_and_the_last_are_kept()
    {
        for (var i = 0; i < 7; i++)
        {
            // Written before each start, so that the first round too, when nothing has been saved
            // yet, finds the flag beside the damaged wallet.
            _home.Write(ProfileLocalProvider.ProfileExistenceFlagFile, "");
            _home.Write(WalletModel.FilePath, $"damage {i}");
            var manager = await _home.Start();
            manager.Current.Wallet.MarkAsDirty();
            manager.OnAppQuit();
        }
        string[] kept = ["", ".2", ".3", ".4", ".5"];
        // The last character of each text is the number of its round. Rounds 0 to 3 fill the first
        // four names and stay. Rounds 4, 5 and 6 share the name with ".5", where the later one
        // replaces the earlier, so 6 is left.
        Assert.Equal([0, 1, 2, 3, 6], kept.Select(number => int.Parse(_home.Read(WalletModel.FilePath + number + ModelLocalStreamer.UnreadableEnding)[^1..])));

        (await _home.Start()).DeleteLocal();
        Assert.Empty(Directory.GetFiles(_home.ProfileFolder));
    }

    [Fact]
    public async Task What_writes_left_that_were_cut_short_is_gone_after_a_start()
    {
        // Only the first name has eight letters or digits, a dot and three more. "notes.txt" is
        // too short before the dot, and "My notes.txt" has the right length but a blank in it, so
        // the length alone must not decide.
        foreach (var name in new[] { "0a1b2c3d.4e5", "notes.txt", "My notes.txt" }) _home.Write(name, "");
        await _home.Start();
        Assert.Equal(["My notes.txt", "notes.txt"], Directory.GetFiles(_home.ProfileFolder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Theory]
    [InlineData("{", false)]
    [InlineData("{'wallet':7}", false)]
    [InlineData("{'wallet':{'version':3,'data':{'currencies':{'1':{'value':70}}}},'unheard of':{}}", true)]
    public async Task Support_can_put_a_whole_profile_in_place(string text, bool isProfile)
    {
        var manager = await _home.Start();
        var fault = Record.Exception(() => manager.ImportLatestFrom(PartTexts.ToJson(text)));
        // A text that is refused must throw and leave no local profile. One that is accepted is on
        // disk at once, as nothing calls OnAppQuit before the next start. The part nobody knows in
        // the last row does no harm.
        Assert.Equal((isProfile, isProfile), (fault == null, manager.HasLocal));
        Assert.Equal(isProfile ? 70 : 0, (await _home.Start()).Current.Wallet.GetCurrency(CurrencyType.Coins));
    }

    [Fact]
    public async Task Only_what_changed_is_written_and_each_part_in_its_turn()
    {
        var manager = await _home.Start();
        manager.OnAppQuit();
        // The first quit wrote the whole new profile. After this second start nothing is waiting,
        // so the list below gets only what the test changes.
        manager = await _home.Start();
        var saved = new List<string>();
        manager.OnModelSaved.Add((model, _) => saved.Add(model.Identifier));
        manager.Current.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        manager.Current.Trophies.AddTrophy("cup");
        manager.Current.Wallet.AddCurrency(CurrencyType.Coins, 1, RewardOrigin.Default);
        manager.OnAppQuit();
        // The wallet changed first and third, the trophies second. The wallet is written once and
        // keeps its first place.
        Assert.Equal([manager.Current.Wallet.Identifier, manager.Current.Trophies.Identifier], saved);
    }

    [Fact]
    public async Task A_disk_that_takes_nothing_stops_no_start_and_gets_everything_later()
    {
        var key = Path.Combine(_home.Folder, "profile.key");
        // A folder stands where the key file belongs and a file where the profile folder belongs,
        // so neither can be written until both are removed.
        Directory.CreateDirectory(key);
        File.WriteAllText(_home.ProfileFolder, "in the way");
        var manager = await _home.Start();
        ChangeTenParts(manager.Current);
        manager.OnAppQuit();
        Assert.False(manager.HasLocal);

        Directory.Delete(key);
        File.Delete(_home.ProfileFolder);
        // Nothing was changed since the failed save. The parts must still count as unsaved after
        // it, or this second quit would write nothing.
        manager.OnAppQuit();
        AssertTenParts((await _home.Start()).Current);
    }

    private static async Task<bool> SaveWhilePlaying(ProfileManager manager)
    {
        // Saving goes on in Update, so the loop plays the part of the game's frames until the task
        // is done. Update comes before the wait, and the last await hands on the result or the
        // exception.
        var saved = manager.WhenSaved();
        for (; !saved.IsCompleted; await Task.Delay(1)) manager.Update();
        return await saved;
    }

    /// <summary>
    /// Meant for a profile without these changes: coins are added, so a second call on the same one
    /// would give 1000 and not the 500 expected below.
    /// </summary>
    private static void ChangeTenParts(ProfileModel profile)
    {
        profile.Wallet.AddCurrency(CurrencyType.Coins, 500, RewardOrigin.Default);
        profile.Boards.AddBoard("comet", "jump");
        profile.Characters.AddCharacter(new CharacterOutfitIdentifier("pellor", "mask"), ExpirationType.None, 0);
        profile.Trophies.AddTrophy("cup");
        profile.Upgrades.UpgradePowerupLevel("magnet", 3, RewardOrigin.Default);
        // Quotes, an umlaut and a sign that takes two chars in a .NET string show whether the text
        // gets through escaping and encoding.
        profile.Identity.SetNameAndProfilePicture("Ölaf \"der\" 🛹", "");
        (profile.Settings.MusicEnabled, profile.Stats.Highscore, profile.Missions.CurrentMissionSet) = (false, 123456, 12);
        profile.Achievements.Achievements.Add(new() { Type = "jumps", Progress = 5, Tier = 1 });
        // The values above were assigned directly or added to a list, so the four models have to
        // be told of the change before a save can notice it.
        profile.Settings.NotifyChanges();
        profile.Stats.NotifyChanges();
        profile.Missions.MarkAsDirty();
        profile.Achievements.MarkAsDirty();
    }

    private static void AssertTenParts(ProfileModel profile)
    {
        Assert.Equal(500, profile.Wallet.GetCurrency(CurrencyType.Coins));
        Assert.True(profile.Boards.GetOwnedBoard("comet")!.OwnedUpgrades["jump"].Value);
        Assert.True(profile.Characters.GetCharacter("pellor")!.HasOutfit("mask"));
        Assert.Equal(["cup"], profile.Trophies.TrophiesEarned);
        Assert.Equal(3, profile.Upgrades.GetPowerupLevel("magnet"));
        Assert.Equal("Ölaf \"der\" 🛹", profile.Identity.Name);
        Assert.False(profile.Settings.MusicEnabled);
        Assert.Equal((123456, 12), (profile.Stats.Highscore.Value, profile.Missions.CurrentMissionSet.Value));
        Assert.Equal(5, profile.Achievements.GetByType("jumps")!.Progress.Value);
    }
}
