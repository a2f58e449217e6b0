namespace MAVRO.Presentation.Cameras;

/// <summary>One way to film the character.</summary>
public sealed class CameraConfig : DataAsset
{
    [Authored] private List<CameraModifier> _modifiers = [];

    /// <summary>Of those that want to film, the lowest does.</summary>
    [Authored] public int Priority { get; private set; }

    /// <summary>How much of the remaining way the camera goes in a second, along each axis.</summary>
    [Authored] public Vector3 Speed { get; private set; } = Vector3.One;

    /// <summary>From the character to the camera. In the menu: from the rig.</summary>
    [Authored] public Vector3 Offset { get; private set; } = Vector3.One;

    /// <summary>Multiplies the camera's place in the world: below 1 across, it follows lanes only part of the way.</summary>
    [Authored] public Vector3 OffsetBias { get; private set; } = Vector3.One;

    /// <summary>In degrees.</summary>
    [Authored] public float FieldOfView { get; private set; } = 68;

    /// <summary>Takes over in the air as well, not only once the character stands.</summary>
    [Authored] public bool ApplyInstantly { get; private set; }

    /// <summary>Each goes on from what the ones before it wrote.</summary>
    public void ApplyModifiers(CameraContext context)
    {
        for (var i = 0; i < _modifiers.Count; i++)
        {
            _modifiers[i].Config = this;
            _modifiers[i].Apply(context);
        }
    }
}
