using NVorbis;

namespace MAVRO.Engine.Sound;

/// <summary>A recorded sound. Reading a long one takes a while, so that happens beside the game; it can be played at once.</summary>
public sealed class AudioClip : DataAsset
{
    /// <summary>In seconds. Music and ambience are read when they are wanted: a minute takes ten megabytes, and most cities are elsewhere.</summary>
    private const float Long = 8;

    private short[] _samples = [];
    private volatile int _readyFrames;
    private VorbisReader? _unread;
    private Task _loading = Task.CompletedTask;

    private AudioClip(int rate, int channels, int frames)
    {
        if (rate <= 0 || channels is < 1 or > 2 || frames <= 0) throw new InvalidDataException($"{frames} frames of {channels} channels at {rate} Hz are no sound: it wants one or two channels");
        (Rate, Channels, Frames) = (rate, channels, frames);
    }

    /// <summary>Frames a second.</summary>
    public int Rate { get; }

    /// <summary>1 or 2.</summary>
    public int Channels { get; }

    /// <summary>A frame holds one sample for each channel.</summary>
    public int Frames { get; }
    public float Length => (float)Frames / Rate;

    /// <summary>Done when all of it can be heard. Who asks wants to hear it soon.</summary>
    public Task Loading
    {
        get
        {
            Prepare();
            return _loading;
        }
    }

    internal ReadOnlySpan<short> Samples => _samples;

    /// <summary>As many frames can be played by now.</summary>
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
        clip.Store(samples[..clip._samples.Length], 0);
        return clip;
    }

    public static AudioClip ReadOgg(byte[] bytes)
    {
        VorbisReader reader;
        try { reader = new VorbisReader(new MemoryStream(bytes)); }
        catch (Exception e) when (e is ArgumentException or InvalidDataException or EndOfStreamException) { throw new InvalidDataException("this is no Ogg Vorbis sound", e); }
        var clip = new AudioClip(reader.SampleRate, reader.Channels, (int)reader.TotalSamples) { _unread = reader };
        if (clip.Length < Long) clip.Prepare();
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
        if (Interlocked.Exchange(ref _unread, null) is { } reader) Read(reader);
    }

    private void Read(VorbisReader reader) => _loading = Task.Run(() => Decode(reader));

    private void Decode(VorbisReader reader)
    {
        using (reader)
        {
            _samples = new short[Frames * Channels];
            var buffer = new float[Rate / 4 * Channels];
            for (var at = 0; at < _samples.Length;)
            {
                var count = Math.Min(reader.ReadSamples(buffer, 0, buffer.Length), _samples.Length - at); // the last packet may hold more than belongs to it
                if (count <= 0) break;
                Store(buffer.AsSpan(0, count), at);
                at += count;
            }
            _readyFrames = Frames; // a file cut short ends in silence
        }
    }

    private void Store(ReadOnlySpan<float> samples, int at)
    {
        for (var i = 0; i < samples.Length; i++) _samples[at + i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        _readyFrames = (at + samples.Length) / Channels;
    }
}
