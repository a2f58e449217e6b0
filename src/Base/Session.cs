namespace MAVRO.Base;

/// <summary>One object of each kind for as long as the program runs.</summary>
public static class Session
{
    private static readonly Dictionary<Type, ISessionData> _data = [];

    public static T GetSessionData<T>() where T : ISessionData, new()
    {
        if (!_data.TryGetValue(typeof(T), out var known)) _data[typeof(T)] = known = new T();
        return (T)known;
    }

    public interface ISessionData;
}
