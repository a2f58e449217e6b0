using System.Collections.Concurrent;
using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>A soft dark patch on the ground: it ties things to the street better than any cast shadow. It lies flat at the height of its object.</summary>
public sealed class GroundShadow : Renderer
{
    private const int Corners = 16, Rings = 4;
    private static readonly ConcurrentDictionary<(Vector2 Size, float Softness), Mesh> _patches = new(); // one stage a thread, in tests
    private static readonly Material _shade = new() { Name = "shade", Shader = "unlit", Queue = 2900, Color = new(0.32f, 0.22f, 0.48f, 0.55f) };

    /// <summary>Width and length of the part in full shade.</summary>
    [Authored] public Vector2 Size { get; set { field = value; Shape(); } } = new(3, 3);

    /// <summary>How far it fades out around that.</summary>
    [Authored] public float Softness { get; set { field = value; Shape(); } } = 2;

    protected internal override void OnCreated()
    {
        if (SharedMaterials.Count == 0) SharedMaterial = _shade;
        Shape();
        base.OnCreated();
    }

    private void Shape() => Mesh = _patches.GetOrAdd((Size, Softness), static patch => Make(patch.Size / 2, patch.Softness));

    /// <summary>Rings of a rounded rectangle, from full shade to none.</summary>
    private static Mesh Make(Vector2 half, float soft)
    {
        var (positions, colors, triangles) = (new List<Vector3> { Vector3.Zero }, new List<Color32> { new(255, 255, 255) }, new List<int>());
        for (var ring = 0; ring < Rings; ring++)
        {
            var out01 = ring / (Rings - 1f);
            for (var i = 0; i < Corners; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / Corners);
                var inner = new Vector2(MathF.Sign(cos) * Math.Max(half.X - soft * 0.4f, 0), MathF.Sign(sin) * Math.Max(half.Y - soft * 0.4f, 0));
                var at = inner + new Vector2(cos, sin) * (soft * (0.2f + 1.2f * out01));
                positions.Add(new(at.X, 0, at.Y));
                colors.Add(new(255, 255, 255, (byte)(255 * (1 - out01 * out01 * (3 - 2 * out01)))));
                var (a, b) = (1 + ring * Corners + i, 1 + ring * Corners + (i + 1) % Corners);
                if (ring == 0) triangles.AddRange([0, a, b]);
                else triangles.AddRange([a - Corners, a, b, a - Corners, b, b - Corners]);
            }
        }
        var mesh = new Mesh { Positions = [.. positions], Colors = [.. colors], Triangles = [[.. triangles]] };
        mesh.FindBounds();
        Gpu.FarMesh.Prepare(mesh);
        return mesh;
    }
}
