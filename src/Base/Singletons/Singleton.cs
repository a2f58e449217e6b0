namespace MAVRO.Base.Singletons;

/// <summary>A plain object that there is one of, made when it is first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance != null) return _instance;
            _instance = new();
            _instance.Initialize();
            return _instance;
        }
    }

    /// <summary>By now others find it already.</summary>
    protected abstract void Initialize();
}
