namespace MAVRO.Base.Chance;

/// <summary>Ranges, choices and shuffles over an exchangeable source of draws. The same source gives the same answers on every machine.</summary>
public class MavroRandom(IRandomGen randomGen)
{
    private IRandomGen _randomGen = randomGen;

    /// <summary>Seeded from the clock.</summary>
    public MavroRandom() : this(EngineRandomGen.DrawSeed()) { }
    public MavroRandom(uint seed) : this(MakeRandomGen(seed)) { }

    /// <summary>Only the low 32 bits count.</summary>
    public MavroRandom(long seed) : this(unchecked((uint)seed)) { }

    /// <summary>One draw, from 0 to 1. It can be exactly 1: clamp where it becomes an index.</summary>
    public float Value => _randomGen.NextUint() * (1f / 4294967296f);

    public static IRandomGen MakeRandomGen(uint seed) => new MTRandomGen(seed);

    public void SetGenerator(IRandomGen randomGen) => _randomGen = randomGen;

    public uint NextUint() => _randomGen.NextUint();
    public float NextFloat() => Value;
    public bool Bool() => Value > 0.5f;

    /// <summary>The upper end is never drawn. An empty range gives <paramref name="min"/> and takes no draw.</summary>
    public int Range(int min, int max)
    {
        if (min >= max) return min;
        var span = unchecked((uint)(max - min));
        var limit = uint.MaxValue - uint.MaxValue % span;
        uint drawn;
        do drawn = _randomGen.NextUint();
        while (drawn > limit);
        return unchecked(min + (int)(drawn % span));
    }

    public float Range(float min, float max) => min >= max ? min : min + (max - min) * Value;

    public T RandomElement<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    public int RandomElementIndex<T>(IReadOnlyCollection<T> collection) => Range(0, collection.Count);

    /// <summary>An element other than the last one. If there is no other, the last one again.</summary>
    public T RandomElementNoRepeats<T>(IReadOnlyList<T> list, T lastPickedElement)
    {
        if (list.Count == 1) return list[0];
        if (list.Count > 0 && !HasOther(list, lastPickedElement)) return lastPickedElement;
        T picked;
        do picked = RandomElement(list);
        while (IsSame(picked, lastPickedElement));
        return picked;
    }

    public void Shuffle<T>(IList<T> list)
    {
        for (var count = list.Count; count > 1;)
        {
            var k = Range(0, count--);
            (list[k], list[count]) = (list[count], list[k]);
        }
    }

    /// <summary>-1 if the list is empty or no element has any weight. A single element is chosen whatever it weighs, without a draw.</summary>
    public int WeightedIndex<T>(IReadOnlyList<T> list) where T : IWeightedElement
    {
        if (list.Count <= 1) return list.Count - 1;
        var total = 0;
        for (var i = 0; i < list.Count; i++) total += list[i].Weight;
        var rest = Range(0, total) + 1;
        for (var i = 0; i < list.Count; i++)
        {
            rest -= list[i].Weight;
            if (rest < 1) return i;
        }
        return -1;
    }

    public T? WeightedElement<T>(IReadOnlyList<T> list) where T : IWeightedElement => WeightedIndex(list) is >= 0 and var index ? list[index] : default;

    private static bool HasOther<T>(IReadOnlyList<T> list, T last)
    {
        for (var i = 0; i < list.Count; i++)
            if (!IsSame(list[i], last)) return true;
        return false;
    }

    private static bool IsSame<T>(T a, T b) => typeof(T).IsValueType ? EqualityComparer<T>.Default.Equals(a, b) : ReferenceEquals(a, b);
}
