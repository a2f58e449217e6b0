using MAVRO.Engine.Drawing;

namespace MAVRO.Screens.ItemVisuals;

/// <summary>Shows a model of the game within a picture of the UI.</summary>
public interface IContentRenderImage
{
    /// <param name="modelRoot">What models stand on before that camera.</param>
    void SetRenderElements(Camera renderCamera, SceneObject modelRoot);
}
