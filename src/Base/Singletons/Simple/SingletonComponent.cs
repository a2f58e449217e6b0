namespace MAVRO.Base.Singletons.Simple;

/// <summary>A component that there is one of, once a scene has brought it: the first one stays, others lose their component. Asking for it makes none.</summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    private static T? _instance;

    public static T? Instance => _instance.OrNull();

    protected override void OnCreated()
    {
        if (_instance.IsAlive())
        {
            Destroy();
            return;
        }
        _instance = (T)this;
        SceneObject.SetParent(Stage.Current.Root);
        Initialize();
    }

    protected abstract void Initialize();
}
