using MAVRO.App.Scenes;

namespace MAVRO.App.State;

/// <summary>The base of all states. Take the scene's systems in <see cref="OnInitSystems"/>, which runs at every entry: a travel replaces them.</summary>
public abstract class StateMachineState<T> where T : StateMachineVariablesContainer
{
    private readonly List<StateExtension> _stateExtensions = [];
    private SystemProvider _systemProvider = null!;
    protected T _variables = null!;

    public virtual void SetupVariables() { }
    protected virtual void OnStateUpdate() { }
    protected virtual void OnExitState() { }
    protected virtual void OnInitSystems() { }
    protected virtual void OnEnterState() { }

    public virtual void Destroy()
    {
        foreach (var extension in _stateExtensions) extension.Destroy();
        _stateExtensions.Clear();
    }

    public void InternalSetup(T variables)
    {
        (_variables, _systemProvider) = (variables, SystemProvider.Instance);
        SetupVariables();
    }

    /// <summary>An extension that is added during the entry isn't called for it.</summary>
    public void EnterState()
    {
        var count = _stateExtensions.Count;
        for (var i = 0; i < count; i++) _stateExtensions[i].EnterState();
        OnInitSystems();
        OnEnterState();
        for (var i = 0; i < count; i++) _stateExtensions[i].PostEnterState();
    }

    public void StateUpdate()
    {
        var count = _stateExtensions.Count;
        for (var i = 0; i < count; i++) _stateExtensions[i].UpdateState();
        OnStateUpdate();
    }

    public void ExitState()
    {
        var count = _stateExtensions.Count;
        for (var i = 0; i < count; i++) _stateExtensions[i].ExitState();
        OnExitState();
    }

    public void AddExtension(StateExtension extension) => _stateExtensions.Add(extension);

    public void RemoveExtension(StateExtension extension, bool destroy)
    {
        _stateExtensions.Remove(extension);
        if (destroy) extension.Destroy();
    }

    /// <summary>States run only while their scene is there, so a missing system is a broken promise.</summary>
    protected TSystem GetSystem<TSystem>() where TSystem : class =>
        _systemProvider.GetSystem<TSystem>() ?? throw new InvalidOperationException($"{GetType().Name} needs a {typeof(TSystem).Name}, but the scene has none.");
}
