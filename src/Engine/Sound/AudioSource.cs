using System.Numerics;

namespace MAVRO.Engine.Sound;

/// <summary>How a sound gets softer with distance. Logarithmic is like nature: half as loud at twice the distance. Linear is silent at the far end.</summary>
public enum Rolloff { Logarithmic, Linear, Custom }

/// <summary>Plays one sound at a time. It goes on while game time stands still, and ends when its object is switched off. What is set takes effect with the frame.</summary>
public sealed class AudioSource : Component
{
    private Voice? _voice;
    private float _start;

    /// <summary>Another clip ends what is playing.</summary>
    [Authored]
    public AudioClip? Clip
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Stop();
        }
    }

    /// <summary>None plays as it is.</summary>
    [Authored] public AudioGroup? Group { get; set; }

    /// <summary>0 to 1.</summary>
    [Authored] public float Volume { get; set; } = 1;

    /// <summary>The speed: 2 is an octave higher.</summary>
    [Authored] public float Pitch { get; set; } = 1;
    [Authored] public bool Loop { get; set; }

    /// <summary>Silent, but going on.</summary>
    [Authored] public bool Mute { get; set; }
    [Authored] public bool PlayOnEnable { get; set; }

    /// <summary>0 is heard the same from everywhere, 1 comes from the place of the object.</summary>
    [Authored] public float SpatialBlend { get; set; }

    /// <summary>Full volume up to here.</summary>
    [Authored] public float MinDistance { get; set; } = 1;

    /// <summary>Gets no softer from here on.</summary>
    [Authored] public float MaxDistance { get; set; } = 500;
    [Authored] public Rolloff Rolloff { get; set; }

    /// <summary>For a custom rolloff: volume over the share of the greatest distance.</summary>
    [Authored] public KeyCurve? CustomRolloff { get; set; }

    /// <summary>True from the call that starts it, also during a delay.</summary>
    public bool IsPlaying => _voice is { IsOver: false };

    /// <summary>Seconds from the start of the clip. Set while nothing plays, the next <see cref="Play"/> starts there.</summary>
    public float Time
    {
        get => IsPlaying ? _voice!.Seconds : _start;
        set
        {
            if (IsPlaying) _voice!.Seek(value);
            else _start = value;
        }
    }

    /// <summary>Starts anew, also while it is playing.</summary>
    /// <param name="delay">Seconds until it is heard.</param>
    [Authored]
    public void Play(float delay = 0)
    {
        var start = _start;
        Stop();
        if (Clip != null && IsActiveAndEnabled) _voice = Stage.Current.Part<SoundPlayer>().Start(this, Clip, start, delay);
    }

    public void Stop() => (_voice, _start) = (null, 0); // the player sees that nobody wants the voice any more

    protected internal override void OnEnabled()
    {
        if (PlayOnEnable) Play();
    }

    protected internal override void OnDisabled() => Stop();

    internal bool Wants(Voice voice) => _voice == voice && IsActiveAndEnabled;

    internal void Forget(Voice voice)
    {
        if (_voice == voice) _voice = null;
    }

    /// <summary>How loud it is in the left and in the right ear.</summary>
    internal (float Left, float Right) Gains(Transform? ear)
    {
        var volume = Mute ? 0 : Math.Clamp(Volume, 0, 1) * (Group?.Gain ?? 1);
        if (SpatialBlend <= 0 || ear == null) return (volume, volume);
        var way = Vector3.Transform(Transform.Position - ear.Position, Quaternion.Conjugate(ear.Rotation));
        var distance = way.Length();
        volume *= float.Lerp(1, Fade(distance), SpatialBlend);
        var side = way.X / MathF.Max(distance, MathF.Max(MinDistance, 0.01f)) * SpatialBlend;
        return (volume * MathF.Min(1, 1 - side * 0.8f), volume * MathF.Min(1, 1 + side * 0.8f)); // the far ear hears a little too
    }

    private float Fade(float distance)
    {
        var share = Math.Clamp((distance - MinDistance) / MathF.Max(MaxDistance - MinDistance, 1e-3f), 0, 1);
        return Rolloff switch
        {
            Rolloff.Logarithmic => MinDistance / Math.Clamp(distance, MinDistance, MathF.Max(MinDistance, MaxDistance)),
            Rolloff.Custom when CustomRolloff != null => Math.Clamp(CustomRolloff.At(distance / MaxDistance), 0, 1),
            _ => 1 - share,
        };
    }
}

/// <summary>The ears, usually on the camera. Of several the one enabled last hears.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnabled() => Stage.Current.Part<SoundPlayer>().Listeners.Add(this);
    protected internal override void OnDisabled() => Stage.Current.Part<SoundPlayer>().Listeners.Remove(this);
}

/// <summary>Takes the low tones from the sound source on its object, as if it came from a small radio.</summary>
public sealed class AudioHighPassFilter : Component
{
    /// <summary>In Hz: what is lower is hardly heard.</summary>
    [Authored] public float CutOff { get; set; } = 1000;
}
