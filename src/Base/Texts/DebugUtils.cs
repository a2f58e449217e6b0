using System.Text;

namespace MAVRO.Base.Texts;

public delegate void LineDrawFunc(Vector3 from, Vector3 to);

/// <summary>Shows what is there, to those who look for a fault.</summary>
public static class DebugUtils
{
    /// <summary>An object below all that it stands under, one a line.</summary>
    public static string FormattedTransformHierarchyString(SceneObject sceneObject)
    {
        var way = new List<SceneObject>();
        for (var o = sceneObject; o != null; o = o.Parent) way.Insert(0, o);
        var text = new StringBuilder();
        for (var i = 0; i < way.Count; i++) text.Append(' ', i).Append(way[i].Name).Append('\n');
        return text.ToString();
    }

    /// <summary>Draws a curve as one line less than there are segments.</summary>
    public static void DrawFunction(Func<float, Vector3> curve, float tmin, float tmax, int segments, LineDrawFunc draw)
    {
        if (segments <= 1) return;
        var from = curve(tmin);
        for (var k = 1; k < segments; k++)
        {
            var to = curve(tmin + (tmax - tmin) * k / (segments - 1));
            draw(from, to);
            from = to;
        }
    }
}
