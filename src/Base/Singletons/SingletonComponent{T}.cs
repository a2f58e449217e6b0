/*
 * Gives each class T one shared component, reached through Instance. When none is alive, the
 * getter calls Make, which either invokes Construct or copies the template named by the attribute.
 * BaseInitialization, called from the getter and from OnCreated alike, puts the object under the
 * stage root, claims _instance and calls SubclassInitialize. If another living component already
 * holds _instance, DestroyNewMeOrOldInstance decides which of the two stays.
 */
using System.Reflection;
using MAVRO.Base.Reflection;

namespace MAVRO.Base.Singletons;

/// <summary>A component that there is one of, made when it is first asked for: <c>class WorkerQueue : SingletonComponent&lt;WorkerQueue&gt;</c>. It outlives all scenes.</summary>
public abstract class SingletonComponent<T> : SingletonComponent where T : SingletonComponent<T>, new()
{
    /// <summary>
    /// FlattenHierarchy lets the lookup on T reach the inherited static method. If T declares its
    /// own Construct with the same signature, that one is found instead, which is how a class
    /// changes the way it is made.
    /// </summary>
    private static readonly MethodInfo _construct =
        ReflectionWrapper.GetMethod(typeof(T), nameof(Construct), BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy)!;

    private static TemplatePathAttribute? _attribute;
    private static T? _instance;
    private bool _isInitialized, _isSingletonInitializing;

    public static T? Instance
    {
        get
        {
            if (!_instance.IsAlive())
            {
                if (!Make()) return null;
                _instance!.IsSavedInHierarchy = false;
            }
            return _instance!.BaseInitialization();
        }
        // Null empties the slot without telling the manager, and the current value again changes
        // nothing. A different component is refused while the current one is alive, and registered
        // otherwise.
        protected set
        {
            if (value != null && value == _instance) return;
            if (value != null && _instance.IsAlive()) throw new VantorException($"Attempting to set the {typeof(T).Name}.Instance it has already been set.");
            _instance = value;
            if (value != null) SingletonComponentManager.Instance.RegisterSingleton(value);
        }
    }

    /// <summary>Whether there is one. Asking makes none.</summary>
    public static bool IsInstantiated => _instance.IsAlive();
    public static bool HasTemplatePathAttribute => GetTemplatePathAttribute != null;
    /// <summary>
    /// Read by reflection on each access. An attribute on a base class counts as well.
    /// </summary>
    public static TemplatePathAttribute? GetTemplatePathAttribute => typeof(T).GetCustomAttribute<TemplatePathAttribute>();

    public virtual bool IsInitialized => _isInitialized;

    public static T? Instantiate() => Instance;

    public static T? InstantiateFromPath(string path) => InstantiateObjectFromPath(path)?.GetBelow<T>(inactive: true);

    public override SingletonComponent? GetInstance() => Instance;

    /// <summary>The newer one stays, unless only the older one belongs to a scene.</summary>
    public void DestroyNewMeOrOldInstance(SingletonComponent newMe, SingletonComponent oldInstance)
    {
        var manager = SingletonComponentManager.Instance;
        if (oldInstance.IsSavedInHierarchy && !newMe.IsSavedInHierarchy)
        {
            manager.UnregisterAndDestroySingleton(newMe);
            return;
        }
        manager.UnregisterAndDestroySingleton(oldInstance);
        // Emptied first because the setter throws while the slot holds a living component, so the
        // swap does not depend on how soon the old one counts as dead.
        Instance = null;
        Instance = newMe as T;
    }

    public override bool Equals(object? other) => other is T { IsDestroyed: false } singleton && singleton.IsAlive() && singleton.ID == ID;
    public override int GetHashCode() => ID.GetHashCode();

    public override string ToString() => !this.IsAlive() || IsDestroyed
        ? $"[{GetType().Name} (IsDestroyed={IsDestroyed})]"
        : _attribute == null
            ? $"[{GetType().Name} (ID={ID}, IsSavedInHierarchy={IsSavedInHierarchy})]"
            : $"[{GetType().Name} (ID={ID}, IsSavedInHierarchy={IsSavedInHierarchy}, Path={_attribute.Path})]";

    /// <summary>Makes one on an object of its own. A class that is made another way hides this method with its own.</summary>
    protected static T Construct(Type type) => new SceneObject(type.Name, Stage.Current.Root).Add<T>();

    protected T? BaseInitialization()
    {
        // The first flag stops re-entry: if SubclassInitialize reads Instance, the getter comes
        // back here and gets _instance at once. IsInitialized stops a second run, as when the
        // getter follows OnCreated. The result is whoever holds the slot, not necessarily this
        // component.
        if (_isSingletonInitializing || IsInitialized) return _instance;
        _isSingletonInitializing = true;
        Initialization();
        SubclassInitialize();
        _isSingletonInitializing = false;
        return _instance;
    }

    protected virtual void SubclassInitialize() { }

    protected override void OnCreated() => BaseInitialization();

    /// <summary>
    /// The static _instance keeps its reference. The IsAlive checks are what make a dead component
    /// count as absent, so that the next read of Instance makes another.
    /// </summary>
    protected override void OnDestroyed()
    {
        IsDestroyed = true;
        SingletonComponentManager.Instance.UnregisterSingleton(this);
    }

    private static bool Make()
    {
        _attribute = GetTemplatePathAttribute;
        if (_attribute == null)
        {
            // DoNotWrapExceptions lets an exception from Construct reach the reader of Instance as
            // it is, not inside a TargetInvocationException.
            Instance = _construct.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [typeof(T)], null) as T;
            if (!_instance.IsAlive()) Log.Error($"Singleton<{typeof(T)}>.Instance - invoked Construct but didn't return a {typeof(T)}");
        }
        else if (InstantiateObjectFromPath(_attribute.Path) == null)
            Log.Error($"Singleton<{typeof(T)}>.Instance - Template not found: '{typeof(T)}' looking for '{_attribute.Path}'");
        else if (!_instance.IsAlive())
            Log.Error($"Singleton<{typeof(T)}>.Instance - Instantiated template '{_attribute.Path}' but didn't get any '{typeof(T)}'");
        // The template branch never assigns _instance itself. It relies on the copy's OnCreated to
        // claim the slot, so only this check tells whether that happened.
        return _instance.IsAlive();
    }

    private void Initialization()
    {
        _isInitialized = true;
        SceneObject.SetParent(Stage.Current.Root);
        if (_instance.IsAlive() && _instance != this)
        {
            DestroyNewMeOrOldInstance(this, _instance);
            return;
        }
        // A first component takes the slot directly, past the Instance setter, and so is not
        // registered here. A newcomer that replaces another goes through the setter and is.
        _instance = (T)this;
        IsSavedInHierarchy = false;
    }
}
