/*
 * Copies layout settings and turns the corners of rectangles into flat areas in world, local or
 * screen space. The area methods take two opposite corners and pass them to Between, which drops
 * the depth. That describes a rectangle fully as long as it is not turned in the target space.
 */
using MAVRO.Engine.Drawing;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Layout;

namespace MAVRO.UI.Common;

/// <summary>Questions about where rectangles are. Corners: 0 lower left, 1 upper left, 2 upper right, 3 lower right.</summary>
public static class UIExtensions
{
    /// <summary>
    /// GetWorldRect and OnScreen overwrite this one array, so they are not for use from several
    /// threads at once. The areas they return hold copied numbers and outlive the next call.
    /// </summary>
    private static Vector3[] ObjectCornersHelper { get; } = new Vector3[4];

    public static void CopyLayout(this LayoutElement element, LayoutElement other)
    {
        element.IgnoreLayout = other.IgnoreLayout;
        (element.MinHeight, element.MinWidth) = (other.MinHeight, other.MinWidth);
        (element.PreferredHeight, element.PreferredWidth) = (other.PreferredHeight, other.PreferredWidth);
        (element.FlexibleHeight, element.FlexibleWidth) = (other.FlexibleHeight, other.FlexibleWidth);
        element.LayoutPriority = other.LayoutPriority;
    }

    public static Area GetWorldRect(this Rect rect)
    {
        rect.GetWorldCorners(ObjectCornersHelper);
        return Between(ObjectCornersHelper[0], ObjectCornersHelper[2]);
    }

    public static void GetWorldRectNoAlloc(this Rect rect, Vector3[] corners, ref Area area)
    {
        rect.GetWorldCorners(corners);
        area = Between(corners[0], corners[2]);
    }

    /// <summary>
    /// The corners pass through world space, so source and target need not be related in the
    /// hierarchy.
    /// </summary>
    public static void GetLocalRectRelativeTo(this Rect source, Transform target, Vector3[] corners, ref Area area)
    {
        source.GetWorldCorners(corners);
        area = Between(target.ToLocal(corners[0]), target.ToLocal(corners[2]));
    }

    /// <summary>Whether at least a pixel of a rectangle shows in a viewport, or in the window.</summary>
    public static bool IsInsideViewport(this Rect target, Camera camera, Rect? viewport)
    {
        // Without a viewport this needs SafeAreaProvider to have run, as the screen size is zero
        // until then.
        var view = viewport.IsAlive() ? OnScreen(viewport, camera) : new(Vector2.Zero, SafeAreaProvider.CurrentScreen);
        var seen = OnScreen(target, camera);
        // In a view from 0 to 1000, a target that begins at 999 still shows, and one that begins
        // at 999.5 does not.
        return seen.Min.X <= view.Max.X - 1 && seen.Min.Y <= view.Max.Y - 1 && seen.Max.X >= view.Min.X + 1 && seen.Max.Y >= view.Min.Y + 1;
    }

    private static Area OnScreen(Rect rect, Camera camera)
    {
        rect.GetWorldCorners(ObjectCornersHelper);
        return Between(camera.ToScreen(ObjectCornersHelper[0]), camera.ToScreen(ObjectCornersHelper[2]));
    }

    private static Area Between(Vector3 low, Vector3 high) => new(new(low.X, low.Y), new(high.X, high.Y));
}
