namespace MAVRO.UI.Slices;

/// <summary>A screen with nothing to say: its view only clears the way.</summary>
public sealed class EmptySlice : Slice;
