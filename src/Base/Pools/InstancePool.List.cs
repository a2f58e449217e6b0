/*
 * Reads the instances in use straight from the Spawned list of each template pool. Nothing is
 * cached, so count and positions shift with every spawn and despawn. Changes through the list
 * interfaces throw, because instances have to come and go by Spawn, Add and Despawn, which keep
 * the records of the pool in step.
 */
using System.Collections;

namespace MAVRO.Base.Pools;

/// <summary>Seen as a list, a pool is what it has in the game: template by template, the oldest first.</summary>
public sealed partial class InstancePool : IList<Transform>
{
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var templatePool in _templatePools) count += templatePool.Spawned.Count;
            return count;
        }
    }

    bool ICollection<Transform>.IsReadOnly => throw new NotImplementedException();

    public Transform this[int index]
    {
        get
        {
            // Walks from the start and counts down, so index 2 returns the third instance and a
            // loop over all indices takes quadratic time: prefer foreach. A negative index never
            // meets 0 and ends in the exception.
            foreach (var instance in this)
                if (index-- == 0) return instance;
            throw new IndexOutOfRangeException();
        }
        set => throw new NotImplementedException("Read-only.");
    }

    public IEnumerator<Transform> GetEnumerator()
    {
        // Runs while the caller iterates. Spawning or despawning in the template pool being walked
        // changes its linked list, and the next step throws; loop over a copy instead.
        foreach (var templatePool in _templatePools)
            foreach (var record in templatePool.Spawned) yield return record.transform;
    }

    public void CopyTo(Transform[] array, int arrayIndex)
    {
        // The array needs room for Count instances from arrayIndex on; if it is too short, this
        // throws after filling what there was.
        foreach (var instance in this) array[arrayIndex++] = instance;
    }

    public override string ToString() => string.Join(", ", this.Select(instance => instance.Name));

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    void ICollection<Transform>.Add(Transform item) => throw new NotImplementedException("Use InstancePool.Spawn() to properly add items to the pool.");
    bool ICollection<Transform>.Remove(Transform item) => throw new NotImplementedException("Use Despawn() to properly manage items that should remain in the pool but be deactivated.");
    bool ICollection<Transform>.Contains(Transform item) => throw new NotImplementedException("Use IsSpawned(Transform instance) instead.");
    int IList<Transform>.IndexOf(Transform item) => throw new NotImplementedException();
    void IList<Transform>.Insert(int index, Transform item) => throw new NotImplementedException();
    void IList<Transform>.RemoveAt(int index) => throw new NotImplementedException();
}
