using MAVRO.Engine.Sound;
using MAVRO.Events.Variables;

namespace MAVRO.Audio;

/// <summary>A sound, a little different each time it plays.</summary>
public class AudioClipInfo : DataAsset
{
    [Authored] private AudioClip? _clip;
    [Authored] private float _minPitch = 0.8f, _maxPitch = 1.1f;
    [Authored] private float _minVolume = 0.5f, _maxVolume = 0.7f;

    /// <summary>While it is true, the sound is not played.</summary>
    [Authored] private BoolVariableId _overrideMuteId;
    private GlobalBool? _overrideMute;

    public virtual AudioClip? Clip => _clip;
    public virtual float MinPitch { get => _minPitch; set => _minPitch = value; }
    public virtual float MaxPitch { get => _maxPitch; set => _maxPitch = value; }
    public virtual float MinVolume => _minVolume;
    public virtual float MaxVolume => _maxVolume;
    [Authored] public Rolloff Rolloff { get; private set; } = Rolloff.Linear;
    [Authored] public VantorMixerGroup MixerGroup { get; private set; } = VantorMixerGroup.UI;

    /// <summary>For what menus play: of all solos only the latest is heard. What a moment has of its own thus replaces what is played for all of its kind.</summary>
    [Authored] public bool IsSolo { get; private set; }
    public GlobalBool? OverrideMute => _overrideMute ??= VariableProvider.Instance.GetBool(_overrideMuteId);

    public override string ToString() => $"[AudioClipInfo (Clip={Clip?.Name})]";
}

/// <summary>A sound that waits before it starts.</summary>
[Authored]
public sealed class AudioTriggerInfo
{
    public AudioClipInfo Audio;

    /// <summary>How many seconds it waits.</summary>
    public float Delay;
}
