using MAVRO.Engine.Drawing;

namespace MAVRO.Presentation.Cameras;

/// <summary>Where the camera wants to be in this frame.</summary>
public sealed class CameraContext(Camera camera, Vector3 focus, Transform anchor)
{
    public Camera Camera => camera;

    /// <summary>From the camera to what it looks at.</summary>
    public Vector3 Focus => focus;

    /// <summary>The character that it follows.</summary>
    public Transform Anchor => anchor;
    public Vector3 Position { get; set; }

    /// <summary>Added to the point it looks at.</summary>
    public Vector3 FocusOffset { get; set; }
    public float FieldOfView { get; set; }

    /// <inheritdoc cref="CameraConfig.Speed"/>
    public Vector3 Speed { get; set; }
}
