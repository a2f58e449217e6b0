/*
 * Supplies clip, pitch and volume for a footstep from the mapping that fits the ground under the
 * character. The overridden properties all read Present, which looks up the surface once a frame
 * and then searches the mappings in order.
 */
using MAVRO.Base.Clocks;
using MAVRO.Base.Logging;
using MAVRO.Engine.Sound;
using MAVRO.Presentation.Effects;
using MAVRO.Runner.Motor;
using MAVRO.Track.Boundaries;

namespace MAVRO.Presentation.Audio;

/// <summary>A step on one kind of ground.</summary>
[Authored]
public sealed class FootstepMapping
{
    public SurfaceKind SurfaceKind;

    /// <summary>Only beside this scenery, which brings a ground of its own. None: everywhere.</summary>
    public BoundarySlotAssetType[] Beside = [];
    public AudioClip? AudioClip;
    public float MinPitch = 1, MaxPitch = 1, MinVolume = 1, MaxVolume = 1;
}

/// <summary>A step that sounds like what the character runs on.</summary>
public sealed class FootstepAudioClipInfo : AudioClipInfo
{
    /// <summary>
    /// Order matters, because the first fit wins: an entry with Beside must stand before a general
    /// one for the same surface. At least one entry is needed, since the first serves as the
    /// fallback.
    /// </summary>
    [Authored] private FootstepMapping[] _mapping = [];
    private SurfaceKind _lastSurface;
    private int _lastSurfaceFetchFrame = -1;

    public override AudioClip? Clip => Present.AudioClip;
    public override float MinPitch => Present.MinPitch;
    public override float MaxPitch => Present.MaxPitch;
    public override float MinVolume => Present.MinVolume;
    public override float MaxVolume => Present.MaxVolume;

    private FootstepMapping Present
    {
        get
        {
            // One step reads several properties, so the surface is kept for the frame. The scenery
            // beside the track is still checked on each read.
            if (_lastSurfaceFetchFrame != VantorTime.frameCount)
            {
                // Without a motor the ground counts as Default.
                _lastSurface = RunCharacter.Motor?.GetSurfaceKind() ?? SurfaceKind.Default;
                _lastSurfaceFetchFrame = VantorTime.frameCount;
            }
            foreach (var mapping in _mapping)
                if (mapping.SurfaceKind == _lastSurface && (mapping.Beside.Length == 0 || RunCharacter.IsBeside(mapping.Beside))) return mapping;
            EngineLog.Warning($"Unable to find audio clip for surface kind {_lastSurface} for {Name}! Something is not set up correctly, please fix!!");
            return _mapping[0];
        }
    }
}
