namespace MAVRO.Base.Singletons;

/// <summary>Keeps the object it stands on through all scenes. The same object of a scene that is loaded again is one too many, and goes.</summary>
public sealed class SingletonInScenes : Component
{
    private static SingletonInScenes? _instance;

    protected override void OnCreated()
    {
        if (_instance.IsAlive())
        {
            SceneObject.Destroy();
            return;
        }
        _instance = this;
        SceneObject.SetParent(Stage.Current.Root);
    }

    protected override void OnDestroyed()
    {
        if (_instance == this) _instance = null;
    }
}
