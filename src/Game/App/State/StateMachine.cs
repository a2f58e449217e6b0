using MAVRO.Events;

namespace MAVRO.App.State;

/// <summary>
/// Moves between states as events of the bus are dispatched.
/// In each frame the current state is updated, then as many transitions follow as events were counted.
/// An event stays counted until a state that has a connection on it is left.
/// </summary>
public abstract class StateMachine<TEnumType, TStateType, TVariables, TComparer> : Component, IStateMachine
    where TEnumType : struct, Enum
    where TStateType : StateMachineState<TVariables>
    where TVariables : StateMachineVariablesContainer
    where TComparer : struct, IEqualityComparer<TEnumType>
{
    private readonly Dictionary<TEnumType, TStateType> _stateMap = new(20, new TComparer());
    private readonly Dictionary<TEnumType, List<StateMachineConnection<TEnumType>>> _connections = new(30, new TComparer());
    private readonly TComparer _comparer;

    [Authored] protected TEnumType _startState;

    /// <summary>Stands for "stay where you are": no connection may lead to it.</summary>
    [Authored] private TEnumType _noChangeState;
    [Authored] protected StateMachineEventContainer _eventContainer;
    [Authored] protected TVariables _variablesContainer;
    private TStateType? _currentState;
    private TEnumType _currentStateType;

    public TEnumType CurrentStateType => _currentStateType;

    protected abstract void AddStates();

    /// <summary>What was counted before such a state has nothing to do with what comes after it.</summary>
    protected virtual bool IsFreshStart(TEnumType state) => false;

    protected override void OnCreated()
    {
        AddStates();
        EventProvider.OnStateMachineInitialized.DispatchEvent(this);
    }

    protected override void OnStarted()
    {
        _currentStateType = _startState;
        _currentState = _stateMap[_startState];
        _currentState.EnterState();
    }

    protected override void OnUpdate()
    {
        _currentState?.StateUpdate();
        for (var next = GetNextRequestedType(); !_comparer.Equals(next, _noChangeState); next = GetNextRequestedType()) ChangeTo(next);
    }

    protected override void OnDestroyed()
    {
        foreach (var state in _stateMap.Values) state.Destroy();
        _stateMap.Clear();
        _connections.Clear();
    }

    public void AddState<T>(TEnumType type) where T : TStateType, new()
    {
        var state = new T();
        state.InternalSetup(_variablesContainer);
        _stateMap[type] = state;
    }

    /// <summary>Connections of a state are tried in the order in which they were added.</summary>
    public void AddConnection(EventId eventId, TEnumType from, TEnumType to)
    {
        if (!_connections.TryGetValue(from, out var list)) _connections[from] = list = new(5);
        list.Add(new(eventId, from, to));
    }

    public void AddStateExtension(TEnumType type, StateExtension extension) => _stateMap[type].AddExtension(extension);

    public void RemoveStateExtension(TEnumType type, StateExtension extension, bool destroy)
    {
        if (_stateMap.TryGetValue(type, out var state)) state.RemoveExtension(extension, destroy);
    }

    public void AddRuntimeVariable<T>(T value) where T : class => _variablesContainer.AddRuntimeVariable(value);
    public T? GetRuntimeVariable<T>() where T : class => _variablesContainer.GetRuntimeVariable<T>();

    public TEnumType GetNextRequestedType()
    {
        if (!_connections.TryGetValue(_currentStateType, out var list)) return _noChangeState;
        foreach (var connection in list)
            if (_eventContainer.HasTriggered(connection.EventId)) return connection.ToType;
        return _noChangeState;
    }

    private void ChangeTo(TEnumType next)
    {
        _currentState?.ExitState();
        _currentState = _stateMap.GetValueOrDefault(next);
        if (_currentState == null) throw new InvalidOperationException("Invalid state requested: " + next);
        if (IsFreshStart(next)) _eventContainer.Forget();
        _currentState.EnterState();

        // Only now: an event of the entry that also led out of the state just left is settled with it.
        var left = _currentStateType;
        _currentStateType = next;
        if (_connections.TryGetValue(left, out var settled)) _eventContainer.ResetFrom(settled);
    }
}
