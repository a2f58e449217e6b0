namespace MAVRO.Engine.Drawing;

/// <summary>A model drawn into a texture of its own, for cards and lists. Many may stand at the same spot before the same camera: each picture shows only its subject.</summary>
/// <param name="Camera">Lends its place and lens, not the shape of its picture. Draws only while enabled.</param>
/// <param name="Subject">Shown with all active objects below it, on whatever layers.</param>
/// <param name="Aspect">Width by height of the place where it will be seen, whatever the shape of the texture.</param>
public sealed record ModelPicture(Camera Camera, SceneObject Subject, RenderTexture Target, float Aspect);
