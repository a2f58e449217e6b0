/*
 * Puts an object and everything below it on one layer, calling itself for each child.
 */
namespace MAVRO.Base.Geometry;

public static class LayerExtensions
{
    public static void SetLayerRecursively(this SceneObject sceneObject, LayerId layer)
    {
        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Children) child.SetLayerRecursively(layer);
    }
}
