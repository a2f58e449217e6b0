namespace MAVRO.Runner.Input;

/// <summary>What the player does to steer.</summary>
public enum GestureInputType { None, Up, Down, Left, Right, SingleTap, DelayedSingleTap, DoubleTap }
