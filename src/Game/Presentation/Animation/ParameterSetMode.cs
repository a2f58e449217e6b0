/*
 * Lets an authored behaviour choose which of its callbacks acts.
 */
namespace MAVRO.Presentation.Animation;

/// <summary>When a behaviour acts.</summary>
public enum ParameterSetMode { OnStateMachineEnter, OnStateEnter, OnStateExit }

public enum StateMachineMessage { OnStateEnter, OnStateExit }
