namespace MAVRO.Base.Chance;

/// <summary>
/// A Mersenne Twister with the linear seeding of 1998. Challenge tracks and daily rewards depend on its very sequence.
/// </summary>
public class MTRandomGen : IMTRandomGen
{
    private const int N = 624, M = 397;
    private const uint UPPER_MASK = 0x80000000, LOWER_MASK = 0x7FFFFFFF;
    private const uint ZeroSeed = 1337;
    private static readonly uint[] MAG01 = [0, 0x9908B0DF];

    private readonly uint[] _mt = new uint[N];
    private readonly uint _initialSeed;
    private int _mti, _randomIncrement;

    /// <param name="increment">How many draws to skip: what <see cref="SeedIncrement"/> said when the state was kept.</param>
    public MTRandomGen(uint seed, int increment = 0)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(increment);
        _initialSeed = _mt[0] = seed == 0 ? ZeroSeed : seed;
        for (var i = 1; i < N; i++) _mt[i] = unchecked(_mt[i - 1] * 69069);
        for (var i = 0; i <= increment / N; i++) Twist();
        (_mti, _randomIncrement) = (increment % N, increment);
    }

    /// <summary>Hears of every draw, with the number taken so far.</summary>
    public event Action<int>? OnRandomIncrementChanged;

    public virtual uint Seed => _initialSeed;
    public virtual int SeedIncrement => _randomIncrement;

    public virtual uint NextUint()
    {
        if (_mti >= N)
        {
            Twist();
            _mti = 0;
        }
        var y = _mt[_mti++];
        _randomIncrement++;
        y ^= y >> 11;
        y ^= y << 7 & 0x9D2C5680;
        y ^= y << 15 & 0xEFC60000;
        y ^= y >> 18;
        OnRandomIncrementChanged?.Invoke(_randomIncrement);
        return y;
    }

    private void Twist()
    {
        for (var k = 0; k < N; k++)
        {
            var y = _mt[k] & UPPER_MASK | _mt[(k + 1) % N] & LOWER_MASK;
            _mt[k] = _mt[(k + M) % N] ^ y >> 1 ^ MAG01[y & 1];
        }
    }
}
