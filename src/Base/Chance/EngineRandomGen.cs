namespace MAVRO.Base.Chance;

/// <summary>
/// Draws from the one generator that all of the program shares. For what need not be repeated exactly;
/// a scripted run fixes it with <see cref="Reseed"/>, and then it repeats too.
/// </summary>
public sealed class EngineRandomGen : IRandomGen
{
    private static Random _shared = new();
    private static bool _isFixed;

    public static MavroRandom DefaultRandom => field ??= new(new EngineRandomGen());

    public uint NextUint() => unchecked((uint)Range(int.MinValue, int.MaxValue));

    public float NextFloat() => Value;

    /// <summary>From 0 to 1.</summary>
    public static float Value => _shared.NextSingle();

    /// <summary>The upper end is never drawn.</summary>
    public static int Range(int min, int max) => min < max ? _shared.Next(min, max) : min;

    /// <summary>From now on everything unseeded follows from this seed.</summary>
    public static void Reseed(int seed) => (_shared, _isFixed) = (new(seed), true);

    /// <summary>A seed for a generator that was given none: from the clock, or from the shared generator once that is fixed.</summary>
    internal static uint DrawSeed() => _isFixed ? (uint)_shared.Next() : (uint)(DateTime.Now.Ticks % uint.MaxValue);
}
