namespace MAVRO.Base.Singletons.Simple;

/// <summary>The same for those whose work goes on elsewhere: they can see when it is time to stop.</summary>
public abstract class SingletonComponentAsync<T> : Component where T : SingletonComponentAsync<T>
{
    private static T? _instance;

    public static T? Instance => _instance.OrNull();
    protected static bool ShuttingDown { get; private set; }

    protected override void OnCreated()
    {
        if (_instance.IsAlive())
        {
            Destroy();
            return;
        }
        _instance = (T)this;
        SceneObject.SetParent(Stage.Current.Root);
    }

    protected override void OnQuit() => ShuttingDown = true;
    protected override void OnDestroyed() => ShuttingDown = true;
}
