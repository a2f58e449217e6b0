using MAVRO.Engine.Sound.Vorbis;

namespace MAVRO.Engine.Sound;

/// <summary>A recorded sound. Reading it takes a while, so that happens beside the game; it can be played at once.</summary>
public sealed class AudioClip : DataAsset
{
    /// <summary>In seconds. Music and ambience are read while they are heard: a minute would take ten megabytes. Only their beginning stays in memory.</summary>
    private const float Long = 8, Beginning = 1;

    private short[] _samples = [];
    private volatile int _readyFrames;
    private VorbisFile? _file, _unread;
    private Task _loading = Task.CompletedTask;

    private AudioClip(int rate, int channels, int frames)
    {
        if (rate <= 0 || channels is < 1 or > 2 || frames <= 0)
            throw new InvalidDataException($"{frames} frames of {channels} channels at {rate} Hz are no sound: it wants one or two channels");
        Rate = rate;
        Channels = channels;
        Frames = frames;
        KeptFrames = frames;
    }

    /// <summary>Frames a second.</summary>
    public int Rate { get; }

    /// <summary>1, or 2 for left and right.</summary>
    public int Channels { get; }

    /// <summary>A frame holds one sample for each channel.</summary>
    public int Frames { get; }
    public float Length => (float)Frames / Rate;

    /// <summary>Done when it can be heard without a gap. Who asks wants to hear it soon.</summary>
    public Task Loading
    {
        get
        {
            Prepare();
            return _loading;
        }
    }

    internal ReadOnlySpan<short> Samples => _samples;

    /// <summary>As many frames are in memory, once they are read. Of a long sound the others come as a <see cref="SoundStream"/>.</summary>
    internal int KeptFrames { get; private init; }

    /// <summary>As many of them can be played by now.</summary>
    internal int ReadyFrames => _readyFrames;

    /// <summary>Lets content name sounds, as in <c>sounds/coin.ogg</c>.</summary>
    public static void Join(ContentLibrary content)
    {
        content.Importers[".ogg"] = static (_, bytes) => ReadOgg(bytes);
        content.Importers[".wav"] = static (_, bytes) => ReadWav(bytes);
        content.Substitutes[".ogg"] = content.Substitutes[".wav"] = static () => Of(44100, 1, new float[4410]);
    }

    /// <summary>A sound made by code, of samples from -1 to 1, frame by frame.</summary>
    public static AudioClip Of(int rate, int channels, ReadOnlySpan<float> samples)
    {
        var clip = new AudioClip(rate, channels, samples.Length / channels);
        clip._samples = new short[clip.Frames * channels];
        for (var i = 0; i < clip._samples.Length; i++) clip._samples[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        clip._readyFrames = clip.Frames;
        return clip;
    }

    public static AudioClip ReadOgg(byte[] bytes)
    {
        var file = new VorbisFile(bytes);
        var isLong = file.Frames > Long * file.Rate;
        var clip = new AudioClip(file.Rate, file.Channels, file.Frames)
        {
            _file = isLong ? file : null,
            _unread = file,
            KeptFrames = isLong ? (int)(Beginning * file.Rate) : file.Frames
        };
        if (!isLong) clip.Prepare();
        return clip;
    }

    public static AudioClip ReadWav(byte[] bytes)
    {
        var wave = WaveFile.Read(bytes);
        return Of(wave.Rate, wave.Channels, wave.Samples);
    }

    /// <summary>Begins to read it, unless somebody has.</summary>
    internal void Prepare()
    {
        if (Interlocked.Exchange(ref _unread, null) is { } file) BeginReading(file);
    }

    /// <summary>A method of its own: every sound that is played would make room for what the task needs.</summary>
    private void BeginReading(VorbisFile file) => _loading = Task.Run(() => Read(file));

    /// <summary>For who plays it: what comes after the beginning. None if all of it is in memory.</summary>
    internal SoundStream? OpenStream() => _file == null ? null : new(_file, KeptFrames);

    private void Read(VorbisFile file)
    {
        var decoder = new VorbisDecoder(file);
        _samples = new short[KeptFrames * Channels];
        for (var at = 0; at < _samples.Length;)
        {
            var count = decoder.Read(_samples.AsSpan(at, Math.Min(Rate / 4 * Channels, _samples.Length - at)));
            if (count == 0) break;
            at += count;
            _readyFrames = at / Channels;
        }
        _readyFrames = KeptFrames; // a file cut short ends in silence
    }
}
