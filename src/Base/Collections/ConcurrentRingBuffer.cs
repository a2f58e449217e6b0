namespace MAVRO.Base.Collections;

/// <summary>A row of fixed length between one thread that fills it and one that empties it, without a lock. Each waits when it must.</summary>
public sealed class ConcurrentRingBuffer<T>(int capacity)
{
    private readonly T[] _entries = new T[BitOperations.RoundUpToPowerOf2((uint)Math.Max(capacity, 2))];

    /// <summary>How many were ever taken and put in.</summary>
    private Volatile.PaddedLong _taken, _put;

    public int Capacity => _entries.Length;
    public int Count => (int)(_put.ReadFullFence() - _taken.ReadFullFence());

    public T this[long index]
    {
        get => _entries[index & (Capacity - 1)];
        set => _entries[index & (Capacity - 1)] = value;
    }

    public void Enqueue(T item)
    {
        var next = _put.ReadFullFence() + 1;
        for (var spin = new SpinWait(); _taken.ReadFullFence() < next - Capacity;) spin.SpinOnce();
        this[next] = item;
        _put.WriteReleaseFence(next); // who reads the number finds the item
    }

    public T Dequeue()
    {
        var next = _taken.ReadFullFence() + 1;
        for (var spin = new SpinWait(); _put.ReadFullFence() < next;) spin.SpinOnce();
        var item = this[next];
        _taken.WriteReleaseFence(next);
        return item;
    }

    public bool TryDequeue([System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out T item)
    {
        var isThere = Count > 0;
        item = isThere ? Dequeue() : default;
        return isThere;
    }
}

public sealed class ConcurrentRingBufferException(string message) : Exception(message);
