using MAVRO.Events;

namespace MAVRO.App.State;

public interface IStateMachineConnection
{
    EventId EventId { get; }
}

/// <summary>Leads from one state to another when its event was dispatched.</summary>
public sealed record StateMachineConnection<T>(EventId EventId, T FromType, T ToType) : IStateMachineConnection;
