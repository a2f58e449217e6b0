using System.Numerics;
using SharpGLTF.Schema2;
using GltfMesh = SharpGLTF.Schema2.Mesh;

namespace MAVRO.Engine.Drawing;

/// <summary>Reads a mesh of a model file. Each of its primitives becomes a list of triangles with a material of its own.</summary>
internal static class ModelMesh
{
    public static Mesh Read(GltfMesh from, Skin? skin)
    {
        var parts = from.Primitives.ToList();
        var starts = new int[parts.Count + 1];
        for (var i = 0; i < parts.Count; i++) starts[i + 1] = starts[i] + parts[i].GetVertexAccessor("POSITION").Count;
        var count = starts[^1];

        var mesh = new Mesh
        {
            Positions = Join(parts, "POSITION", a => a.AsVector3Array(), Vector3.Zero, ModelSpace.Point),
            Normals = Join(parts, "NORMAL", a => a.AsVector3Array(), Vector3.UnitY, ModelSpace.Point),
            Uvs = Join(parts, "TEXCOORD_0", a => a.AsVector2Array(), Vector2.Zero, uv => uv),
            Colors = Join(parts, "COLOR_0", a => a.AsColorArray(1), Vector4.One, c => (Color32)new Color(c.X, c.Y, c.Z, c.W)),
            Triangles = [.. parts.Select((part, i) => Triangles(part, starts[i], starts[i + 1]))],
            Shapes = Shapes(from, parts, starts),
        };
        if (skin != null) mesh.Skin = Skin(parts, skin, count);
        mesh.FindBounds();
        return mesh;
    }

    private static int[] Triangles(MeshPrimitive part, int start, int end)
    {
        int[] corners = [.. part.GetIndices().Select(index => (int)index + start)];
        if (corners.Length % 3 != 0 || Array.Exists(corners, corner => corner < start || corner >= end)) throw new InvalidDataException("its triangles have corners that don't exist");
        return corners;
    }

    private static TTo[] Join<TFrom, TTo>(List<MeshPrimitive> parts, string attribute, Func<Accessor, IReadOnlyList<TFrom>> read, TFrom missing, Func<TFrom, TTo> convert) =>
        [.. parts
            .SelectMany(part => part.GetVertexAccessor(attribute) is { } accessor
                ? read(accessor)
                : Enumerable.Repeat(missing, part.GetVertexAccessor("POSITION").Count))
            .Select(convert)];

    private static MeshSkin Skin(List<MeshPrimitive> parts, Skin skin, int count)
    {
        var bones = Join(parts, "JOINTS_0", a => a.AsVector4Array(), Vector4.Zero, v => v);
        var weights = Join(parts, "WEIGHTS_0", a => a.AsVector4Array(), Vector4.UnitX, v => v);
        var (boneBytes, weightBytes) = (new byte[count * 4], new byte[count * 4]);
        for (var i = 0; i < count; i++)
        {
            for (var k = 0; k < 4; k++)
                (boneBytes[i * 4 + k], weightBytes[i * 4 + k]) = ((byte)bones[i][k], (byte)MathF.Round(weights[i][k] * 255));
        }
        return new([.. skin.Joints.Select(joint => joint.Name)], [.. skin.InverseBindMatrices.Select(ModelSpace.Matrix)], boneBytes, weightBytes);
    }

    private static MeshShape[] Shapes(GltfMesh mesh, List<MeshPrimitive> parts, int[] starts)
    {
        var names = mesh.Extras?["targetNames"]?.AsArray().Select(name => (string?)name).ToArray() ?? [];
        var shapes = new MeshShape[parts.Count == 0 ? 0 : parts.Max(part => part.MorphTargetsCount)];
        for (var s = 0; s < shapes.Length; s++)
        {
            var (indices, moves, normalMoves) = (new List<int>(), new List<Vector3>(), new List<Vector3>());
            for (var p = 0; p < parts.Count; p++)
            {
                if (s >= parts[p].MorphTargetsCount) continue;
                var target = parts[p].GetMorphTargetAccessors(s);
                var positions = target["POSITION"].AsVector3Array();
                var normals = target.GetValueOrDefault("NORMAL")?.AsVector3Array();
                for (var i = 0; i < positions.Count; i++)
                {
                    var (move, normal) = (positions[i], normals?[i] ?? Vector3.Zero);
                    if (move == default && normal == default) continue;
                    indices.Add(i + starts[p]);
                    moves.Add(ModelSpace.Point(move));
                    normalMoves.Add(ModelSpace.Point(normal));
                }
            }
            shapes[s] = new(names.ElementAtOrDefault(s) ?? $"shape{s}", [.. indices], [.. moves], [.. normalMoves]);
        }
        return shapes;
    }
}
