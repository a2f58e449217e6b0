using System.Numerics;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI.Layout;
using MAVRO.Engine.UI.Pointers;

namespace MAVRO.Engine.UI;

/// <summary>The canvases of a stage, from back to front.</summary>
public sealed class CanvasList : StagePart
{
    private readonly List<Canvas> _canvases = [];
    private Scenery _scenery = null!;
    private LayoutPass _layout = null!;

    /// <summary>The front-most graphic that takes pointers at a pixel of the window, and its canvas.</summary>
    public (Graphic? Graphic, Canvas? Canvas) Find(Vector2 pixel)
    {
        for (var i = _canvases.Count - 1; i >= 0; i--)
        {
            var canvas = _canvases[i];
            if (!canvas.IsShown || canvas.Camera?.Target != null || canvas.IsPart || !ToCanvas(canvas, pixel, out var point)) continue;
            if (canvas.Content.Find(point) is { } graphic) return (graphic, canvas);
        }
        return default;
    }

    /// <summary>Whether a rectangle covers a pixel, as seen by a camera. Without one it belongs to a canvas above all cameras.</summary>
    public static bool Covers(Rect rect, Vector2 pixel, Camera? camera) => FindPoint(rect, pixel, camera) is { } point && rect.Area.Contains(point);

    /// <summary>The point of a rectangle's plane under a pixel, in its coordinates. None if the camera looks along it.</summary>
    public static Vector2? FindPoint(Rect rect, Vector2 pixel, Camera? camera)
    {
        if (camera.IsAlive())
        {
            var (origin, direction) = camera.RayThrough(pixel);
            return Meet(rect, origin, direction);
        }
        if (Canvas.Of(rect.SceneObject) is not { } canvas) return null;
        var at = (pixel - canvas.PixelArea.Center) / canvas.PixelsPerUnit;
        return Meet(rect, canvas.Transform.ToWorld(new(at, 0)), Vector3.Transform(Vector3.UnitZ, canvas.Transform.Rotation));
    }

    protected internal override void Attach(Stage stage)
    {
        (_scenery, _layout) = (stage.Part<Scenery>(), stage.Part<LayoutPass>());
        stage.Join(FrameStep.Layout, Refresh);
        stage.Part<PointerList>();
    }

    internal void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        _scenery.Add(canvas.Picture);
    }

    internal void Remove(Canvas canvas)
    {
        _canvases.Remove(canvas);
        _scenery.Remove(canvas.Picture);
    }

    private static bool ToCanvas(Canvas canvas, Vector2 pixel, out Vector2 point)
    {
        point = (pixel - canvas.PixelArea.Center) / canvas.PixelsPerUnit;
        if (!canvas.InWorld) return canvas.PixelArea.Contains(pixel);
        if (canvas.Camera is not { } camera) return false;
        var (origin, direction) = camera.RayThrough(pixel);
        var met = Meet(canvas.Rect, origin, direction);
        point = met ?? default;
        return met != null;
    }

    /// <summary>Where a line goes through the plane of a rectangle, in its coordinates.</summary>
    private static Vector2? Meet(Rect rect, Vector3 origin, Vector3 direction)
    {
        var (from, to) = (rect.ToLocal(origin), rect.ToLocal(origin + direction));
        var step = to - from;
        if (MathF.Abs(step.Z) < 1e-9f) return null;
        var at = from - step * (from.Z / step.Z);
        return new(at.X, at.Y);
    }

    private void Refresh()
    {
        for (var i = 0; i < _canvases.Count; i++) // a listener may add or remove one
        {
            var canvas = _canvases[i];
            if (canvas.IsPart) continue;
            canvas.FillView();
            _layout.Run(canvas.SceneObject);
        }
        Sort();
        for (var i = 0; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            if (canvas.IsPart) continue;
            canvas.Content.Refresh(canvas);
            (canvas.Picture.Camera, canvas.Picture.Order) = (canvas.Camera, i);
        }
    }

    /// <summary>Few and nearly sorted: insertion makes no garbage.</summary>
    private void Sort()
    {
        for (var i = 1; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            var place = i;
            for (; place > 0 && IsBehind(canvas, _canvases[place - 1]); place--) _canvases[place] = _canvases[place - 1];
            _canvases[place] = canvas;
        }
    }

    private static bool IsBehind(Canvas a, Canvas b)
    {
        var (depthA, depthB) = (a.Camera?.Depth ?? int.MaxValue, b.Camera?.Depth ?? int.MaxValue);
        if (depthA != depthB) return depthA < depthB;
        return a.Order != b.Order ? a.Order < b.Order : ComesBefore(a.SceneObject, b.SceneObject);
    }

    private static bool ComesBefore(SceneObject a, SceneObject b)
    {
        var (depthA, depthB) = (DepthOf(a), DepthOf(b));
        var isHigher = depthA < depthB;
        for (; depthA > depthB; depthA--) a = a.Parent!;
        for (; depthB > depthA; depthB--) b = b.Parent!;
        if (a == b) return isHigher;
        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        if (a.Parent == null) return false;
        foreach (var child in a.Parent.Children)
            if (child == a || child == b) return child == a;
        return false;
    }

    private static int DepthOf(SceneObject o)
    {
        var depth = 0;
        for (var above = o.Parent; above != null; above = above.Parent) depth++;
        return depth;
    }
}
