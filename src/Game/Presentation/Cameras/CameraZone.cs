using MAVRO.Base.Geometry;
using MAVRO.Engine.Physics;
using MAVRO.Track.Randomizers;
using MAVRO.Track.World;

namespace MAVRO.Presentation.Cameras;

/// <summary>A part of the track that holds the follow camera down, or keeps it from following.</summary>
public sealed class CameraZone : Component, ICellMirrorable
{
    /// <summary>In cells.</summary>
    [Authored] private Vector3i _size = new(3, 2, 4);

    /// <summary>From the top of the zone down to the camera.</summary>
    [Authored] private float _topOffsetY = 1;
    [Authored] private bool _stopsCamera;

    public bool StopsCamera => _stopsCamera;

    /// <summary>Who is in it.</summary>
    public CameraZoneDetector? Detector { get; set; }
    public int MirrorCellWidth => _size.x;

    public float GetMaxHeight() => Transform.Position.Y + _size.y * WorldConstants.CellHeight - _topOffsetY;

    protected override void OnCreated()
    {
        SceneObject.Layer = new(Layers.CharacterTrigger.Value);
        var (room, box) = (WorldConstants.GetBlockLocalBounds(_size), SceneObject.Add<BoxCollider>());
        (box.IsTrigger, box.Center, box.Size) = (true, room.Center, room.Size);
    }

    /// <summary>Pieces of the track go away while somebody is in them.</summary>
    protected override void OnDisabled()
    {
        Detector.OrNull()?.RemoveZone(this);
        Detector = null;
    }
}

/// <summary>Knows the zones that its collider is in.</summary>
public sealed class CameraZoneDetector : Component, ITriggerListener
{
    private readonly List<CameraZone> _activeZones = [];

    public bool InActiveZone => _activeZones.Count > 0;

    /// <summary>As high as the lowest zone lets it.</summary>
    public float GetMaxCameraHeight() => _activeZones.Count > 0 ? _activeZones.Min(zone => zone.GetMaxHeight()) : float.PositiveInfinity;

    public bool StopsCamera() => _activeZones.Exists(zone => zone.StopsCamera);
    public void RemoveZone(CameraZone zone) => _activeZones.Remove(zone);

    public void OnTriggerEnter(Collider other)
    {
        if (other.SceneObject.Get<CameraZone>() is not { } zone) return;
        zone.Detector = this;
        _activeZones.Add(zone);
    }

    public void OnTriggerExit(Collider other)
    {
        if (other.SceneObject.Get<CameraZone>() is { } zone) RemoveZone(zone);
    }
}
