/*
 * Chains elements through their own Next and Previous, so adding needs no node object. The adding
 * methods refuse an element that still has links, and Remove clears both links so that it can be
 * added again. Count, _firstLink and _lastLink must change together with the links. A walk goes
 * through the single enumerator, which GetEnumerator sends back to the start.
 */
using System.Collections;

namespace MAVRO.Base.Collections;

/// <summary>An element that carries its own links. In no list it has none.</summary>
public interface ILink<T> where T : class, ILink<T>
{
    T? Next { get; set; }
    T? Previous { get; set; }
}

/// <summary>A list that takes and gives elements without making garbage. It is walked by one at a time: all share one enumerator.</summary>
public sealed class DoubleLinkedList<T> : IEnumerable<T> where T : class, ILink<T>
{
    private readonly DoubleLinkedListEnumerator<T> _doubleLinkedListEnumerator;
    private T? _firstLink, _lastLink;

    public DoubleLinkedList() => _doubleLinkedListEnumerator = new(this);

    public int Count { get; private set; }

    public T? PeekFirst() => _firstLink;
    public T? PeekLast() => _lastLink;

    public void AddFirst(T element)
    {
        RefuseLinked(element);
        (element.Next, element.Previous) = (_firstLink, null);
        if (_firstLink != null) _firstLink.Previous = element;
        _firstLink = element;
        // In an empty list the new element is the last one too.
        _lastLink ??= element;
        Count++;
    }

    public void AddLast(T element)
    {
        RefuseLinked(element);
        (element.Next, element.Previous) = (null, _lastLink);
        if (_lastLink != null) _lastLink.Next = element;
        _lastLink = element;
        _firstLink ??= element;
        Count++;
    }

    /// <summary>Takes all of another list, which come before its own.</summary>
    public void Append(DoubleLinkedList<T> other)
    {
        // Moving from the other's end to this front keeps the order: A, B put before C gives A, B,
        // C. The other list is left empty.
        if (other == null) throw new InvalidOperationException("Cannot Append() with this list.");
        while (other.Count > 0) AddFirst(other.RemoveLast());
    }

    public bool Contains(T? element)
    {
        if (element == null || IsLoose(element)) return false;
        for (var link = _firstLink; link != null; link = link.Next)
            if (link == element) return true;
        return false;
    }

    /// <summary>Only for elements of this list.</summary>
    public void Remove(T? element)
    {
        if (element == null || IsLoose(element)) throw new InvalidOperationException("Cannot Remove() with this link.");
        // Both ends move before the links are cleared, as they take their new values from them.
        // For a sole element both become null.
        if (element == _firstLink) _firstLink = element.Next;
        if (element == _lastLink) _lastLink = element.Previous;
        if (element.Previous != null) element.Previous.Next = element.Next;
        if (element.Next != null) element.Next.Previous = element.Previous;
        (element.Next, element.Previous) = (null, null);
        Count--;
    }

    public T RemoveFirst()
    {
        // Remove changes _firstLink, so the element is held here first. On an empty list it is
        // null and Remove throws.
        var first = _firstLink;
        Remove(first);
        return first!;
    }

    public T RemoveLast()
    {
        var last = _lastLink;
        Remove(last);
        return last!;
    }

    public IEnumerator<T> GetEnumerator()
    {
        // A second walk begun inside a first one sends the first back to the start as well.
        _doubleLinkedListEnumerator.Reset();
        return _doubleLinkedListEnumerator;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Without links it can only be in a list of one.</summary>
    private bool IsLoose(T element) => element.Next == null && element.Previous == null && Count != 1;

    private static void RefuseLinked(T? element)
    {
        if (element is not { Next: null, Previous: null }) throw new InvalidOperationException("Cannot Add() with this link.");
    }
}

public sealed class DoubleLinkedListEnumerator<T>(DoubleLinkedList<T> list) : IEnumerator<T> where T : class, ILink<T>
{
    /// <summary>
    /// Reset already stands on the first element; this flag keeps the first MoveNext from stepping
    /// past it.
    /// </summary>
    private bool _isReset = true;
    private T? _currentElement;

    public T Current => _currentElement!;
    object IEnumerator.Current => Current;

    public bool MoveNext()
    {
        // Removing the current element during a walk clears its Next, so the walk ends there.
        if (!_isReset) _currentElement = _currentElement?.Next;
        _isReset = false;
        return _currentElement != null;
    }

    public void Reset() => (_currentElement, _isReset) = (list.PeekFirst(), true);
    /// <summary>
    /// Does nothing, because the same enumerator serves the next walk.
    /// </summary>
    public void Dispose() { }
}
