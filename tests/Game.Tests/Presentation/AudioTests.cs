/*
 * Drives the game's audio through a live run and reads back what the sound objects then hold:
 * group volumes, clip pitch, playing sources and music layer volumes. RunOnScreen supplies the run
 * and advances it by seconds, while events and calls made between those steps stand in for play.
 * Clips and the mixer come from the shared GameContent library, so a value changed there outlasts
 * the test that changed it. One test needs no run at all and compares library ids with the text of
 * the content files.
 */
using System.Text.RegularExpressions;
using MAVRO.Audio;
using MAVRO.Content;
using MAVRO.Engine.Sound;
using MAVRO.Events;
using MAVRO.Events.Variables;
using MAVRO.Presentation.Audio;
using MAVRO.UI.Root;

namespace MAVRO.Game.Tests.Presentation;

public sealed class AudioTests : IDisposable
{
    private readonly RunOnScreen _run = new();
    private readonly AudioManager _manager = GameContent.Library.Get<AudioManager>("audio/game_audio").Copy();

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The ratio isn't turned into decibels by the plain amplitude rule, which would give about -6
    /// for 0.5: half is -20 and zero is -80, the same floor that muting uses.
    /// </summary>
    [Theory]
    [InlineData(1, MuteReason.None, 0)]
    [InlineData(0.5f, MuteReason.None, -20)]
    [InlineData(0, MuteReason.None, -80)]
    [InlineData(1, MuteReason.AdPlaying | MuteReason.GamePaused, -80)]
    public void A_group_is_as_loud_as_the_player_wants_until_something_silences_it(float ratio, MuteReason reasons, float volume)
    {
        // The controller writes and the test reads through the library's mixer, so both have to
        // mean the same instance.
        var mixer = GameContent.Library.Get<AudioMixer>("audio/mixer");
        _manager.MixerController.SetCustomVolume(VantorMixerGroup.Effects, ratio);
        _manager.MixerController.RequestMute(reasons);
        Assert.True(mixer.TryGet(MixerController.EffectsVolumeParameter, out var present));
        Assert.Equal(volume, present);

        // In the first three rows this reason was never requested, so removing it must change
        // nothing. In the last, AdPlaying remains and holds the group at -80.
        _manager.MixerController.UnregisterMute(MuteReason.GamePaused);
        mixer.TryGet(MixerController.EffectsVolumeParameter, out present);
        Assert.Equal(volume, present); // one reason is enough
        // Clears what is left and returns the player's volume to 1, because the mixer would carry
        // both into later tests.
        _manager.MixerController.UnregisterMute(reasons);
        _manager.MixerController.SetCustomVolume(VantorMixerGroup.Effects, 1);
    }

    [Fact]
    public void Coins_in_the_air_rise_by_semitones_and_the_ground_brings_them_back()
    {
        var coin = GameContent.Library.Get<AudioClipInfo>("audio/coin");
        var pitches = new List<float>();
        // Pickup n in the air has pitch 2^(n/12): 1.059 for the first, 1.122 for the second, 2.52
        // for the sixteenth. The twentieth is still 2.52, so the climb stops at 16 semitones.
        // Index 20 is the pickup on the ground, back at 1, and index 21 starts the climb anew.
        foreach (var inAir in Enumerable.Repeat(true, 20).Append(false).Append(true))
        {
            _run.Run(0.06f);
            EventProvider.Audio_CoinPickUp.DispatchEvent(inAir);
            pitches.Add(MathF.Round(coin.MaxPitch, 3));
        }
        Assert.Equal([1.059f, 1.122f, 2.52f, 2.52f, 1, 1.059f], [pitches[0], pitches[1], pitches[15], pitches[19], pitches[20], pitches[21]]);
    }

    [Fact]
    public void Feet_are_heard_while_they_run_and_not_on_a_board()
    {
        // Looks after each of up to 40 frames, two thirds of a second, because a single look could
        // fall between two steps.
        bool AreHeard()
        {
            var sources = _run.Look.ModelGraphics.SceneObject.GetAllBelow<AudioSource>();
            for (var i = 0; i < 40; i++)
            {
                _run.Run(1 / 60f);
                if (sources.Exists(source => source.IsPlaying)) return true;
            }
            return false;
        }
        Assert.True(AreHeard());

        _run.Look.SetHoverboardState(true, new(), random: false);
        _run.Run(1);
        Assert.False(AreHeard());
    }

    /// <summary>What a moment has of its own, and what all of its kind have, begin together.</summary>
    [Fact]
    public void Of_all_solos_only_the_latest_is_heard()
    {
        var audio = _manager.SceneObject.Get<GameAudio>()!;
        _run.Run(0.1f);
        // Looping sources are left out, so music and ambience that play throughout don't count.
        List<string> Heard() => [.. audio.SceneObject.GetAllBelow<AudioSource>().Where(static source => source is { IsPlaying: true, Loop: false }).Select(static source => source.Clip!.Name)];
        // The dropdown's sound must be gone from the list once word_complete starts, while ui_tap
        // joins without silencing anything. No frame runs in between, so the change has to happen
        // within the calls.
        EventProvider.Audio_SpecialDropdown.DispatchEvent();
        UISound.Play(GameContent.Library.Get<AudioClipInfo>("audio/word_complete"));
        UISound.Play(GameContent.Library.Get<AudioClipInfo>("audio/ui_tap"));
        Assert.Equal(["word_complete", "ui_tap"], Heard());
    }

    /// <summary>Music is chosen by name, in layers.</summary>
    [Fact]
    public void Every_sound_is_named_somewhere()
    {
        var texts = string.Concat(Directory.EnumerateFiles(GameContent.Folder, "*.*", SearchOption.AllDirectories).Where(static file => Path.GetExtension(file) is ".xml" or ".json").Select(File.ReadAllText));
        // The word boundaries keep an id from passing just because a longer one begins with it: an
        // underscore counts as part of the word.
        Assert.DoesNotContain(GameContent.Library.Ids, id => id.StartsWith("audio/") && !Regex.IsMatch(texts, $@"\b{id}\b"));
        // Music is looked up by its quoted name, so sounds/music_gusts.ogg needs "music_gusts" in
        // the texts. Other sounds don't match the pattern and are sought by their full id.
        Assert.DoesNotContain(GameContent.Library.Ids, id => id.StartsWith("sounds/") && !texts.Contains(Regex.Replace(id, "sounds/(music_[a-z]+).*", "\"$1\"")));
    }

    private static void ReadAll(List<AudioSource> sources) => sources.ForEach(static source => source.Clip!.Loading.Wait());

    [Fact]
    public void The_music_is_a_tune_at_home_gets_its_beat_with_the_run_and_is_whole_at_speed()
    {
        var clip = GameContent.Library.Get<AudioClip>("sounds/music_gusts.ogg");
        var layers = new SceneObject("music").Add<MusicLayers>();
        var whole = layers.SceneObject.Add<AudioSource>();
        (whole.Clip, whole.Loop, layers.Volume) = (clip, true, 1);
        whole.Play();
        layers.Follow(whole);
        // Mix goes by position in this list: the whole piece was added first, and the tune and the
        // beat come with Follow, which therefore has to run before the list is taken.
        var sources = layers.SceneObject.GetAllBelow<AudioSource>();
        ReadAll(sources);

        (int Whole, int Tune, int Beat) Mix(bool isRunning, float speed)
        {
            RunOnScreen.Set(BoolVariableId.IsInPlayState, isRunning);
            // Four seconds of frames let the fades settle before volumes are read as whole
            // percentages. The speed is set again before each frame, so a change made by the run
            // can't build up.
            for (var i = 0; i < 240; i++)
            {
                _run.Ground.Character.Motor.ForwardSpeedTarget = speed;
                _run.Run(1 / 60f);
            }
            return ((int)MathF.Round(sources[0].Volume * 100), (int)MathF.Round(sources[1].Volume * 100), (int)MathF.Round(sources[2].Volume * 100));
        }
        Assert.Equal((0, 100, 0), Mix(isRunning: false, 110));
        Assert.Equal((0, 100, 100), Mix(isRunning: true, 110));
        Assert.Equal((50, 50, 50), Mix(isRunning: true, 132));
        Assert.Equal((100, 0, 0), Mix(isRunning: true, 200));
        Assert.Equal(sources[0].Time, sources[1].Time); // in step
    }
}
