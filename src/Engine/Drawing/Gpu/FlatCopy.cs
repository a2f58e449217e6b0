using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>A flat picture's triangles on the graphics card.</summary>
internal sealed unsafe class FlatCopy
{
    private readonly uint _array, _vertices, _indices;
    private int _version = -1;

    public FlatCopy(Graphics owner)
    {
        Owner = owner;
        var gl = owner.Gl;
        (_array, _vertices, _indices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        Part(0, 2, VertexAttribPointerType.Float, 0);
        Part(1, 2, VertexAttribPointerType.Float, 8);
        Part(2, 4, VertexAttribPointerType.UnsignedByte, 16);
        Part(3, 4, VertexAttribPointerType.UnsignedByte, 20);
        Part(4, 1, VertexAttribPointerType.Float, 24);
    }

    ~FlatCopy()
    {
        var (array, vertices, indices) = (_array, _vertices, _indices);
        Owner.Discard(gl =>
        {
            gl.DeleteVertexArray(array);
            gl.DeleteBuffer(vertices);
            gl.DeleteBuffer(indices);
        });
    }

    public Graphics Owner { get; }

    public void Bind(FlatPicture picture)
    {
        var gl = Owner.Gl;
        gl.BindVertexArray(_array);
        if (_version == picture.Version) return;
        _version = picture.Version;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData<FlatVertex>(BufferTargetARB.ArrayBuffer, picture.Vertices.AsSpan(0, picture.VertexCount), BufferUsageARB.DynamicDraw);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, picture.Indices.AsSpan(0, picture.IndexCount), BufferUsageARB.DynamicDraw);
    }

    private void Part(uint place, int count, VertexAttribPointerType type, int offset)
    {
        Owner.Gl.EnableVertexAttribArray(place);
        Owner.Gl.VertexAttribPointer(place, count, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(FlatVertex), (void*)offset);
    }
}
