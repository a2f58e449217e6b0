namespace MAVRO.Engine.Sound;

/// <summary>The groups that all sounds go through, and their volumes by name.</summary>
public sealed class AudioMixer : DataAsset
{
    [Authored] public List<AudioGroup> Groups { get; private set; } = [];

    /// <summary>A volume in dB: 0 is as recorded, -80 silent. False when no group has a parameter of this name.</summary>
    public bool TryGet(string parameter, out float volume)
    {
        var group = Find(parameter);
        volume = group?.Volume ?? 0;
        return group != null;
    }

    /// <summary>A name that no group has is passed over.</summary>
    public void Set(string parameter, float volume)
    {
        if (Find(parameter) is { } group) group.Volume = volume;
    }

    private AudioGroup? Find(string parameter) => Groups.Find(group => group.VolumeParameter == parameter);
}

/// <summary>Sounds that are made louder and softer together.</summary>
public sealed class AudioGroup : DataAsset
{
    /// <summary>The name that the mixer knows this volume by.</summary>
    [Authored] public string VolumeParameter { get; private set; } = "";

    /// <summary>In dB.</summary>
    [Authored] public float Volume { get; set; }

    /// <summary>In dB, always added: how loud its recordings are to be among all others.</summary>
    [Authored] public float Trim { get; private set; }

    internal float Gain => Volume <= -80 ? 0 : MathF.Pow(10, (Volume + Trim) / 20);
}
