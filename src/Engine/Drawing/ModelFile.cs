using System.Numerics;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Drawing.Gpu;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace MAVRO.Engine.Drawing;

/// <summary>A model file (.glb): itself its first mesh, so that <c>models/tram.glb</c> can be drawn at once. Other meshes, clips and the <c>skeleton</c> are its parts, as in <c>models/pellor.glb#mesh_head</c>.</summary>
public sealed class ModelFile : Mesh, IPartedAsset
{
    private readonly Dictionary<string, DataAsset> _parts = [];

    public IEnumerable<string> PartNames => _parts.Keys;
    public bool IsSubstitute { get; private init; }

    public DataAsset? Part(string name) => _parts.GetValueOrDefault(name);

    /// <summary>Lets content name models, and the bones of their skeletons.</summary>
    public static void Join(ContentLibrary content)
    {
        content.Importers[".glb"] = Read;
        content.Substitutes[".glb"] = static () => new ModelFile { IsSubstitute = true };
        content.Notations["Bones"] = new BoneNotation(content).Expand;
    }

    /// <exception cref="InvalidDataException">These bytes are no model.</exception>
    public static ModelFile Read(string name, byte[] bytes)
    {
        try { return Read(name, ModelRoot.ParseGLB(bytes, new ReadSettings { Validation = ValidationMode.Skip })); }
        catch (Exception e) { throw new InvalidDataException($"{name} is no model: {e.Message}", e); }
    }

    private static ModelFile Read(string name, ModelRoot root)
    {
        var file = new ModelFile { Name = name };
        var bones = ModelBones.Of(root);
        if (bones.Count > 0) file.Add("skeleton", new Skeleton([.. bones.Select(node => ModelSpace.BoneOf(node, bones))]));
        foreach (var node in root.LogicalNodes)
            if (node.Mesh is { } mesh && !file._parts.ContainsKey(mesh.Name)) file.Add(mesh.Name, ModelMesh.Read(mesh, node.Skin));
        foreach (var clip in root.LogicalAnimations) file.Add(clip.Name, ModelClip.Read(clip));
        if (file._parts.Values.OfType<Mesh>().FirstOrDefault() is { } first) file.Show(first);
        return file;
    }

    private void Add(string name, DataAsset part)
    {
        part.Name = name;
        _parts[name] = part;
        if (part is Mesh mesh) FarMesh.Prepare(mesh);
    }

    private void Show(Mesh mesh)
    {
        Positions = mesh.Positions;
        Normals = mesh.Normals;
        Uvs = mesh.Uvs;
        Colors = mesh.Colors;
        Triangles = mesh.Triangles;
        Skin = mesh.Skin;
        Shapes = mesh.Shapes;
        Bounds = mesh.Bounds;
        Far = mesh.Far;
    }
}

/// <summary>Model files are right-handed, the game is left-handed: z turns round, and with it the sense of every rotation.</summary>
internal static class ModelSpace
{
    public static Vector3 Point(Vector3 v) => new(v.X, v.Y, -v.Z);
    public static Quaternion Turn(Quaternion q) => new(-q.X, -q.Y, q.Z, q.W);

    public static Matrix4x4 Matrix(Matrix4x4 m)
    {
        (m.M13, m.M23, m.M43) = (-m.M13, -m.M23, -m.M43);
        (m.M31, m.M32, m.M34) = (-m.M31, -m.M32, -m.M34);
        return m;
    }

    public static Bone BoneOf(Node node, List<Node> all)
    {
        var pose = node.LocalTransform.GetDecomposed();
        return new(node.Name, node.VisualParent == null ? -1 : all.IndexOf(node.VisualParent), Point(pose.Translation), Turn(pose.Rotation), pose.Scale);
    }
}
