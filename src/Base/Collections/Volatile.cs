/*
 * Wraps a long with reads and writes of graded strictness, from no barrier at all to a full one,
 * and with atomic changes. ConcurrentRingBuffer counts with it and relies on the barriers to
 * publish its items.
 */
using System.Runtime.InteropServices;

namespace MAVRO.Base.Collections;

/// <summary>Numbers that threads share.</summary>
internal static class Volatile
{
    public const int CacheLineSize = 64;

    /// <summary>So far from its neighbours that threads which write those never slow down who reads this one.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 2 * CacheLineSize)]
    public struct PaddedLong(long value)
    {
        /// <summary>
        /// The value sits at byte 64 of 128, which leaves 64 bytes before it and 56 after.
        /// </summary>
        [FieldOffset(CacheLineSize)] private long _value = value;

        public readonly long ReadUnfenced() => _value;
        public readonly long ReadCompilerOnlyFence() => System.Threading.Volatile.Read(in _value);

        public readonly long ReadAcquireFence()
        {
            var value = _value;
            // The barrier follows the read, so later reads and writes can't move ahead of it.
            Interlocked.MemoryBarrier();
            return value;
        }

        public readonly long ReadFullFence()
        {
            Interlocked.MemoryBarrier();
            return _value;
        }

        public void WriteUnfenced(long value) => _value = value;
        public void WriteCompilerOnlyFence(long value) => System.Threading.Volatile.Write(ref _value, value);
        public void WriteReleaseFence(long value) => WriteFullFence(value);

        public void WriteFullFence(long value)
        {
            // The barrier comes first, so whatever was written before is visible no later than
            // this value.
            Interlocked.MemoryBarrier();
            _value = value;
        }

        /// <summary>
        /// True only if the swap took place: with 5 stored and comparand 4, nothing changes.
        /// </summary>
        public bool AtomicCompareExchange(long value, long comparand) => Interlocked.CompareExchange(ref _value, value, comparand) == comparand;
        /// <summary>
        /// Returns the old value, whereas the methods below return the new one.
        /// </summary>
        public long AtomicExchange(long value) => Interlocked.Exchange(ref _value, value);
        public long AtomicAddAndGet(long delta) => Interlocked.Add(ref _value, delta);
        public long AtomicIncrementAndGet() => Interlocked.Increment(ref _value);
        public long AtomicDecrementAndGet() => Interlocked.Decrement(ref _value);
        public override readonly string ToString() => ReadFullFence().ToString(System.Globalization.CultureInfo.InvariantCulture);
    }
}
