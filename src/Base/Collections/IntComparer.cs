/*
 * Compares integers directly and takes the number as its own hash.
 */
namespace MAVRO.Base.Collections;

public readonly struct IntComparer : IEqualityComparer<int>
{
    public bool Equals(int a, int b) => a == b;
    public int GetHashCode(int number) => number;
}
