using MAVRO.Base.Logging;

namespace MAVRO.Base.Ads.Providers;

/// <summary>Says itself whether it is the one for this machine.</summary>
public interface IInstanceValidator
{
    bool IsValidInstance();
}

/// <summary>The table of all that adverts are made of: providers, services, and hooks for single networks. Whoever starts the game fills it.</summary>
public static class Utils
{
    private static readonly Dictionary<Type, Func<Log, object>> _table = [];

    /// <param name="make">Called anew each time: it must be cheap and leave no traces.</param>
    public static void Offer<T>(Func<Log, T> make) where T : class => _table[typeof(T)] = make;

    public static void Withdraw<T>() => _table.Remove(typeof(T));

    public static object Make(Type type, Log logger) => _table[type](logger);

    /// <summary>None unless there is exactly one.</summary>
    public static T? FindValidInstance<T>(Log logger) where T : class, IInstanceValidator
    {
        var valid = new List<T>();
        foreach (var (type, make) in _table)
        {
            if (!type.IsAssignableTo(typeof(T))) continue;
            try
            {
                var instance = (T)make(logger);
                if (instance.IsValidInstance()) valid.Add(instance);
            }
            catch (Exception e)
            {
                logger.ErrorFormat("Exception while creating instance of type {0}. {1}", type.FullName, e.Message);
            }
        }
        if (valid.Count == 1) return valid[0];
        logger.Error(valid.Count == 0 ? "Could not find any valid provider!" : "We found multiple valid providers. This should not happen. The found types are:");
        foreach (var found in valid) logger.Error(found.GetType().FullName!);
        return null;
    }

    /// <summary>In the order of the table.</summary>
    public static Type[] Ads_GetAllClassesWithInterface(params Type[] interfaces) => [.. _table.Keys.Where(type => interfaces.Any(type.IsAssignableTo))];
}
