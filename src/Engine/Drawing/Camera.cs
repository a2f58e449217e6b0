using System.Numerics;
using MAVRO.Engine.Drawing.Gpu;

namespace MAVRO.Engine.Drawing;

/// <summary>What a camera wipes before it draws. Sky fills the picture with that of the <see cref="WorldLook"/>.</summary>
public enum CameraClear { Depth, Color, Sky, Nothing }

/// <summary>Shows the world from where its object stands, looking forward.</summary>
public sealed class Camera : Component
{
    private Sight _sight;
    private int _sightFrame = -1;

    /// <summary>Cameras are drawn from low to high, each over the ones before.</summary>
    [Authored] public int Depth { get; set; }

    /// <summary>The layers it shows, one bit each.</summary>
    [Authored] public int LayerMask { get; set; } = -1;
    [Authored] public bool Orthographic { get; set; }

    /// <summary>Half the height it shows, if orthographic.</summary>
    [Authored] public float OrthographicSize { get; set; } = 5;

    /// <summary>Vertical, in degrees.</summary>
    [Authored] public float FieldOfView { get; set; } = 60;
    [Authored] public float Near { get; set; } = 1;
    [Authored] public float Far { get; set; } = 2000;

    /// <summary>The part of the target it fills: left, bottom, width and height as fractions.</summary>
    [Authored] public Vector4 Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Only depth, unless authored: a later camera draws over the earlier ones. The lowest one finds a picture wiped anyway.</summary>
    [Authored] public CameraClear Clear { get; set; } = CameraClear.Depth;
    [Authored] public Color ClearColor { get; set; } = new(0, 0, 0, 0);

    /// <summary>The camera that <see cref="Scenery.MainCamera"/> finds.</summary>
    [Authored] public bool IsMain { get; set; }

    /// <summary>Whether the world sinks away into the distance, as in a run.</summary>
    [Authored] public bool Bends { get; set; }

    /// <summary>Whether the air between takes colour, as <see cref="WorldLook"/> says.</summary>
    [Authored] public bool Fog { get; set; }

    /// <summary>Lights what it shows from over its own shoulder, whatever the city's sun does: for menus and portraits.</summary>
    [Authored] public bool HasLamp { get; set; }

    /// <summary>Draws into this instead of the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Hears of every picture that was finished in the <see cref="Target"/>, brought back into memory. That takes its time, so nobody should listen for longer than needed.</summary>
    public event Action<Texture>? Taken;

    /// <summary>Its part of the target in pixels, as left, bottom, width and height.</summary>
    public Vector4 PixelRect
    {
        get
        {
            var size = Target != null ? new Vector2(Target.Width, Target.Height) : Stage.Current.Part<Screen>().Size;
            return Viewport * new Vector4(size, size.X, size.Y);
        }
    }

    public float Aspect => PixelRect is var rect ? rect.Z / Math.Max(rect.W, 1) : 1;

    /// <summary>From the world to the camera: x right, y up, z ahead.</summary>
    public Matrix4x4 View => Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));

    /// <summary>From the camera to the cube of -1 to 1 that is drawn.</summary>
    public Matrix4x4 Projection => ProjectionTo(Aspect);

    /// <summary>Turns it towards a point, upright.</summary>
    public void LookAt(Vector3 point) => Transform.Rotation = LookRotation(point - Transform.Position);

    /// <summary>From a place in the world to fractions of the viewport, with the distance ahead as z. Behind the camera z is negative.</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        var seen = Vector3.Transform(world, View);
        var drawn = Vector4.Transform(new Vector4(seen, 1), Projection);
        return new((drawn.X / drawn.W + 1) / 2, (drawn.Y / drawn.W + 1) / 2, seen.Z);
    }

    /// <summary>From a place in the world to pixels from the bottom left of the target, with the distance ahead as z.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var (rect, at) = (PixelRect, ToViewport(world));
        return new(rect.X + at.X * rect.Z, rect.Y + at.Y * rect.W, at.Z);
    }

    /// <summary>The place in the world that lies this far ahead under a point of the viewport.</summary>
    public Vector3 FromViewport(Vector3 viewport)
    {
        var up = Orthographic ? OrthographicSize : MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * viewport.Z;
        var seen = new Vector3((viewport.X * 2 - 1) * up * Aspect, (viewport.Y * 2 - 1) * up, viewport.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    /// <summary>The place in the world that lies this far ahead under a pixel.</summary>
    public Vector3 FromScreen(Vector3 pixel)
    {
        var rect = PixelRect;
        return FromViewport(new((pixel.X - rect.X) / rect.Z, (pixel.Y - rect.Y) / rect.W, pixel.Z));
    }

    /// <summary>The line of sight through a pixel, starting at the near plane.</summary>
    public (Vector3 Origin, Vector3 Direction) RayThrough(Vector2 pixel)
    {
        var origin = FromScreen(new(pixel, Near));
        return (origin, Vector3.Normalize(FromScreen(new(pixel, Near + 1)) - origin));
    }

    /// <summary>What it could see when it was first asked in this frame: hundreds of things ask.</summary>
    internal Sight Sight
    {
        get
        {
            var stage = Stage.Current;
            if (_sightFrame != stage.Clock.Frame) (_sight, _sightFrame) = (new(this, stage.Part<WorldLook>(), Aspect), stage.Clock.Frame);
            return _sight;
        }
    }

    protected internal override void OnEnabled() => Stage.Current.Part<Scenery>().Cameras.Add(this);
    protected internal override void OnDisabled() => Stage.Current.Part<Scenery>().Cameras.Remove(this);

    internal bool IsRecorded => Target != null && Taken != null;

    internal void Hand(Texture picture) => Taken.Raise(picture);

    /// <summary>For a picture of another shape than the camera's own.</summary>
    internal Matrix4x4 ProjectionTo(float aspect)
    {
        var up = Orthographic ? 1 / OrthographicSize : 1 / MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
        var depth = Far - Near;
        return Orthographic
            ? new(up / aspect, 0, 0, 0, 0, up, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1)
            : new(up / aspect, 0, 0, 0, 0, up, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
    }

    private static Quaternion LookRotation(Vector3 ahead)
    {
        var flat = new Vector2(ahead.X, ahead.Z).Length();
        return Rotation.FromAngles(new(-float.RadiansToDegrees(MathF.Atan2(ahead.Y, flat)), float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z)), 0));
    }
}
