namespace MAVRO.Engine;

/// <summary>What a routine yields to say when it goes on: in a later pass, never in the same one.</summary>
public readonly record struct Wait
{
    internal enum Clocks { Frame, Time, UnscaledTime, EndOfFrame }

    internal Clocks Clock { get; private init; }
    internal double Amount { get; private init; }
    internal Routine? Other { get; private init; }

    public static Wait NextFrame => Frames(1);
    public static Wait Frames(int count) => new() { Amount = count };
    public static Wait Seconds(double scaled) => new() { Clock = Clocks.Time, Amount = scaled };
    public static Wait RealSeconds(double unscaled) => new() { Clock = Clocks.UnscaledTime, Amount = unscaled };

    /// <summary>After layout and drawing.</summary>
    public static Wait EndOfFrame => new() { Clock = Clocks.EndOfFrame };

    /// <summary>Until the other routine has ended, also when it was stopped.</summary>
    public static Wait For(Routine other) => new() { Other = other };
}
