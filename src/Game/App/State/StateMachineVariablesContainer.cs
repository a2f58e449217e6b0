namespace MAVRO.App.State;

/// <summary>What the states of a machine share. A machine derives its own with fields for the references it needs.</summary>
public class StateMachineVariablesContainer : Component
{
    private readonly Dictionary<Type, object> _runtimeVariables = [];

    public void AddRuntimeVariable<T>(T value) where T : class => _runtimeVariables[typeof(T)] = value;
    public T? GetRuntimeVariable<T>() where T : class => _runtimeVariables.GetValueOrDefault(typeof(T)) as T;
}
