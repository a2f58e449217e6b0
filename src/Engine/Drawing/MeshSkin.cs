using System.Numerics;

namespace MAVRO.Engine.Drawing;

/// <summary>How bones move a mesh: up to four for each position.</summary>
/// <param name="BoneNames">What the indices mean. They are looked up in the rig by name, so that one outfit fits all who wear it.</param>
/// <param name="FromMesh">From the mesh to each bone at rest.</param>
/// <param name="Bones">Four indices a position.</param>
/// <param name="Weights">Four a position, 255 in all.</param>
public sealed record MeshSkin(string[] BoneNames, Matrix4x4[] FromMesh, byte[] Bones, byte[] Weights)
{
    /// <summary>How much of two positions hangs on the same bones, from 0 to 1.</summary>
    internal float Shared(int a, int b)
    {
        var shared = 0;
        for (var i = a * 4; i < a * 4 + 4; i++)
            for (var k = b * 4; k < b * 4 + 4; k++)
                if (Bones[i] == Bones[k]) shared += Math.Min(Weights[i], Weights[k]);
        return shared / 255f;
    }
}

/// <summary>A form that a mesh can take: the positions that move, and how far.</summary>
public sealed record MeshShape(string Name, int[] Indices, Vector3[] Moves, Vector3[] NormalMoves);
