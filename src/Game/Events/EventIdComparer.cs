/*
 * Compares and hashes event ids by number, without boxing them.
 */
namespace MAVRO.Events;

public readonly struct EventIdComparer : IEqualityComparer<EventId>
{
    public bool Equals(EventId a, EventId b) => a == b;
    public int GetHashCode(EventId id) => (int)id;
}
