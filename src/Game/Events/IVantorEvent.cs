/*
 * The bus's contracts: listeners are delegates, called either without data or with one value of
 * type T, and each event carries an id.
 */
namespace MAVRO.Events;

public delegate void VantorDelegate();
public delegate void VantorDataDelegate<in T>(T data);

public interface IBaseEvent
{
    EventId EventId { get; }
}

public interface IVantorEvent
{
    void DispatchEvent();
    void AddListener(VantorDelegate listener);
    void RemoveListener(VantorDelegate listener);
}

public interface IVantorEvent<T>
{
    void DispatchEvent(T data);
    void AddListener(VantorDataDelegate<T> listener);
    void RemoveListener(VantorDataDelegate<T> listener);
}
