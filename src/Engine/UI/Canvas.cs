using System.Numerics;
using MAVRO.Engine.Drawing;

namespace MAVRO.Engine.UI;

/// <summary>Draws the graphics below it, the later over the earlier. It fills the view of its camera, or the window if it has none, and measures 1080 units across the largest 9:16 area of it. A canvas below another is a part of that one.</summary>
[Flat]
public sealed class Canvas : Component
{
    private CanvasList _list = null!;

    /// <summary>The largest area of these proportions in a window has this size.</summary>
    public static Vector2 Reference => new(1080, 1920);

    /// <summary>None: above everything that cameras show.</summary>
    [Authored] public Camera? Camera { get; set; }

    /// <summary>Among the canvases of one camera: lower ones lie behind. Equals follow the order of their objects.</summary>
    [Authored] public int Order { get; set; }

    /// <summary>Stands in the world where it was put, and the camera sees it there.</summary>
    [Authored] public bool InWorld { get; set; }

    /// <summary>How far before its camera it stands, for what shares its view.</summary>
    [Authored] public float Distance { get; set; } = 100;

    public Rect Rect => (Rect)Transform;

    /// <summary>The part of the window, or of the camera's target, that it fills, in pixels from the bottom left.</summary>
    public Area PixelArea
    {
        get
        {
            if (!Camera.IsAlive()) return new(Vector2.Zero, Stage.Current.Part<Screen>().Size);
            var rect = Camera.PixelRect;
            return Area.OfSize(new(rect.X, rect.Y), new(rect.Z, rect.W));
        }
    }

    public float PixelsPerUnit
    {
        get
        {
            var view = Camera.IsAlive() ? Camera.Viewport : new(0, 0, 1, 1);
            var whole = PixelArea.Size / new Vector2(view.Z, view.W);
            return Math.Max(Math.Min(whole.X / Reference.X, whole.Y / Reference.Y), 0.01f);
        }
    }

    /// <summary>What it hands to the renderer.</summary>
    public FlatPicture Picture => Content.Picture;

    internal CanvasPicture Content { get; } = new();

    /// <summary>Whether it can be seen and touched: its camera is on.</summary>
    internal bool IsShown => IsActiveAndEnabled && Camera is null or { IsActiveAndEnabled: true };

    /// <summary>Whether another canvas above draws what is below this one.</summary>
    internal bool IsPart => SceneObject.Parent?.GetAbove<Canvas>() != null;

    /// <summary>The one that draws an object: the outermost above it.</summary>
    public static Canvas? Of(SceneObject shown)
    {
        var canvas = shown.GetAbove<Canvas>();
        while (canvas is { IsPart: true }) canvas = canvas.SceneObject.Parent!.GetAbove<Canvas>();
        return canvas;
    }

    protected internal override void OnEnabled()
    {
        _list = Stage.Current.Part<CanvasList>();
        _list.Add(this);
        if (!IsPart) FillView();
    }

    protected internal override void OnDisabled() => _list.Remove(this);

    /// <summary>Takes the size and the place of the view.</summary>
    internal void FillView()
    {
        if (InWorld) return;
        var size = PixelArea.Size / PixelsPerUnit;
        (Rect.Pivot, Rect.Anchors, Rect.SizeDelta) = (new(0.5f), Anchors.Center, size);
        if (!Camera.IsAlive()) return;

        if (Camera.Orthographic) Camera.OrthographicSize = size.Y / 2; // so that a unit of the world is one of the canvas
        var halfHeight = Camera.Orthographic ? Camera.OrthographicSize : MathF.Tan(float.DegreesToRadians(Camera.FieldOfView) / 2) * Distance;
        var (position, rotation) = (Camera.Transform.ToWorld(new(0, 0, Distance)), Camera.Transform.Rotation);
        var scale = new Vector3(halfHeight * 2 / size.Y);
        var isThere = Vector3.DistanceSquared(Transform.Position, position) < 1e-6f && Transform.Rotation == rotation;
        if (isThere && Vector3.DistanceSquared(Transform.Scale, scale) < 1e-12f) return;
        Transform.Place(position, rotation, scale);
    }
}
