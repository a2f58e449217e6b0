using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace MAVRO.Engine.Drawing.Gpu;

/// <summary>A corner of a mesh as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MeshVertex
{
    public Vector3 Position;
    public uint Normal;
    public Vector2 Uv;
    public Color32 Color;
    public uint Bones, Weights;

    public static uint Pack(Vector3 normal) => (byte)(sbyte)(normal.X * 127) | (uint)(byte)(sbyte)(normal.Y * 127) << 8 | (uint)(byte)(sbyte)(normal.Z * 127) << 16;
}

/// <summary>What differs between equal things drawn together.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    public Placement Placement;
    public Vector4 Color;
    public Vector2 TextureOffset;

    public Instance(in Placement placement, Material material)
    {
        (Placement, Color, TextureOffset) = (placement, new(material.Color.R, material.Color.G, material.Color.B, material.Color.A), material.TextureOffset);
        if (material.Displacement != 0) Placement.Advance(material.Displacement);
    }
}

/// <summary>A mesh's copy on the graphics card.</summary>
internal sealed unsafe class GpuMesh
{
    private readonly uint _vertices, _indices;
    private readonly List<(int First, int Count)> _parts = [];
    private MeshVertex[] _corners = [];
    private Mesh? _mesh;
    private int _version = -1, _formVersion = -1;
    private bool _isShort;

    public GpuMesh(Graphics owner)
    {
        Owner = owner;
        (_vertices, _indices) = (owner.Gl.GenBuffer(), owner.Gl.GenBuffer());
    }

    ~GpuMesh()
    {
        var (vertices, indices) = (_vertices, _indices);
        Owner.Discard(gl =>
        {
            gl.DeleteBuffer(vertices);
            gl.DeleteBuffer(indices);
        });
    }

    public Graphics Owner { get; }

    public void Refresh(Mesh mesh)
    {
        if (_mesh == mesh && _version == mesh.Version) return; // a renderer's own copy may turn to another mesh
        var usage = _mesh != null || mesh.Shapes.Length > 0 ? BufferUsageARB.DynamicDraw : BufferUsageARB.StaticDraw; // what changed once, or takes other forms, will again
        (_mesh, _version, _formVersion) = (mesh, mesh.Version, -1);
        if (mesh.IsLetGo) mesh.Restore!();
        Span<MeshVertex> corners;
        if (mesh.Shapes.Length == 0) corners = Owner.Corners(mesh.Positions.Length);
        else corners = _corners = new MeshVertex[mesh.Positions.Length]; // needed again for another form
        Fill(mesh, corners);
        var gl = Owner.Gl;
        Owner.Layout.BindIndices(_indices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, corners, usage);

        _parts.Clear();
        var count = 0;
        foreach (var part in mesh.Triangles)
        {
            _parts.Add((count, part.Length));
            count += part.Length;
        }
        _isShort = corners.Length <= ushort.MaxValue;
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(count * (_isShort ? 2 : 4)), null, usage);
        for (var i = 0; i < _parts.Count; i++) Send(mesh.Triangles[i], _parts[i].First);
        mesh.LetGo();
    }

    /// <summary>Gives this copy, which belongs to one renderer, the form of its weights.</summary>
    public void Form(Mesh mesh, ReadOnlySpan<float> weights, int version)
    {
        Refresh(mesh);
        if (_formVersion == version) return;
        _formVersion = version;
        foreach (var shape in mesh.Shapes)
            foreach (var i in shape.Indices) (_corners[i].Position, _corners[i].Normal) = (mesh.Positions[i], MeshVertex.Pack(mesh.Normals[i]));
        for (var s = 0; s < weights.Length; s++)
        {
            if (weights[s] == 0) continue;
            var shape = mesh.Shapes[s];
            for (var k = 0; k < shape.Indices.Length; k++) _corners[shape.Indices[k]].Position += shape.Moves[k] * weights[s];
        }
        Owner.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        Owner.Gl.BufferSubData<MeshVertex>(BufferTargetARB.ArrayBuffer, 0, _corners);
    }

    /// <param name="instances">The buffer that holds them, and where they begin.</param>
    public void Draw(int part, uint instances, int first, int count)
    {
        var (type, size) = Bind(instances, first);
        Owner.Draw(_parts[part].Count, type, _parts[part].First * size, count);
    }

    /// <summary>Some patches of one instance.</summary>
    public void Draw(int part, uint instances, int instance, List<Patch> patches)
    {
        if (patches.Count == 0) return;
        var (type, size) = Bind(instances, instance);
        Span<uint> counts = stackalloc uint[patches.Count];
        Span<nint> offsets = stackalloc nint[patches.Count];
        var (last, end) = (-1, -1);
        foreach (var patch in patches)
        {
            if (patch.First != end) offsets[++last] = (_parts[part].First + patch.First) * size;
            counts[last] += (uint)patch.Count;
            end = patch.First + patch.Count;
        }
        Owner.Draw(counts[..(last + 1)], type, offsets);
    }

    private (DrawElementsType Type, int Size) Bind(uint instances, int first)
    {
        Owner.Layout.Bind(_vertices, _indices, instances, first);
        return _isShort ? (DrawElementsType.UnsignedShort, 2) : (DrawElementsType.UnsignedInt, 4);
    }

    private void Send(int[] triangles, int first)
    {
        if (!_isShort)
        {
            Owner.Gl.BufferSubData<int>(BufferTargetARB.ElementArrayBuffer, first * 4, triangles);
            return;
        }
        var indices = Owner.Indices(triangles.Length);
        for (var i = 0; i < indices.Length; i++) indices[i] = (ushort)triangles[i];
        Owner.Gl.BufferSubData<ushort>(BufferTargetARB.ElementArrayBuffer, first * 2, indices);
    }

    private static void Fill(Mesh mesh, Span<MeshVertex> corners)
    {
        var skin = mesh.Skin;
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = new()
            {
                Position = mesh.Positions[i],
                Normal = MeshVertex.Pack(i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY),
                Uv = i < mesh.Uvs.Length ? mesh.Uvs[i] : default,
                Color = i < mesh.Colors.Length ? mesh.Colors[i] : new(255, 255, 255),
                Bones = skin == null ? 0 : BitConverter.ToUInt32(skin.Bones, i * 4),
                Weights = skin == null ? 0 : BitConverter.ToUInt32(skin.Weights, i * 4),
            };
        }
    }
}
