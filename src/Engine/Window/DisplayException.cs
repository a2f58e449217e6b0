namespace MAVRO.Engine.Window;

/// <summary>This machine can't show a window as it is. The message is for the player.</summary>
public sealed class DisplayException(string message) : Exception(message);
