namespace MAVRO.Engine.Animation;

/// <summary>Something with blend shapes, which a clip moves by name: <c>mesh_head.Shapes.blink</c>.</summary>
public interface IShaped
{
    /// <summary>-1 if there is none of this name.</summary>
    int ShapeIndex(string name);

    float GetShape(int index);

    /// <summary>1 is the full shape.</summary>
    void SetShape(int index, float weight);
}
