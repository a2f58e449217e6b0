namespace MAVRO.App.Scenes;

/// <summary>A scene that was asked for: first on its way, then standing on the stage.</summary>
public sealed class SceneHandle(Task<SceneObject> loading)
{
    public Task<SceneObject> Loading { get; } = loading;

    /// <summary>None until it has loaded.</summary>
    public SceneObject? Root => Loading.IsCompletedSuccessfully ? Loading.Result : null;
}
