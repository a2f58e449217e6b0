using System.Numerics;
using MAVRO.Engine.Drawing.Effects;

namespace MAVRO.Engine.Drawing;

/// <summary>All that a stage shows: who wants to be seen enters here, and the renderer walks it each frame. Without a window nobody does.</summary>
public sealed class Scenery : StagePart
{
    /// <summary>The graphics driver was reset. Everything comes back by itself but what was drawn once into a <see cref="RenderTexture"/>: draw it again.</summary>
    public ListenerList<Action> PicturesLost { get; } = new();

    internal List<Camera> Cameras { get; } = [];
    internal List<FlatPicture> Pictures { get; } = [];
    internal List<Renderer> Renderers { get; } = new(8192);
    internal List<SunShadow> SunShadows { get; } = [];
    internal List<FacingRenderer> Facing { get; } = new(256);
    internal List<ModelPicture> Models { get; } = [];
    internal List<PassingMesh> Passing { get; } = [];

    /// <summary>Meshes of objects that were made ahead of need. A window takes them over one by one, before anybody waits for them.</summary>
    internal Queue<Mesh> Expected { get; } = new(1024);

    /// <summary>What shows the world of the game, of several the one drawn first.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in Cameras)
                if (camera.IsMain && (main == null || camera.Depth < main.Depth)) main = camera;
            return main;
        }
    }

    public void Add(FlatPicture picture) => Pictures.Add(picture);
    public void Remove(FlatPicture picture) => Pictures.Remove(picture);

    /// <summary>Drawn each frame until removed.</summary>
    public void Add(ModelPicture model) => Models.Add(model);
    public void Remove(ModelPicture model) => Models.Remove(model);

    /// <summary>Shows one of the triangle lists of a mesh in this frame only, and without any object. What has bones is drawn at rest.</summary>
    /// <param name="camera">None: every camera that shows the layer.</param>
    public void DrawOnce(Mesh mesh, int part, in Matrix4x4 place, Material material, LayerId layer, Camera? camera = null) => Passing.Add(new(mesh, part, place, material, layer, camera));

    /// <summary>A mesh that a renderer will be given later: it goes to the graphics card before.</summary>
    public void Expect(Mesh? mesh)
    {
        if (mesh is null or { IsExpected: true }) return;
        mesh.IsExpected = true;
        Expected.Enqueue(mesh);
    }

    internal void TellPicturesLost() => PicturesLost.Raise();

    internal void Add(Renderer renderer)
    {
        renderer.Place = Renderers.Count;
        Renderers.Add(renderer);
    }

    /// <summary>The last one takes its place: nobody relies on their order, and there may be thousands.</summary>
    internal void Remove(Renderer renderer)
    {
        var last = Renderers[^1];
        (Renderers[renderer.Place], last.Place) = (last, renderer.Place);
        Renderers.RemoveAt(Renderers.Count - 1);
    }

    protected internal override void Attach(Stage stage) => stage.Join(FrameStep.Input, Passing.Clear);

    protected internal override void ShiftWorld(Vector3 by)
    {
        foreach (var effect in Facing) effect.Shift(by);
    }
}

/// <summary>What <see cref="Scenery.DrawOnce"/> was asked for.</summary>
internal readonly record struct PassingMesh(Mesh Mesh, int Part, Matrix4x4 Place, Material Material, LayerId Layer, Camera? Camera);
