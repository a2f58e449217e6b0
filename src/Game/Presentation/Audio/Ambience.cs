using MAVRO.Base.Clocks;
using MAVRO.Engine.Sound;
using MAVRO.Presentation.Effects;
using MAVRO.Track.Boundaries;

namespace MAVRO.Presentation.Audio;

/// <summary>The sound of a kind of scenery: it comes up while the character is beside that, and dies away behind it.</summary>
public sealed class Ambience : Component
{
    [Authored] private AudioSource _source;
    [Authored] private BoundarySlotAssetType[] _beside = [];
    [Authored] private float _volume = 1, _fadeSeconds = 1.5f;

    protected override void OnEnabled() => _source.Volume = 0;

    protected override void OnUpdate()
    {
        var change = (RunCharacter.IsBeside(_beside) ? _volume : -_volume) * VantorTime.unscaledDeltaTime / _fadeSeconds;
        _source.Volume = Math.Clamp(_source.Volume + change, 0, _volume);
    }
}
