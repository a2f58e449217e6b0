namespace MAVRO.Engine.Sound;

/// <summary>Mixes all sounds of a stage, a frame's changes at a time. The device asks for samples on a thread of its own.</summary>
public sealed class SoundPlayer : StagePart
{
    /// <summary>Frames a second, of two samples each: left and right.</summary>
    public const int Rate = 48000;

    private const int BlockSamples = 512, UsualVoices = 64;
    private readonly Lock _gate = new();
    private readonly List<Voice> _voices = new(UsualVoices), _starting = new(UsualVoices);
    private readonly Stack<Voice> _spare = new(Enumerable.Range(0, UsualVoices).Select(_ => new Voice()));
    private readonly float[] _block = new float[BlockSamples], _own = new float[BlockSamples];
    private readonly short[] _near = new short[Voice.RoomFor(BlockSamples / 2)];
    private readonly Limiter _limiter = new(BlockSamples);
    private Clock _clock = null!;
    private int _used = BlockSamples;
    private float _loudness = 1;

    /// <summary>Somebody takes the samples. Until then sounds go on unheard with the frames, so that each of them ends in its time.</summary>
    public bool IsHeard { get; set; }

    /// <summary>For who writes the samples down, faster or slower than they sound: a place that is still being read is waited for. A device can't wait, and hears a gap.</summary>
    public bool WaitsForFiles { get; set; }

    /// <summary>Nobody looks: all sounds fade and wait.</summary>
    public bool IsResting { get; set; }

    internal List<AudioListener> Listeners { get; } = [];

    /// <summary>The next samples, left and right in turn, from -1 to 1. Any thread may ask.</summary>
    public void Render(Span<float> samples)
    {
        IsHeard = true;
        lock (_gate)
        {
            if (IsResting && _loudness == 0)
            {
                samples.Clear();
                return;
            }
            while (samples.Length > 0)
            {
                if (_used == BlockSamples) MixBlock();
                var count = Math.Min(samples.Length, BlockSamples - _used);
                _block.AsSpan(_used, count).CopyTo(samples);
                samples = samples[count..];
                _used += count;
            }
        }
    }

    protected internal override void Attach(Stage stage)
    {
        _clock = stage.Clock;
        stage.Join(FrameStep.Layout, TakeOver); // after everything that moves
    }

    internal Voice Start(AudioSource source, AudioClip clip, float start, float delay)
    {
        var voice = _spare.TryPop(out var spare) ? spare : new();
        clip.Prepare();
        voice.Begin(source, clip, start, delay);
        _starting.Add(voice);
        return voice;
    }

    /// <summary>All changes of a frame are heard together: what starts in one frame starts with the same sample.</summary>
    private void TakeOver()
    {
        var ear = Listeners.Count > 0 ? Listeners[^1].Transform : null;
        lock (_gate)
        {
            _voices.AddRange(_starting);
            _starting.Clear();
            var kept = 0;
            for (var i = 0; i < _voices.Count; i++)
            {
                var voice = _voices[i];
                if (!IsHeard) voice.Skip((int)(_clock.UnscaledDelta * Rate));
                if (voice.IsOver) Retire(voice);
                else _voices[kept++] = Steer(voice, ear);
            }
            _voices.RemoveRange(kept, _voices.Count - kept);
        }
    }

    private void Retire(Voice voice)
    {
        voice.Source.Forget(voice);
        voice.End();
        _spare.Push(voice);
    }

    private static Voice Steer(Voice voice, Transform? ear)
    {
        var source = voice.Source;
        var filter = source.IsAlive() ? source.SceneObject.Get<AudioHighPassFilter>() : null;
        if (source.IsAlive() && source.Wants(voice)) voice.Steer(source.Pitch, source.Loop, source.Gains(ear), filter is { Enabled: true } ? filter.CutOff : 0);
        else voice.Fade();
        return voice;
    }

    private void MixBlock()
    {
        _block.AsSpan().Clear();
        foreach (var voice in _voices)
            if (!voice.IsOver) voice.Mix(_block, _own, _near, WaitsForFiles);
        _limiter.Pass(_block);
        _used = 0;
        var loudness = IsResting ? 0 : 1;
        for (var i = 0; i < _block.Length && loudness != _loudness; i++) _block[i] *= float.Lerp(_loudness, loudness, i / (float)_block.Length);
        _loudness = loudness;
    }
}
