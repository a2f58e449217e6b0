namespace MAVRO.Engine.Sound;

/// <summary>A clip being played. The thread of the sound device moves it on, the main thread steers it; <see cref="SoundPlayer"/> keeps them apart.</summary>
internal sealed class Voice
{
    private AudioClip _clip = null!;
    private HighPass _filter;
    private double _position, _step;
    private int _wait;
    private (float Left, float Right) _gains, _goal;
    private bool _loops, _isNew, _isFading;
    private volatile bool _isOver;

    public AudioSource Source { get; private set; } = null!;
    public bool IsOver => _isOver;
    public float Seconds => (float)(_position / _clip.Rate);

    public void Begin(AudioSource source, AudioClip clip, float start, float delay)
    {
        (Source, _clip, _filter, _step, _gains) = (source, clip, default, 0, (0, 0));
        (_wait, _isNew, _isFading, _isOver) = ((int)(delay * SoundPlayer.Rate), true, false, false);
        Seek(start);
    }

    /// <summary>Holds neither clip nor source until it is needed again: both may be large, and gone.</summary>
    public void End() => (Source, _clip) = (null!, null!);

    public void Seek(float seconds) => _position = Math.Clamp(seconds * _clip.Rate, 0, _clip.Frames - 1.0);

    public void Steer(float pitch, bool loops, (float Left, float Right) gains, float cutOff)
    {
        (_step, _loops, _goal) = (Math.Clamp(pitch, 0, 16) * _clip.Rate / SoundPlayer.Rate, loops, gains);
        _filter.CutOff = cutOff;
        if (_isNew) _gains = gains;
        _isNew = false;
    }

    /// <summary>Goes out over one block: a sound cut off would click.</summary>
    public void Fade() => (_isFading, _isNew, _goal) = (true, false, (0, 0));

    /// <summary>Goes on unheard.</summary>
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
    public void Mix(Span<float> block, Span<float> own)
    {
        var frames = block.Length / 2;
        var first = Math.Min(_wait, frames);
        _wait -= first;
        own.Clear();
        for (var frame = first; frame < frames && !_isOver; frame++)
        {
            if (_position + 2 > _clip.ReadyFrames && _clip.ReadyFrames < _clip.Frames) break; // still being read
            Sample((int)_position, (float)(_position - (int)_position), out own[2 * frame], out own[2 * frame + 1]);
            _position += _step;
            if (_position < _clip.Frames) continue;
            if (_loops) _position %= _clip.Frames;
            else _isOver = true;
        }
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

    /// <summary>A smooth line through four frames. In a loop the first follows the last.</summary>
    private void Sample(int frame, float t, out float left, out float right)
    {
        var samples = _clip.Samples;
        if (t == 0)
        {
            left = At(samples, frame, 0);
            right = At(samples, frame, 1);
            return;
        }
        left = Curve(At(samples, frame - 1, 0), At(samples, frame, 0), At(samples, frame + 1, 0), At(samples, frame + 2, 0), t);
        right = _clip.Channels == 1 ? left : Curve(At(samples, frame - 1, 1), At(samples, frame, 1), At(samples, frame + 1, 1), At(samples, frame + 2, 1), t);
    }

    private float At(ReadOnlySpan<short> samples, int frame, int channel)
    {
        var frames = _clip.Frames;
        if ((uint)frame >= (uint)frames)
        {
            if (!_loops) return 0;
            frame = (frame + frames) % frames;
        }
        return samples[_clip.Channels == 1 ? frame : 2 * frame + channel] / 32768f;
    }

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
