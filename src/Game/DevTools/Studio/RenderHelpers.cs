/*
 * Draws the meshes below a template as if it stood at some origin, leaving the template itself
 * untouched. RenderTemplate goes through its plain and skinned renderers, RenderMeshInTemplate
 * works out one matrix for each, and RenderMesh hands each part with its material to the scenery.
 * Nothing is kept between calls, so whoever wants to see it longer calls again every frame.
 */
using MAVRO.Engine.Drawing;

namespace MAVRO.DevTools.Studio;

/// <summary>Draws a template somewhere without making an object of it, for one frame. What has bones stands in its resting pose.</summary>
public static class RenderHelpers
{
    public static void RenderTemplate(SceneObject? template, Transform origin) => RenderTemplate(null, template, origin, Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <param name="camera">None: all of them.</param>
    /// <param name="offset">From the origin, in its own space.</param>
    /// <param name="rotation">About where it then stands, in the world.</param>
    public static void RenderTemplate(Camera? camera, SceneObject? template, Transform origin, Vector3 offset, Quaternion rotation, Vector3 scale)
    {
        if (template == null) return;
        foreach (var renderer in template.GetAllBelow<MeshRenderer>(inactive: true))
            RenderMeshInTemplate(camera, renderer, template, origin, offset, rotation, scale);
        foreach (var renderer in template.GetAllBelow<SkinnedRenderer>(inactive: true))
            RenderMeshInTemplate(camera, renderer, template, origin, offset, rotation, scale);
    }

    public static void RenderMeshInTemplate(Camera? camera, Renderer renderer, SceneObject template, Transform origin, Vector3 offset = default) =>
        RenderMeshInTemplate(camera, renderer, template, origin, offset, Quaternion.Identity);

    public static void RenderMeshInTemplate(Camera? camera, Renderer renderer, SceneObject template, Transform origin, Vector3 offset, Quaternion rotation) =>
        RenderMeshInTemplate(camera, renderer, template, origin, offset, rotation, Vector3.One);

    public static void RenderMeshInTemplate(
        Camera? camera, Renderer renderer, SceneObject template, Transform origin, Vector3 worldOffset, Quaternion worldRotation, Vector3 scale)
    {
        var pivot = origin.Position + worldOffset;
        // Undoes the template's own place, so only where a mesh lies within the template counts.
        Matrix4x4.Invert(ToWorld(template.Transform), out var toTemplate);
        // Read from left to right: world, template, scale, offset, origin. With the template at x
        // 10, a mesh at 12, scale 2, offset 1 and an unturned origin at 100, the mesh goes 12, 2,
        // 4, 5, 105.
        var placed = ToWorld(renderer.Transform) * toTemplate * Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(worldOffset) * ToWorld(origin);
        // Moves the pivot to zero, turns, and moves back, so a point on the pivot stays put. Half
        // a turn about Y round 101 takes 105 to 97.
        var turned = Matrix4x4.CreateTranslation(-pivot) * Matrix4x4.CreateFromQuaternion(worldRotation) * Matrix4x4.CreateTranslation(pivot);
        RenderMesh(camera, renderer, placed * turned);
    }

    public static void RenderMesh(Camera? camera, Renderer renderer, in Matrix4x4 matrix)
    {
        if (GetMesh(renderer) is not { } mesh || renderer.SharedMaterial == null) return;
        // The shorter list decides: three parts with two materials draw parts 0 and 1.
        for (var part = 0; part < Math.Min(mesh.Triangles.Length, renderer.SharedMaterials.Count); part++)
            Stage.Current.Part<Scenery>().DrawOnce(mesh, part, matrix, renderer.SharedMaterials[part], renderer.SceneObject.Layer, camera);
    }

    /// <summary>
    /// Other kinds of renderer give null, which RenderMesh takes as nothing to draw.
    /// </summary>
    public static Mesh? GetMesh(Renderer renderer) => renderer is MeshRenderer or SkinnedRenderer ? renderer.Mesh : null;

    /// <summary>
    /// Scale must come first and position last, or the position would be scaled and turned, too.
    /// </summary>
    private static Matrix4x4 ToWorld(Transform transform) =>
        Matrix4x4.CreateScale(transform.Scale) * Matrix4x4.CreateFromQuaternion(transform.Rotation) * Matrix4x4.CreateTranslation(transform.Position);
}

/// <summary>Holds what a test of materials needs, so that content can name it.</summary>
public sealed class MaterialPermutationTester : Component
{
    [Authored] private string _shader = "world";
    [Authored] private Texture? _texture;
}
