using MAVRO.Engine.Sound;

namespace MAVRO.Audio;

/// <summary>Holds the mixer that everything is heard through. Wakes before all that plays.</summary>
[Order(-900)]
public sealed class AudioManager : Component
{
    [Authored] private AudioMixer _mixer;
    [Authored] private AudioGroup _effectsMixerGroup, _musicMixerGroup, _uiMixerGroup;
    private MixerController? _mixerController;

    public static AudioManager? Instance { get; private set; }

    /// <summary>Made when first asked for, so that nobody has to wake in the right order.</summary>
    public MixerController MixerController
    {
        get
        {
            if (_mixerController != null) return _mixerController;
            _mixerController = new();
            _mixerController.Initialize(_mixer, _effectsMixerGroup, _uiMixerGroup, _musicMixerGroup);
            return _mixerController;
        }
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }
}
