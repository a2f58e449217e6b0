using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>How the corners of meshes and their instances lie in memory. All meshes share it: some drivers lay out anew what has changed a few times, and compile every shader once more for that.</summary>
internal sealed unsafe class MeshLayout
{
    private const uint Corner = 6, All = 11;
    private readonly GL _gl;
    private readonly uint _array;

    public MeshLayout(GL gl)
    {
        (_gl, _array) = (gl, gl.GenVertexArray());
        gl.BindVertexArray(_array);
        for (var i = 0u; i < All; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribDivisor(i, i < Corner ? 0u : 1u);
        }
    }

    /// <summary>What is done with indices afterwards concerns these.</summary>
    public void BindIndices(uint indices)
    {
        _gl.BindVertexArray(_array);
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
    }

    /// <param name="first">Of the instances.</param>
    public void Bind(uint corners, uint indices, uint instances, int first)
    {
        BindIndices(indices);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        Part(0, 3, VertexAttribPointerType.Float, false, 0);
        Part(1, 4, VertexAttribPointerType.Byte, true, 12);
        Part(2, 2, VertexAttribPointerType.Float, false, 16);
        Part(3, 4, VertexAttribPointerType.UnsignedByte, true, 24);
        Part(4, 4, VertexAttribPointerType.UnsignedByte, false, 28);
        Part(5, 4, VertexAttribPointerType.UnsignedByte, true, 32);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        var start = first * sizeof(Instance);
        for (var i = 0u; i < All - Corner; i++) _gl.VertexAttribPointer(Corner + i, i < 4 ? 4 : 2, VertexAttribPointerType.Float, false, (uint)sizeof(Instance), (void*)(start + i * 16));
    }

    private void Part(uint place, int count, VertexAttribPointerType type, bool normalized, int offset) =>
        _gl.VertexAttribPointer(place, count, type, normalized, (uint)sizeof(MeshVertex), (void*)offset);
}
