using System.Diagnostics.CodeAnalysis;

namespace MAVRO.UI.Navigation;

/// <summary>A wish to see a view, with all that its screen needs. It stays with the view while that is in the history.</summary>
public class NavigationContext(string viewConfigId)
{
    private readonly Dictionary<Type, StateInfo> _storage = [];

    public NavigationContext(ViewConfig viewConfig) : this(viewConfig.Name) => ViewConfig = viewConfig;

    /// <summary>None until it has been loaded.</summary>
    public ViewConfig? ViewConfig { get; set; }
    public string ViewConfigId => viewConfigId;

    /// <summary>Whether the view adds its own state infos where the caller gave none.</summary>
    public bool ShouldApplyDefaults { get; private set; }

    /// <summary>It had to be loaded: the player sees that something is coming until it starts.</summary>
    internal bool HoldsOverlay { get; set; }

    public static NavigationContext Build(string viewConfigId, StateInfo? stateInfo) => new NavigationContext(viewConfigId).With(stateInfo);
    public static NavigationContext Build(ViewConfig viewConfig, StateInfo? stateInfo) => new NavigationContext(viewConfig).With(stateInfo);

    public void ApplyDefaults() => ShouldApplyDefaults = true;

    /// <summary>Found under its own class only, not under a base.</summary>
    public void Set(StateInfo stateInfo) => _storage[stateInfo.GetType()] = stateInfo;

    /// <summary>Found under the class named here.</summary>
    public void Set<T>(T stateInfo) where T : StateInfo => _storage[typeof(T)] = stateInfo;

    /// <summary>Throws if there is none.</summary>
    public T? Get<T>() where T : StateInfo => _storage[typeof(T)] as T;

    public bool TryGet<T>([MaybeNullWhen(false)] out T stateInfo) where T : StateInfo
    {
        stateInfo = null;
        if (!_storage.TryGetValue(typeof(T), out var stored)) return false;
        stateInfo = (stored as T)!;
        return true;
    }

    public void ApplyDefaultContextsFrom(ViewConfig? viewConfig)
    {
        foreach (var context in viewConfig?.DefaultContexts ?? [])
        {
            var stateInfo = context.GetStateInfo();
            _storage.TryAdd(stateInfo.GetType(), stateInfo);
        }
    }

    private NavigationContext With(StateInfo? stateInfo)
    {
        ApplyDefaults();
        if (stateInfo != null) Set(stateInfo);
        return this;
    }
}

/// <summary>In the queue: a step back.</summary>
public sealed class GoBackNavigationContext() : NavigationContext("");

/// <summary>Gives a view a state info of its own.</summary>
public abstract class DefaultNavigationContextBase : DataAsset
{
    public abstract StateInfo GetStateInfo();
}

/// <summary>Opens a view on one of its tabs.</summary>
public class TabbedNavigationContext : DefaultNavigationContextBase
{
    [Authored] private int _tabIndex;

    public override StateInfo GetStateInfo() => new TabbedSliceStateInfo { SelectedIndex = _tabIndex };
}
