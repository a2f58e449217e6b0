/*
 * Feeds the nonsense of each sort to the profile and to the whole game, and expects both to carry
 * on. The first test stays in memory: it spoils each part, reads it back and lets the managers
 * work on the result. The other two go through ProfileDamageTests.Play, which takes a script and a
 * home folder and returns what the game told; they write spoiled files or preferences between two
 * such calls. Kinds hands sorts over by name, and Find leads from the name back to the entry.
 */
using MAVRO.App;
using MAVRO.Base.Json;
using MAVRO.Base.Storage;
using MAVRO.Economy.Promotions;
using MAVRO.Game.Tests.Economy;
using MAVRO.Profile;
using MAVRO.Profile.Storage;

namespace MAVRO.Game.Tests.Profile;

/// <summary>Every member of every part says something that can't be, though the file is sound.</summary>
public sealed class NonsenseTests : IDisposable
{
    /// <summary>
    /// A script for Play that buys, wins and runs, so that many lists and maps have entries to
    /// spoil.
    /// </summary>
    private const string BecomeRich = "home; veteran; coins 200710; own Keys 99; runs 60; days 12; parcel mini_mystery_box; won Character petra.glacier 1; won Hoverboard oar.default 1; won Powerup magnet 3; won Upgrade doubleCoins 1; run; wait 20; rewrite; quit";

    private readonly string _folder = Directory.CreateTempSubdirectory("vantor-nonsense-").FullName;
    /// <summary>
    /// Without encryption the stored data is plain JSON, which Spoil can parse and change.
    /// </summary>
    private readonly Dictionary<Type, ModelLocalStreamer> _streamers = ProfileParts.MakeStreamers(new(new FileStorage("unused"), null), null, useEncryption: false);

    public static TheoryData<string> Kinds => [.. Nonsense.All.Select(nonsense => nonsense.Name)];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [MemberData(nameof(Kinds))]
    public void What_makes_no_sense_is_put_right_as_it_is_read(string kind)
    {
        using var household = new Household();
        var (nonsense, read) = (Find(kind), new ProfileModel());
        foreach (var model in Household.Profile.Models)
        {
            var streamer = _streamers[model.GetType()];
            var stored = streamer.GetStoredModel(model);
            // Only the data is spoiled. The version around it stays, so the part is read as a
            // current one.
            stored.Data = Spoil(nonsense, model.GetType(), stored.Data!);
            var part = streamer.FromStoredData(stored);
            Assert.True(part != null, $"{model.FileName} couldn't be read");
            var text = ProfileSerializer.SerializeAsString(part);
            Assert.True(CommonSense.PutRight(part));
            // PutRight finds nothing left to change, which shows that reading had already put the
            // part right.
            Assert.Equal(text, ProfileSerializer.SerializeAsString(part));
            read.AssignModels([part]);
        }
        // Merged with a fresh profile first, then made the active one, as the calls that follow
        // are given no profile and work on shared state.
        ProfileParts.MakeMergers().Merge(new ProfileModel(), read, new(PartTexts.Now, "may"));
        AppManagers.Profiles.SetActiveProfile(read);
        DataProcessor.ProcessData();
        AppManagers.Missions.InitializeMissions();
        AppManagers.SeasonHunt.ForceRefresh();
        AppManagers.Calendars.ProcessCalendars();
        AppManagers.CharacterHunt.Refresh();
        AppManagers.WordHunt.Refresh();
    }

    /// <summary>All parts at once, then every second one: one could hide what another does.</summary>
    [Theory, Trait("Length", "Long")]
    [MemberData(nameof(Kinds))]
    public async Task The_game_starts_and_runs_whatever_its_files_say(string kind)
    {
        var first = Path.Combine(_folder, "first");
        ProfileDamageTests.Play("", BecomeRich, first);
        // A second start in the same folder tells the contents as they were saved, by file name.
        var whole = ProfileDamageTests.Contents(ProfileDamageTests.Play("", "contents; home", first));
        await Parallel.ForEachAsync([0, 1, 2], async (turn, _) =>
        {
            await Task.Yield();
            // The turns run side by side, so each needs a home of its own.
            var home = Path.Combine(_folder, $"home{turn}");
            var profile = Directory.CreateDirectory(Path.Combine(home, "profile")).FullName;
            foreach (var (i, model) in new ProfileModel().Models.Index())
            {
                // Turn 0 spoils all parts, turn 1 those with even places (0, 2, 4) and turn 2
                // those with odd ones. The rest are written as the rich player had them.
                var text = turn == 0 || i % 2 == turn - 1 ? Spoil(Find(kind), model.GetType(), whole[model.FileName]) : whole[model.FileName];
                // The current version keeps steps for older files from touching the nonsense
                // before it is read.
                var stored = new ModelStoredData { Version = _streamers[model.GetType()].CurrentVersion, Data = text };
                File.WriteAllText(Path.Combine(profile, model.FileName), ProfileSerializer.SerializeAsString(stored));
            }
            var told = ProfileDamageTests.Play("", "home; run; wait 2; state; event State_PlayerQuitRun; wait 2; quit", home);
            Assert.DoesNotContain("failed:", told);
            Assert.DoesNotContain("card ", told);
            // The first digit can't be 0, so the run must have got somewhere and not only begun.
            Assert.Matches("view .*, distance [1-9]", told);
        });
    }

    [Theory, Trait("Length", "Long")]
    [InlineData("\"no such thing\"")]
    [InlineData("\"\"")]
    [InlineData("-1")]
    [InlineData("2147483647")]
    [InlineData("[null]")]
    public void The_game_starts_whatever_its_preferences_say(string value)
    {
        var (home, file) = (Path.Combine(_folder, "home"), Path.Combine(_folder, "home", "preferences.json"));
        // A healthy run first, because the names of the preferences are taken from the file that
        // it leaves.
        ProfileDamageTests.Play("", "home; veteran; run; wait 1; quit", home);
        var names = ((JsonDict)JsonApi.DeserializeDom(File.ReadAllText(file))!).Keys;
        // Makes sure that the names are full ones from a filled file; with no names the test would
        // prove nothing.
        Assert.Contains("MAVRO.Components.Localization.LocalizationPrefs.Language", names);
        // The value goes in as raw JSON, the same for each name: A and B with -1 give
        // {"A":-1,"B":-1}. The file stays sound whatever the type of a preference.
        File.WriteAllText(file, $"{{{string.Join(',', names.Select(name => $"\"{name}\":{value}"))}}}");
        Assert.Matches("view .*, distance [1-9]", ProfileDamageTests.Play("", "home; run; wait 2; state; quit", home));
    }

    /// <summary>
    /// Finds an entry for each name from Kinds, as both read the same array.
    /// </summary>
    private static Nonsense Find(string kind) => Array.Find(Nonsense.All, nonsense => nonsense.Name == kind)!;
    private static string Spoil(Nonsense nonsense, Type part, string text) => nonsense.Spoil(part, (JsonDict)JsonApi.DeserializeDom(text)!).Serialize()!;
}
