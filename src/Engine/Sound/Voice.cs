namespace MAVRO.Engine.Sound;

/// <summary>A clip being played. The thread of the sound device moves it on, the main thread steers it; <see cref="SoundPlayer"/> keeps them apart.</summary>
internal sealed class Voice
{
    /// <summary>The highest speed, in frames of the clip for one that is heard.</summary>
    private const int MostStep = 16;

    /// <summary>A smooth line needs one frame before and two after; another is for rounding.</summary>
    private const int Neighbours = 4;

    private AudioClip _clip = null!;
    private SoundStream? _stream;
    private HighPass _filter;
    private double _position, _step;
    private int _wait;
    private (float Left, float Right) _gains, _goal;
    private bool _loops, _isNew, _isFading;
    private volatile bool _isOver;

    public AudioSource Source { get; private set; } = null!;
    public bool IsOver => _isOver;
    public float Seconds => (float)(_position / _clip.Rate);

    /// <summary>Room for the samples that a block of so many frames is made of.</summary>
    public static int RoomFor(int frames) => 2 * (frames * MostStep + Neighbours + 1);

    public void Begin(AudioSource source, AudioClip clip, float start, float delay)
    {
        Source = source;
        _clip = clip;
        _filter = default;
        _step = 0;
        _gains = (0, 0);
        _wait = (int)(delay * SoundPlayer.Rate);
        _isNew = true;
        _isFading = false;
        _isOver = false;
        _stream = clip.OpenStream();
        Seek(start);
    }

    /// <summary>Holds neither clip nor source until it is needed again: both may be large, and gone.</summary>
    public void End() => (Source, _clip, _stream) = (null!, null!, null);

    public void Seek(float seconds)
    {
        _position = Math.Clamp(seconds * _clip.Rate, 0, _clip.Frames - 1.0);
        _stream?.Expect((int)_position);
    }

    public void Steer(float pitch, bool loops, (float Left, float Right) gains, float cutOff)
    {
        (_step, _loops, _goal) = (Math.Clamp(pitch * _clip.Rate / SoundPlayer.Rate, 0, MostStep), loops, gains);
        _filter.CutOff = cutOff;
        if (_isNew) _gains = gains;
        _isNew = false;
    }

    /// <summary>Goes out over one block: a sound cut off would click.</summary>
    public void Fade() => (_isFading, _isNew, _goal) = (true, false, (0, 0));

    /// <summary>Goes on by so many frames, unheard.</summary>
    public void Skip(int frames)
    {
        if (_isNew) return; // it starts with this frame
        var heard = Math.Max(0, frames - _wait);
        _wait = Math.Max(0, _wait - frames);
        _position += heard * _step;
        if (_loops) _position %= _clip.Frames;
        _isOver = _isFading || (!_loops && _position >= _clip.Frames);
    }

    /// <summary>Adds its part to a block of frames for both ears.</summary>
    /// <param name="waits">For what is still being read. Otherwise that stays silent.</param>
    public void Mix(Span<float> block, Span<float> own, Span<short> near, bool waits)
    {
        var frames = block.Length / 2;
        var first = Math.Min(_wait, frames);
        _wait -= first;
        own.Clear();
        if (first < frames) Play(own[(2 * first)..], near, waits);
        _filter.Pass(own);
        var (left, right) = _gains;
        var (leftStep, rightStep) = ((_goal.Left - left) / frames, (_goal.Right - right) / frames);
        for (var i = 0; i < block.Length; i += 2)
        {
            block[i] += own[i] * (left += leftStep);
            block[i + 1] += own[i + 1] * (right += rightStep);
        }
        _gains = _goal;
        _isOver |= _isFading;
    }

    private void Play(Span<float> own, Span<short> near, bool waits)
    {
        var (frames, channels, before) = (own.Length / 2, _clip.Channels, (int)_position - 1);
        var count = (int)(_position + (frames - 1) * _step) - before + Neighbours;
        if (waits) _clip.Loading.Wait();
        if (_clip.ReadyFrames < Math.Min(before + count, _clip.KeptFrames)) return; // still being read: it waits
        near = near[..(count * channels)];
        if (Gather(before, near, waits))
        {
            var place = _position - before;
            for (var i = 0; i < own.Length; i += 2, place += _step)
            {
                var (frame, t) = ((int)place, (float)(place - (int)place));
                own[i] = Sample(near, frame * channels, channels, t);
                own[i + 1] = channels == 1 ? own[i] : Sample(near, frame * channels + 1, channels, t);
            }
        }
        _position += frames * _step;
        if (_position < _clip.Frames) return;
        if (_loops) _position %= _clip.Frames;
        else _isOver = true;
    }

    /// <summary>In a loop the first frame follows the last. Around any other sound is silence.</summary>
    /// <returns>False: a part isn't there yet. Time goes on, or music in several parts would fall out of step.</returns>
    private bool Gather(int frame, Span<short> samples, bool waits)
    {
        while (samples.Length > 0)
        {
            if (_loops) frame = (frame + _clip.Frames) % _clip.Frames;
            var next = frame < 0 ? 0 : frame < _clip.KeptFrames ? _clip.KeptFrames : frame < _clip.Frames ? _clip.Frames : int.MaxValue;
            var part = samples[..(int)Math.Min(samples.Length, (long)(next - frame) * _clip.Channels)];
            if (frame < 0 || frame >= _clip.Frames) part.Clear();
            else if (frame < _clip.KeptFrames) _clip.Samples.Slice(frame * _clip.Channels, part.Length).CopyTo(part);
            else
            {
                while (!_stream!.TryRead(frame, part))
                {
                    if (!waits) return false;
                    Thread.Sleep(1);
                }
            }
            frame = next;
            samples = samples[part.Length..];
        }
        return true;
    }

    /// <summary>A smooth line through four frames.</summary>
    private static float Sample(ReadOnlySpan<short> near, int at, int step, float t) =>
        (t == 0 ? near[at] : Curve(near[at - step], near[at], near[at + step], near[at + 2 * step], t)) / 32768f;

    private static float Curve(float before, float from, float to, float after, float t)
    {
        var (a, b, c) = ((after - before) / 2 + (from - to) * 1.5f, before - 2.5f * from + 2 * to - after / 2, (to - before) / 2);
        return from + t * (c + t * (b + t * a));
    }
}

/// <summary>Takes away what is lower than the cut-off, 12 dB for each octave.</summary>
internal struct HighPass
{
    private (float X1, float X2, float Y1, float Y2) _left, _right;

    /// <summary>In Hz. 0 lets all pass.</summary>
    public float CutOff { get; set; }

    public void Pass(Span<float> block)
    {
        if (CutOff <= 0) return;
        var angle = MathF.Tau * Math.Clamp(CutOff, 10, SoundPlayer.Rate * 0.45f) / SoundPlayer.Rate;
        var (cos, alpha) = (MathF.Cos(angle), MathF.Sin(angle) / MathF.Sqrt(2));
        var (b, a1, a2) = ((1 + cos) / 2 / (1 + alpha), -2 * cos / (1 + alpha), (1 - alpha) / (1 + alpha));
        for (var i = 0; i < block.Length; i += 2)
        {
            block[i] = Step(ref _left, block[i]);
            block[i + 1] = Step(ref _right, block[i + 1]);
        }

        float Step(ref (float X1, float X2, float Y1, float Y2) past, float x)
        {
            var y = b * (x - 2 * past.X1 + past.X2) - a1 * past.Y1 - a2 * past.Y2;
            if (MathF.Abs(y) < 1e-15f) y = 0; // numbers this small are slow
            past = (x, past.X1, y, past.Y1);
            return y;
        }
    }
}
