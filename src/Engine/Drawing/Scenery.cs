namespace MAVRO.Engine.Drawing;

/// <summary>All that a stage shows: who wants to be seen enters here, and the renderer walks it each frame. Without a window nobody does.</summary>
public sealed class Scenery : StagePart
{
    internal List<Camera> Cameras { get; } = [];
    internal List<FlatPicture> Pictures { get; } = [];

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

    protected internal override void Attach(Stage stage) { }
}
