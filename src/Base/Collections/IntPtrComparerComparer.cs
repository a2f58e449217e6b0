/*
 * Compares whole addresses but hashes their low 32 bits, so different addresses may share a hash.
 */
namespace MAVRO.Base.Collections;

public readonly struct IntPtrComparerComparer : IEqualityComparer<IntPtr>
{
    public bool Equals(IntPtr a, IntPtr b) => a == b;
    public int GetHashCode(IntPtr address) => unchecked((int)address);
}
