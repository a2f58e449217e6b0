using MAVRO.Engine.Sound;
using SDL;

namespace MAVRO.Engine.Tests.Sound;

public sealed class SoundTests : IDisposable
{
    private const int Rate = SoundPlayer.Rate;
    private readonly Stage _stage = new();
    private readonly float[] _heard = new float[Rate / 2]; // a quarter of a second

    public void Dispose() => _stage.Dispose();

    private static AudioClip Tone(float hertz, float seconds = 1, float peak = 0.5f, int rate = Rate)
    {
        var samples = new float[(int)(seconds * rate)];
        for (var i = 0; i < samples.Length; i++) samples[i] = peak * MathF.Sin(MathF.Tau * hertz * i / rate);
        return AudioClip.Of(rate, 1, samples);
    }

    private AudioSource Play(AudioClip clip, Action<AudioSource>? change = null)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = clip;
        change?.Invoke(source);
        source.Play();
        return source;
    }

    /// <summary>The loudest sample of each ear, once what was before has faded.</summary>
    private (float Left, float Right) Listen()
    {
        _stage.RunFrame(0);
        var player = _stage.Part<SoundPlayer>();
        player.Render(_heard.AsSpan(0, 2048));
        player.Render(_heard);
        var (left, right) = (0f, 0f);
        for (var i = 0; i < _heard.Length; i += 2) (left, right) = (MathF.Max(left, MathF.Abs(_heard[i])), MathF.Max(right, MathF.Abs(_heard[i + 1])));
        return (left, right);
    }

    [Fact]
    public void Who_does_not_look_hears_nothing_and_misses_nothing()
    {
        var source = Play(Tone(440, seconds: 0.5f));
        _stage.Part<SoundPlayer>().IsResting = true;
        for (var i = 0; i < 4; i++) Assert.Equal((0, 0), Listen()); // longer than the tone
        _stage.Part<SoundPlayer>().IsResting = false;
        Assert.Equal(0.5f, Listen().Left, 0.01f);
        Assert.True(source.IsPlaying);
    }

    /// <summary>A tone that peaks at 0.5, heard from the origin looking ahead.</summary>
    public static TheoryData<string, Action<AudioSource>, float, float> Loudness => new()
    {
        { "As it is", _ => { }, 0.5f, 0.5f },
        { "Half the volume", s => s.Volume = 0.5f, 0.25f, 0.25f },
        { "Mute", s => s.Mute = true, 0, 0 },
        { "Its group at -20 dB", s => s.Group = new AudioGroup { Volume = -20 }, 0.05f, 0.05f },
        { "Far away, but not in space", s => At(s, 0, 0, 400, 0), 0.5f, 0.5f },
        { "Twice as far, half as loud", s => At(s, 0, 0, 20), 0.25f, 0.25f },
        { "Linear, half way", s => { At(s, 0, 0, 30); s.Rolloff = Rolloff.Linear; }, 0.25f, 0.25f },
        { "Linear, past the end", s => { At(s, 0, 0, 90); s.Rolloff = Rolloff.Linear; }, 0, 0 },
        { "To the right", s => At(s, 10, 0, 0), 0.1f, 0.5f },
    };

    private static void At(AudioSource source, float x, float y, float z, float blend = 1)
    {
        source.Transform.Position = new(x, y, z);
        (source.SpatialBlend, source.MinDistance, source.MaxDistance) = (blend, 10, 50);
    }

    [Theory, MemberData(nameof(Loudness))]
    public void Volume_groups_and_distance_add_up(string rule, Action<AudioSource> change, float left, float right)
    {
        new SceneObject("ears").Add<AudioListener>();
        Play(Tone(440), change);
        var heard = Listen();
        Assert.True(MathF.Abs(heard.Left - left) < 0.01f && MathF.Abs(heard.Right - right) < 0.01f, $"{rule}: {heard}");
    }

    [Theory]
    [InlineData(Rate, 1)]
    [InlineData(44100, 1)]
    [InlineData(Rate, 1.37f)]
    public void A_loop_has_no_seam(int rate, float pitch)
    {
        Play(Tone(400, 0.05f, rate: rate), s => (s.Loop, s.Pitch) = (true, pitch));
        Listen();
        AssertPure(400 * pitch, 1.1f);
    }

    /// <summary>Twelve seconds of it. All but the first one is read while it is heard.</summary>
    [Theory]
    [InlineData(0.9f)]
    [InlineData(5)]
    [InlineData(11.9f)]
    public void Nor_has_a_long_sound_after_its_beginning_or_around_its_end(float start)
    {
        _stage.Part<SoundPlayer>().WaitsForFiles = true;
        Play(AudioClip.ReadOgg(File.ReadAllBytes("content/sounds/long_tone.ogg")), s => (s.Loop, s.Time) = (true, start));
        Listen();
        AssertPure(400, 3); // writing it blurred its end
    }

    /// <summary>A tone that peaks at 0.5 bends by no more than its frequency allows.</summary>
    private void AssertPure(float hertz, float most)
    {
        var bend = 0f;
        for (var i = 4; i < _heard.Length; i += 2) bend = MathF.Max(bend, MathF.Abs(_heard[i] - 2 * _heard[i - 2] + _heard[i - 4]));
        var turn = MathF.Tau * hertz / Rate;
        Assert.InRange(bend, 0.9f * 0.5f * turn * turn, most * 0.5f * turn * turn);
    }

    [Fact]
    public void Twenty_sounds_at_once_are_turned_down_not_cut_off()
    {
        Play(Tone(200, 60, 0.4f));
        var alone = Listen();
        var others = Enumerable.Range(0, 20).Select(i => Play(Tone(200 + 37 * i, 5, 0.9f))).ToList();
        var together = Listen();
        var atCeiling = _heard.Count(sample => MathF.Abs(sample) > 0.975f);
        others.ForEach(source => source.Stop());
        for (var i = 0; i < 4; i++) Listen();
        Assert.InRange(together.Left, 0.5f, 0.99f);
        Assert.InRange(atCeiling, 0, _heard.Length / 100);
        Assert.Equal(alone.Left, Listen().Left, 0.001f);
    }

    [Theory]
    [InlineData(100, 0.005f)]
    [InlineData(6000, 0.5f)]
    public void A_high_pass_takes_the_low_tones(float hertz, float peak)
    {
        var source = Play(Tone(hertz));
        source.SceneObject.Add<AudioHighPassFilter>().CutOff = 1000;
        Assert.InRange(Listen().Left, peak * 0.9f, peak * 1.1f);
    }

    [Fact]
    public void Without_a_device_sounds_end_in_their_time()
    {
        _stage.Clock.Scale = 0;
        var source = Play(Tone(440, 0.15f));
        var log = "";
        for (var frame = 0; frame < 6; frame++)
        {
            _stage.RunFrame(0.1f);
            log += source.IsPlaying ? "plays " : "over ";
            if (frame == 2) source.Play(delay: 0.1f);
        }
        Assert.Equal("plays plays over plays plays plays ", log);
        source.SceneObject.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Content_brings_sounds_and_a_mixer()
    {
        var content = new ContentLibrary();
        AudioClip.Join(content);
        content.AddFolder("content");
        content.Add("mixer", () => """<AudioMixer> <Groups> <AudioGroup Name="Music" VolumeParameter="MusicVolume" Volume="-6" /> </Groups> </AudioMixer>""");
        var mixer = content.Get<AudioMixer>("mixer");
        mixer.Set("MusicVolume", mixer.TryGet("MusicVolume", out var volume) ? volume - 4 : 0);
        mixer.Set("Nonsense", 1);
        Assert.Equal((-10, false), (mixer.Groups[0].Volume, mixer.TryGet("Nonsense", out _)));

        foreach (var id in (string[])["sounds/tone.ogg", "sounds/tone.wav"])
        {
            var clip = content.Get<AudioClip>(id);
            SpinWait.SpinUntil(() => clip.Loading.IsCompleted);
            Assert.Equal((44100, 1, 8820), (clip.Rate, clip.Channels, clip.Frames));
            Play(clip, s => s.Loop = true);
            Assert.InRange(Listen().Left, 0.48f, 0.52f);
            _stage.Scene.Clear();
            Listen();
        }
        foreach (var broken in (string[])["OggS", "RIFF0000WAVE", ""])
        {
            Assert.Throws<InvalidDataException>(() => AudioClip.ReadOgg([.. broken.Select(c => (byte)c)]));
            Assert.Throws<InvalidDataException>(() => AudioClip.ReadWav([.. broken.Select(c => (byte)c)]));
        }
    }

    /// <summary>Here in the end of its tables, which says what each channel is written with.</summary>
    [Fact]
    public void A_damaged_sound_is_refused_or_heard()
    {
        for (var place = 3918; place < 3930; place++)
        {
            var bytes = File.ReadAllBytes("content/sounds/tone.ogg");
            bytes[place] ^= 0xFF;
            AudioClip clip;
            try { clip = AudioClip.ReadOgg(bytes); }
            catch (InvalidDataException) { continue; }
            SpinWait.SpinUntil(() => clip.Loading.IsCompleted);
            Assert.Null(clip.Loading.Exception);
        }
    }

    [Fact]
    public void A_sound_is_as_long_as_what_the_file_holds_of_it()
    {
        var bytes = File.ReadAllBytes("content/sounds/long_tone.ogg");
        var whole = AudioClip.ReadOgg(bytes).Frames;
        Assert.Equal(whole, AudioClip.ReadOgg([.. bytes, .. bytes]).Frames); // the first of two
        Assert.InRange(AudioClip.ReadOgg(bytes[..(bytes.Length / 2)]).Frames, whole * 0.2, whole * 0.6);
    }

    [Fact]
    public void A_few_bytes_can_not_ask_for_all_memory()
    {
        var bytes = File.ReadAllBytes("content/sounds/tone.ogg");
        var book = bytes.AsSpan().IndexOf("BCV"u8) + 3;
        (bytes[book], bytes[book + 4]) = (100, 0xFF); // values an entry, entries
        Assert.Contains("too large", Assert.Throws<InvalidDataException>(() => AudioClip.ReadOgg(bytes)).Message);
    }

    [Theory]
    [InlineData("dummy", true)]
    [InlineData("none of these", false)]
    public void No_device_is_no_error(string driver, bool isThere)
    {
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, driver, SDL_HintPriority.SDL_HINT_OVERRIDE);
        using var device = SoundDevice.Open(_stage, out var silence);
        Assert.Equal((isThere, !isThere), (device != null, silence.Length > 0));
    }

    /// <summary>The device is a file here, which can't be written until its folder is there.</summary>
    [Fact]
    public void A_device_that_comes_after_the_start_is_heard()
    {
        var folder = Directory.CreateTempSubdirectory("vantor-sound-");
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "disk", SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, Path.Combine(folder.FullName, "later", "heard"));
        using (SoundDevice.Open(_stage, out var silence))
        {
            Assert.NotEmpty(silence);
            folder.CreateSubdirectory("later");
            var added = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED };
            unsafe { SDL3.SDL_PushEvent(&added); }
            Assert.True(SpinWait.SpinUntil(() => _stage.Part<SoundPlayer>().IsHeard, TimeSpan.FromSeconds(30)));
        }
        folder.Delete(recursive: true);
    }
}
