namespace MAVRO.App.Scenes;

/// <summary>The scenes of the game. Their content lies under <c>scenes/</c>, by name in lower case.</summary>
public enum Scene
{
    DummyScene = -100,

    /// <summary>The first one: it brings everything else up, behind the splash screen.</summary>
    Bootstrap = 0,

    /// <summary>Always there, once loaded: cameras, controls, sound.</summary>
    SharedScene = 1,
    TODO_TutorialRunner = 2,

    /// <summary>The main menu and every run.</summary>
    MainRunner = 3,
    AppUpdate = 501,
    ConsentFlow = 502,
}

public readonly struct SceneComparer : IEqualityComparer<Scene>
{
    public bool Equals(Scene a, Scene b) => a == b;
    public int GetHashCode(Scene scene) => (int)scene;
}
