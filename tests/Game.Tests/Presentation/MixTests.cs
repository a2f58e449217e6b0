/*
 * Renders sounds to sample buffers and measures them: whether loops join smoothly, whether effects
 * stand out from the music, and how a whole run sounds. Read waits for a clip to load, Listen
 * plays it on a stage of its own and returns the left channel, and Levels turns those samples into
 * one loudness per octave. The last test instead starts the piloted game as a separate process and
 * judges the report it prints.
 */
using System.Diagnostics;
using System.Globalization;
using MAVRO.Audio;
using MAVRO.Content;
using MAVRO.Engine.Sound;
using MAVRO.Pilot;
using MAVRO.Presentation.Audio;
using Xunit.Abstractions;

namespace MAVRO.Game.Tests.Presentation;

/// <summary>What reaches the ear, measured.</summary>
[Trait("Length", "Long")]
public sealed class MixTests(ITestOutputHelper output)
{
    /// <summary>
    /// Loudness is averaged over a twentieth of a second, so a short sound isn't thinned out by the
    /// silence round it.
    /// </summary>
    private const int Window = SoundPlayer.Rate / 20;

    /// <summary>The limiter is a block behind.</summary>
    private const int Late = 512;

    /// <summary>
    /// Centre frequencies in hertz. Arrays returned by Levels follow this order, which is what lets
    /// them be compared index by index.
    /// </summary>
    private static readonly float[] _octaves = [125, 250, 500, 1000, 2000, 4000, 8000];

    public static TheoryData<string> Loops =>
        [.. GameContent.Library.Ids.Where(id => id.StartsWith("sounds/") && (id.Contains("_loop") || id.Contains("ambience") || id.Contains("music")))];

    [Theory, MemberData(nameof(Loops))]
    public async Task A_loop_begins_again_without_a_click(string id)
    {
        var clip = await Read(id);
        // Starts half a second before the end and listens for one second, which puts the seam in
        // the middle.
        var heard = Listen(clip, 1, null, seconds: 1, loop: true, from: clip.Length - 0.5f);
        var seam = (int)(0.5f * SoundPlayer.Rate);
        // The bend is how far a sample departs from the line through its neighbours: 0, 0.1, 0.2
        // gives 0, while 0, 0.5, 0 gives 1. A click is a large bend in an otherwise smooth wave.
        // The range leaves out the first and last samples, which lack a neighbour.
        var bends = Enumerable.Range(1, heard.Length - 2).Select(i => (i, Bend: MathF.Abs(heard[i - 1] - 2 * heard[i] + heard[i + 1]))).ToList();
        var there = bends.Where(at => Math.Abs(at.i - seam) < 700).Max(at => at.Bend); // the file's own end may lie a little aside
        var elsewhere = bends.Where(at => Math.Abs(at.i - seam) >= 700).Max(at => at.Bend);
        // The fixed 0.002 keeps a very quiet clip, whose bends are close to zero everywhere, from
        // failing on tiny differences.
        Assert.True(there <= 1.5f * elsewhere + 0.002f, $"{there} at the seam, {elsewhere} elsewhere");
    }

    /// <summary>In at least one octave it is clearly louder than the music nearly ever gets there. What goes on and on only has to stand out from its usual moments.</summary>
    [Fact]
    public async Task Whatever_happens_in_a_run_is_heard_over_the_music()
    {
        var mixer = GameContent.Library.Get<AudioMixer>("audio/mixer");
        var (music, usually) = (_octaves.Select(_ => -99f).ToArray(), _octaves.Select(_ => -99f).ToArray());
        foreach (var id in (string[])["sounds/music_galewick.ogg", "sounds/music_rooftops.ogg", "sounds/music_gusts.ogg", "sounds/music_generic.ogg"])
        {
            var heard = Listen(await Read(id), 0.7f, mixer.Groups.Find(group => group.Name == "Music"), seconds: 40);
            // Keeps, for each octave, the loudest value of the four pieces, so an effect is
            // measured against the most demanding music.
            music = [.. Levels(heard, share: 0.9f).Zip(music, MathF.Max)];
            usually = [.. Levels(heard, share: 0.5f).Zip(usually, MathF.Max)];
        }
        output.WriteLine($"music {string.Join(' ', music.Select(level => level.ToString("0")))}");

        var faint = new List<string>();
        foreach (var id in GameContent.Library.Ids.Where(id => id.StartsWith("audio/")).Order())
        {
            // Entries under audio/ that aren't clip infos, or that have no clip, are passed over.
            if (GameContent.Library.Get<EngineObject>(id) is not AudioClipInfo { Clip: { } clip } info) continue;
            await clip.Loading;
            var group = mixer.Groups.Find(group => group.Name == info.MixerGroup.ToString());
            // Uses the lowest volume the sound may be played at and takes its loudest window, from
            // 0.1 to 3 seconds of listening.
            var levels = Levels(Listen(clip, info.MinVolume, group, Math.Clamp(clip.Length, 0.1f, 3)), share: 1);
            var goesOn = info is FootstepAudioClipInfo || clip.Name.Contains("_loop");
            // One octave is enough: at -20 dB against music at -26 the margin is 6, however far
            // the others lie below. Less than 3 counts as faint.
            var best = levels.Select((level, i) => level - (goesOn ? usually : music)[i]).Max();
            output.WriteLine($"{best,5:0.0} dB {id} {string.Join(' ', levels.Select(level => level.ToString("0")))}");
            // Collected rather than asserted at once, so that one run names all the faint sounds.
            if (best < 3) faint.Add($"{id} {best:0.0} dB");
        }
        Assert.Empty(faint);
    }

    [Fact]
    public void A_long_run_sounds_like_the_places_it_passes_and_stays_within_bounds()
    {
        var home = Directory.CreateTempSubdirectory("vantor-mix-").FullName;
        string[] command = ["dotnet", typeof(PilotedGame).Assembly.Location, home, $"seed 1; clock 2027-01-05T12:00; home; veteran; run; charm; sound {home}/run.wav 180"];
        using var game = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true })!;
        // Reading to the end blocks until the game closes its output, and only then can the folder
        // it records into be deleted.
        var lines = game.StandardOutput.ReadToEnd().Split('\n');
        Directory.Delete(home, recursive: true);

        var told = lines.Last(line => line.StartsWith("sound peak")).Split(' ', ',');
        Assert.InRange(float.Parse(told[2], CultureInfo.InvariantCulture), 0.2f, 0.999f);
        Assert.InRange(float.Parse(told[5], CultureInfo.InvariantCulture), 0, 0.001f);
        string[] expected = ["jump", "step_stone_1", "step_grass_1", "step_roof_1", "ambience_street", "ambience_harbour", "tram_horn"];
        // Except leaves the expected names that weren't heard; further names in the report do no
        // harm.
        Assert.Empty(expected.Except(lines.Last(line => line.StartsWith("heard")).Split(' ')));
    }

    private static async Task<AudioClip> Read(string id)
    {
        var clip = GameContent.Library.Get<AudioClip>(id);
        await clip.Loading;
        return clip;
    }

    /// <summary>What the left ear hears.</summary>
    private static float[] Listen(AudioClip clip, float volume, AudioGroup? group, float seconds, bool loop = false, float from = 0)
    {
        using var stage = new Stage();
        var (player, source) = (stage.Part<SoundPlayer>(), new SceneObject("source").Add<AudioSource>());
        player.WaitsForFiles = true;
        source.Clip = clip;
        source.Volume = volume;
        source.Group = group;
        source.Loop = loop;
        source.Time = from;
        source.Play();
        stage.RunFrame(1 / 60f);
        // Left and right samples alternate, hence twice the length. Late is even, so after
        // skipping it even positions are still the left ear, and the result has the full number of
        // seconds.
        var both = new float[(int)(seconds * SoundPlayer.Rate) * 2 + Late];
        player.Render(both);
        return [.. both.Skip(Late).Where((_, i) => i % 2 == 0)];
    }

    /// <summary>In dB for each octave: as loud as the given share of all moments, or softer.</summary>
    private static float[] Levels(float[] heard, float share) => Array.ConvertAll(_octaves, octave =>
    {
        var (angle, a0) = (MathF.Tau * octave / SoundPlayer.Rate, 0f);
        var (alpha, cos) = (MathF.Sin(angle) * 0.35f, MathF.Cos(angle));
        a0 = 1 + alpha;
        var (x1, x2, y1, y2) = (0f, 0f, 0f, 0f);
        var powers = new List<float>();
        // A remainder of half a window or less is dropped, unless it is all there is, so even a
        // very short sound yields one value.
        for (var start = 0; start + Window / 2 < heard.Length || start == 0; start += Window)
        {
            var (sum, end) = (0f, Math.Min(start + Window, heard.Length));
            for (var i = start; i < end; i++)
            {
                var y = (alpha * (heard[i] - x2) + 2 * cos * y1 - (1 - alpha) * y2) / a0;
                x2 = x1;
                x1 = heard[i];
                y2 = y1;
                y1 = y;
                sum += y * y;
            }
            powers.Add(sum / Window);
        }
        powers.Sort();
        // With 800 windows a share of 0.5 reads index 400 of the sorted powers; a share of 1 would
        // point past the end and is held to the last. The added 1e-10 keeps silence at -100 dB
        // instead of minus infinity.
        return 10 * MathF.Log10(powers[Math.Min((int)(powers.Count * share), powers.Count - 1)] + 1e-10f);
    });
}
