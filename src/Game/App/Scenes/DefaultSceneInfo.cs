namespace MAVRO.App.Scenes;

/// <summary>The base of everything a scene can be started with.</summary>
public abstract class DefaultSceneInfo;
