using System.Numerics;

namespace MAVRO.Engine.Input;

public enum PointerPhase { Down, Move, Up, Cancel }

/// <summary>What a finger or the mouse did. The mouse moves without being down, too.</summary>
/// <param name="Id">0 is the left mouse button, fingers count from 1.</param>
/// <param name="Position">In pixels from the bottom left of the window.</param>
/// <param name="Time">Seconds on the clock of the device.</param>
/// <param name="IsByKeys">The player has no pointer in hand: a key moves this one.</param>
public readonly record struct PointerEvent(int Id, PointerPhase Phase, Vector2 Position, double Time, bool IsByKeys = false);
