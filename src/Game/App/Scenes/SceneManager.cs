namespace MAVRO.App.Scenes;

/// <summary>Loads scenes and travels between them.</summary>
public class SceneManager;
