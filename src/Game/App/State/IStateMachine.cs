namespace MAVRO.App.State;

/// <summary>Marks a state machine on the bus.</summary>
public interface IStateMachine;
